/*
 * Keeps which host Get returns: the last one built, until it is destroyed.
 */
#include "client/ClientHost.h"

#include "core/common/Errors.h"

namespace vyr {

static ClientHost* current = nullptr;

ClientHost::ClientHost() { current = this; }

ClientHost::~ClientHost() {
    // The end of an older host leaves a newer one in place.
    if (current == this) current = nullptr;
}

ClientHost& ClientHost::Get() {
    if (!current) ThrowNull("the client's host");
    return *current;
}

}  // namespace vyr
