// How matches begin.
#include <gmock/gmock.h>

#include "data/tables/VirtualBattleInfo.h"
#include "match/TestPlayer.h"

namespace vyr {
namespace {

using ::testing::ElementsAre;

// Six units of school 2, classes 201 to 206, and a coach. There is nobody off the court, and the
// ids expected in the tests below depend on this number.
std::string EnemyTeam() {
    std::string team = "<EnemyTeam School='2'><Coach UnitClassId='1' Level='1' Rank='1'/>";
    for (int i = 1; i <= 6; i++)
        team += "<EnemyUnit UnitClassId='" + std::to_string(200 + i) + "' Level='3' Rank='1'/>";
    return team + "</EnemyTeam>";
}

// The stage names three places. Place 1 asks for a unit the player has, class 0 at place 2 leaves
// it out, and place 3 is lent a 208 instead of the player's 103. So 102 and 103 are missing, and
// seven units are left of eight.
TEST(StageSetUp, FieldsWhomTheStageAsksFor) {
    League league({{"stage",
                    "<Stage ClassId='7' WinScore='25' StartScoreA='20' StartScoreB='22' "
                    "SkillCostFactorAvoidUnits='101'>"
                    "<PlayerTeam School='1'><PlayerUnit Position='1' UnitClassId='101'/><PlayerUnit "
                    "Position='2' UnitClassId='0'/>"
                    "<PlayerUnit Position='3' UnitClassId='208' Level='9' Rank='1'/></PlayerTeam>" +
                        EnemyTeam() + "</Stage>"}});
    TestPlayer player(1, 1);
    EventBuffConditionInstance conditions;
    // Both units are given condition 0, but just 104 gets it: 101 is named by the stage itself and
    // stays at 2, like the others.
    conditions.UnitConditions = {{101, 0}, {104, 0}};
    VyrBattlePlay battle(1);
    battle.SetStage(player.Squad(), *InfoManager::StageInfos().At(7), &conditions, League::Date(),
                    BattleType::Story);

    std::vector<std::array<int64_t, 3>> units;  // class, own, condition
    for (const VyrBattlePlay::Unit* unit : battle.GetTeamUnits(1))
        units.push_back({unit->ClassId(), unit->DbId != 0, unit->BuffCondition});
    using Row = std::array<int64_t, 3>;
    EXPECT_THAT(units, ElementsAre(Row{101, 1, 2}, Row{208, 0, 2}, Row{104, 1, 0}, Row{105, 1, 2},
                                   Row{106, 1, 2}, Row{107, 1, 2}, Row{108, 1, 2}));
    EXPECT_TRUE(battle.GetTeamUnits(1)[0]->AvoidSkillCostFactor);
    EXPECT_EQ(battle.GetTeamUnits(1)[0]->Id, 2u);  // after its player
    // Ids run on through both sides: 2 to 8 are the seven units of team 1, 10 to 15 the six of
    // team 2, and 16 is their coach.
    EXPECT_EQ(battle.GetTeamUnits(2)[0]->Id, 10u);
    EXPECT_EQ(battle.CoachArgs()[1].Id, 16u);  // after the units it leads
    battle.StartPlaying();
    EXPECT_EQ(battle.GetServeUnit().Team, 1);  // the other team made the last point
}

// What the player's collections add reaches the whole team, also whom the stage lends.
TEST(StageSetUp, GivesLentUnitsTheBonusOfTheirSchool) {
    // Two collections with three steps of 7 Power each, reached at 0 percent and so without owning
    // anything. Four of the six steps count for the lent unit, which makes 4 * 7 = 28.
    std::string collections;
    for (const char* school : {"100", "2"}) {
        collections += "<SchoolCollection ClassId='" + std::string(school) + "'>";
        for (const char* type : {"SchoolRank", "WsRank", "MbRank"}) {
            collections += "<Collect Type='" + std::string(type) +
                           "'><Step Percent='0' Stat='Power' AddStat='7'/></Collect>";
        }
        collections += "</SchoolCollection>";
    }
    League league({{"schoolcollection", collections},
                   {"stage",
                    "<Stage ClassId='7'><PlayerTeam School='2'><PlayerUnit Position='1' UnitClassId='201' "
                    "Level='1' Rank='1'/></PlayerTeam>" +
                        EnemyTeam() + "</Stage>"}});
    TestPlayer player(1, 2);
    // Here 101 is the id of the player's unit of class 201, the very class the stage asks for.
    // Without it the stage has to lend one, which shows as DbId 0 below.
    player.Units.Remove(101u);
    VyrBattlePlay battle(1);
    // A static switch, shared by all matches of the process. It is turned off again after the
    // set-up so that later tests keep their numbers.
    VyrBattlePlay::UseSchoolCollection = true;
    battle.SetStage(player.Squad(), *InfoManager::StageInfos().At(7), nullptr, League::Date(),
                    BattleType::Story);
    VyrBattlePlay::UseSchoolCollection = false;

    const VyrBattlePlay::Unit& lent = *battle.GetTeamUnits(1)[0];
    EXPECT_EQ(lent.DbId, 0u);
    int32_t power = lent.UnitInfo->GetGrowableStat(StatType::Power, 1, 1, 0);
    EXPECT_EQ(lent.GetStat(StatType::Power), static_cast<float>(power + 4 * 7));
}

TEST(StageSetUp, RefusesALiberoInTheFrontLine) {
    League league({{"stage", "<Stage ClassId='7'>" + EnemyTeam() + "</Stage>"}});
    TestPlayer player(1, 1);
    // Slots count from 0, so slot 3 is place 4, in the front line. The two units trade slots, so
    // nobody is in the deck twice and the libero's place is the one thing wrong.
    player.Deck.SetUnit(3, 107);
    player.Deck.SetUnit(6, 104);
    VyrBattlePlay battle(1);
    try {
        battle.SetStage(player.Squad(), *InfoManager::StageInfos().At(7), nullptr, League::Date(),
                        BattleType::Story);
        // Reached when SetStage accepts the deck; without this line the test would pass then.
        ADD_FAILURE();
    } catch (const DataError& error) {
        EXPECT_STREQ(error.what(),
                     "Libero Rotation Error, StageId:7, PlayerId:1, DeckId:0, UnitDbId:107, UnitClassId:107");
    }
}

// The result has one bit for each place in ClearStars, not for each class. In 1,3,2 the first and
// third are earned: 1 + 4 = 5. In 3,1 the first is missed, as nobody is changed, and the star that
// is always earned is lost with it. Star 2 is met because all eight units come from school 1.
TEST(StageSetUp, GivesStarsOnlyWithTheFirst) {
    const struct {
        const char* Stars;
        int32_t Expected;
    } cases[] = {{"1,2", 7 & 3}, {"3,1", 0}, {"1,3,2", 5}};
    for (const auto& [stars, expected] : cases) {
        SCOPED_TRACE(stars);
        League league({{"stage", "<Stage ClassId='7' WinScore='5' ClearStars='" + std::string(stars) + "'>" +
                                     EnemyTeam() + "</Stage>"},
                       {"stageclearstar",
                        "<StageClearStar ClassId='1' Type='Always'/><StageClearStar ClassId='2' "
                        "Type='UseUnitSchool' TypeValue='1' TypeValue2='8'/>"
                        "<StageClearStar ClassId='3' Type='OverChangeUnit' TypeValue='1'/>"}});
        TestPlayer player(1, 1);
        VyrBattlePlay battle(1);
        battle.SetStage(player.Squad(), *InfoManager::StageInfos().At(7), nullptr, League::Date(),
                        BattleType::Story);
        battle.PlayAutoMatch();
        EXPECT_EQ(static_cast<int32_t>(battle.GetStageClearStar()), expected);
    }
}

// Whoever is to win does, whatever is drawn.
TEST(HiddenWinner, AlwaysWins) {
    League league;
    for (int32_t seed = 1; seed <= 60; seed++) {
        VyrBattlePlay battle(seed);
        battle.SetRandomMatch(league.School(1), league.School(2), League::Date(), &League::Conditions());
        // Odd seeds choose team 2 and even ones team 1, so each side is made to win 30 times.
        battle.HiddenWinTeam = static_cast<uint8_t>(seed % 2 + 1);
        battle.PlayAutoMatch();
        EXPECT_EQ(battle.WinTeam(), battle.HiddenWinTeam) << seed;
    }
}

// Small teams have other places on court, and seven units are one libero more than a whole team.
TEST(VirtualBattle, IsPlayedByTeamsOfAnySize) {
    League league;
    auto team = [](int school, int count) {
        std::string out = "<Team SchoolId='" + std::to_string(school) + "'>";
        // The order decides who is in a small team: two units are 2 and 3, the third is the libero
        // 7, and seven leave out just the 8.
        for (int i : {2, 3, 7, 1, 4, 5, 6, 8}) {
            if (count-- > 0)
                out += "<Unit UnitClassId='" + std::to_string(school * 100 + i) + "' Level='5' Rank='1'/>";
        }
        return out + "</Team>";
    };
    for (int a = 2; a <= 8; a++) {
        for (int b = 2; b <= 8; b++) {
            SCOPED_TRACE(std::to_string(a) + " against " + std::to_string(b));
            XDocument document =
                XDocument::Parse("<VirtualBattle>" + team(1, a) + team(2, b) + "</VirtualBattle>");
            VirtualBattleInfo info(document.Root());
            // Each of the 49 pairings gets a seed of its own, from 22 to 88, so a failing one can
            // be repeated alone.
            VyrBattlePlay battle(a * 10 + b);
            battle.SetVirtualBattle(info, League::Date());
            battle.PlayAutoMatch();
            EXPECT_NE(battle.WinTeam(), 0);
        }
    }
}

}  // namespace
}  // namespace vyr
