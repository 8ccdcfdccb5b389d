// The kinds of mail.
#pragma once
#include "core/common/Enum.h"

namespace vyr {
using namespace engine;

ENUM(MailType, int32_t, Custom, Reward, PackageGood)

}  // namespace vyr
