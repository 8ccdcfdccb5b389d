#include "ui/ShowProfile.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "net/web/RankMessages.h"
#include "ui/popup/PopupManager.h"

namespace vyr {

void ShowProfile(uint32_t playerId) {
    if (playerId == 0 || playerId == MyPlayer()->Id) return;
    WebRequestProfileGetPlayer order;
    order.PlayerId = playerId;
    Ask(order, [](const WebResponseProfileGetPlayer& answer) {
        PopupManager::ShowAddPopup(PopupType::PlayerProfile, answer);
    });
}

}  // namespace vyr
