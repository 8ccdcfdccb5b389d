// The checks of the designers' tables: nothing to tell of the league, and one line for each damage done to
// it.
#include "tools/InfoChecker.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <pugixml.hpp>
#include <sstream>

#include "LoadedLeague.h"
#include "core/common/Files.h"
#include "core/common/Log.h"
#include "core/common/Utf8.h"
#include "data/load/LoadSteps.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/UnitSkillInfo.h"
#include "server/ServerTables.h"
#include "tools/ArtNames.h"

namespace fs = std::filesystem;

namespace vyr {
namespace {

// Gives the file in the league's own assets from which a step loads. The step "unit" with the
// source Common comes to assets/Common/Xml/data_unit.xml. Any other source counts as the client's,
// so steps without a source have to be left out before, as Load() does.
std::string PathOf(const LoadStep& step) {
    bool isCommon = step.Source == TableSource::Common;
    return (isCommon ? "assets/Common/Xml/data_" : "assets/Client/Xml/clientdata_") + step.File + ".xml";
}

// One change to a document: an attribute with another value, or a child more ("+"). "-" takes all such rows
// away.
struct Damage {
    // Has to equal the File of a load step, without folder or prefix: "unit", not "data_unit.xml".
    const char* Table;
    // Relative to the document's root element. "Unit[@ClassId=101]" is looked up as
    // /Category/Unit[@ClassId=101], and it must match at least one row.
    const char* Row;  // an XPath
    const char* Attribute;
    // The new value of the attribute, or for "+" a piece of XML that becomes a child of the row.
    // "-" doesn't read it.
    const char* Value;
};

// Works on the tables that the game itself has loaded. They are shared by the tests of this
// program, so a test changes them through Damaged, which puts them back when its block ends.
class LeagueChecks : public LoadedLeague {
  protected:
    LeagueChecks() {  // goods have names
        LanguageManager::Init(LanguageCode::Eng);
        LanguageManager::UpdateExternalLanguage();
    }

    // A table as it is with a damage, until the end of the block.
    class Damaged {
      public:
        // Loads the table again with the damage in it. Two of these for one table don't add up:
        // the second reads the file afresh and so undoes the first. At the same time they have to
        // be of different tables.
        explicit Damaged(const Damage& damage) : _table(damage.Table) { Load(_table, &damage); }
        // Loads the table from its unchanged file. This happens even when a failed ASSERT leaves
        // the test early, so the next test finds the league whole.
        ~Damaged() { Load(_table); }

      private:
        // Just the pointer is kept, so the name has to live as long as this object. The tests pass
        // string literals, which do.
        const char* _table;
    };

    // Goes through all load steps and runs those of this table again, with their documents read
    // from disk. Without a damage it restores the table as the files have it.
    static void Load(const char* table, const Damage* damage = nullptr) {
        for (const LoadStep& step : LoadSteps()) {
            // There is no break after a match: a table that is loaded by several steps is renewed
            // by each of them.
            if (step.File != table || step.Source == TableSource::None) continue;
            pugi::xml_document document;
            document.load_file(PathOf(step).c_str());
            if (damage) Apply(*damage, document);
            // The damage is done with pugixml, but a load step takes the game's own document type.
            // So the changed document is written to text and parsed once more.
            std::ostringstream text;
            document.save(text);
            step.Run(step, XCategory(XDocument::Parse(text.str())));
        }
    }
    // ASSERT needs a function that returns nothing, and it leaves just this function. After a
    // damage that couldn't be done, the table is still loaded, but the test has failed.
    static void Apply(const Damage& damage, pugi::xml_document& document) {
        pugi::xpath_node_set rows = document.select_nodes(("/Category/" + std::string(damage.Row)).c_str());
        // Catches a path that no longer finds anything after the league has changed. Without it, a
        // case that expects no warning would pass without having tested anything.
        ASSERT_FALSE(rows.empty()) << damage.Row;
        // A changed attribute or an added child goes to the first match alone, even if the path
        // finds more rows.
        pugi::xml_node row = rows.first().node();
        std::string attribute = damage.Attribute;
        if (attribute == "-") {
            // The set was collected before the loop, so taking rows away doesn't disturb it. Rows
            // may have different parents, therefore each is removed through its own.
            for (const pugi::xpath_node& each : rows) each.parent().remove_child(each.node());
        } else if (attribute == "+") {
            // Parses the text and hangs it below the row. The result is false for malformed XML,
            // which makes a typing error in a case fail here.
            ASSERT_TRUE(row.append_buffer(damage.Value, strlen(damage.Value)));
        } else {
            // Taken away before it is added, so the attribute doesn't stand there twice. This also
            // works for a row that didn't have it.
            row.remove_attribute(damage.Attribute);
            row.append_attribute(damage.Attribute).set_value(damage.Value);
        }
    }

