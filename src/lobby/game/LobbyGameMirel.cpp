/*
 * Plays random moves of the mascot, each a tween with its own voice clip. One handle holds the
 * idle loop, and a touch stops it, plays a move and starts it afresh, so the next idle move is at
 * least three seconds away.
 */
#include "lobby/game/LobbyGameMirel.h"

#include "engine/Random.h"
#include "engine/Tween.h"
#include "ui/SoundManager.h"
#include "ui/ports/ShowPorts.h"

COMPONENT(vyr::LobbyGameMirel)

namespace vyr {

void LobbyGameMirel::OnEnable() {
    if (!_waitsForTouch) StartRoutine(_coRandomMove, CoRandomMove());
}

Routine LobbyGameMirel::CoRandomMove() {
    while (true) {
        co_await Seconds(Random::Between(3.0f, 5.0f));
        if (DialoguePort::Get().IsPlaying()) continue;  // somebody else speaks
        // Of ten numbers, 0 to 3 nod, 4 to 6 sway, and 7 to 9 leave it still for this round.
        int choice = Random::Below(10);
        if (choice < 4) Play(Move::Nod);
        if (choice >= 4 && choice <= 6) Play(Move::Sway);
        co_await Seconds(1);
    }
}

void LobbyGameMirel::TouchMirel() {
    _waitsForTouch = false;
    _coRandomMove.Stop();
    Play(Random::Below(10) > 3 ? Move::Spin : Move::Jump);
    StartRoutine(_coRandomMove, CoRandomMove());
}

void LobbyGameMirel::Play(Move move) {
    Object* body = bodyObj;
    // A move may cut off another halfway, so the body goes back to its rest pose first; otherwise
    // the new tween would start from a bent one.
    Tween::CancelAll(body);
    body->SetLocalPosition({0, 0, 0});
    body->SetLocalAngles({0, 0, 0});
    body->SetLocalScale({1, 1, 1});
    switch (move) {
        case Move::Nod: TweenScaleY(body, 0.9f, 0.25f).ThereAndBack(2); break;
        case Move::Sway: TweenTurn(body, 12, 0.3f).ThereAndBack(2); break;
        case Move::Jump: TweenY(body, 60, 0.25f).Ease(EaseType::easeOutQuad).ThereAndBack(2); break;
        case Move::Spin: TweenTurn(body, 360, 0.6f); break;
    }
    // The order of Move names the clips: Nod plays 01 and Spin 04, so reordering the enum changes
    // the voices.
    SoundManager::PlayVoice("UI_lobbymirel_0" + std::to_string(static_cast<int>(move) + 1));
}

}  // namespace vyr
