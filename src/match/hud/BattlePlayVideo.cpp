#include "match/hud/BattlePlayVideo.h"

#include "app/GameManager.h"
#include "client/rules/ScreenStyles.h"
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
    StartRoutine(_coShow, CoShow(id));
}

Routine BattlePlayVideo::CoShow(int32_t id) {
    _manager->HideUi();
    co_await CoPlay("battlevideo/" + std::to_string(id),
                    GameManager::GetLocalFloat(PlayerPrefKey::SettingSfx, 1));
    GameManager::SetLocalValue(PlayerPrefKey::BattlePlayVideoCheckResult, true);
    _manager->ShowUi();
    Off();
}

}  // namespace vyr
