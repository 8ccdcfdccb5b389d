#include "net/packets/PlayerPackets.h"

namespace vyr {

void AddPlayerPackets(Packet::Table& table) {
    table.Add<RequestPlayerLoadInstanceList, RequestPlayerResetDaily, ResponsePlayerResetDaily,
              ResponsePlayerGetMasterSkillPiece, RequestPlayerNameChange, ResponsePlayerNameChange,
              RequestPlayerTakeLevelReward, ResponsePlayerTakeLevelReward, ResponsePlayerSetTutorial,
              RequestPlayerSetLeaderUnit, ResponsePlayerSetLeaderUnit, RequestPlayerGetCharm,
              RequestPlayerSkipTutorial, RequestPlayerDenyInviteChange, ResponsePlayerDenyInviteChange>();
}

}  // namespace vyr
