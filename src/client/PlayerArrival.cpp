#include "client/PlayerArrival.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "engine/Engine.h"

namespace vyr {

namespace {

struct Arrival : engine::Service {
    std::unique_ptr<ClientPlayerInstance> SignedIn, Coming;
};

Arrival& Now() { return engine::Engine::Get<Arrival>(); }

}  // namespace

void PlayerArrival::Begin(std::unique_ptr<ClientPlayerInstance> player) { Now().Coming = std::move(player); }

void PlayerArrival::Complete() {
    if (!Now().Coming) return;
    if (MyPlayer()) Now().Coming->DeedsToCount = std::move(MyPlayer()->DeedsToCount);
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
