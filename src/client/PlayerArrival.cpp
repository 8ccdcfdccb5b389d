/*
 * Owns the signed-in player and the one whose login is under way, and keeps the pointers of
 * MyPlayer in step with them. A login runs from Begin to Complete or Cancel.
 */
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

void PlayerArrival::Begin(std::unique_ptr<ClientPlayerInstance> player) {
    Now().Coming = std::move(player);
    SetArrivingPlayer(Now().Coming.get());
}

void PlayerArrival::Complete() {
    Arrival& arrival = Now();
    if (!arrival.Coming) return;
    // KeepFrom needs the old player alive, so it runs before the move below destroys him.
    arrival.SignedIn ? arrival.Coming->KeepFrom(*arrival.SignedIn) : arrival.Coming->NoteOpenContents();
    SetArrivingPlayer(nullptr);
    SetMyPlayer(arrival.Coming.get());
    arrival.SignedIn = std::move(arrival.Coming);
    PlayerNews::NoteAll();
}

// The player's destructor also clears the arriving pointer, through ForgetPlayer.
void PlayerArrival::Cancel() { Now().Coming = nullptr; }

void PlayerArrival::Leave() {
    SetMyPlayer(nullptr);
    Now().Coming = nullptr;
    Now().SignedIn = nullptr;
}

ClientPlayerInstance* PlayerArrival::Receiver() {
    // Now() needs an engine; without one, only MyPlayer() is asked.
    ClientPlayerInstance* coming = engine::Engine::GetInstance() ? Now().Coming.get() : nullptr;
    return coming ? coming : MyPlayer();
}

}  // namespace vyr
