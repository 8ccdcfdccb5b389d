#include "lobby/home/ContentUnlock.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/tables/PlayerExpRewardInfo.h"

namespace vyr {

bool IsUnlockShownAtHome(OpenContentType content) {
    return MyPlayer()->IsUnlockEffectShow(SceneType::LobbyHome, content);
}

}  // namespace vyr
