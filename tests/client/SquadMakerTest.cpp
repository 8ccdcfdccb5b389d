/*
 * Checks how a default squad is made from the units a player owns, for no stage in particular or
 * for a stage with its own demands. The tables are built so that a higher id means a stronger
 * unit, which lets the expected squads be read as plain ids. A squad has 12 slots, the first six
 * on the court and the rest on the bench, and 0 marks an empty one. Stages differ in the number of
 * enemies, the units they lend or forbid and the stars they offer, and the tests go through these
 * one by one.
 */
#include "PlayerFixture.h"
#include "data/records/DeckInstance.h"
#include "data/records/EventInstances.h"
#include "data/records/StageInstances.h"
#include "data/tables/ConstantInfo.h"
#include "match/rules/VyrBattleFunc.h"

namespace vyr {
using ::testing::ElementsAre;

namespace {

// Units 101 to 120, the later the stronger. 101 and 102 are liberos.
std::string Units() {
    // The school alternates: even units belong to school 1 and odd ones to school 2. The test of
    // the school star counts on that.
    std::string rows;
    for (int32_t i = 1; i <= 20; i++) {
        std::string id = std::to_string(100 + i), power = std::to_string(10 * i);
        rows +=
            "<Unit ClassId='" + id + "' GroupId='" + id + "' School='" + std::to_string(1 + i % 2) +
            "' Type='Normal' Attribute='Rock' IsUsable='True' IsShowBook='True' ModelIds='1' BasicHealth='100' "
            "LevelStat='1' OverallMax='500' Position='" +
            (i <= 2 ? "Li" : "WS") + "' Power='" + power + "' Receive='" + power + "'/>";
    }
    return rows;
}

// Unit 120 and a coach in the first place, so far grown.
std::string Lent(int32_t level) {
    // The level decides whether the lent unit and coach are weaker or stronger than the player's
    // own.
    std::string growth = " Level='" + std::to_string(level) + "' Rank='1' ";
    return "<PlayerTeam School='1'><PlayerUnit Position='1' UnitClassId='120' Tier='1'" + growth +
           "/><Coach UnitClassId='11'" + growth + "/></PlayerTeam>";
}

std::string Stage(int32_t id, int32_t enemies, const std::string& attributes = "",
                  const std::string& inside = "") {
    std::string out =
        "<Stage ClassId='" + std::to_string(id) + "' " + attributes + ">" + inside + "<EnemyTeam School='2'>";
    for (int32_t i = 0; i < enemies; i++) out += "<EnemyUnit UnitClassId='103' Level='1' Rank='1' Tier='1'/>";
    return out + "</EnemyTeam></Stage>";
}

class SquadMakerTest : public PlayerFixture {
  protected:
    // Stages 4, 7 and 8 lend the same unit and coach at level 1 or 10. Stages 2 and 5 have only
    // three enemies, stage 6 forbids two units, and stages 3, 5 and 9 have stars that ask for
    // certain units.
    SquadMakerTest()
        : PlayerFixture(
              {{"unit", Units()},
               {"unitskill", ""},
               {"act", ""},
               {"coach",
                "<Coach ClassId='11' GroupId='11' School='1' OverallBase='100' OverallLevelFactor='1'/>"},
               {"stageclearstar",
                "<StageClearStar ClassId='1' Type='Always'/>"
                "<StageClearStar ClassId='2' Type='UseKeyUnitGroup' TypeValue='103' TypeValue2='1'/>"
                "<StageClearStar ClassId='3' Type='UseKeyUnitGroup' TypeValue='101' TypeValue2='1'/>"
                "<StageClearStar ClassId='4' Type='OnlyUnitSchool' TypeValue='1'/>"},
               {"stage", Stage(1, 12) + Stage(6, 12, "ExceptUnitGroupIds='119,120'") + Stage(2, 3) +
                             Stage(3, 12, "ClearStars='1,2'") + Stage(5, 3, "ClearStars='1,3'") +
                             Stage(4, 12, "", Lent(1)) + Stage(7, 12, "", Lent(10)) +
                             Stage(8, 12, "IsTutoStage='true'", Lent(10)) +
                             Stage(9, 12, "ClearStars='1,4'")}}) {
        ConstantInfo::Battle.TournamentConditionHpPer = {60, 70, 80, 90, 100};
    }

