/*
 * Checks the skill tables: what a skill row turns into, which skills counter which, what levels
 * cost and which skills a unit has. Most tests load a few rows of their own through LoadTables,
 * which also runs the steps that link the tables, and then ask InfoManager for the result. Several
 * answers come from lists built once during loading and shared by the class, such as the heals and
 * the target groups, so they hold for the tables loaded last. Null, an empty list and an exception
 * mean different things here, and the tests keep them apart.
 */
#include <gtest/gtest.h>

#include "data/tables/SkillGoodTargetInfo.h"
#include "data/tables/SkillInfo.h"
#include "data/tables/SkillLevelUpInfo.h"
#include "data/tables/UnitSkillInfo.h"
#include "tables/LoadTables.h"
#include "tables/ReadRow.h"

namespace vyr {
namespace {

using Toss = SkillInfo::TossState;

// Null becomes "none" and an empty list an empty text, so the tests can tell a unit without skills
// from a question without a match.
std::string Ids(const UnitSkillInfo::SkillList& skills) {
    if (skills.IsNull()) return "none";
    std::string ids;
    for (const UnitSkillInfo::SkillData* skill : skills) ids += std::to_string(skill->SkillClassId) + " ";
    return ids;
}

std::string Ids(const HashSet<int32_t>& set) {
    std::string ids;
    for (int32_t id : set) ids += std::to_string(id) + " ";
    return ids;
}

TEST(SkillInfo, ReadsWhatItsKindHas) {
    auto plain = ReadRow<SkillInfo>("<Skill/>");
    EXPECT_EQ(plain->GravityScale, 1);
    EXPECT_TRUE(plain->NeedCheckShow);
    // Without data GetData gives null, whichever kind is asked for. Once there is data, asking for
    // the wrong kind throws, as the toss below shows.
    EXPECT_EQ(plain->GetData<SkillInfo::DataServe>(), nullptr);
    EXPECT_FALSE(plain->IsPassiveType(SkillInfo::PassiveConditionType::None));
    // 100 percent needs no check, while anything below, even 99.5, still does.
    EXPECT_FALSE(ReadRow<SkillInfo>("<Skill ShowProbabilityBase='100'/>")->NeedCheckShow);
    EXPECT_TRUE(ReadRow<SkillInfo>("<Skill ShowProbabilityBase='99.5'/>")->NeedCheckShow);
    EXPECT_EQ(ReadRow<SkillInfo>("<Skill Type='Assist'><Assist/></Skill>")->Data, nullptr);

    // The skill's Type decides which element is read. The Serve in front is passed over, although
    // it comes first.
    auto toss =
        ReadRow<SkillInfo>(R"(<Skill Type="Toss"><Serve/><Toss UseState="JHToss" TossCondition="SideAttack"
        TargetType="Side,Enemy" ForceAtkSkillGroups="0,0"/></Skill>)");
    const auto* data = toss->GetData<SkillInfo::DataToss>();
    EXPECT_TRUE(data->IsTwoAttack);
    // Zeros in such lists mean no entry and are dropped, so "0,0" is empty.
    EXPECT_TRUE(data->ForceAtkSkillGroups.empty());
    EXPECT_THROW(toss->GetData<SkillInfo::DataServe>(), ArgumentError);
    // A skill for JHToss may also be used from JToss, and None as the state is accepted. Stand and
    // FarToss are not. The condition has to match as well, so JToss with None fails.
    struct {
        Toss State;
        TossCondition Condition;
        bool IsPossible;
    } states[] = {
        {Toss::JToss, TossCondition::SideAttack, true},  {Toss::Stand, TossCondition::SideAttack, false},
        {Toss::None, TossCondition::SideAttack, true},   {Toss::JToss, TossCondition::None, false},
        {Toss::JHToss, TossCondition::SideAttack, true}, {Toss::FarToss, TossCondition::SideAttack, false}};
    for (auto [state, condition, isPossible] : states) {
        EXPECT_EQ(data->IsPossibleState(state, condition), isPossible)
            << EnumName(state) << EnumName(condition);
    }

    auto block = ReadRow<SkillInfo>(
        "<Skill><PassiveCondition><scoreblock "
        "UnitGroupIds='0,5'/><ReceiveFailed/></PassiveCondition></Skill>");
    // The lower case name is still recognised, and the first condition counts, not the
    // ReceiveFailed after it.
    ASSERT_TRUE(block->IsPassiveType(SkillInfo::PassiveConditionType::ScoreBlock));
    EXPECT_EQ(block->PassiveCondition->To<SkillInfo::PassiveConditionScoreBlock>()->UnitGroupIds,
              Array<int32_t>({5}));
    // An unknown condition leaves the skill without one instead of failing the load.
    EXPECT_EQ(
        ReadRow<SkillInfo>("<Skill><PassiveCondition><Rain/></PassiveCondition></Skill>")->PassiveCondition,
        nullptr);
}

TEST(SkillInfo, KnowsTheEffectsOfSpecialsAndNumbersTheHeals) {
    // The rows stand in the order 5, 6, 2 on purpose, to tell the order of loading from the order
    // of the ids. Skill 6 is a special without its element and must load all the same.
    LoadTables tables({}, {{"skill", R"(
        <Skill ClassId="5" Type="Special"><Special PossibleTypes="Attack|Block" SelectTargetType="Enemy">
            <Heal AddHealthBase="10" AddHealthFactor="2"/><Rain/><addbuff BuffClassId="3" Target="Self"/><Heal/>
            <SpecialAttack ShowType="SideMoveAttack"><Attack AttackType="Rebound"/></SpecialAttack></Special></Skill>
        <Skill ClassId="6" Type="Special"/>
        <Skill ClassId="2" Type="Special"><Special SelectTargetType="None"><Heal/></Special></Skill>)"}});
    const auto* special = InfoManager::SkillInfos().At(5)->GetData<SkillInfo::DataSpecial>();
    ASSERT_EQ(special->Datas.size(), 5u);
    EXPECT_EQ(special->SelectTargetType, Array<TargetType>({TargetType::Enemy}));
    // The unknown effect keeps its place as null, so the positions of the others still match the
    // row. Whoever walks Datas has to skip nulls.
    EXPECT_EQ(special->Datas[1], nullptr);
    EXPECT_EQ(special->Datas[2]->To<SkillInfo::SpecialAddBuff>()->BuffClassId, 3);
    // Unlike GetData, To answers a wrong kind with null, so it can be used to ask what an effect
    // is.
    EXPECT_EQ(special->Datas[2]->To<SkillInfo::SpecialHeal>(), nullptr);
    EXPECT_EQ(special->Datas[4]->To<SkillInfo::SpecialAttack>()->Attack.AttackType,
              SkillInfo::AttackType::Rebound);

    const auto* last = InfoManager::SkillInfos().At(2)->GetData<SkillInfo::DataSpecial>();
    // "None" gives a null list, not a list with None in it.
    EXPECT_TRUE(last->SelectTargetType.IsNull());
    EXPECT_EQ(SkillInfo::AllSpecialHeals().size(), 3u);
    // Heals are numbered from 1 across skills as they are loaded: 1 and 2 belong to skill 5, and 3
    // to skill 2, although its id is lower. The map points into the effects of the skill rows and
    // does not hold copies.
    EXPECT_EQ(SkillInfo::AllSpecialHeals().At(1u), special->Datas[0].get());
    EXPECT_EQ(SkillInfo::AllSpecialHeals().At(2u), special->Datas[3].get());
    EXPECT_EQ(last->Datas[0]->To<SkillInfo::SpecialHeal>()->HealId, 3u);
}

TEST(SkillGoodTargetInfo, TellsWhatCountersWhat) {
    std::string skills =
        "<Skill ClassId='1' GroupId='11' SkillGoodTarget='1'/><Skill ClassId='2' GroupId='12' "
        "SkillGoodTarget='2'/>"
        "<Skill ClassId='3' GroupId='13' SkillGoodTarget='2'/><Skill ClassId='4' GroupId='14'/>"
        "<Skill ClassId='5' SkillGoodTarget='2'/><Skill ClassId='6' SkillGoodTarget='9'/>";
    LoadTables tables({},
                      {{"skill", skills},
                       {"skillgoodtarget",
                        "<SkillGoodTarget ClassId='1' GoodTargetSkills='2,0,3' FilterGroupId='7'/>"
                        "<SkillGoodTarget ClassId='2' FilterGroupId='7'/><SkillGoodTarget ClassId='3'/>"}});
    const auto& categories = InfoManager::SkillGoodTargetInfos();
    // Category 1 is good against category 2, whose skills 2 and 3 bring the groups 12 and 13.
    // Skill 5 is in that category too but has no group, so it adds nothing, and the 0 in the
    // target list is skipped.
    EXPECT_EQ(Ids(categories.At(1)->GetGoodTargetSkillGroupIds()), "12 13 ");
    // The reverse direction is derived: category 2 names no targets, but category 1 names it.
    EXPECT_EQ(Ids(categories.At(2)->GetBadTargetSkillGroupIds()), "11 ");
    EXPECT_EQ(Ids(categories.At(2)->GetGoodTargetSkillGroupIds()), "");
    EXPECT_EQ(SkillGoodTargetInfo::GetGoodTargetSkillGroupIdList(3), nullptr);
    EXPECT_EQ(SkillGoodTargetInfo::FilterGroupList().At(7), (std::vector<int32_t>{1, 2}));

    const auto& rows = InfoManager::SkillInfos();
    EXPECT_TRUE(rows.At(1)->IsGoodToTargetSkill(2));
    EXPECT_FALSE(rows.At(2)->IsGoodToTargetSkill(1));
    EXPECT_FALSE(rows.At(1)->IsGoodToTargetSkill(4));
    // Skill 4 has no category, so the answer is false before the unknown skill 99 matters.
    EXPECT_FALSE(rows.At(4)->IsGoodToTargetSkill(99));
    // Category 9 does not exist. Loading accepts that, and only the question throws.
    EXPECT_THROW(rows.At(6)->IsGoodToTargetSkill(1), KeyError);

    // A later load answers from the new tables.
    XDocument changed =
        XDocument::Parse("<Category><Skill ClassId='1' GroupId='21' SkillGoodTarget='2'/></Category>");
    // Runs just two steps, in the order LoadSteps gives them. The skill rows have to be there
    // before InitStatic collects their groups.
    for (const LoadStep& step : LoadSteps()) {
        if (step.File == "skill" || step.Name == "SkillGoodTargetInfo.InitStatic")
            step.Run(step, changed.Root());
    }
    // The old groups 12 and 13 must be gone. If the new ones were merely added, answers from
    // earlier tables would linger.
    EXPECT_EQ(Ids(categories.At(1)->GetGoodTargetSkillGroupIds()), "21 ");
}

TEST(SkillLevelUpInfo, AddsUpWhatWasPaid) {
    LoadTables tables({},
                      {{"skilllevelup", R"(<SkillLevelUp Rarity="1"/><SkillLevelUp Rarity="3" MaxLevel="5">
        <PriceData NeedPiece="10" NeedGold="100"/><PriceData NeedPiece="20" NeedGold="200"/>
        <PriceData NeedPiece="30" NeedGold="300"/><PriceData NeedPiece="40" NeedGold="400"/></SkillLevelUp>)"}});
    const SkillLevelUpInfo& info = InfoManager::SkillLevelUpInfo();
    EXPECT_EQ(info.GetLevelUpPrice(3, 1)->NeedGold, 100);
    EXPECT_EQ(info.GetLevelUpPrice(3, 4)->NeedPiece, 40);
    // Prices are stored by the level one leaves, so four prices serve levels 1 to 4. At the
    // highest level, 5, there is none.
    EXPECT_EQ(info.GetLevelUpPrice(3, 5), nullptr);
    // A reset pays back all steps up to the level: level 2 gives 10 and level 5 gives 10 + 20 + 30
    // + 40 = 100. Level 1 has paid nothing, level 6 is beyond the highest, and rarity 1 has no
    // prices.
    struct {
        uint8_t Rarity;
        int32_t Level, Piece;
    } resets[] = {{3, 1, 0}, {3, 2, 10}, {3, 5, 100}, {3, 6, 0}, {1, 2, 0}};
    for (auto [rarity, level, piece] : resets) {
        const SkillLevelUpInfo::PriceData* price = SkillLevelUpInfo::GetResetRewardPrice(rarity, level);
        EXPECT_EQ(price ? price->NeedPiece : 0, piece) << int(rarity) << " " << level;
    }
    // A rarity without a row throws, whereas a level without a price gives null.
    EXPECT_THROW(info.GetSkillMaxLevel(4), KeyError);
}

// Rows of unit 1, in the order of "skills"; each has the next letter as its stronger form.
std::string Chain(std::string_view skills, char last) {
    std::string rows;
    for (char skill : skills) {
        // Letters serve as ids, A being 65. The last one gets 0, which means no stronger form. If
        // the given last letter is not in the list, the final row points to a skill that has none,
        // which the broken cases make use of.
        int32_t next = skill == last ? 0 : skill + 1;
        rows += "<UnitSkill IsEnable='1' UnitClassId='1' SkillClassId='" + std::to_string(skill) +
                "' NextSkillClassId='" + std::to_string(next) + "'/>";
    }
    return rows;
}

TEST(UnitSkillInfo, KeepsEverySecondStrongerFormUnderItsOrigin) {
    std::string unit =
        "<Unit ClassId='1' GroupId='7' Position='S' Type='Normal' IsUsable='True' IsShowBook='True'/>";
    std::string skills;
    for (char skill : {'A', 'B', 'C', 'D'}) skills += "<Skill ClassId='" + std::to_string(skill) + "'/>";
    // The order of the rows matters. From A to D, B is kept under A and D under C, so A and C are
    // the heads. With the same rows reversed, all four are heads and the origins differ.
    struct {
        std::string Order, Origins, Heads;
    } cases[] = {{"ABCD", "AACC", "AC"}, {"DCBA", "AABA", "DCBA"}};
    for (const auto& [order, origins, heads] : cases) {
        LoadTables tables({"levelstat", "skilllevelup"},
                          {{"unit", unit}, {"skill", skills}, {"unitskill", Chain(order, 'D')}});
        const UnitSkillInfo& info = InfoManager::UnitSkillInfo();
        std::string found, foundHeads;
        for (char skill : {'A', 'B', 'C', 'D'}) {
            const UnitSkillInfo::SkillData* data = info.GetSkill(1, skill);
            found += static_cast<char>(data->OriginSkillClassId);
            // OriginIndex and OriginSkillClassId must name the same row. The index counts within
            // the unit's full list, so reordering that list would break it.
            EXPECT_EQ(info.GetAllSkills(1)[data->OriginIndex]->SkillClassId, data->OriginSkillClassId);
        }
        for (const auto& [skill, groups] : info.UnitGroupIdsBySkill) foundHeads += static_cast<char>(skill);
        EXPECT_EQ(found, origins);
        EXPECT_EQ(foundHeads, heads);
        // Unit 1 is the only unit, so even a random choice must give its group 7.
        EXPECT_EQ(info.GetRandomUnitGroupForSkill('A'), 7);
    }
    // The third case closes a ring: A leads to B, B to C, and the added row leads from C, 67, back
    // to A, 65. The fourth names unit 2, which is not in the unit table. The links are followed
    // while loading, so LoadTables itself has to throw.
    for (std::string broken :
         {Chain("ABC", 'Z'),                   // D is missing
          Chain("AB", 'B') + Chain("B", 'B'),  // B is there twice
          Chain("AB", 'Z') +
              "<UnitSkill IsEnable='1' UnitClassId='1' SkillClassId='67' NextSkillClassId='65'/>",
          std::string("<UnitSkill IsEnable='1' UnitClassId='2' SkillClassId='65'/>")}) {
        EXPECT_THROW(LoadTables({"levelstat", "skilllevelup"},
                                {{"unit", unit}, {"skill", skills}, {"unitskill", broken}}),
                     Error)
            << broken;
    }
}

TEST(UnitSkillInfo, AnswersByKindGroupAndRarity) {
    LoadTables tables(
        {},
        {{"unit", "<Unit ClassId='1'/><Unit ClassId='2'/>"},
         {"levelstat", "<LevelStat ClassId='1'><LevelUp Power='3' SkillPower='7'/><LevelUp/></LevelStat>"},
         {"skilllevelup", "<SkillLevelUp Rarity='5' MaxLevel='5'/><SkillLevelUp Rarity='3' MaxLevel='1'/>"},
         {"skill",
          "<Skill ClassId='30' Type='Attack' UseType='Active' Rarity='5' GroupId='4' UseLevelUp='True' "
          "LevelStat='1'/>"
          "<Skill ClassId='12' Type='Attack' UseType='Passive' Rarity='5' GroupId='4' LevelStat='1'/>"
          "<Skill ClassId='7' Type='Serve' Rarity='3' UseLevelUp='True'/>"},
         {"unitskill", R"(
        <UnitSkill IsEnable="1" UnitClassId="1" SkillClassId="30" SkillPower="10" Power="0.5" Serve="0.005" OriginalSkill="1"
            AddResultMin="0.1" AddResultMax="0.3"/>
        <UnitSkill IsEnable="1" UnitClassId="1" SkillClassId="7" OriginalSkill="2" AddResultMin="0.1" AddResultMax="0.3" NeedRank="2"/>
        <UnitSkill IsEnable="1" UnitClassId="1" SkillClassId="12" AddResultMin="0.1" AddResultMax="0.3"/>
        <UnitSkill IsEnable="2" UnitClassId="2" SkillClassId="7"/><UnitSkill UnitClassId="2" SkillClassId="7"/>)"}});
    using Type = SkillInfo::SkillType;
    const UnitSkillInfo& info = InfoManager::UnitSkillInfo();
    EXPECT_EQ(Ids(info.GetAllSkills(1)), "30 7 12 ");
    // Highest rarity first, and within the same rarity the lower id: 12 and 30 both have 5, then
    // comes 7 with 3. The plain list above keeps the order of the rows.
    EXPECT_EQ(Ids(info.GetAllSkillsOrderByRarityDesc(1)), "12 30 7 ");
    EXPECT_EQ(Ids(info.GetSkills(1, Type::Attack)), "30 12 ");
    EXPECT_EQ(Ids(info.GetSkillsForAutoSelecting(1, Type::Attack)), "30 ");
    EXPECT_EQ(Ids(info.GetPassiveSkills(1, Type::Attack)), "12 ");
    EXPECT_EQ(Ids(info.GetGroupSkills(1, 4)), "30 12 ");
    EXPECT_EQ(Ids(info.GetOriginalSkillList(1)), "7 30 ");
    // Unit 1 has skills but no match, which gives an empty list. Unit 2 gets null, because a row
    // counts only with IsEnable 1, and its rows have 2 or nothing.
    EXPECT_EQ(Ids(info.GetSkills(1, Type::Block)), "");
    EXPECT_EQ(Ids(info.GetGroupSkills(1, 5)), "");
    EXPECT_EQ(Ids(info.GetSkills(2, Type::Attack)), "none");
    EXPECT_EQ(Ids(info.GetAllSkills(2)), "none");
    EXPECT_EQ(info.GetSkill(1, 99), nullptr);

    const UnitSkillInfo::SkillData& attack = *info.GetSkill(1, 30);
    EXPECT_EQ(attack.GetSkillPower(1), 10);
    // Level 3 adds the gains of the two steps before it: 10 + 7 + 0. For Power at level 2 it is
    // 0.5 + 3.
    EXPECT_EQ(attack.GetSkillPower(3), 17);
    EXPECT_EQ(attack.GetStat(StatType::Power, 2), 3.5f);
    // The 0.005 in the row is too small to count and comes out as 0.
    EXPECT_EQ(attack.GetStat(StatType::Serve, 2), 0);
    // The chance runs evenly from the lowest at level 1 to the highest at level 5, so level 3 is
    // halfway: 0.1 + 0.2 * 2 / 4 = 0.2.
    EXPECT_FLOAT_EQ(attack.GetAddResultProbability(3), 0.2f);
    // Skill 12 does not use level-ups, so it stays at the lowest chance whatever level is given.
    EXPECT_EQ(info.GetSkill(1, 12)->GetAddResultProbability(3), 0.1f);
    EXPECT_EQ(info.GetSkill(1, 7)->GetAddResultProbability(1), 0.1f);  // there is only one level
    // Skill 7 names no LevelStat row, so its power cannot be worked out, even for level 1.
    EXPECT_THROW(info.GetSkill(1, 7)->GetSkillPower(1), KeyError);
    EXPECT_TRUE(attack.IsFreeSkill());
    EXPECT_FALSE(info.GetSkill(1, 7)->IsFreeSkill());
}

}  // namespace
}  // namespace vyr
