// The first stages are for somebody who has never played: the team of the start, which nobody has raised yet,
// wins most of its matches there.
#include <gtest/gtest.h>

#include "TestPlayer.h"
#include "core/common/QzRandom.h"
#include "data/load/InfoManager.h"
#include "data/records/Records.h"

namespace vyr {
namespace {

TEST(FirstStages, AreWonByTheTeamOfTheStart) {
    InitRecords();
    InfoManager::Init(InfoManager::InitType::Normal);
    QzRandom::Return(std::make_unique<SeededRandom>(7));  // what matches draw freely comes from this one
    TestPlayer player(1, 1);
    VyrBattlePlay battle(7);
    for (auto [stageId, leastWins] : {std::pair{110102, 90}, {110103, 80}, {110104, 70}}) {
        int wins = 0;
        for (int match = 0; match < 100; match++) {
            battle.SetStage(player.Squad(), *InfoManager::StageInfos().At(stageId), nullptr,
                            DateTime(2024, 1, 1), BattleType::Story);
            battle.PlayAutoMatch();
            wins += battle.WinTeam() == 1;
            battle.Recycle();
        }
        EXPECT_GE(wins, leastWins) << stageId;
    }
    InfoManager::Clear();
}

}  // namespace
}  // namespace vyr
