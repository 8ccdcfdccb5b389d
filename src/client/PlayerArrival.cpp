#include "client/PlayerArrival.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/records/ClientDailyStageInstance.h"
#include "client/records/ClientRankContents.h"
#include "engine/Engine.h"

namespace vyr {

namespace {

struct Arrival : engine::Service {
    std::unique_ptr<ClientPlayerInstance> SignedIn, Coming;
};

Arrival& Now() { return engine::Engine::Get<Arrival>(); }

// The line was lost, and screens go on with what they had fetched until it has come again.
void KeepForOpenScreens(ClientPlayerInstance& before, ClientPlayerInstance& player) {
    player.DeedsToCount = std::move(before.DeedsToCount);
    for (const auto& [type, content] : player.ClientRankContentList)
        content->KeepSeason(*before.ClientRankContentList.At(type));
    player.SetDailyStage(before.DailyStage->Instance);
    player.SetTournament(before.Tournament);
    player.SetPlayerDayDungeon(before.PlayerDayDungeon);
    player.SetPlayerShop(before.PlayerShop);
}

}  // namespace

void PlayerArrival::Begin(std::unique_ptr<ClientPlayerInstance> player) { Now().Coming = std::move(player); }

void PlayerArrival::Complete() {
    if (!Now().Coming) return;
    if (MyPlayer()) KeepForOpenScreens(*MyPlayer(), *Now().Coming);
    SetMyPlayer(Now().Coming.get());
    Now().SignedIn = std::move(Now().Coming);
    MyPlayer()->NoteOpenContents();
    PlayerNews::NoteAll();
}

void PlayerArrival::Cancel() { Now().Coming = nullptr; }

void PlayerArrival::Leave() {
    SetMyPlayer(nullptr);
    Now().Coming = nullptr;
    Now().SignedIn = nullptr;
}

ClientPlayerInstance* PlayerArrival::Receiver() {
    ClientPlayerInstance* coming = engine::Engine::GetInstance() ? Now().Coming.get() : nullptr;
    return coming ? coming : MyPlayer();
}

}  // namespace vyr
