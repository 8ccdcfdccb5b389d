/*
 * Loads the interface marks, then sets up the stat limits.
 */
#include "client/ClientConsts.h"

namespace vyr {

void ClientConsts::Init() {
    LoadInterfaceMarks();
    InitStatLimits();
}

}  // namespace vyr
