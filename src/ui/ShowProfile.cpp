/*
 * Asks for another player's profile and opens the popup only when the answer arrives.
 */
#include "ui/ShowProfile.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "net/web/RankMessages.h"
#include "ui/popup/PopupManager.h"

namespace vyr {

void ShowProfile(uint32_t playerId, bool isBot) {
    // Only a real player is compared with oneself; a bot may bear the same id.
    if (playerId == 0 || (!isBot && playerId == MyPlayer()->Id)) return;
    WebRequestProfileGetPlayer order;
    order.PlayerId = playerId;
    order.IsBot = isBot;
    Ask(order, [](const WebResponseProfileGetPlayer& answer) {
        PopupManager::ShowAddPopup(PopupType::PlayerProfile, answer);
    });
}

}  // namespace vyr
