// Tables for whole matches: two schools of eight, with skills of every kind and rules that make lively
// rallies.
//
//   League league;
//   battle.SetRandomMatch(league.School(1), league.School(2), League::Date(), &League::Conditions());
#pragma once
#include "data/tables/VyrLeagueInfo.h"
#include "tables/LoadTables.h"

namespace vyr {

// Generates a small set of tables as XML text, lets a test put its own documents in place of
// single ones and hands the result to LoadTables. The constructor does this once, through Merge
// and Rows; afterwards School reads the league back through InfoManager, as the text itself is not
// kept here. Ids tie the documents together: units, their skills, the schools, the buffs and the
// coach refer to each other by number, so a change in one generator often needs its counterpart in
// another. Date and Conditions give matches fixed values for what would otherwise vary between
// runs.
class League {
  public:
    using Documents = std::map<std::string, std::string>;

    // Rows in place of the league's own, by document.
    explicit League(const Documents& changes = {})
        : _tables({"constant", "exptable", "realpvp", "relation", "school", "statbalance"}, Merge(changes)) {}

    // The reference leads into the tables behind InfoManager, not into this object, so use it
    // while they are loaded. The league's own rows have the schools 1 and 2; a test that replaces
    // vyrleague decides itself which ids exist.
    const VyrLeagueInfo::SchoolData& School(int32_t schoolId) const {
        return InfoManager::VyrLeagueInfos().At(VyrLeagueInfo::LeagueClassId)->GetSchoolData(schoolId);
    }
    // Fixed, so that nothing a match derives from its date depends on the day the test runs.
    static DateTime Date() { return DateTime(2024, 5, 1, 12); }
    // One list for each school, with one entry for each of its eight units. The first school is
    // even throughout, the second mixed, with values from 1 to 4. A match is given the address,
    // which stays valid because the array is static.
    static const std::array<std::vector<uint8_t>, 2>& Conditions() {
        // The round brackets matter: vector(8, 2) is eight entries of 2, while braces would make
        // two entries, 8 and 2.
        static const std::array<std::vector<uint8_t>, 2> conditions = {std::vector<uint8_t>(8, 2),
                                                                       {3, 2, 4, 2, 1, 2, 2, 3}};
        return conditions;
    }

