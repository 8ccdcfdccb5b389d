/*
 * Lets each event type pass once by keeping the numbers of those done in the stored list
 * AdjustSent; LaunchApp is neither looked up nor added, and so passes each time.
 */
#include "app/AdjustManager.h"

#include <algorithm>

#include "app/GameManager.h"
#include "app/PlayerPrefs.h"
#include "core/common/Log.h"

namespace vyr {

void AdjustManager::AdjustCheck(NationInfo::AdjustEventType type) {
    bool isOnce = type != NationInfo::AdjustEventType::LaunchApp;
    uint32_t event = static_cast<uint32_t>(type);
    if (isOnce && std::ranges::count(PlayerPrefs::GetLocalValueListUInt32(PlayerPrefKey::AdjustSent), event))
        return;
    if (GameManager::IsDebug()) Log::Info("attribution: " + EnumName(type));
    if (isOnce) PlayerPrefs::AddLocalValueToList(PlayerPrefKey::AdjustSent, event);
}

}  // namespace vyr
