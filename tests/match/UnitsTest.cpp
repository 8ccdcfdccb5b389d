// What a unit can do in a match, and how it fares against another.
#include <gmock/gmock.h>

#include "match/League.h"
#include "match/rules/Contest.h"
#include "match/rules/VyrBattlePlay.h"

namespace vyr {
namespace {

using BuffType = BuffInfo::BuffType;

// The hundreds of the class are the team: 105 plays for team 1 and 201 for team 2. The id is the
// class as well, so two units of one class share an id. Condition 2 is the middle one, with a
// factor of 1 in EvenBalance.
VyrBattleUnitArg ArgOf(int32_t classId, uint8_t condition = 2) {
    VyrBattleUnitArg arg;
    arg.Id = static_cast<uint32_t>(classId);
    arg.ClassId = classId;
    arg.Team = static_cast<uint8_t>(classId / 100);
    arg.Rank = arg.Level = arg.Tier = arg.SuperSkillLevel = 1;
    arg.StartHealth = 100;
    arg.BuffCondition = condition;
    return arg;
}

struct TestUnit : VyrBattleUnitInstance {
    explicit TestUnit(const VyrBattleUnitArg& arg) { Set(arg); }
};

// The id is that of the buff and caster that of the unit it came from. Nine turns by default
// outlast the tests, which update the buffs once at most.
void GiveBuff(VyrBattleUnitInstance& unit, uint32_t id, uint32_t caster, int32_t classId, int32_t turns = 9) {
    VyrBattleBuffInstance buff;
    buff.SetNewBuff(id, caster, classId, 1, turns);
    unit.BattleBuff.AddBuff(buff);
}

TEST(BattleUnit, IsWeakerWhenTired) {
    League league;
    VyrBattleUnitArg arg = ArgOf(105);  // of 99 health
    // StartHealth is a percentage: half of 99 is 49.5, cut to 49. Healing by 21 makes 70, where
    // the unit has its full Power again; at 49 it had nine tenths. A further 80 stops at 100, and
    // a negative value at 0.
    arg.StartHealth = 50;
    TestUnit unit(arg);
    EXPECT_EQ(unit.Health, 49);
    float tired = unit.GetStat(StatType::Power);
    unit.AddHeal(21);
    float fresh = unit.GetStat(StatType::Power);
    EXPECT_FLOAT_EQ(tired, fresh * 0.9f);
    unit.AddHeal(80);
    EXPECT_EQ(unit.Health, 100);
    unit.SetHealth(-3);
    EXPECT_EQ(unit.Health, 0);
}

TEST(BattleUnit, GathersPointsForItsSpecials) {
    League league;
    TestUnit unit(ArgOf(102));
    const auto& special = unit.GetSkill(51);  // needs 10 points
    EXPECT_TRUE(unit.HasEnoughPointForSkill(special));
    unit.UseSkill(special, 1);
    EXPECT_FALSE(unit.HasEnoughPointForSkill(special));
    // The special has used up its points. Three times 3 make 9, one short of the 10 it needs, and
    // the serve afterwards fills the gap.
    for (int i = 0; i < 3; i++) unit.UseSkill(unit.GetSkill(34), 1);  // for 3 each
    EXPECT_FALSE(unit.HasEnoughPointForSkill(special));
    unit.UseSkill(unit.GetSkill(1), 1);
    EXPECT_TRUE(unit.HasEnoughPointForSkill(special));
}

TEST(BattleUnit, SumsItsBuffs) {
    League league({{"buff",
                    "<Buff ClassId='1' State='GoodBuff' GroupId='1'><EffectData Type='OffenseFinalPer' "
                    "PowerBase='20'/></Buff>"
                    "<Buff ClassId='2' State='BadBuff' GroupId='2'><EffectData Type='DefenseFinalPer' "
                    "PowerBase='20'/></Buff>"
                    "<Buff ClassId='3' GroupId='3'><EffectData Type='Provoke' PowerBase='10'/></Buff>"
                    "<Buff ClassId='4' GroupId='4'><EffectData Type='Provoke' PowerBase='12'/></Buff>"
                    "<Buff ClassId='5' GroupId='5'><EffectData Type='StatPerPower' "
                    "PowerBase='10'/><EffectData Type='StatAddPower' PowerBase='5'/></Buff>"}});
    TestUnit unit(ArgOf(101));
    // Mental strengthens a good buff and weakens a bad one by the same share. A Mental of 1000,
    // for example, would make 22 of 20 for the good and 18 for the bad.
    float mental = unit.GetStat(StatType::Mental) * 0.0001f;
    GiveBuff(unit, 1, 0, 1);
    GiveBuff(unit, 2, 0, 2, 1);
    EXPECT_FLOAT_EQ(unit.BattleBuff.GetEffectPower(BuffType::OffenseFinalPer), 20 * (1 + mental));
    EXPECT_FLOAT_EQ(unit.BattleBuff.GetEffectPower(BuffType::DefenseFinalPer), 20 * (1 - mental));
    // The bad buff was given for a single turn and is gone after this update, while the good one
    // has turns left.
    unit.BattleBuff.UpdateBuffs();
    EXPECT_EQ(unit.BattleBuff.GetEffectPower(BuffType::DefenseFinalPer), 0);

    GiveBuff(unit, 3, 33, 3);
    GiveBuff(unit, 4, 44, 3);
    EXPECT_EQ(unit.BattleBuff.GetProvokeUnitId(), 44u);  // of equal ones the later
    // The strongest provocation wins over a later but weaker one, and its 12 is the whole power:
    // provocations are not summed like other effects.
    GiveBuff(unit, 5, 55, 4);
    GiveBuff(unit, 6, 66, 3);
    EXPECT_EQ(unit.BattleBuff.GetProvokeUnitId(), 55u);
    EXPECT_EQ(unit.BattleBuff.GetEffectPower(BuffType::Provoke), 12);

    float power = unit.GetStat(StatType::Power);
    GiveBuff(unit, 7, 0, 5);
    // The percentage is applied to the stat first and the fixed 5 is added after it, so the 5 is
    // not raised by a tenth.
    EXPECT_FLOAT_EQ(unit.GetStat(StatType::Power), power * 1.1f + 5);
}

// A buff counts with the mind of the moment at which somebody first asks for it.
TEST(BattleUnit, KeepsItsBuffsUncountedWhenItIsTheOnlyTarget) {
    League league;
    TestUnit target(ArgOf(101)), other(ArgOf(101));
    // The list holds target alone, so sorting has nothing to compare and must not ask for its
    // Power. If it did, the buff would be counted with the fresh mind, while that of other, who is
    // not in the list, is counted after health has fallen to 20.
    std::vector<VyrBattleUnitInstance*> targets = {&target};
    for (TestUnit* unit : {&target, &other}) {
        GiveBuff(*unit, 1, 0, 1);
        VyrBattleFunc::SortByPreferType(targets, PreferTarget::HighPower);
        unit->SetHealth(20);
    }
    EXPECT_EQ(target.BattleBuff.GetEffectPower(BuffType::StatPerPower),
              other.BattleBuff.GetEffectPower(BuffType::StatPerPower));
}

TEST(BattleUnit, IsProvokedOnlyFromTheCourt) {
    League league;
    VyrBattlePlay battle(1);
    battle.SetRandomMatch(league.School(1), league.School(2), League::Date(), &League::Conditions());
    VyrBattlePlay::Unit& unit = *battle.GetTeamUnits(1)[0];
    // Index 0 is on court and index 7 on the bench. The buff is the same in both cases, so the
    // place of the caster makes the difference.
    for (size_t place : {0u, 7u}) {
        VyrBattlePlay::Unit* provoker = battle.GetTeamUnits(2)[place];
        unit.BattleBuff.Clear();
        GiveBuff(unit, 1, provoker->Id, 3);
        int provoked = 0;
        // Being provoked is a matter of chance, so it is tried a hundred times: at least once from
        // the court, not once from the bench.
        for (int i = 0; i < 100; i++) provoked += battle.GetProvokingUnit(unit, false) == provoker;
        EXPECT_EQ(provoked > 0, place < 6);
    }
}

// Every stat row is worth the same, so that only the rest shows.
std::string EvenBalance(const std::string& percent) {
    // The factors are indexed by condition, 0 to 4: condition 2 counts as it is and condition 4
    // half more. With the same percent for win, draw and lose, the stats of the units do not
    // matter.
    return "<BattleBalance><BalanceData Type='ServeAce' UnitConditionFactors='0,0,1,1,1.5' "
           "TargetConditionFactors='0,0,1,1,1.5'><StepProbability Step='0' StatWin='" +
           percent + "' StatDraw='" + percent + "' StatLose='" + percent +
           "'/></BalanceData><MvpData/><HealthData HealthCheckPercent='0' StatFactorPercent='100' "
           "LuckFactorPercent='100'/></BattleBalance>";
}

TEST(Contest, TakesAbsurdNumbersForTheGreatest) {
    // 1e20 does not fit into 32 bits. The result has to stop at the greatest value instead of
    // being converted as it is.
    League league({{"battlebalance", EvenBalance("1e20")}});
    TestUnit server(ArgOf(101)), receiver(ArgOf(201));
    EXPECT_EQ(VyrBattleFunc::GetBattleProbabilityServeAce(BattleType::Pvp, {server, server.GetSkill(1)},
                                                          {receiver, receiver.GetSkill(11)}),
              INT32_MAX);
}

TEST(Contest, CountsConditionsSkillsAndBuffs) {
    League league({{"battlebalance", EvenBalance("10")}});
    TestUnit server(ArgOf(101)), fitServer(ArgOf(101, 4)), receiver(ArgOf(201));
    auto odds = [&](const VyrBattleUnitInstance& unit, int32_t serve, int32_t receive) {
        // The odds are in hundredths of a percent, so the 10 percent of the table are 1000. What
        // the two skills add is set off against each other: serve 2 gives 10 + 2 - 1 = 11, or
        // 1100. With condition 4 it is 10 * 1.5 + 1 = 16, or 1600.
        return VyrBattleFunc::GetBattleProbabilityServeAce(BattleType::Pvp, {unit, unit.GetSkill(serve)},
                                                           {receiver, receiver.GetSkill(receive)});
    };
    EXPECT_EQ(odds(server, 1, 11), 1000);     // both skills add 1
    EXPECT_EQ(odds(server, 2, 11), 1100);     // 2 against 1
    EXPECT_EQ(odds(fitServer, 2, 11), 1600);  // half more of the 10, not of what skills add
    GiveBuff(receiver, 1, 0, 4);              // 2 percent less of all
    // 2 percent less of 1000 are 980; the tolerance of 1 leaves room for rounding.
    EXPECT_NEAR(odds(server, 1, 11), 980, 1);
}

TEST(Attributes, BeatEachOtherInACircle) {
    using A = BattleAttribute;
    using R = AttributeResult;
    // The result is seen from Mine. Equal attributes give None, also when both are None, but None
    // against a real attribute is Bad from either side.
    const struct {
        A Mine, Target;
        R Result;
    } cases[] = {{A::Rock, A::Scissors, R::Good}, {A::Scissors, A::Paper, R::Good},
                 {A::Paper, A::Rock, R::Good},    {A::Rock, A::Paper, R::Bad},
                 {A::Rock, A::Rock, R::None},     {A::None, A::None, R::None},
                 {A::None, A::Rock, R::Bad},      {A::Rock, A::None, R::Bad}};
    for (const auto& [mine, target, result] : cases) {
        EXPECT_EQ(VyrBattleFunc::GetAttributeResultToTarget(mine, target), result)
            << EnumName(mine) << " " << EnumName(target);
    }
}

}  // namespace
}  // namespace vyr
