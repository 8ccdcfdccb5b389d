// A key that the game server issues for a while; web messages are encrypted with it.
#pragma once
#include "core/common/SerializeData.h"

namespace vyr {

struct TempKeyInstance : SerializeData {
    Text Key;
    DateTime ExpireDate;
    FIELDS(Key, ExpireDate)
};

}  // namespace vyr
