// The map of acts in a story of two seasons, each of two acts in both difficulties.
#include "client/PlayerFixture.h"
#include "client/scenes/SceneArgs.h"
#include "data/records/StageInstances.h"
#include "data/tables/ConstantInfo.h"
#include "engine/Engine.h"
#include "lobby/game/WorldEntrance.h"

namespace vyr {
namespace {

// Two acts of one stage each in every season and difficulty: stage 11011 is in act 1101.
std::map<std::string, std::string> TwoSeasons() {
    std::string acts, stages;
    for (int season : {1, 2}) {
        for (int difficulty : {1, 2}) {
            for (int number : {1, 2}) {
                // Season 2, difficulty 1 and number 2 give 2000 + 100 + 2, act 2102 with stage
                // 21021. The tests rely on these digits.
                std::string act = std::to_string(season * 1000 + difficulty * 100 + number),
                            stage = act + "1";
                acts += "<Act ClassId='" + act + "'><ActStage StageClassId='" + stage + "'/></Act>";
                stages += "<Stage ClassId='" + stage + "'/>";
            }
        }
    }
    return {{"act", acts}, {"stage", stages}};
}

// Makes the entrance of the world straight from a scene's argument, for a player whose clears each
// test sets by hand.
class StorySeasonsTest : public PlayerFixture {
  protected:
    StorySeasonsTest() : PlayerFixture(TwoSeasons()) { ConstantInfo::Stage.FinalSeasonId = 2; }
    // The constants are static and outlive the fixture, so the final season is put back to 1 for
    // the tests that follow.
    ~StorySeasonsTest() override { ConstantInfo::Stage.FinalSeasonId = 1; }

    // Clears add up: the ones of earlier calls stay in the player's list, so a test names only
    // what is newly won.
    void Clear(const std::vector<int32_t>& stages) {
        for (int32_t stage : stages) {
            auto clear = std::make_shared<StageClearInstance>();
            clear->StageClassId = stage;
            clear->ClearStar = StageClearInstance::Star::Star_All;
            player->StageClearList.Set(stage, clear);
        }
    }
    // Act 0 leaves the choice of the act to the entrance; another number asks for that act.
    static std::unique_ptr<WorldEntrance> Open(int32_t act) {
        SceneLobbyGameWorldArg arg;
        arg.EntranceData = SceneLobbyGameWorldArg::StoryData{act};
        return WorldEntrance::Make(&arg);
    }

    Engine engine{{.IsHeadless = true}};
};

TEST_F(StorySeasonsTest, AnotherDifficultyShowsTheSameActOfTheSeason) {
    // Stage 22011 opens act 2202 as well, so a choice of the furthest open act would differ from
    // that of the same act, 2101 + 100.
    Clear({11011, 11021, 12011, 12021, 21011, 21021, 22011});
    std::unique_ptr<WorldEntrance> world = Open(2101);
    EXPECT_EQ(world->SelectedTab(), 1);
    world->ChooseDifficulty(Difficulty::Hard);
    EXPECT_EQ(world->Selected, 2201);  // not 2202, the last one that is open
    world->ChooseDifficulty(Difficulty::Normal);
    EXPECT_EQ(world->Selected, 2101);
}

TEST_F(StorySeasonsTest, ASeasonOpensAfterTheOneBefore) {
    Clear({11011});
    std::unique_ptr<WorldEntrance> world = Open(0);
    EXPECT_EQ(world->Selected, 1102);
    EXPECT_EQ(world->Tabs().size(), 2u);
    EXPECT_TRUE(world->IsLocked(Difficulty::Hard));

    Clear({11021});
    // The entrance was made before 11021 was won, so the choice of the tab has to go by the clears
    // of this moment.
    world->ChooseTab(1);
    EXPECT_EQ(world->SelectedTab(), 1);
    EXPECT_EQ(world->Selected, 2101);
    std::vector<WorldAct> acts = world->Acts();
    ASSERT_EQ(acts.size(), 2u);
    EXPECT_TRUE(acts[0].IsOpen);
    // Act 2102 waits for stage 21011, which is not won yet.
    EXPECT_FALSE(acts[1].IsOpen);
}

TEST_F(StorySeasonsTest, GoesOnWithNormalActsAndThenWithHardOnes) {
    // Each step adds its wins to those before. After 11011 and 11021 season 2 comes before any
    // hard act; with all eight stages won the entrance rests on 2102, the last normal act.
    const std::pair<std::vector<int32_t>, int32_t> steps[] = {{{}, 1101},      {{11011}, 1102},
                                                              {{11021}, 2101}, {{21011, 21021}, 1201},
                                                              {{12011}, 1202}, {{12021, 22011, 22021}, 2102}};
    for (const auto& [won, next] : steps) {
        Clear(won);
        EXPECT_EQ(Open(0)->Selected, next);
    }
}

}  // namespace
}  // namespace vyr