    // Unit i is of class 100 + i, so the id of an owned unit also tells its strength.
    void Own(int32_t first, int32_t last) {
        for (int32_t i = first; i <= last; i++)
            player->UpdateUnit(MakeUnit(static_cast<uint64_t>(i), 100 + i));
    }
    // Stage 0 means no stage, and the purpose is then left without one. The exceptions are ids of
    // owned units that may not be used.
    std::shared_ptr<DeckInstance> MakeSquad(int32_t stageClassId,
                                            const std::vector<uint64_t>& exceptions = {}) {
        SquadPurpose purpose{.BattleType = BattleType::Story, .DeckType = DeckType::Normal_1};
        if (stageClassId) purpose.Stage = InfoManager::StageInfos().At(stageClassId);
        return player->GetDefaultDeck(purpose, false, exceptions);
    }
    // The position in the result is the slot, counted from 0.
    std::vector<uint64_t> Make(int32_t stageClassId = 0, const std::vector<uint64_t>& exceptions = {}) {
        return MakeSquad(stageClassId, exceptions)->UnitIds.Items();
    }
};

}  // namespace

TEST_F(SquadMakerTest, TheStrongestTakeTheBestSlots) {
    Own(1, 1);
    Own(3, 13);
    // The libero stands in slot 1; the strongest came to slot 0 in exchange.
    EXPECT_THAT(Make(), ElementsAre(13, 1, 6, 10, 11, 12, 9, 8, 7, 5, 4, 3));
    player->UnitList.Clear();
    // Without units there is still a squad, with twelve zeros.
    EXPECT_EQ(Make(), std::vector<uint64_t>(12));
    Own(1, 1);
    EXPECT_THAT(Make(), ElementsAre(0, 1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0));
}

TEST_F(SquadMakerTest, AStageSaysWhichPlacesTheSquadMustFill) {
    // The places here count from 1, as in the stage table, so place 1 is slot 0. Stage 0 isn't in
    // the table and stands for no stage.
    auto isFull = [](int32_t stageClassId, std::initializer_list<int32_t> emptyPlaces) {
        DeckInstance squad;
        squad.SetNew(DeckType::Normal_1);
        for (int32_t i = 0; i < 12; i++) squad.SetUnit(i, static_cast<uint64_t>(i + 1));
        for (int32_t place : emptyPlaces) squad.SetUnit(place - 1, 0);
        return VyrBattleFunc::HasFullCourt(squad, InfoManager::StageInfos().Find(stageClassId));
    };
    EXPECT_TRUE(isFull(0, {7, 12}));  // the bench may be empty
    EXPECT_FALSE(isFull(0, {6}));
    EXPECT_FALSE(isFull(1, {1}));
    EXPECT_TRUE(isFull(4, {1}));  // the stage lends somebody
    EXPECT_TRUE(isFull(2, {1, 3, 5}));
    EXPECT_FALSE(isFull(2, {4}));  // three play in the places 2, 4 and 6
}

TEST_F(SquadMakerTest, NobodyPlaysTwiceAndOneLiberoIsEnough) {
    Own(1, 20);
    // A second unit of class 120, as strong as the first. Taking the best by strength alone would
    // put both into the squad.
    player->UpdateUnit(MakeUnit(99, 120));
    for (int32_t stage : {0, 1}) {
        Array<uint64_t> squad(Make(stage));
        EXPECT_EQ(DeckInstance::IsPossibleDeck(squad, player->UnitList), ResultCode::Success) << stage;
        EXPECT_FALSE(squad.Contains(0)) << stage;
    }
}

TEST_F(SquadMakerTest, SmallTeamsPlayWithoutALibero) {
    Own(1, 20);
    for (int32_t stage : {2, 5}) {  // in the second one a star asks for a libero all the same
        std::vector<uint64_t> squad = Make(stage);
        // Three play against three enemies, so nine of the twelve slots are empty.
        EXPECT_EQ(std::ranges::count(squad, 0u), 9) << stage;
        EXPECT_EQ(std::ranges::count(squad, 1u) + std::ranges::count(squad, 2u), 0) << stage;
    }
}

TEST_F(SquadMakerTest, AUnitThatAStarAsksForPlaysUntilTheStarIsWon) {
    Own(1, 20);
    // The squad is made anew on each call. Unit 3 is among the weakest of the twenty and gets in
    // only because the star asks for class 103.
    auto plays = [&] { return std::ranges::count(Make(3), 3u) == 1; };
    EXPECT_TRUE(plays());
    player->AddStageClearList(vyr::PlayerWorld::Make<StageClearInstance>(
        [](auto& clear) { clear.Set(3, StageClearInstance::Star::Star_All); }));
    EXPECT_FALSE(plays());
}

TEST_F(SquadMakerTest, TheStageGivesItsUnits) {
    Own(1, 12);
    // Slot 0 is left empty for the lent unit. It is of class 120, which units 1 to 12 don't
    // include.
    EXPECT_EQ(Make(4)[0], 0u);  // a unit that the player lacks
    Own(20, 20);
    EXPECT_EQ(Make(4)[0], 20u);
    EXPECT_EQ(Make(7)[0], 0u);  // the stage's is better
    // Stage 8 lends the same strong unit as stage 7, but as a tutorial stage it takes the player's
    // own.
    EXPECT_EQ(Make(8)[0], 20u);
}

TEST_F(SquadMakerTest, OnlyACoachWhoIsThereLeadsTheSquad) {
    auto coach = std::make_shared<CoachInstance>();
    // The coach is known to the player but not yet complete. The later SetBorned works on the same
    // object, so no second update is needed.
    coach->SetNewCoach(11, false);
    coach->SetId(5);
    player->UpdateCoach(coach);
    for (int32_t stage : {0, 4}) EXPECT_EQ(MakeSquad(stage)->CoachId, 0u) << "he is still in pieces";
    coach->SetBorned();
    for (int32_t stage : {0, 4}) EXPECT_EQ(MakeSquad(stage)->CoachId, 5u);
    EXPECT_EQ(MakeSquad(7)->CoachId, 0u) << "the stage's is better";
}

// Ten are of the school that the star allows.
TEST_F(SquadMakerTest, PlacesOnTheBenchStayEmptyForAStar) {
    Own(1, 20);
    std::vector<uint64_t> squad = Make(9);
    // The even ids from 2 to 20 are ten units for twelve slots. The check below lets the empty
    // slots pass, because 0 is even too.
    EXPECT_EQ(std::ranges::count(squad, 0u), 2);
    EXPECT_TRUE(std::ranges::all_of(squad, [](uint64_t id) { return id % 2 == 0; }));
    // Units 1 to 11 are left, and only five of them are even, one too few for the court.
    for (uint64_t id = 12; id <= 20; id++) player->UnitList.Remove(id);
    squad = Make(9);  // not even the court is full of them: the star is lost
    // The squad now takes anybody: the nine units 3 to 11 and one of the two liberos are ten,
    // which again leaves two slots empty.
    EXPECT_EQ(std::ranges::count(squad, 0u), 2);
    EXPECT_TRUE(std::ranges::all_of(squad.begin(), squad.begin() + 6, [](uint64_t id) { return id != 0; }));
}

TEST_F(SquadMakerTest, WhoMayNotPlayInAStageIsLeftOut) {
    Own(1, 20);
    std::vector<uint64_t> squad = Make(6);
    // Without 19 and 20 there are enough others for a full squad, and 18 becomes the strongest.
    EXPECT_EQ(std::ranges::count(squad, 0u), 0);
    EXPECT_EQ(std::ranges::count(squad, 18u), 1);
    for (uint64_t banned : {19u, 20u}) EXPECT_EQ(std::ranges::count(squad, banned), 0);
}

TEST_F(SquadMakerTest, TiredUnitsComeLast) {
    Own(3, 20);
    // The two strongest get a condition of 0. The other sixteen are enough for twelve slots, so
    // neither is needed.
    player->AddEventBuffCondition(BuffConditionType::Normal, {{20, 0}, {19, 0}});
    std::vector<uint64_t> squad = Make();
    EXPECT_EQ(std::ranges::count(squad, 20u) + std::ranges::count(squad, 19u), 0);
}

TEST_F(SquadMakerTest, UnitsThatLeaveAreReplacedAndTheOthersStay) {
    Own(1, 20);
    auto deck = std::make_shared<DeckInstance>();
    deck->SetNew(DeckType::Normal_1);
    // Slot i holds unit 3 + i, so there is no libero at first. A unit that stays should keep its
    // slot where it can.
    for (int32_t i = 0; i < 12; i++) deck->SetUnit(i, static_cast<uint64_t>(3 + i));
    player->AddDeckList(deck);
    // It gets the libero that it lacked. Those on the way to the libero's slot make room.
    EXPECT_THAT(Make(0, {3}), ElementsAre(4, 2, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14));
    // Unit 7 leaves slot 4. Units 4, 5 and 6 each move one slot on to fill it, which frees slot 1
    // for the libero.
    EXPECT_THAT(Make(0, {7}), ElementsAre(3, 2, 4, 5, 6, 8, 9, 10, 11, 12, 13, 14));
    // Two leave: the strongest newcomer takes the slot that is left.
    EXPECT_THAT(Make(0, {7, 9}), ElementsAre(3, 2, 4, 5, 6, 8, 20, 10, 11, 12, 13, 14));
    deck->SetUnit(1, 1);
    // With libero 1 already in slot 1 nobody has to move, and the strongest newcomer, 20, simply
    // takes the slot of unit 7.
    EXPECT_THAT(Make(0, {7}), ElementsAre(3, 1, 5, 6, 20, 8, 9, 10, 11, 12, 13, 14));
}

}  // namespace vyr
