/*
 * Enters the account messages in the packet table it is handed.
 */
#include "net/packets/AccountPackets.h"

namespace vyr {

void AddAccountPackets(Packet::Table& table) {
    // Requests and responses are entered apart, each as a type of its own.
    // ResponseAccountLoginComplete and ResponseAccountLoginGetSchedule have no request beside
    // them. A new struct in the header has to be added to this list by hand.
    table.Add<RequestAccountLogin, ResponseAccountLogin, ResponseAccountLoginComplete,
              RequestAccountLoginGetExtra, ResponseAccountLoginGetExtra, ResponseAccountLoginGetSchedule,
              RequestAccountGetTempKey, ResponseAccountGetTempKey, RequestAccountMoveServer,
              ResponseAccountMoveServer, RequestAccountLoginBattle, ResponseAccountLoginBattle,
              RequestAccountGetPlayerIdBySocialLink, ResponseAccountGetPlayerIdBySocialLink,
              RequestAccountSetSocialLink, ResponseAccountSetSocialLink, RequestAccountRemoveSocialLink,
              ResponseAccountRemoveSocialLink, RequestAccountMakePlayerCode, ResponseAccountMakePlayerCode,
              RequestAccountGetPlayerIdByCode, ResponseAccountGetPlayerIdByCode, RequestAccountDelete,
              ResponseAccountDelete>();
}

}  // namespace vyr
