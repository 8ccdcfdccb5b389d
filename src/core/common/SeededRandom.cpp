/*
 * Spreads one seed over the table that later draws subtract from: a scattered fill, then four
 * mixing rounds whose order decides the sequence.
 */
#include "core/common/SeededRandom.h"

#include <atomic>
#include <chrono>
#include <string>

#include "core/common/Errors.h"

namespace engine {

SeededRandom::SeededRandom(int32_t seed) {
    // INT32_MIN has no positive counterpart, so Modulus stands in. Seeds 5 and -5 give the same
    // table.
    int32_t magnitude = seed == INT32_MIN ? Modulus : seed < 0 ? -seed : seed;
    int32_t last = 161803398 - magnitude;
    int32_t next = 1;
    _table[55] = last;
    for (uint32_t i = 1; i < 55; i++) {
        // As 21 and 55 share no factor, slots 1 to 54 are each filled once: 21, 42, 8 and so on.
        int32_t& entry = _table[21 * i % 55];
        entry = next;
        next = Subtract(last, next);
        if (next < 0) next += Modulus;
        last = entry;
    }
    for (int round = 0; round < 4; round++) {
        for (uint32_t i = 1; i < 56; i++) {
            _table[i] = Subtract(_table[i], _table[1 + (i + 30) % 55]);
            if (_table[i] < 0) _table[i] += Modulus;
        }
    }
}

void ThrowBadRandomRange(int64_t min, int64_t max) {
    throw ArgumentError("there is no number from " + std::to_string(min) + " to below " +
                        std::to_string(max));
}

SeededRandom& SharedRandom() {
    static std::atomic<uint32_t> threads = 0;
    // The counter separates threads that start at the same clock reading.
    thread_local SeededRandom random(static_cast<int32_t>(
        static_cast<uint32_t>(std::chrono::system_clock::now().time_since_epoch().count() / 1000) +
        7919 * threads++));
    return random;
}

}  // namespace engine