    // What a run tells, without its headers.
    static std::string Warnings() {
        // The texts are joined without anything between them, so the line breaks in the expected
        // strings come from the lines themselves. Everything above the level Info counts as told.
        std::string out;
        for (const Log::Line& line : Log::Lines()) {
            if (line.Level != LogLevel::Info) out += line.Text;
        }
        return out;
    }
    // Clears the log first, so that the answer holds nothing of an earlier run. The folder says
    // where the checker looks for files; the tables it checks are those already loaded.
    static std::string Check(const std::string& assets = "assets") {
        Log::Clear();
        InfoChecker(assets).InfoCheck();
        return Warnings();
    }
};

// The base for all tests below: since the untouched league draws no warning, whatever they are
// told comes from the damage they have done.
TEST_F(LeagueChecks, HaveNothingToTellOfTheLeague) {
    Log::Clear();
    InfoChecker checker("assets");
    // The two answers have opposite senses: XmlCheck() returns true when something is broken,
    // LoadCheck() when everything could be loaded.
    EXPECT_FALSE(checker.XmlCheck());
    EXPECT_TRUE(InfoChecker::LoadCheck());
    checker.InfoCheck();
    checker.ReachCheck();
    EXPECT_EQ(Warnings(), "");
}

// Runs the whole check once for every damage and compares the complete output, so a damage that
// sets off a further warning fails as well. Cases with an empty text mark the harmless side of a
// rule: with a WinScore of 15, a StartScoreA of 14 draws no line, while 15 does.
TEST_F(LeagueChecks, TellOfEachDamagedRow) {
    // clang-format off
    const struct {
        Damage Done;
        // The expected lines without the heading and without the last line break. An empty text
        // means that nothing may be told.
        const char* Told;
    } cases[] = {
        // units
        {{"unit", "Unit[@ClassId=101]", "GachaTextId", "99"}, "[UnitInfo] ClassId: 101, 가챠 텍스트 아이디 99가 가챠 텍스트 테이블에 없습니다."},
        {{"unit", "Unit[@ClassId=101]", "ModelIds", "101,5"}, "[UnitInfo] ClassId: 101, ModelId Error. ModelId: 5"},
        {{"unit", "Unit[@ClassId=121]", "School", "99"}, "[UnitInfo] ClassId: 121, SchoolId Error. SchoolId: 99"},
        {{"unitskill", "UnitSkill[@UnitClassId=103 and (@SkillClassId=3001 or @SkillClassId=3021)]", "-", ""}, "[UnitSkillInfo] ClassId 103번 유닛의 [SkillType: Toss] 종류 자유 스킬이 없습니다."},
        {{"unitskill", "UnitSkill[@UnitClassId=103 and @SkillClassId=2001]", "SkillType", "Wild"}, ""},  // it has another one
        {{"unitskill", "UnitSkill[@UnitClassId=107 and @SkillClassId=2011]", "SkillClassId", "5001"},
         "[UnitSkillInfo] Unit ClassId: 107, 리베로 포지션의 캐릭터가 서브나 어택, 블록 타입의 스킬을 가지고 있습니다. [SkillType :Block] skill (SkillClassId :5001)"},
        {{"unitskill", "UnitSkill[@UnitClassId=102 and @SkillClassId=4012]", "NeedRank", "1"}, "[SkillUpgrade] ClassId 102번 유닛의 4012번 업그레이드 스킬의 NeedLevel/NeedRank가 모두 1입니다."},
        {{"unitskill", "UnitSkill[@UnitClassId=104]", "-", ""},
         "[Unitskill] Unitskill 테이블에 유닛 클래스 아이디 104의 스킬이 없습니다.\n"
         "[UnitSkillInfo] ClassId 104번 유닛의 [SkillType: Serve] 종류 자유 스킬이 없습니다.\n"
         "[UnitSkillInfo] ClassId 104번 유닛의 [SkillType: Receive] 종류 자유 스킬이 없습니다.\n"
         "[UnitSkillInfo] ClassId 104번 유닛의 [SkillType: Toss] 종류 자유 스킬이 없습니다.\n"
         "[UnitSkillInfo] ClassId 104번 유닛의 [SkillType: Attack] 종류 자유 스킬이 없습니다.\n"
         "[UnitSkillInfo] ClassId 104번 유닛의 [SkillType: Block] 종류 자유 스킬이 없습니다."},
        {{"coach", "Coach[@ClassId=11]", "ModelId", "5"}, "[CoachInfo] ClassId: 11, UnitModelInfo 테이블에 ModelId: 5 가 없습니다."},
        {{"coach", "Coach[@ClassId=11]", "IconId", "5"}, "[CoachInfo] ClassId: 11, IconId Error. IconId: 5"},
        // skills and their shows
        {{"skill", "Skill[@ClassId=4001]", "DirectionId", "5"}, "[SkillInfo] ClassId: 4001, DirectionId Error. DirectionId: 5"},
        {{"skill", "Skill[@ClassId=4001]", "SkillGoodTarget", "99"}, "[SkillInfo] ClassId: 4001, SkillGoodTarget(99) Error."},
        {{"skill", "Skill[@ClassId=3001]/Toss", "-", ""}, "[SkillInfo] ClassId: 3001, No TossData"},
        {{"skill", "Skill[@ClassId=3001]/Toss", "TossDirection", "0"}, "[SkillInfo] ClassId: 3001, Toss TossDirectionId Error. TossDirectionId: 0"},
        {{"skill", "Skill[@ClassId=3001]/Toss", "ForceAtkUnitGroup", "5"}, "[SkillInfo] ClassId: 3001, Toss ForceAtkUnitGroup Error. ForceAtkUnitGroup: 5"},
        {{"skill", "Skill[@ClassId=3001]/Toss", "ForceAtkSkillGroups", "4001,5"}, "[SkillInfo] ClassId: 3001, Toss ForceAtkSkillGroups Error. ForceAtkSkillGroups: 5"},
        {{"skill", "Skill[@ClassId=6001]/Special", "-", ""}, "[SkillInfo] ClassId: 6001, No SpecialData"},
        {{"skill", "Skill[@ClassId=6001]/Special/AddBuff", "BuffClassId", "5"}, "[SkillInfo] ClassId: 6001, SpecialData AddBuff BuffClassId Error. BuffClassId:5"},
        {{"skill", "Skill[@ClassId=6021]/Special/RemoveBuff", "BuffGroupId", "5"}, "[Skillinfo] ClassId: 6021, SpecialData RemoveBuff BuffGroupId Error. BuffGroupId:5"},
        {{"skilldirection", "SkillDirection[@ClassId=4011]", "AniName", "c_Nothing"}, "[SkillDirectionInfo] ClassId: 4011, AniName Error. AniName: c_Nothing"},
        {{"skilldirection", "SkillDirection[@ClassId=4011]", "AniName", "c_SpikeHit"}, ""},
        {{"skilldirection", "SkillDirection[@ClassId=4011]", "TrailId", "5000"}, "[SkillDirectionInfo] ClassId: 4011, TrailId Error. TrailId: 5000"},
        {{"skilldirection", "SkillDirection[@ClassId=4011]", "+", "<Stay Time='1'/>"}, "[SkillDirectionInfo] ClassID: 4011, Stay EffectId Error. Stay EffectId: 0"},
        {{"skilldirection", "SkillDirection[@ClassId=4011]/Show", "+", "<Effect EffectId='5000' Offset='0,0,0'/>"}, "[SkilldirectionInfo] ClassId: 4011, EffectData EffectId Error. EffectId: 5000"},
        {{"skilldirection", "SkillDirection[@ClassId=4011]/Show", "+", "<BoneEffect EffectId='5000' Offset='0,0,0' Rotation='0,0,0'/>"},
         "[SkilldirectionInfo] ClassId: 4011, BoneEffectData EffectId Error. EffectId: 5000"},
        {{"skilldirection", "SkillDirection[@ClassId=4011]/Show", "+", "<Sound SoundId='5000'/>"}, "[SkillDirectionInfo] ClassId: 4011, SoundData SoundId Error. SoundId: 5000"},
        {{"skilldirection", "SkillDirection[@ClassId=4081]/Show/SkillTimeline", "FileName", "skill"}, ""},
        {{"skilldirection", "SkillDirection[@ClassId=4081]/Show/SkillTimeline", "FileName", "meteor"}, "[SkilldirectionInfo] ClassId: 4081, SkillTimelineData FileName Error. FileName: meteor"},
        {{"skilldirection", "SkillDirection[@ClassId=4011]/Show", "+", "<SkillTimeline FileName='meteor' TimelineType='UseAll'/>"}, ""},  // part of a name is enough here
        {{"skilldirection", "SkillDirection[@ClassId=4011]/Show", "+", "<ScreenSprite SpriteId='0'/>"}, "[SkilldirectionInfo] ClassId: 4011, ScreenSprite SpriteId Error. SpriteId: 0"},
        // stages
        {{"stage", "Stage[@ClassId=110111]", "StartScoreA", "14"}, ""},
        {{"stage", "Stage[@ClassId=110111]", "StartScoreA", "15"}, "[StageInfo] ClassId: 110111, WinScore가 StartScoreA보다 작거나 같습니다. WinScore: 15 StartScoreA: 15"},
        {{"stage", "Stage[@ClassId=110111]", "StartScoreB", "16"}, "[StageInfo] ClassId: 110111, WinScore가 StartScoreB보다 작거나 같습니다. WinScore: 15 StartScoreB: 16"},
        {{"stage", "Stage[@ClassId=110111]", "StartDialogId", "99"}, "[StageInfo] ClassId: 110111, StartDialogId Error. StartDialogId: 99"},
        {{"stage", "Stage[@ClassId=110111]", "ClearStars", "1,999"}, "[StageInfo] ClassId: 110111, there is no star 999 of its ClearStars"},
        {{"stage", "Stage[@ClassId=110111]", "RewardGroups", "0,101,5"}, "[StageInfo] ClassId: 110111, RewardGroupsId Error. RewardGroupsId: 5"},
        {{"stage", "Stage[@ClassId=110111]/EnemyTeam/EnemyUnit[8]", "UnitClassId", "5"}, "[StageInfo] ClassId: 110111, EnemyTeam Unit ClassId Error. EnemyTeam UnitClassId: 5"},
        {{"stage", "Stage[@ClassId=110102]/EnemyTeam/EnemyUnit[8]", "UnitClassId", "301"}, "[StageInfo] ClassId: 110102, [고정 에너미] 팀 유닛 중복 UnitClassId: 301 | 중복 유닛의 인덱스: 7"},
        {{"stage", "Stage[@ClassId=110102]/EnemyTeam/EnemyUnit[8]", "UnitClassId", "311"}, "[StageInfo] ClassId: 110102, [고정 에너미] 팀 리베로 포지션 중복 UnitClassId: 311"},
        {{"stage", "Stage[@ClassId=110102]", "+", "<PlayerTeam School='1'><PlayerUnit UnitClassId='107' Position='1'/></PlayerTeam>"},
         "[StageInfo] ClassId: 110102, 6명 미만의 [고정 플레이어] 팀에 리베로 포지션의 유닛이 포함되어있습니다. UnitClassId: 107"},
        {{"stage", "Stage[@ClassId=110102]", "+",
          "<PlayerTeam School='1'><PlayerUnit UnitClassId='5' Position='1'/><PlayerUnit UnitClassId='101' Position='2'/><PlayerUnit UnitClassId='102' Position='3'/>"
          "<PlayerUnit UnitClassId='103' Position='4'/><PlayerUnit UnitClassId='107' Position='5'/><PlayerUnit UnitClassId='104' Position='6'/></PlayerTeam>"},
         "[StageInfo] ClassId: 110102, PlayerTeam Unit ClassId Error. PlayerTeam UnitClassId: 5\n"
         "[StageInfo] ClassId: 110102, [고정 플레이어] 팀에 리베로 포지션의 유닛이 전열 인덱스에 포함되어있습니다. UnitClassId: 107 | 현재 인덱스: 3"},  // who does not exist takes no place
        {{"stageclearstar", "StageClearStar[@Type='UseGroupUnit']", "TypeValue", "101,5"},
         "[StageClearStar] ClassId: 33, StageClearType: UseGroupUnit, 그룹아이디 5의 Buff, Normal 등급 유닛의 IsUsable이 모두 false 입니다. TypeValue: 5"},
        // squads
        {{"vyrleague", "VyrLeague/School[1]/Unit[8]", "ClassId", "101"}, "[VyrLeagueInfo] 선수 클래스아이디 중복 SchoolClassId: 1 | UnitClassId: 101"},
        {{"vyrleague", "VyrLeague/School[1]/Unit[8]", "ClassId", "111"}, "[VyrLeagueInfo] 리베로 포지션 중복 SchoolClassId: 1 | UnitClassId: 111"},
        {{"vyrleague", "VyrLeague/School[1]/Unit[4]", "ClassId", "111"},
         "[VyrLeagueInfo] 리베로 인덱스 에러 UnitClassId: 111 | 현재 인덱스: 3\n[VyrLeagueInfo] 리베로 포지션 중복 SchoolClassId: 1 | UnitClassId: 107"},
        {{"vyrleague", "VyrLeague/School[1]/Unit[position() > 5]", "-", ""}, "[VyrLeagueInfo] 리베로를 제외한 선수가 6명 미만입니다. SchoolClassId: 1"},
        {{"recommendsquad", "RecommendSquad[1]/Squad[1]/Unit[@Id=102]", "-", ""}, "[RecommendSquad] ClassId 1의 Attack 스쿼드에 GroupId 102 유닛이 없습니다. Usable ClassIds: 102, 121"},
        {{"recommendsquad", "RecommendSquad[1]/Squad[2]/Unit[@Id=107]", "-", ""},
         "[RecommendSquad] ClassId 1의 Defence 스쿼드에 GroupId 107 리베로 유닛이 없습니다. Usable ClassIds: 107, 124\n"
         "[RecommendSquad] ClassId 1의 Defence 스쿼드에 GroupId 111 리베로 유닛이 없습니다. Usable ClassIds: 107, 124, 111"},
        {{"recommendsquad", "RecommendSquad[1]/Squad[1]", "+", "<Unit UnitType='Unit' Id='111'/>"}, "[RecommendSquad] ClassId 1의 Attack 스쿼드에 리베로 유닛이 둘 이상입니다. Libero Ids: 107, 111"},
        {{"dailystage", "DailyStage/School[1]/UnitGroup[@UnitGroupId=102]/Unit[2]", "UnitClassId", "103"},
         "[DailyStage] SchoolId 1 스쿼드의 GroupId 102 유닛 중 GroupId가 맞지 않는 유닛이 있습니다: 103"},
        {{"dailystage", "DailyStage/School[1]/UnitGroup[@UnitGroupId=102]", "-", ""}, "[DailyStage] SchoolId 1 스쿼드에 GroupId 102 유닛이 없습니다. Usable ClassIds: 102, 121"},
        {{"dailystage", "DailyStage/School[1]", "+", "<UnitGroup UnitGroupId='111'><Unit UnitType='Normal' UnitClassId='111'/></UnitGroup>"},
         "[DailyStage] SchoolId 1 스쿼드에 리베로 유닛이 둘 이상입니다. Libero Ids: 107, 111"},
        // rewards
        {{"rewardgroup", "RewardGroup[1]/Group[1]", "+", "<RewardGood Type='None' TypeValue='3'/>"}, "[RewardGroup] ClassId: 101, RewardGood TypeValue Error. Type: None, TypeValue: 3"},
        {{"rewardgroup", "RewardGroup[1]/Group[1]", "+", "<RewardGood Type='Property' TypeValue='99'/>"}, "[RewardGroup] ClassId: 101, RewardGood TypeValue Error. Type: Property, TypeValue: 99"},
        {{"rewardgroup", "RewardGroup[1]/Group[1]", "+", "<RewardGood Type='PlayerValue' TypeValue='99'/>"}, "[RewardGroup] ClassId: 101, RewardGood TypeValue Error. Type: PlayerValue, TypeValue: 99"},
        {{"rewardgroup", "RewardGroup[1]/Group[1]", "+", "<RewardGood Type='UnitPiece' TypeValue='5'/>"}, "[RewardGroup] ClassId: 101, RewardGood TypeValue Error. Type: UnitPiece, TypeValue: 5"},
        {{"rewardgroup", "RewardGroup[1]/Group[1]", "+", "<RewardGood Type='Equipment' TypeValue='5'/>"}, "[RewardGroup] ClassId: 101, RewardGood TypeValue Error. Type: Equipment, TypeValue: 5"},
        {{"rewardgroup", "RewardGroup[1]/Group[1]", "+", "<RewardGood Type='StackItem' TypeValue='5'/>"}, "[RewardGroup] ClassId: 101, RewardGood TypeValue Error. Type: StackItem, TypeValue: 5"},
        {{"rewardgroup", "RewardGroup[1]/Group[1]", "+", "<RewardGood Type='SkillPiece' TypeValue='5'/>"}, "[RewardGroup] ClassId: 101, RewardGood TypeValue Error. Type: SkillPiece, TypeValue: 5"},
        {{"rewardgroup", "RewardGroup[1]/Group[1]", "+", "<RewardGood Type='RandomUnitPiece' TypeValue='3' TypeValue2='99'/>"},
         "[RewardGroup] ClassId: 101, SchoolClassId: 99의 Iconic 등급 유닛의 Usable이 모두 false 입니다."},
        {{"equipment", "Equipment[@ClassId=10]", "IconId", "5"}, "[EquipmentInfo] ClassId: 10, IconId Error. IconId: 5"},
        {{"stagedrop", "StageDrop[@RewardType='EquipmentPiece']", "RewardValue2", "0"}, "[StageDrop] StageClassId 110102의 EquipmentPiece보상의 RewradValue2가 0 입니다. RewardValue : 15"},
        // draws
        {{"gacha", "Gacha[@ClassId=3]/GroupData/Good[1]", "RewardValue", "5"}, "[GachaInfo] GachaClassId: 3, GroupData에 IsUsable이 false인 Unit이(가) 있습니다. RewardValue: 5"},
        {{"gacha", "Gacha[@ClassId=1]/BonusData/Good[1]", "RewardValue", "5"}, "[GachaInfo] GachaClassId: 1, BonusData에 IsUsable이 false인 Unit이(가) 있습니다. RewardValue: 5"},
        {{"gacha", "Gacha[@ClassId=2]/PickUpData/PickUpGroup/PickUpGood[1]", "RewardValue", "5"}, "[GachaInfo] GachaClassId: 2, PickUpData에 IsUsable이 false인 Unit이(가) 있습니다. TypeValue: 5"},
        {{"gacha", "Gacha[@ClassId=5]/GroupData/Good[1]", "RewardValue", "5"}, "[GachaInfo] GachaClassId: 5, GroupData에 IsUsable이 false인 Coach이(가) 있습니다. RewardValue: 5"},
        {{"gacha", "Gacha[@ClassId=6]/GroupData", "+", "<Good RewardType='RandomSkillPiece_T2' RewardValue2='5' RewardCount='1'/>"},
         "[GachaInfo] ClassId: 6, GroupData, 5 그룹 아이디 유닛들의 레어리티 2 스킬의 IsEnable이 모두 0입니다. RandomSkillPiece_T2 (체크 유닛 ClassId: )"},
        {{"gacha", "Gacha[@ClassId=6]", "+", "<BonusData><Good RewardType='RandomSkillPiece_T4' RewardValue2='110' RewardCount='1'/></BonusData>"}, ""},
        {{"gacha", "Gacha[@ClassId=6]", "+", "<BonusData><Good RewardType='RandomSkillPiece_T3' RewardValue='99' RewardCount='1'/></BonusData>"},
         "[GachaInfo] ClassId: 6의 보너스 데이터 / 99번 학교의 레어리티 3 스킬의 IsEnable이 모두 0입니다. (RandomSkillPiece_T3)"},
        {{"gacha", "Gacha[@ClassId=6]/GroupData", "+", "<Good RewardType='RandomSkillPiece_T1' RewardValue='99' RewardCount='1'/>"},
         "[GachaInfo] ClassId: 6의 그룹 데이터 / 99번 학교의 레어리티 1 스킬의 IsEnable이 모두 0입니다. (RandomSkillPiece_T1)"},
        {{"gacha", "Gacha[@ClassId=6]/PickUpData/PickUpGroup[1]", "+", "<PickUpGood RewardType='RandomSkillPiece_T1' RewardValue='99' RewardCount='1'/>"},
         "[GachaInfo] ClassId: 6의 픽업 데이터 / 99번 학교의 레어리티 1 스킬의 IsEnable이 모두 0입니다. (RandomSkillPiece_T1)"},
        {{"gacha", "Gacha[@ClassId=6]/GroupData", "+", "<Good RewardType='SkillPiece' RewardValue='4012' RewardValue2='-1' RewardCount='1'/>"},
         "[GachaInfo] GachaClassId: 6, 4012번 스킬을 보유한 Usable 유닛이 없습니다."},
        {{"gacha", "Gacha[@ClassId=6]/GroupData", "+", "<Good RewardType='SkillPiece' RewardValue='50001' RewardValue2='101' RewardCount='1'/>"},
         "[GachaInfo] GachaClassId: 6, 50001번 스킬은 레벨업이 불가능합니다."},
        {{"gacha", "Gacha[@ClassId=99999]/GroupData", "-", ""}, "[GachaInfo] GachaClassId: 99999, 확률 정보가 없는 가챠입니다. 확률 정보를 확인해주세요."},
        // what else names units
        {{"store", "Store[@TabType='MyRoomObject']", "LimitCount", "1"}, "[Store] ClassId: 103번의 LimitCount가 0이 아닙니다. 마이룸 가구의 LimitCount는 0으로 설정하고, UseStack 등으로 관리 부탁드립니다."},
        {{"store", "Store[@ClassId=2]", "+", "<Reward RewardType='Unit' RewardValue='5' RewardCount='1'/>"}, "[Store] ClassId: 2의 RewardValue: 5는 유닛 테이블에 없는 값입니다. Type: Unit"},
        {{"attendancereward", "AttendanceReward[1]", "+", "<RewardStep RewardType='UnitPiece' RewardValue='5' RewardCount='1'/>"},
         "[AttendanceReward] ClassId: 1의 RewardValue: 5는 유닛 테이블에 없는 값입니다. Type: UnitPiece"},
        {{"quest", "Quest[@ClassId=103]", "TypeValue", "5"}, "[Quest] ClassId: 103의 TypeValue: 5는 유닛 테이블에 없는 값입니다. QuestType: UnitLevelUp"},
        {{"quest", "Quest[@ClassId=103]", "+", "<OverLevelReward RewardType='Unit' RewardValue='5' RewardCount='1'/>"}, "[Quest] ClassId: 103의 RewardValue: 5는 유닛 테이블에 없는 값입니다. RewardType: Unit"},
        {{"vyrtvunitsellprice", "VyrTvUnitSellPrice[@ClassId=124]", "-", ""}, "[VyrTvUnitSellPrice] ClassId: 124 유닛의 Sell Price가 입력되지 않았습니다."},
    };
    // clang-format on
    for (const auto& [damage, told] : cases) {
        SCOPED_TRACE(std::string(damage.Table) + ": " + damage.Row + " " + damage.Attribute + " " +
                     damage.Value);
        // Lives until the end of this round, so the table is whole again before the next case
        // damages another.
        Damaged table(damage);
        std::string lines = told;
        // A run with findings starts with its heading and ends every line with a break, and both
        // are added here. A run without findings doesn't even write the heading.
        EXPECT_EQ(Check(), lines.empty() ? "" : "InfoCheck\n" + lines + "\n");
    }
}

TEST_F(LeagueChecks, TellOfUnitsWhoseSkillIsGone) {
    // The skill goes, but the rows that give it to units stay and now point to nothing.
    Damaged skill({"skill", "Skill[@ClassId=6021]", "-", ""});
    // How many units own the skill is left open: the pattern must fit the whole output and asks
    // for one line or more, all about skill 6021.
    EXPECT_THAT(
        Check(),
        testing::MatchesRegex(
            "InfoCheck\n(\\[UnitSkillInfo\\] Unit ClassId: [0-9]+, SkillClassId Error. SkillClassId: 6021\n)+"));
}

// A unit that was taken out of the game must not be named any more.
TEST_F(LeagueChecks, TellOfUnitsThatCannotBeUsed) {
    Damaged unit({"unit", "Unit[@ClassId=124]", "IsUsable", "false"});
    // What the missing unit causes by itself. The cases below add one more mention of the unit and
    // are measured against this text.
    std::string before = Check();
    EXPECT_EQ(
        before,
        "InfoCheck\n"
        "[GachaInfo] GachaClassId: 1, GroupData에 IsUsable이 false인 Unit이(가) 있습니다. RewardValue: 124\n"
        "[Store] ClassId: 25, TypeValue: 124 유닛의 IsUsable이 false 입니다. Type: UnitOrPiece\n"
        "[VyrTvUnit] ClassId: 124 유닛의 IsUsable이 false 입니다.\n");
    // clang-format off
    const struct {
        Damage Done;
        const char* Told;
    } cases[] = {
        {{"rewardgroup", "RewardGroup[1]/Group[1]", "+", "<RewardGood Type='UnitOrPiece' TypeValue='124'/>"}, "[RewardGroup] ClassId: 101, TypeValue: 124 유닛의 IsUsable이 false 입니다. Type: UnitOrPiece"},
        {{"attendancereward", "AttendanceReward[1]", "+", "<RewardStep RewardType='Unit' RewardValue='124' RewardCount='1'/>"}, "[AttendanceReward] ClassId: 1, RewardValue: 124 유닛의 IsUsable이 false 입니다. Type: Unit"},
        {{"quest", "Quest[@ClassId=103]", "TypeValue", "124"}, "[Quest] ClassId: 103, TypeValue: 124 유닛의 IsUsable이 false 입니다. QuestType: UnitLevelUp"},
        {{"actevent", "ActEvent[1]", "+", "<UnitMake UnitClassId='124' NeedPieceCount='60'/>"}, "[ActEvent] ClassId: 1, UnitMake: 124 유닛의 IsUsable이 false 입니다."},
        {{"actevent", "ActEvent[1]/EventCategory[1]/UnitBonus[1]", "UnitClassId", "124"}, "[ActEvent] ClassId: 1, UnitBonus: 124 유닛의 IsUsable이 false 입니다."},
        {{"goodsmake", "GoodsMake[1]/TargetGood", "RewardValue", "124"}, "[GoodsMake] ClassId: 1, TargetGood Type: UnitOrPiece, RewardValue: 124 유닛의 IsUsable이 false 입니다."},
        {{"goodsmake", "GoodsMake[1]/Material[1]", "RewardValue", "124"}, "[GoodsMake] ClassId: 1, Material Type: UnitPiece, RewardValue: 124 유닛의 IsUsable이 false 입니다."},
    };
    // clang-format on
    for (const auto& [damage, told] : cases) {
        // Comes on top of the damaged unit, which stays until the test ends. None of the cases
        // touches the table "unit", as that would load it again and bring the unit back.
        Damaged table(damage);
        std::string after = Check();
        // With the line breaks on both sides, the text has to be a line of its own and not a part
        // of a longer one.
        EXPECT_THAT(after, testing::HasSubstr(std::string("\n") + told + "\n"));
        // The output has grown by exactly the new line and its break, so no other line came with
        // it. Both lengths are in bytes, therefore the Korean text doesn't upset the sum.
        EXPECT_EQ(after.size(), before.size() + strlen(told) + 1);
    }
}

// A whole group out of the game: 112 has no other version.
TEST_F(LeagueChecks, TellOfGroupsThatCannotBeUsed) {
    Damaged unit({"unit", "Unit[@ClassId=112]", "IsUsable", "false"});
    // Turns the entry of the first squad from a group into a single unit. The second squad keeps
    // its group, so one run shows both wordings: "Attack" is told about a unit, "Defence" about a
    // group.
    Damaged squad({"recommendsquad", "RecommendSquad[1]/Squad[1]/Unit[@Id=112]", "UnitType", "Unit"});
    EXPECT_EQ(
        Check(),
        "InfoCheck\n"
        "[GachaInfo] GachaClassId: 1, GroupData에 IsUsable이 false인 Unit이(가) 있습니다. RewardValue: 112\n"
        "[GachaInfo] GachaClassId: 7, GroupData에 IsUsable이 false인 Unit이(가) 있습니다. RewardValue: 112\n"
        "[RecommendSquad] ClassId 1의 Attack 스쿼드에 IsUsable이 False인 유닛 (유닛 ClassId: 112)이 들어있습니다\n"
        "[RecommendSquad] ClassId 1의 Defence 스쿼드에 IsUsable이 False인 유닛 그룹(GroupId: 112)이 들어있습니다\n"
        "[DailyStage] SchoolId 1 스쿼드의 GroupId 112 유닛 중 IsUsable 유닛이 없습니다.\n");
}

// The league's files in a folder of their own, where they can be damaged.
class LeagueFiles : public LeagueChecks {
  protected:
    // Builds the folder anew for each test. A folder left behind under the same name is cleared
    // first, since files of an earlier run would mix with the copies.
    LeagueFiles() {
        fs::remove_all(_folder);
        fs::create_directories(_folder);
        // The league is looked for under the working directory, so the tests have to start where
        // the assets lie.
        for (const char* part : {"Client", "Common", "Server", "lengths"}) {
            fs::copy(fs::absolute("assets") / part, _folder / part, fs::copy_options::recursive);
        }
    }
    ~LeagueFiles() override { fs::remove_all(_folder); }

