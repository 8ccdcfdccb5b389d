// Stands in for the pages where players sign in with their accounts of other platforms: a name and a
// password. Whoever comes first with a name chooses its password.
#pragma once
#include "net/web/PlatformSignIn.h"
#include "server/account/AccountStore.h"

namespace vyr {

class PlatformPage {
  public:
    explicit PlatformPage(AccountStore& accounts) : _accounts(accounts) {}
    std::string Answer(const std::string& json);  // never fails

  private:
    PlatformAnswer SignIn(const PlatformOrder& order);

    AccountStore& _accounts;
};

}  // namespace vyr
