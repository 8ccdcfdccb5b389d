// Random numbers that can be repeated: the same seed gives the same draws on client and server. Matches,
// tournament brackets and what the court shows of a rally depend on the exact sequence.
#pragma once
#include <array>
#include <cstdint>

namespace engine {

[[noreturn]] void ThrowBadRandomRange(int64_t min, int64_t max);

// Knuth's subtractive generator.
class SeededRandom {
  public:
    explicit SeededRandom(int32_t seed);

    // From 0 up to, but without, max. Each draw takes one sample, also where only one result is possible.
    int32_t Next(int64_t max) { return Next(0, max); }
    int32_t Next(int64_t min, int64_t max) {
        if (max < min) ThrowBadRandomRange(min, max);
        return static_cast<int32_t>(static_cast<int64_t>(NextDouble() * static_cast<double>(max - min)) +
                                    min);
    }
    double NextDouble() { return Sample() * (1.0 / Modulus); }  // from 0 up to, but without, 1

  private:
    static constexpr int32_t Modulus = 2147483647;

    int32_t Sample() {
        if (++_a == 56) _a = 1;
        if (++_b == 56) _b = 1;
        int32_t value = Subtract(_table[_a], _table[_b]);
        if (value == Modulus) value--;
        if (value < 0) value += Modulus;
        return _table[_a] = value;
    }
    static int32_t Subtract(int32_t a, int32_t b) {  // wraps around
        return static_cast<int32_t>(static_cast<uint32_t>(a) - static_cast<uint32_t>(b));
    }

    std::array<int32_t, 56> _table{};  // the first one is never used
    uint32_t _a = 0;
    uint32_t _b = 21;
};

// For what need not be repeated: each thread has one, seeded by the clock. A test may replace it.
SeededRandom& SharedRandom();

}  // namespace engine
