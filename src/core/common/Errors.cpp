/*
 * Builds the messages for a bad index and an absent value; a count of 3 reads "0 to 2".
 */
#include "core/common/Errors.h"

namespace engine {

void ThrowIndex(long long index, long long count) {
    throw IndexError("index " + std::to_string(index) + " is outside 0 to " + std::to_string(count - 1));
}

void ThrowNull(const char* what) { throw NullError(std::string(what) + " is absent"); }

}  // namespace engine
