/*
 * Plays a film over the match and hides the match interface meanwhile. Init fits the picture to
 * the screen, Show starts CoShow unless a film has been seen on this device, and CoShow brings the
 * interface back at the end.
 */
#include "match/hud/BattlePlayVideo.h"

#include <algorithm>

#include "app/GameManager.h"
#include "core/common/FormatText.h"
#include "engine/draw/Drawings.h"
#include "engine/widgets/Picture.h"
#include "match/play/BattleManager.h"
#include "ui/ResourceManager.h"

COMPONENT(vyr::BattlePlayVideo)

namespace vyr {

void BattlePlayVideo::Init(BattleManager& manager) {
    _manager = &manager;
    glm::vec2 room = GetComponent<Widget>()->Size(), size = picture->Size();
    // The larger ratio wins: a picture of 640x480 in a room of 1280x720 grows by 2, not 1.5, and
    // its height of 960 reaches beyond the room.
    size *= std::max(room.x / size.x, room.y / size.y);  // nothing of the match is seen beside it
    picture->SetSize(size.x, size.y);
    Off();
}

void BattlePlayVideo::Show(int32_t id) {
    if (GameManager::GetLocalBool(PlayerPrefKey::BattlePlayVideoCheckResult, false)) return;
    On();
    StartRoutine(_coShow, CoShow(id));
}

// "BattleVideo/1_1", "BattleVideo/1_2" and so on, until one is missing.
static ScreenFilm::Pictures PicturesOf(int32_t id) {
    ScreenFilm::Pictures pictures;
    while (true) {
        std::string name = FormatText("BattleVideo/{0}_{1}", id, pictures.size() + 1);
        if (!Engine::Get<Drawings>().Find(name)) return pictures;
        pictures.push_back(ResourceManager::GetExternalTexture(name));
    }
}

Routine BattlePlayVideo::CoShow(int32_t id) {
    _manager->HideUi();
    co_await CoPlay("battlevideo/" + std::to_string(id),
                    GameManager::GetLocalFloat(PlayerPrefKey::SettingSfx, 1), PicturesOf(id));
    // Stored only after the film has ended, so one that was broken off is shown again. The mark is
    // the same for all ids.
    GameManager::SetLocalValue(PlayerPrefKey::BattlePlayVideoCheckResult, true);
    _manager->ShowUi();
    Off();
}

}  // namespace vyr
