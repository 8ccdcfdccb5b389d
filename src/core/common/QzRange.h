// Ranges of numbers, both ends included, that tables give as a pair of attributes.
#pragma once
#include <string>

#include "core/common/SeededRandom.h"

namespace vyr {
using namespace engine;

class XElement;

class QzRangeInt {
  public:
    int32_t Min = 0, Max = 0;

    constexpr QzRangeInt() = default;
    constexpr QzRangeInt(int32_t min, int32_t max) : Min(min), Max(max) {}
    // Reads the attributes key + "Min" and key + "Max".
    static QzRangeInt Parse(const XElement& e, const std::string& key);
    void SetXElement(const XElement& e, const std::string& key) const;

    constexpr bool IsInRange(int32_t v) const { return Min <= v && v <= Max; }
    int32_t Lerp(float a) const;
    float GetProgress(float val) const;
    int32_t GetRandom() const;
    int32_t GetRandom(SeededRandom& rand) const;  // draws nothing when Max is not above Min
    std::string ToString() const;

    friend constexpr bool operator==(QzRangeInt, QzRangeInt) = default;
};

class QzRangeFloat {
  public:
    float Min = 0, Max = 0, Range = 0;

    constexpr QzRangeFloat() = default;
    constexpr QzRangeFloat(float min, float max) : Min(min), Max(max), Range(max - min) {}
    static QzRangeFloat Parse(const XElement& e, const std::string& key);
    void SetXElement(const XElement& e, const std::string& key) const;

    constexpr bool IsInRange(float v) const { return Min <= v && v <= Max; }
    constexpr float Lerp(float a) const { return Min == Max ? Min : Min + (Max - Min) * a; }
    constexpr float GetProgress(float val) const { return Min == Max ? 0 : (val - Min) / (Max - Min); }
    float GetRandom() const;

    friend constexpr bool operator==(QzRangeFloat, QzRangeFloat) = default;
};

}  // namespace vyr