    // Replaces a file as a whole. The old one is removed first, because a copy keeps the rights of
    // its original, and a read-only file couldn't be opened for writing. The folder of the file
    // must exist.
    void Write(const std::string& file, const std::string& text) const {
        fs::remove(_folder / file);
        std::ofstream(_folder / file) << text;
    }
    // Expects the file to have been there. A misspelt path would otherwise remove nothing and
    // leave the test without its damage.
    void Remove(const std::string& file) const { ASSERT_TRUE(fs::remove(_folder / file)); }
    // copy_file refuses a target that exists already, hence the removal before it. Copying twice
    // to one name is therefore fine.
    void Copy(const std::string& from, const std::string& to) const {
        fs::remove(_folder / to);
        fs::copy_file(_folder / from, _folder / to);
    }

    // Takes the answer that XmlCheck() should give and returns what it told meanwhile. The two are
    // separate: there can be warnings although nothing counts as broken.
    std::string XmlCheck(bool isBroken) const {
        Log::Clear();
        EXPECT_EQ(InfoChecker(_folder).XmlCheck(), isBroken);
        return Warnings();
    }
    // Hides the check of the base class and sends the checker to the copied folder. The loaded
    // tables stay the league's own unless a test also changes the environment.
    std::string Check() const { return LeagueChecks::Check(_folder); }

