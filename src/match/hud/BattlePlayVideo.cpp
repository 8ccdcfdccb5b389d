#include "match/hud/BattlePlayVideo.h"

#include "app/GameManager.h"
#include "client/rules/ScreenStyles.h"
#include "core/common/FormatText.h"
#include "core/common/Log.h"
#include "engine/Clock.h"
#include "engine/draw/Drawings.h"
#include "engine/media/VideoPlayer.h"
#include "engine/widgets/Picture.h"
#include "match/play/BattleManager.h"
#include "ui/ResourceManager.h"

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

// "BattleVideo/1_1", "BattleVideo/1_2" and so on, until one is missing.
static std::vector<std::shared_ptr<Texture>> PicturesOf(int32_t id) {
    std::vector<std::shared_ptr<Texture>> pictures;
    while (true) {
        std::string name = FormatText("BattleVideo/{0}_{1}", id, pictures.size() + 1);
        if (!Engine::Get<Drawings>().Find(name)) return pictures;
        pictures.push_back(ResourceManager::GetExternalTexture(name));
    }
}

// Drawn pictures take the film's place, each as long as the others. What can't be prepared counts as shown.
Routine BattlePlayVideo::CoPlay(int32_t id) {
    constexpr float longestWait = 10;
    _manager->HideUi();
    _player->SetSource("battlevideo/" + std::to_string(id));
    _player->Volume = GameManager::GetLocalFloat(PlayerPrefKey::SettingSfx, 1);
    _player->Prepare();
    for (float time = 0; time < longestWait && !_player->IsPrepared(); time += Clock::RealDelta())
        co_await NextFrame();
    if (_player->IsPrepared()) {
        std::vector<std::shared_ptr<Texture>> pictures = PicturesOf(id);
        if (pictures.empty()) picture->SetTexture(_player->Picture());
        _player->Play();
        while (_player->IsPlaying()) {
            size_t count = pictures.size(), frames = size_t(_player->FrameCount());
            if (count > 0)
                picture->SetTexture(pictures[std::min(size_t(_player->Frame()) * count / frames, count - 1)]);
            co_await NextFrame();
        }
    } else {
        Log::Warning("the video " + _player->Source() + " can't be shown");
    }
    GameManager::SetLocalValue(PlayerPrefKey::BattlePlayVideoCheckResult, true);
    _manager->ShowUi();
    Off();
}

}  // namespace vyr
