// A player who has come far, for trying and looking at screens.
#pragma once
#include "server/account/AccountStore.h"

namespace vyr {

// hasPast: also with mails, missions and a season pass in every state. Without it they are those of a new
// player.
AccountStore::NewAccount MakeTestAccount(AccountStore& accounts, DateTime now, bool hasPast = false,
                                         const std::string& name = "Tester");  // one of that name plays on

}  // namespace vyr
