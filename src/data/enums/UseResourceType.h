// Where the data tables are read from.
#pragma once
#include "core/common/Enum.h"

namespace vyr {

// Patch: downloaded and encrypted. Local: a developer's folder. Client: what came with the program.
ENUM(UseResourceType, int32_t, Patch, Local, Client)

}  // namespace vyr
