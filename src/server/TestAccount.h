// A player who has come far, for trying and looking at screens.
#pragma once
#include "server/AccountStore.h"

namespace vyr {

AccountStore::NewAccount MakeTestAccount(AccountStore& accounts, DateTime now);

}  // namespace vyr