    // The process id keeps test programs that run at the same time out of each other's folders.
    const fs::path _folder = fs::path(testing::TempDir()) / ("league" + std::to_string(getpid()));
};

TEST_F(LeagueFiles, TellOfRowsThatTheTablesNoLongerShow) {
    const std::string twice = "<UnitSkill IsEnable='1' UnitClassId='7' SkillClassId='9'/>";
    // The same unit and skill twice, but one of the rows is disabled. That is allowed, so the
    // check stays silent.
    Write("Common/Xml/data_unitskill.xml",
          "<Category>" + twice + "<UnitSkill IsEnable='0' UnitClassId='7' SkillClassId='9'/></Category>");
    EXPECT_EQ(XmlCheck(false), "");

    // Comes before the others
    Write("Server/Xml/serverdata_unitskill.xml", "<Category>" + twice + twice + "</Category>");
    // The first row has no ImgId and is told with its type, Main. The second one has an id but no
    // type, which nobody complains about.
    Write("Client/Xml/clientdata_unitdetailimg.xml",
          "<Category><UnitDetailImgData UnitDetailImgType='Main'/><UnitDetailImgData ImgId='7'/></Category>");
    EXPECT_EQ(
        XmlCheck(true),
        "XmlCheck\n"
        "[data_unitskill.xml] data_unitskill 테이블 [unitClassId: 7] 유닛에 [skillClassId: 9] 스킬이 중복으로 들어가있습니다.\n"
        "[clientdata_unitdetailimg.xml] clientdata_unitdetailimg 테이블에 ImgId가 비어있는 부분이 있습니다. ImgType: Main\n");

    Remove("Server/Xml/serverdata_unitskill.xml");
    Remove("Common/Xml/data_unitskill.xml");
    Remove("Client/Xml/clientdata_unitdetailimg.xml");
    // Missing files are told but don't count as broken. These two texts have neither a heading nor
    // a line break, so they run into each other.
    EXPECT_EQ(XmlCheck(false),
              "Resources/*/Xml 폴더에 unitskill xml 파일이 없습니다."
              "Resources/*/Xml 폴더에 unitdetailimg xml 파일이 없습니다.");
}

// Rows with one id are one bot; 121 is another version of 102.
TEST_F(LeagueFiles, TellOfBotsWithTwoUnitsOfAGroup) {
    // The two rows of bot 3 are taken together: units 101, 102, 121, 5, 102 and 101. By groups
    // this is 101, 102, 102, then 102 and 101 again. Group 102 is the first to repeat and 101 the
    // second, and each is named once. Unit 5 doesn't exist and gets a text of its own. Bot 4 has
    // its 101 for itself.
    Write(
        "Server/Xml/serverdata_pvpbot.xml",
        "<Category><PvpBot ClassId='3'><Unit UnitClassId='101'/><Unit UnitClassId='102'/><Unit UnitClassId='121'/><Unit UnitClassId='5'/></PvpBot>"
        "<PvpBot ClassId='4'><Unit UnitClassId='101'/></PvpBot><PvpBot ClassId='3'><Unit UnitClassId='102'/><Unit UnitClassId='101'/></PvpBot></Category>");
    EXPECT_EQ(
        Check(),
        "[server_pvpbot.xml] Bot ClassId 3 번에 UnitClassId 5가 포함되어 있습니다 (없는 유닛)"
        "InfoCheck\n[server_pvpbot.xml] Bot ClassId 3번에 GroupId 102, 101번 유닛이 중복으로 포함되어 있습니다.\n");
}

TEST_F(LeagueFiles, TellOfWhatNobodyReaches) {
    // The first draw is for coaches but features a unit. The second has neither a featured good
    // nor a cycle of rewards, which gives it two lines.
    Write("Common/Xml/data_gacha.xml",
          "<Category><Gacha ClassId='1' GachaType='Coach' PriceType='TournamentCoin'>"
          "<DefaultShow RewardType='Unit' RewardValue='1'/><MileageCycle/></Gacha>"
          "<Gacha ClassId='2' GachaType='Skill' PriceType='SoulBrain'/></Category>");
    // Packages 6 and 7 share a group, and only 7 is told about it. Package 88 stands in a group of
    // its own and fails in every respect.
    Write("Common/Xml/data_package.xml",
          "<Category><Package ClassId='6' GroupId='2'/><Package ClassId='7' GroupId='2'/>"
          "<Package ClassId='88' GroupId='9'/></Category>");
    Log::Clear();
    InfoChecker(_folder).ReachCheck();
    // The whole league draws no line here, as the first test shows. So the lines about the name,
    // the price and the room's object also follow from the two files that were replaced.
    EXPECT_EQ(Warnings(),
              "ReachCheck\n"
              "[Gacha] 1: the screen cannot feature a Unit\n"
              "[Gacha] 2 features no good\n"
              "[Gacha] 2 has no rewards for its points\n"
              "[Package] 7: no store sells the group 2\n"
              "[Package] 88: no store sells the group 9\n"
              "[Package] 88 has no price in the store\n"
              "[Package] 88 is never offered\n"
              "[Good] Unit 1 has no name\n"
              "[Price] Property 106 can be got nowhere\n"
              "[myroomobject] MyRoomObject 403 can be got nowhere\n");
}

TEST_F(LeagueFiles, TellOfMissingVoicesAndPictures) {
    // Three lines of a dialogue: voice 0 means that there is none, 77 has no file, and 78 gets one
    // below. So just the second line may be told.
    Write(
        "Client/Dialogue/Xml/dialoguetext_1_kor.xml",
        "<Category><DialogueText ClassId='1'><Texts><Text Id='1' VoiceId='0'/><Text Id='2' VoiceId='77'/><Text Id='3' VoiceId='78'/></Texts></DialogueText></Category>");
    fs::create_directories(_folder / "Client/Sounds/Voice");
    // An empty file will do, because the check asks whether the voice is there and not what it
    // holds.
    Write("Client/Sounds/Voice/78.mp3", "");
    Remove("Client/Textures/UnitBattle/battleunit_101.png");
    Remove("Client/Textures/SkillIcon/skillicon_60001.png");
    // The picture itself is good, but its name has letters where the id should be.
    Copy("Client/Textures/SkillIcon/skillicon_30029.png", "Client/Textures/SkillIcon/skillicon_Toss가.png");

    // Two copies of the environment: one to change, and one to put back at the end. The
    // environment belongs to the whole program, so later tests would otherwise read from a folder
    // that is gone.
    InfoEnvironment usual = InfoManager::Environment(), here = usual;
    here.StreamingAssetsPath = _folder;
    InfoManager::SetEnvironment(here);
    // Set after the environment, here as well as when both are put back.
    InfoManager::SetSource(UseResourceType::Client);
    // Kept as text and compared after the environment has been restored, so a failing comparison
    // can't leave the wrong folder behind.
    std::string told = Check();
    Remove("Client/Dialogue/Xml/dialoguetext_1_kor.xml");
    // The second run shows that the warning about voices hangs on the dialogue file: without the
    // file there is nothing to be voiced.
    EXPECT_THAT(Check(), testing::Not(testing::HasSubstr("[DialogueVoice]")));
    InfoManager::SetEnvironment(usual);
    InfoManager::SetSource(UseResourceType::Client);
    EXPECT_THAT(
        told,
        testing::StartsWith(
            "InfoCheck\n[DialogueVoice] DialogueText ClassId 1의 2번 Id에 해당하는 보이스 파일(77.mp3)이 없습니다.\n"
            "ResourceCheck\n스킬 아이콘 이미지 파일 이름의 형식이 잘못되었습니다. fileName : skillicon_Toss가.png\n"
            "스킬 테이블의 클래스 아이디 3001 스킬의 아이콘이 SVN SkillIcon 폴더에 없습니다. IconId : 60001\n"));
    // The beginning and the end are checked, and what lies between them is left open.
    EXPECT_THAT(told, testing::EndsWith("\nUnitBattle/battleunit_101.png 파일이 없습니다.\n"));
}

// What is misspelt is missing without a word otherwise, and one fault doesn't hide the next.
TEST_F(LeagueFiles, TellOfWhatNobodyReads) {
    // clang-format off
    const struct {
        // In File, the first place that reads From is changed to To, and Told must then be found
        // in the output. Where From and To are equal, nothing changes: such a row expects one more
        // warning from the damage of the row before it.
        const char *File, *From, *To, *Told;
    } faults[] = {
        {"Common/Xml/data_store.xml", " LimitCount=", " LimitCuont=", "nobody reads LimitCuont"},
        {"Common/Xml/data_store.xml", "<Reward ", "<Rewrad/><Reward ", "nobody reads Rewrad"},
        {"Common/Xml/data_stackitem.xml", "Type=\"HealthPotion\"", "Type=\"HealthPotoin\"", "[StackItemInfos] StackItem 1: Type HealthPotoin is no member of StackItemType"},
        {"Common/Xml/data_unitskill.xml", "<UnitSkill ", "<UnitSkill IsEnable='1' UnitClassId='101' SkillClassId='1001' SkillType='Serve'/><UnitSkill ", "[UnitSkillInfo] skill 1001 of unit 101 is there twice: <UnitSkill "},
        {"Client/Xml/clientdata_sound.xml", "<Sound ", "<Sound ClassId='99999' Colour='red'/><Sound ", "[SoundInfos] Sound 99999: nobody reads Colour"},
        {"Client/Xml/clientdata_sound.xml", "<Sound ", "<Sound ClassId='99998'/><Sound ClassId='99998'/><Sound ", "[SoundInfos] Sound 99998: there are two of them"},
        {"Client/Xml/clientdata_language.xml", "<UnitName ", "<UnitName ClassId='9' Kor='a' Eng='b' Jnp='c'/><UnitName ClassId='9'/><UnitName ", "[clientdata_language.xml] UnitName 9 stands twice"},
        {"Client/Xml/clientdata_language.xml", "<UnitName ", "<UnitName ", "[clientdata_language.xml] UnitName 9 has no Jpn"},
        {"Client/Xml/clientdata_language.xml", "<UnitName ", "<UnitName ClassId='8' Kor='{0}' Eng='{0:n0} {1}' Jpn='{0}'/><UnitName ", "[clientdata_language.xml] UnitName 8 has other values in Eng"},
        {"Client/Xml/clientdata_language.xml", "$Lv1", "$Level", "can't be computed"},
        {"Client/Xml/clientdata_languagemailtext.xml", "\"ClanRequestJoin\"", "\"ClanRequestJoyn\"", "ClanRequestJoyn is no member of LogActionType"},
        {"Client/Xml/clientdata_language.xml", "<QuestText Key=\"", "<QuestText Key=\"Un", "is no member of QuestType"},
        {"Client/Dialogue/Xml/dialogue_1.xml", " FadeInTime=", " FadeTime=", "[dialogue_1.xml] Dialogue 1: nobody reads Image@FadeTime"},
        {"Client/Dialogue/Xml/dialogue_1.xml", " ImageType=\"3\"", " ImageType=\"4\"", "[dialogue_1.xml] Dialogue 1: Chat@ImageType 4 is no ChatImageType"},
        {"Client/Dialogue/Xml/dialogue_1.xml", " Color=\"ffffffff\"", " Color=\"white\"", "[dialogue_1.xml] Dialogue 1: Image@Color white is no colour"},
        {"Client/Dialogue/Xml/dialogue_2.xml", "TextId=\"1\"", "TextId=\"999\"", "[dialogue_2.xml] dialoguetext_1_kor has no text 999"},
        {"Server/Xml/serverdata_pvpbot.xml", " UnitClassId=", " UnitClasId=", "[serverdata_pvpbot.xml] PvpBot 1: nobody reads Unit@UnitClasId"},
        {"Server/Xml/serverdata_override.xml", "2024-01-01 00", "2024-13-01 00", "[serverdata_override.xml] Const: StartDate 2024-13-01 00:00:00 is no date"},
        {"Server/Xml/serverdata_schedule.xml", " Priority=", " Prority=", "[serverdata_schedule.xml] Gacha 1: nobody reads Prority"},
        {"Server/Xml/serverdata_schedule.xml", "<Package Id=\"2\"", "<Package Id=\"1\"", "[serverdata_schedule.xml] Package 1 stands twice"},
        {"Server/Notices/notices.xml", "pass.png", "pas.png", "Picture pas.png is no file beside it"},
        {"Server/Notices/notices.xml", " LeadsTo=\"", " LeadsTo=\"No", "[notices.xml] Banner 3: LeadsTo NoVyraPass is no member of MoveSceneType"},
    };
    // clang-format on
    for (const auto& fault : faults) {
        // A file that can't be read becomes an empty text, in which From isn't found, so the next
        // ASSERT reports it.
        std::string text = ReadTextFile((_folder / fault.File).string()).value_or(""), from = fault.From;
        size_t at = text.find(from);
        ASSERT_NE(at, std::string::npos) << from;
        // Written back before the next fault is read, so faults in one file pile up. New rows are
        // put before the first old one, and a later "<UnitName " therefore finds the row that was
        // added last.
        Write(fault.File, text.replace(at, from.size(), fault.To));
    }
    InfoEnvironment usual = InfoManager::Environment(), here = usual;
    here.StreamingAssetsPath = _folder;
    InfoManager::SetEnvironment(here);
    Log::Clear();
    // True in spite of the faults: rows that can't be used are told and left out, and the rest
    // still loads.
    EXPECT_TRUE(InfoChecker::LoadCheck());  // without the bad rows
    // The server's tables aren't among those the client loads. They are read here with a callback
    // of the checker, which notes their faults in the same log.
    ReadServerTables(InfoChecker::ReadCheck);
    // Taken before the tables are loaded again, since that run writes to the log, too.
    std::string told = Warnings();
    InfoManager::SetEnvironment(usual);
    // Brings the good tables back for the tests that follow, and shows that the league loads once
    // the damaged folder is out of use.
    EXPECT_TRUE(InfoChecker::LoadCheck());
    for (const auto& fault : faults) EXPECT_THAT(told, testing::HasSubstr(fault.Told));
}

// A project of a few files.
class SmallProject : public testing::Test {
  protected:
    SmallProject() {
        // Source text that is read and not compiled. It holds one example of each way to make a
        // name: a plain literal, parts joined with a variable, a format with a gap, an ending that
        // is added, a beginning kept in a constant, and a name inside a comment, which must not
        // count.
        Write("src/Page.cpp", R"(
            ENUM(Side, int32_t, Left = 1, Right)
            Show("floor"); Show("lamps_" + row + "_on", {}); Show(FormatText("Icons/help_{0}", id));  // "ball"
            Show("floor_new"); Show("other_thing"); Authored("sprite"); Authored("style"); Authored("key");
            name += "_flip"; constexpr const char* Own = "beach_"; Authored("width"); Child<Label> NAMED(tabs, 2);)");
        Write("assets/rows.xml", R"(<Row FileName="chair" Text="c"/>)");
    }
    ~SmallProject() override { fs::remove_all(_folder); }
    // Creates the folders on the way to the file, as the project starts out empty.
    void Write(const std::string& file, const std::string& text) const {
        fs::create_directories((_folder / file).parent_path());
        std::ofstream(_folder / file) << text;
    }

