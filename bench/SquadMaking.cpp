// How long a tap waits for a squad that the game makes up out of 300 units: without a stage, and for a stage
// whose stars ask for certain units. A frame lasts 16 ms.
#include <benchmark/benchmark.h>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/records/DeckInstance.h"
#include "data/records/Records.h"
#include "data/records/UnitInstance.h"
#include "data/tables/StageInfo.h"
#include "data/tables/UnitInfo.h"

using namespace vyr;

namespace {

std::unique_ptr<ClientPlayerInstance> MakePlayer() {
    InitRecords();
    InfoManager::Init(InfoManager::InitType::Normal);
    InfoManager::SetNow(DateTime(2024, 3, 5, 12));
    auto player = std::make_unique<ClientPlayerInstance>();
    SetMyPlayer(player.get());
    std::vector<int32_t> classes = InfoManager::UnitInfos().Keys();
    for (size_t i = 0; i < 300; i++) {
        auto unit = std::make_shared<UnitInstance>();
        unit->Set(i + 1, classes[i % classes.size()]);
        unit->SetBorned(true);
        unit->SetTotalExp(static_cast<int32_t>(i * 37 % 1000));
        player->UpdateUnit(unit);
    }
    return player;
}

// The one with the most stars.
const StageInfo* FindStage() {
    const StageInfo* found = nullptr;
    for (const auto& [classId, stage] : InfoManager::StageInfos()) {
        if (!stage->IsTutoStage && (!found || stage->ClearStars.size() > found->ClearStars.size()))
            found = stage;
    }
    return found;
}

void MakeSquad(benchmark::State& state) {
    auto player = MakePlayer();
    SquadPurpose purpose{.BattleType = BattleType::Story, .DeckType = DeckType::Normal_1};
    if (state.range(0)) purpose.Stage = FindStage();
    for (auto _ : state) benchmark::DoNotOptimize(player->GetDefaultDeck(purpose, false));
}

}  // namespace

BENCHMARK(MakeSquad)->ArgName("stage")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);
