#include "net/packets/ClanPackets.h"

namespace vyr {

void AddClanPackets(Packet::Table& table) {
    table.Add<RequestClanCreate, RequestClanBuffGetMine, RequestClanBuffLevelUpStart,
              RequestClanBuffLevelUpFinish, RequestClanBuffBuyOneDay, ResponseClanChangeExp,
              RequestClanLevelUp, RequestClanBuffManageLevelUp, RequestClanMemberBuffManageLevelUp,
              RequestClanGetMine, RequestClanJoin, RequestClanLeft, ResponseClanLeft, RequestClanKick,
              ResponseClanKick, RequestClanAcceptInviteRequest, RequestClanDenyInviteRequest,
              ResponseClanDenyInviteRequest, RequestClanRequestHelp, RequestClanHelpBuff,
              RequestClanTakeWeekReward, RequestClanPlayDonation, ResponseClanPlayDonation>();
}

}  // namespace vyr