    // Every call builds a new map, so the caller may take it apart, as Merge does. The keys are
    // the names by which a test replaces a document.
    static Documents Rows() {
        // The buffs are referred to by number elsewhere: 1 by the skills 51 and 55, 2 by skill 3,
        // 3 by skill 54 and 4 by the coach. Each has a GroupId of its own, so no two share a
        // group. The good targets form a ring: 1 to 2, 2 to 3 and 3 to 1.
        return {
            {"skill", Skills()},
            {"unit", Units()},
            {"unitskill", UnitSkills()},
            {"vyrleague", Schools()},
            {"levelstat", Growth()},
            {"buff",
             R"(<Buff ClassId="1" State="GoodBuff" GroupId="1"><EffectData Type="StatPerPower" PowerBase="10" PowerFactor="1"/></Buff>
                            <Buff ClassId="2" State="BadBuff" GroupId="2"><EffectData Type="StatAddReceive" PowerBase="-5"/></Buff>
                            <Buff ClassId="3" State="BadBuff" GroupId="3"><EffectData Type="Provoke" PowerBase="40"/></Buff>
                            <Buff ClassId="4" State="GoodBuff" GroupId="4"><EffectData Type="DefenseFinalPer" PowerBase="2"/></Buff>)"},
            {"skillgoodtarget",
             R"(<SkillGoodTarget ClassId="1" GoodTargetSkills="2"/><SkillGoodTarget ClassId="2" GoodTargetSkills="3"/>
                                       <SkillGoodTarget ClassId="3" GoodTargetSkills="1"/>)"},
            {"skilllevelup", R"(<SkillLevelUp Rarity="1" MaxLevel="10"/>)"},
            {"battlebalance", Balance()},
            {"battlerule",
             R"(<BattleRule><Rule BattleType="OnAir" FinalScore="25" FinalSetScore="1" UseDeuce="True"/>
                                  <Rule BattleType="Pvp" FinalScore="25" FinalSetScore="2" UseDeuce="True" FanCoinPercent="100"/>
                                  <Rule BattleType="RealPvp" FinalScore="25" FinalSetScore="1" UseDeuce="True" FanCoinPercent="100"/></BattleRule>)"},
            {"fancoin", FanCoins()},
            {"coach",
             R"(<Coach ClassId="1" Type="Normal" GroupId="1" BuffClassId="4" BuffLvBase="1" IsUsable="True"/>)"},
            {"stagehurdle", R"(<StageHurdle Type="Percent"><ForceResult OverPower="0"/></StageHurdle>
                                   <PvpHurdle Type="Percent"><ForceResult OverPower="0"/></PvpHurdle>)"}};
    }

  private:
    // Replaces whole documents, not single rows: a change of "unitskill" to an empty text leaves
    // that document without rows, while the other twelve stay as Rows() has them.
    static Documents Merge(const Documents& changes) {
        Documents documents = changes;
        // map::merge moves over only the keys that are not there yet. That is why the defaults are
        // merged into a copy of the changes; the other way round, the defaults would win.
        documents.merge(Rows());
        return documents;
    }

    // The id is also the GroupId, so lists of groups such as ForceAtkSkillGroups='33,34' can name
    // skills by their ids. UseType='Active' is put in only where the attributes do not mention
    // UseType; the passive skills 15 and 55 bring their own.
    static std::string Skill(int id, const std::string& type, const std::string& attributes,
                             const std::string& data) {
        // id % 4 spreads the skills over the three rows of skillgoodtarget: 1 gives 1, 22 gives 2,
        // 31 gives 3, and 32 or 44 gives 0, for which Rows() has no row.
        return "<Skill ClassId='" + std::to_string(id) + "' GroupId='" + std::to_string(id) + "' Type='" +
               type +
               "' Rarity='1' LevelStat='1' UseLevelUp='True' BallSpeed='12' ShowProbabilityBase='100' "
               "SkillGoodTarget='" +
               std::to_string(id % 4) + "' " +
               (attributes.find("UseType") == std::string::npos ? "UseType='Active' " : "") + attributes +
               ">" + data + "</Skill>";
    }
    static std::string Skills() {
        // Names buff 2, the one with StatAddReceive of -5. It goes next to the Serve element
        // rather than into it, and of the skills below only number 3 carries it.
        std::string buff =
            "<BuffData Target='MainTarget' BuffClassId='2' BuffLevelBase='1' BuffTurnBase='2'/>";
        // The ids go with the type: below 10 serves, then by tens receives, tosses, attacks and
        // blocks, and from 51 on specials. UnitSkills relies on this when it gives NeedPoint to
        // ids above 50. A new skill has to be entered there too, or no unit has it. Skill 55 names
        // the units 103 and 203, the third of each school; both are MB, the position to which
        // UnitSkills gives 55.
        return Skill(1, "Serve", "Cost='1'", "<Serve/>") +
               Skill(2, "Serve", "Cost='2'", "<Serve PreferTarget='LowReceive'/>") +
               Skill(3, "Serve", "Cost='3'", "<Serve/>" + buff) +
               Skill(11, "Receive", "", "<Receive GoodState='Normal'/>") +
               Skill(12, "Receive", "Cost='1'", "<Receive GoodState='Perfect'/>") +
               Skill(13, "Receive", "", "<Receive GoodState='Far'/>") +
               Skill(14, "Receive", "", "<Receive GoodState='NoReceive'/>") +
               Skill(15, "Receive", "UseType='Passive' ShowProbabilityBase='20'",
                     "<Receive GoodState='Normal'/><PassiveCondition><ReceiveFailed/></PassiveCondition>") +
               Skill(21, "Toss", "", "<Toss UseState='All' TargetType='AllyWithoutSelf'/>") +
               Skill(22, "Toss", "Cost='1'",
                     "<Toss UseState='All' TargetType='AllyWithoutSelf,Front' PreferTarget='HighPower'/>") +
               Skill(23, "Toss", "Cost='1' LineType='Front'",
                     "<Toss UseState='Stand,JToss' TargetType='Enemy,Back'/>") +
               Skill(24, "Toss", "Cost='1'",
                     "<Toss UseState='All' TargetType='AllyWithoutSelf' TossCondition='SideAttack' "
                     "OverrideBlock='True'/>") +
               Skill(25, "Toss", "Cost='1'",
                     "<Toss UseState='JHToss' TargetType='AllyWithoutSelf' ForceAtkSkillGroups='33,34'/>") +
               Skill(31, "Attack", "Cost='1'", "<Attack TargetType='Enemy'/>") +
               Skill(32, "Attack", "Cost='2'", "<Attack AttackType='AimBlocker' TargetType='Enemy,Cross'/>") +
               Skill(33, "Attack", "Cost='2'", "<Attack AttackType='Rebound' TargetType='Enemy'/>") +
               Skill(34, "Attack", "Cost='3' LineType='Front'", "<Attack TargetType='Enemy,MyLine'/>") +
               Skill(41, "Block", "", "<Block/>") + Skill(42, "Block", "", "<Block BlockType='Soft'/>") +
               Skill(43, "Block", "", "<Block BlockType='NoMark'/>") +
               Skill(44, "Block", "Cost='1'", "<Block BlockType='FrontAll'/>") +
               Skill(45, "Block", "", "<Block BlockType='TwoAttackMark'/>") +
               Skill(51, "Special", "Cost='2'",
                     "<Special PossibleTypes='Serve,Attack,Assist'><AddBuff Target='Ally' MaxTarget='2' "
                     "ProbabilityBase='80' BuffClassId='1' BuffLevelBase='1' BuffTurnBase='3'/></Special>") +
               Skill(52, "Special", "Cost='2'",
                     "<Special PossibleTypes='Receive,Toss'><Heal Target='Ally' PreferTarget='LowHealth' "
                     "MaxTarget='2' AddHealthBase='8'/><RemoveBuff Target='Ally' ProbabilityBase='50' "
                     "BuffState='BadBuff'/></Special>") +
               Skill(53, "Special", "Cost='4'",
                     "<Special PossibleTypes='Receive,Serve'><SpecialAttack><Attack "
                     "TargetType='Enemy'/></SpecialAttack></Special>") +
               Skill(
                   54, "Special", "Cost='1'",
                   "<Special PossibleTypes='Toss' SelectTargetType='AllyWithoutSelf'><AddBuff Target='Self' "
                   "ProbabilityBase='100' BuffClassId='3' BuffLevelBase='1' BuffTurnBase='2'/></Special>") +
               Skill(55, "Special", "UseType='Passive' ShowProbabilityBase='30'",
                     "<Special><AddBuff Target='Self' ProbabilityBase='100' BuffClassId='1' "
                     "BuffLevelBase='1' BuffTurnBase='2'/></Special><PassiveCondition><ScoreBlock "
                     "BlockSkillGroupIds='41,44' UnitClassIds='103,203'/></PassiveCondition>");
    }

    // The index is the place of a unit within its school, the same in both: 101 and 201 are S, 107
    // and 207 are Li. The loops count to eight on their own, so another length means changing them
    // too. UnitSkills chooses by these strings as well, so another position also brings other
    // skills.
    static constexpr const char* positions[] = {"S", "WS", "MB", "WS", "MB", "WS", "Li", "WS"};
    // Calls make sixteen times, for the ids 101 to 108 and 201 to 208, and joins the rows in that
    // order. Schools() works out the same ids for itself, so the formula has to change in both
    // places.
    template <class Make>
    static std::string ForUnits(Make make) {
        std::string out;
        for (int school = 1; school <= 2; school++) {
            for (int i = 0; i < 8; i++) out += make(school, i, std::to_string(school * 100 + i + 1));
        }
        return out;
    }
    static std::string Units() {
        // Attribute goes round by i % 3: 101 is Rock, 102 Scissors, 103 Paper and 104 Rock again.
        // Units in the same place of both schools share position, attribute and health, which runs
        // from 95 to 102, and differ in the stats below.
        return ForUnits([](int school, int i, const std::string& id) {
            std::string out = "<Unit ClassId='" + id + "' GroupId='" + id + "' School='" +
                              std::to_string(school) + "' Position='" + positions[i] +
                              "' Type='Normal' Attribute='" +
                              std::array{"Rock", "Scissors", "Paper"}[static_cast<size_t>(i % 3)] +
                              "' LevelStat='1' BasicHealth='" + std::to_string(95 + i) +
                              "' IsUsable='True' IsShowBook='True' ModelIds='1' Luck='8800'";
            // The value keeps growing through the list of stats, by 3 a step in the first school
            // and by 6 in the second. Unit 101 begins with Power 43 and ends with Mental 67; unit
            // 201 runs from 46 to 94. The second school is therefore ahead in each of these stats,
            // and the order of the list matters.
            int value = 40 + i;
            for (const char* stat :
                 {"Power", "Serve", "Receive", "Toss", "Block", "Jump", "Agi", "Int", "Mental"}) {
                out += std::string(" ") + stat + "='" + std::to_string(value += 3 * school) + "'";
            }
            return out + "/>";
        });
    }
    static std::string UnitSkills() {
        // The school has no name here because it makes no difference to the skills. The seventeen
        // below are for everybody; S ends up with 22, WS with 20 and MB with 19, while Li, which
        // no condition names, keeps the seventeen.
        return ForUnits([](int, int i, const std::string& id) {
            std::vector<int> skills = {1, 2, 11, 12, 13, 14, 15, 21, 22, 31, 32, 33, 34, 41, 42, 43, 44};
            // A std::string, so that the comparisons below look at the characters and not at
            // pointers.
            std::string position = positions[i];
            if (position == "S") skills.insert(skills.end(), {23, 24, 25, 52, 54});
            if (position == "WS") skills.insert(skills.end(), {3, 51, 53});
            if (position == "MB") skills.insert(skills.end(), {45, 55});
            std::string out;
            for (int skill : skills) {
                // The numbers follow from the skill id: 34 gets a SkillPower of 134, an
                // AddResultMin of 4 and Scissors, as 34 % 3 is 1. The minimum is at most 4 and so
                // stays below the maximum of 10.
                out += "<UnitSkill IsEnable='1' UnitClassId='" + id + "' SkillClassId='" +
                       std::to_string(skill) + "' SkillType='Normal' Attribute='" +
                       std::array{"Rock", "Scissors", "Paper"}[static_cast<size_t>(skill % 3)] +
                       "' SkillPower='" + std::to_string(100 + skill) + "' AddResultMin='" +
                       std::to_string(skill % 5) + "' AddResultMax='10'" +
                       (skill > 50 ? " NeedPoint='10'" : "") + "/>";
            }
            return out;
        });
    }
    static std::string Schools() {
        // School() looks the league up under LeagueClassId, so this ClassId has to agree with that
        // constant.
        std::string out = "<VyrLeague ClassId='1'><ConditionGroup Condition='2' Probability='100'/>";
        for (int school = 1; school <= 2; school++) {
            out +=
                "<School SchoolId='" + std::to_string(school) + "'><Coach ClassId='1' Rank='2' Level='3'/>";
            // Levels rise with the place, from 5 for the first unit to 12 for the last, which
            // stays within the twenty that Growth() covers.
            for (int i = 0; i < 8; i++)
                out += "<Unit ClassId='" + std::to_string(school * 100 + i + 1) + "' Rank='1' Level='" +
                       std::to_string(5 + i) + "'/>";
            out += "</School>";
        }
        return out + "</VyrLeague>";
    }
    static std::string Growth() {
        std::string out = "<LevelStat ClassId='1'>";
        // The rows carry no level of their own, so their number alone sets the range: nineteen
        // steps, for the levels 2 to 20. Units and skills both refer to this table through
        // LevelStat='1'.
        for (int level = 2; level <= 20; level++)
            out +=
                "<LevelUp SkillPower='5' Power='1' Serve='1' Receive='1' Toss='1' Block='1' Jump='1' Agi='1' "
                "Int='1' Mental='1'/>";
        return out + "</LevelStat>";
    }
    static std::string Balance() {
        auto data = [](const std::string& type, int win, int draw, int lose) {
            std::string out = "<BalanceData Type='" + type +
                              "' UnitConditionFactors='0.9,0.95,1,1.05,1.1,1.1' "
                              "TargetConditionFactors='0.9,0.95,1,1.05,1.1,1.1'>";
            // Win rises and lose falls by a tenth of the step, while draw stays. ServeAce has 8,
            // 6, 4 at step 0, then 9, 6, 3 at 10 and 11, 6, 1 at 30. A base for lose under 3 would
            // turn negative in the last row.
            for (int step : {0, 10, 30}) {
                out += "<StepProbability Step='" + std::to_string(step) + "' StatWin='" +
                       std::to_string(win + step / 10) + "' StatDraw='" + std::to_string(draw) +
                       "' StatLose='" + std::to_string(lose - step / 10) +
                       "' SkillStatWin='2' SkillStatLose='-2' SkillVsWin='3' SkillVsLose='-3' "
                       "SkillAttributeWin='2' SkillAttributeLose='-2'/>";
            }
            return out + "</BalanceData>";
        };
        return "<BattleBalance>" + data("ServeAce", 8, 6, 4) + data("AttackBlock", 80, 75, 70) +
               data("AttackDig", 45, 40, 35) + data("BlockScore", 55, 50, 45) +
               R"(<ProbabilityData HardTossProbability="2000" LineOutReceiveProbabilityServe="2000" TossReceiveSuccessProbability="8000"/>
                  <MvpData><RecordPoint Type="ScoreAttack" AddPoint="3"/><RecordPoint Type="ScoreBlock" AddPoint="5"/></MvpData>
                  <HealthData HealthCheckPercent="70,30,0" StatFactorPercent="100,90,80" LuckFactorPercent="100,95,90"/></BattleBalance>)";
    }
    static std::string FanCoins() {
        std::string out =
            "<FanCoin NeedPlayerLevel='1'><BattleFan FeverModeReceive='5' FeverModePercent='200' "
            "MaxAddUnitFanCoinInBattle='100'>"
            "<FanFactors><FanFactor UnitType='Normal' UnitFanPercent='100' "
            "TeamFanPercent='100'/></FanFactors>";
        // Five types by three results make fifteen BallAction rows with the same content. The two
        // outcomes in each have probabilities of 70 and 30, which add up to 100, and only the
        // first has an AddFan.
        for (const char* type : {"Serve", "Receive", "Toss", "Attack", "Block"}) {
            out += std::string("<BattleAction SkillType='") + type + "'>";
            for (const char* result : {"Success", "Normal", "Failed"}) {
                out += std::string("<BallAction BallResult='") + result +
                       "'><ActionResult ActionId='1' Probability='70' AddFan='3'/><ActionResult ActionId='2' "
                       "Probability='30'/></BallAction>";
            }
            out += "</BattleAction>";
        }
        return out + "</BattleFan><UnitStat/></FanCoin>";
    }

    // No method reads it. As a member it lives as long as the League, so a test keeps its League
    // in a local variable until its matches are over.
    LoadTables _tables;
};

}  // namespace vyr
