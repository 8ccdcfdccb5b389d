// What an answer with 300 rewards costs a player of 300 units and 2,000 goods, the list of gains included. A
// frame lasts 16 ms.
#include <benchmark/benchmark.h>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/Records.h"
#include "data/records/UnitInstance.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/Rewards.h"
#include "data/tables/UnitInfo.h"

using namespace vyr;

namespace {

constexpr int32_t UnitCount = 300;
constexpr int32_t GoodCount = 2000;

std::shared_ptr<UnitInstance> MakeUnit(int32_t i, int32_t piece) {
    // Read on the first call only, so InfoManager must be initialised before that.
    static const std::vector<int32_t> classes = InfoManager::UnitInfos().Keys();
    auto unit = std::make_shared<UnitInstance>();
    unit->Set(static_cast<uint64_t>(i + 1), classes[static_cast<size_t>(i) % classes.size()]);
    unit->SetBorned(true);
    unit->Piece = piece;
    return unit;
}

// Eight goods share each first number: i = 0 gives 10 and 1, i = 17 gives 12 and 2, i = 1999 gives
// 259 and 8. No two values of i give the same pair.
std::shared_ptr<EquipmentInstance> MakeEquipment(int32_t i, int16_t count) {
    auto equipment = std::make_shared<EquipmentInstance>();
    equipment->SetNew(10 + i / 8, static_cast<uint8_t>(1 + i % 8), count, count);
    return equipment;
}

// Tables come first, since units and goods are made from them, and LoginCompleteInit last, when
// the player has everything. SetMyPlayer gets a bare pointer while the caller owns the player, who
// must therefore live as long as the benchmark.
std::unique_ptr<ClientPlayerInstance> MakePlayer() {
    InitRecords();
    InfoManager::Init(InfoManager::InitType::Normal);
    InfoManager::SetNow(DateTime(2024, 3, 5, 12));
    auto player = std::make_unique<ClientPlayerInstance>();
    SetMyPlayer(player.get());
    auto contents = std::make_shared<ContentsOpenInstance>();
    contents->ContentsOpens.Set(static_cast<uint8_t>(SystemContent::SchoolCollection), true);
    player->SetContentOpen(contents);
    for (int32_t i = 0; i < UnitCount; i++) player->UpdateUnit(MakeUnit(i, 1));
    for (int32_t i = 0; i < GoodCount; i++) player->AddEquipmentList(MakeEquipment(i, 1));
    player->LoginCompleteInit();
    return player;
}

// A third of them units.
Rewards MakeRewards() {
    Rewards rewards;
    rewards.SetPlayer(100, InfoManager::Now());
    rewards.SetProperty(PropertyType::Gold, 12345);
    // Steps of 3 end at 297 and steps of 10 at 1990, so every reward is of a unit or good that the
    // player already has, spread over the whole collection.
    for (int32_t i = 0; i < 100; i++) rewards.AddGood(MakeUnit(i * 3, 5));
    for (int32_t i = 0; i < 200; i++) rewards.AddGood(MakeEquipment(i * 10, 3));
    return rewards;
}

void GainsAndReward(benchmark::State& state) {
    auto player = MakePlayer();
    Rewards rewards = MakeRewards();
    for (auto _ : state) {
        // The list is made before SetReward, while the player is still without this reward. Both
        // use the same player in every pass, so the gains add up from one pass to the next.
        benchmark::DoNotOptimize(player->GetRewardList(&rewards));
        player->SetReward(&rewards);
    }
}

}  // namespace

BENCHMARK(GainsAndReward)->Unit(benchmark::kMicrosecond);
