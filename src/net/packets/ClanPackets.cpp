#include "net/packets/ClanPackets.h"

namespace vyr {

void AddClanPackets(Packet::Table& table) {
    table.Add<RequestClanCreate, ResponseClanCreate, RequestClanBuffGetMine, ResponseClanBuffGetMine,
              RequestClanBuffLevelUpStart, ResponseClanBuffLevelUpStart, RequestClanBuffLevelUpFinish,
              ResponseClanBuffLevelUpFinish, RequestClanBuffBuyOneDay, ResponseClanBuffBuyOneDay,
              ResponseClanChangeExp, RequestClanLevelUp, ResponseClanLevelUp, RequestClanBuffManageLevelUp,
              ResponseClanBuffManageLevelUp, RequestClanMemberBuffManageLevelUp,
              ResponseClanMemberBuffManageLevelUp, RequestClanGetMine, ResponseClanGetMine, RequestClanJoin,
              ResponseClanJoin, RequestClanLeft, ResponseClanLeft, RequestClanKick, ResponseClanKick,
              RequestClanAcceptInviteRequest, ResponseClanAcceptInviteRequest, RequestClanDenyInviteRequest,
              ResponseClanDenyInviteRequest, RequestClanRequestHelp, ResponseClanRequestHelp,
              RequestClanHelpBuff, ResponseClanHelpBuff, RequestClanTakeWeekReward,
              ResponseClanTakeWeekReward, ResponseClanChangeProperty, RequestClanPlayDonation,
              ResponseClanPlayDonation>();
}

}  // namespace vyr