    const fs::path _folder = fs::path(testing::TempDir()) / ("project" + std::to_string(getpid()));
};

// A name counts when code and tables can make it to its end.
TEST_F(SmallProject, MakesNamesOfItsCodeAndTables) {
    ArtNames names(_folder);
    // "lamps_7_on" fills the gap of the joined name with a number and "lamps_left_on" with a
    // member of the enum. "help_12" comes from the format without its folder, "chair" from the
    // table, and "beach_chair" joins the constant with it. "floor" may also carry a tint, a
    // language or a number.
    for (const char* name : {"floor", "floor_tint", "floor_kor", "floor_2", "lamps_left_on", "lamps_7_on",
                             "help_12", "chair", "chair_flip", "beach_chair"})
        EXPECT_TRUE(names.CanMake(name)) << name;
    // "ball" stands in a comment, and "Floor" differs in its capital. "lamps_left" stops before
    // its end, and "up" is neither a number nor a member of the enum. "help_" leaves the gap
    // empty, while "help_12_a" has something left over after it.
    for (const char* name : {"ball", "floor_old", "Floor", "left", "lamps_left", "lamps_up_on", "help_",
                             "help_12_a", "chair_flop", "beach_table"})
        EXPECT_FALSE(names.CanMake(name)) << name;
}

TEST_F(SmallProject, TellsOfWhatIsUsedAndMissingAndOfWhatNobodyUses) {
    // An opening tag without its end, to which the uses below add what they need. So "drawn" is a
    // whole picture with a shape in it.
    const std::string empty = "<svg xmlns='http://www.w3.org/2000/svg' width=\"9\" height=\"9\">",
                      drawn = empty + "<rect width='9' height='9'/></svg>";
    Write("art/floor.svg", drawn);
    // Closed but without a shape, and no code can make its name. It earns two warnings: it is
    // empty, and nobody asks for it.
    Write("art/floor_old.svg", empty + "</svg>");
    // Broken off after four characters. Its name would be allowed, as an ending with a number
    // belongs to "floor", so the fault is in the content alone.
    Write("art/floor_2.svg", "<svg");
    // The object tabs0 is right in every part and tabs1 is wrong in sprite, style and text. The
    // source names "tabs" with a count of 2, which covers both. An attribute may start with
    // "narrow-", and what follows is checked like the plain one: "narrow-width" passes, while the
    // text of "narrow-key" is looked up and missing.
    Write("assets/layouts/Page.xml",
          "<Page wdith='3' narrow-width='4'><tabs0 sprite='floor' style='sky button' key='Ok'/>"
          "<tabs1 sprite='flor' style='skyy button' narrow-key='Okk'/><tasb1 width='3'/></Page>");
    Log::SetQuiet(true);
    Log::Clear();
    InfoChecker(_folder / "assets").ArtCheck();
    // Each text is looked for with its line breaks, so it has to be a complete line. The lines may
    // come in any order.
    for (const char* fault : {"nobody asks for floor_old", "floor_old is empty", "floor_2 can't be read",
                              "there is no picture floor_new", "Gold has no picture"})
        EXPECT_TRUE(Log::Contains(std::string("\n[Art] ") + fault + "\n")) << fault;
    // One unbroken block, so no warning about the good tabs0 or "narrow-width" can stand between
    // its lines. The misspelt object is told without its number: tasb1 becomes "tasb".
    EXPECT_TRUE(
        Log::Contains("[Page.xml] nobody reads wdith\n[Page.xml] there is no sprite flor\n"
                      "[Page.xml] there is no style skyy button\n[Page.xml] there is no text Okk\n"
                      "[Page.xml] nobody reads tasb\n"));
}

// Icons of skills are drawn for each unit group, but for the three plain ones.
TEST_F(LeagueFiles, TellOfSkillIconsOfOtherSizes) {
    // Gives the skill an icon number of its own. It lasts for the whole test, so the files copied
    // below are the ones that the check asks for.
    Damaged skill({"skill", "Skill[@ClassId=6021]", "IconId", "7"});
    std::string icon = "Client/Textures/SkillIcon/skillicon_7";
    Copy("Client/Textures/SkillIcon/skillicon_60001.png", icon + ".png");
    const UnitInfo* first = nullptr;
    for (const auto& [id, unit] : InfoManager::UnitInfos()) {
        // Units without the skill need no icon for it. Of those that have it, the first is
        // remembered, and its icon gets damaged further down. At least one unit has to own the
        // skill, since "first" is used without a check.
        if (!InfoManager::UnitSkillInfo().GetSkill(id, 6021)) continue;
        if (!first) first = unit;
        // The name ends with the unit's group, for example skillicon_7_101.png for group 101.
        // Several units of one group write the same file, which Copy() allows.
        Copy("Client/Textures/SkillIcon/skillicon_60001.png",
             icon + "_" + std::to_string(unit->GroupId) + ".png");
    }
    // The good case comes first: with the plain icon and one for each group there is nothing to
    // tell. The two faults below are measured against it.
    EXPECT_EQ(Check(), "");

    std::string key = "7_" + std::to_string(first->GroupId);
    // A picture of a unit takes the place of the skill's icon. It can be read, but it has another
    // size.
    Copy("Client/Textures/UnitIcon/uniticon_101.png", icon + "_" + std::to_string(first->GroupId) + ".png");
    EXPECT_THAT(Check(), testing::HasSubstr("ResourceCheck\nskillicon_" + key +
                                            " 파일의 규격이 맞지않습니다. Error : "));
    Remove(icon + "_" + std::to_string(first->GroupId) + ".png");
    // The same icon is now gone altogether. The plain skillicon_7.png is still there, but it
    // doesn't stand in for that of a group.
    EXPECT_THAT(Check(), testing::HasSubstr("ResourceCheck\nskillicon_" + key + " 파일이 없습니다.\n"));
}

TEST(InfoCheckerReport, GoesToTheLogInPiecesThatItTakes) {
    Log::SetQuiet(true);
    Log::Clear();
    InfoChecker::Report report;
    // A report without lines writes nothing, not even its heading. This is why the check of the
    // untouched league ends with an empty log.
    report.Print("Nothing");
    EXPECT_TRUE(Log::Lines().empty());

    // 19,990 letters and 3 Korean ones are 19,993 units. With the 6 of the heading and the 2
    // breaks this makes 20,001.
    report.Add("{0}", std::string(19990, 'x') + "가나다");  // a header of 6 units, and two line breaks
    report.Print("Header");
    std::vector<size_t> lengths;
    // Measured in UTF-16, where a Korean syllable is one unit, whereas it takes three bytes in
    // UTF-8. Counted in bytes, the total would be 20,007, and the pieces would not come out as
    // expected.
    for (const Log::Line& line : Log::Lines()) lengths.push_back(ToUtf16(line.Text).size());
    // 20,001 units are cut into 8,000, 8,000 and the remaining 4,001. A piece may thus be full but
    // not longer than 8,000.
    EXPECT_EQ(lengths, (std::vector<size_t>{8000, 8000, 4001}));
    report.Print("Header");
    // Still three lines: printing has emptied the report, so the second call finds nothing to
    // write.
    EXPECT_EQ(Log::Lines().size(), 3U);
}

}  // namespace
}  // namespace vyr
