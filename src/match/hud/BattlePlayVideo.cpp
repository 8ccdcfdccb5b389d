#include "match/hud/BattlePlayVideo.h"

#include "app/GameManager.h"
#include "client/rules/ScreenStyles.h"
#include "core/common/Log.h"
#include "engine/Clock.h"
#include "engine/media/VideoPlayer.h"
#include "engine/widgets/Picture.h"
#include "match/play/BattleManager.h"

COMPONENT(vyr::BattlePlayVideo)

namespace vyr {

void BattlePlayVideo::Init(BattleManager& manager) {
    _manager = &manager;
    ScreenStyles::SetScreenRateWidget(*picture);
    Off();
}

void BattlePlayVideo::Show(int32_t id) {
    if (GameManager::GetLocalBool(PlayerPrefKey::BattlePlayVideoCheckResult, false)) return;
    On();
    StartRoutine(_coPlay, CoPlay(id));
}

// What can't be prepared counts as shown.
Routine BattlePlayVideo::CoPlay(int32_t id) {
    constexpr float longestWait = 10;
    _manager->HideUi();
    _player->SetSource("battlevideo/" + std::to_string(id));
    _player->Volume = GameManager::GetLocalFloat(PlayerPrefKey::SettingSfx, 1);
    _player->Prepare();
    for (float time = 0; time < longestWait && !_player->IsPrepared(); time += Clock::RealDelta())
        co_await NextFrame();
    if (_player->IsPrepared()) {
        picture->SetTexture(_player->Picture());
        _player->Play();
        while (_player->IsPlaying()) co_await NextFrame();
    } else {
        Log::Warning("the video " + _player->Source() + " can't be shown");
    }
    GameManager::SetLocalValue(PlayerPrefKey::BattlePlayVideoCheckResult, true);
    _manager->ShowUi();
    Off();
}

}  // namespace vyr
