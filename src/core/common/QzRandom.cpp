/*
 * Draws random numbers from a shared pool of generators. A draw takes one out, uses it without
 * holding the lock and puts it back, so threads do not wait for each other's calculations. An
 * empty pool is refilled from the time of day.
 */
#include "core/common/QzRandom.h"

#include <cmath>
#include <mutex>
#include <vector>

#include "core/common/DateTime.h"
#include "core/common/Numbers.h"
#include "core/common/QzMath.h"
#include "core/common/QzRange.h"

namespace vyr::QzRandom {

namespace {

std::mutex lock;
std::vector<std::unique_ptr<SeededRandom>> pool;  // the one returned last is taken first

std::unique_ptr<SeededRandom> Make(int32_t seed) { return std::make_unique<SeededRandom>(seed); }

// If draw throws, the generator is destroyed instead of returned, and the pool is one smaller.
template <class Draw>
auto Borrow(Draw draw) {
    std::unique_ptr<SeededRandom> rand = GetInstance();
    auto value = draw(*rand);
    Return(std::move(rand));
    return value;
}

float NextGaussian(float min, float max) {
    float z;
    do {
        double u1 = Next(0.f, 1.f);
        double u2 = Next(0.f, 1.f);
        z = static_cast<float>(std::sqrt(-2 * std::log(u1)) * std::cos(6.283185307179586 * u2));
    } while (!(z >= -1 && z <= 1));
    return (min + max) * 0.5f + (max - min) * 0.5f * z;
}

}  // namespace

void Init() {
    int32_t now = DateTime::UtcNow().Millisecond();
    std::lock_guard guard(lock);
    // Adds to the pool without emptying it, so a call after SetSeed would put other generators on
    // top.
    for (int32_t i = 0; i < 100; i++) pool.push_back(Make(now + i));
}

void SetSeed(int32_t seed) {
    std::lock_guard guard(lock);
    // With a single generator left, one thread gets the same one back for each draw.
    pool.clear();
    pool.push_back(Make(seed));
}

std::unique_ptr<SeededRandom> GetInstance() {
    {
        // The lock must end with this block, because Return below takes the same mutex, which
        // cannot be locked twice.
        std::lock_guard guard(lock);
        if (!pool.empty()) {
            std::unique_ptr<SeededRandom> rand = std::move(pool.back());
            pool.pop_back();
            return rand;
        }
    }
    int32_t now = Truncate(DateTime::UtcNow().ToLocalTime().TimeOfDay().TotalMilliseconds());
    // Five generators are made with seeds 1000 apart: four for the pool and one for the caller.
    for (int32_t i = 1; i <= 4; i++) Return(Make(now + i * 1000));
    return Make(now);
}

void Return(std::unique_ptr<SeededRandom> rand) {
    std::lock_guard guard(lock);
    pool.push_back(std::move(rand));
}

int32_t Next(int32_t max) { return Next(0, int64_t{max}); }
// The 64-bit max lets a caller pass one more than the largest int32_t, so that this number can be
// drawn too.
int32_t Next(int32_t min, int64_t max) {
    return Borrow([=](SeededRandom& rand) { return rand.Next(min, max); });
}
float Next(float min, float max) {
    return Borrow([=](SeededRandom& rand) {
        // The width is formed in double, since for ends far apart it could exceed what a float
        // holds.
        return static_cast<float>(rand.NextDouble() * (static_cast<double>(max) - min) + min);
    });
}

int32_t GetRandom(const QzRangeInt& r) { return Next(r.Min, int64_t{r.Max}); }
float GetRandom(const QzRangeFloat& r) { return Next(r.Min, r.Max); }

std::string GetRandomString(int32_t length) {
    static constexpr std::string_view chars =
        "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ1234567890";
    std::string text;
    // A length of 0 or less gives an empty string.
    for (int32_t i = 0; i < length; i++)
        text += chars[static_cast<size_t>(Next(static_cast<int32_t>(chars.size())))];
    return text;
}

float GetGaussianRandom(float min, float max) { return NextGaussian(min, max); }
int32_t GetGaussianRandom(int32_t min, int32_t max) {
    // Unlike with Next, max itself can come out.
    return QzMath::RoundToInt(NextGaussian(static_cast<float>(min), static_cast<float>(max)));
}

}  // namespace vyr::QzRandom
