// How a connection to a game server stands.
#pragma once
#include "core/common/Enum.h"

namespace vyr {

ENUM(SocketState, int32_t,
     None,  // not connected yet
     TryConnecting,
     VersionError,  // connected, but the greeting got no answer
     FailedConnecting,
     Connected,     // frames flow
     Disconnected)  // closed after a failure, or on request

}  // namespace vyr
