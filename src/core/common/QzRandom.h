// Random numbers for any thread that need not be repeated. Each draw borrows a generator from a pool.
#pragma once
#include <cstdint>
#include <memory>
#include <string>

#include "core/common/SeededRandom.h"

namespace vyr {
using namespace engine;

class QzRangeInt;
class QzRangeFloat;

namespace QzRandom {

void Init();                 // fills the pool; without it the first draws do
void SetSeed(int32_t seed);  // the same numbers again, as long as one thread draws
std::unique_ptr<SeededRandom> GetInstance();
void Return(std::unique_ptr<SeededRandom> rand);

int32_t Next(int32_t max);               // from 0 up to, but without, max
int32_t Next(int32_t min, int64_t max);  // likewise from min
float Next(float min, float max);
int32_t GetRandom(const QzRangeInt& r);  // without its maximum, unlike the range's own GetRandom
float GetRandom(const QzRangeFloat& r);
std::string GetRandomString(int32_t length);  // of letters and digits

// Near the middle more often than near the ends.
float GetGaussianRandom(float min, float max);
int32_t GetGaussianRandom(int32_t min, int32_t max);

}  // namespace QzRandom
}  // namespace vyr
