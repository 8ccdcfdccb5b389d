// The channels of the chat.
#pragma once
#include "core/common/Enum.h"

namespace vyr {

ENUM(ChatChannelType, int32_t, None, Global, FriendshipRoom)

}  // namespace vyr
