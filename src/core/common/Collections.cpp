/*
 * Keeps the throwing of key errors out of the header's templates.
 */
#include "core/common/Collections.h"

namespace engine {

void ThrowMissingKey() { throw KeyError("the key is missing"); }
void ThrowRepeatedKey() { throw KeyError("the key is there already"); }

}  // namespace engine
