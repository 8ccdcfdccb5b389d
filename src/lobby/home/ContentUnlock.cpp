/*
 * Tells whether home has already shown a content as open, and plays the timed effect that lifts a
 * button's lock.
 */
#include "lobby/home/ContentUnlock.h"

#include "app/GameManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/enums/CameraLayer.h"
#include "data/tables/PlayerExpRewardInfo.h"
#include "ui/effect/VyrEffectManager.h"

namespace vyr {

bool IsUnlockShownAtHome(OpenContentType content) {
    return MyPlayer()->IsUnlockEffectShow(SceneType::LobbyHome, content);
}

Routine CoPlayUnlock(int32_t effect, Ref<Object> place, std::function<void()> unlock) {
    constexpr int aboveAll = 9000;
    VyrEffectManager::PlayEffect(effect, GameManager::GetLayer(CameraLayer::UI), aboveAll, place, {}, true);
    // unlock() runs one second into the effect, and the routine counts as running for another half
    // second.
    co_await Seconds(1);
    unlock();
    co_await Seconds(0.5f);
}

}  // namespace vyr
