// The account that plays on this device. A guest's key is kept nowhere else.
#pragma once
#include <cstdint>
#include <string>

#include "data/enums/GameEnums.h"

namespace vyr {

struct Account {
    uint32_t Id = 0;  // 0: not known yet, or none
    std::string IdKey;
    LoginPlatformType Platform{};  // None: a guest
    std::string SocialId;          // at that platform

    static Account Stored();
    void Store() const;     // all of it or, with a DataError, nothing
    bool TryStore() const;  // false: the player has been told that nothing is saved
    static void Forget();
};

}  // namespace vyr
