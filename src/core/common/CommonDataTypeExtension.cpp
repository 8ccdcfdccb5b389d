/*
 * Turns failed parses into zero or false, and holds the few date and vector helpers that need no
 * template.
 */
#include "core/common/CommonDataTypeExtension.h"

#include "core/common/Numbers.h"
#include "core/common/Vectors.h"

namespace vyr::CommonDataTypeExtension {

int32_t ToInt(std::string_view text) { return TryParseInteger<int32_t>(text).value_or(0); }
int64_t ToInt64(std::string_view text) { return TryParseInteger<int64_t>(text).value_or(0); }
uint32_t ToUInt(std::string_view text) { return TryParseInteger<uint32_t>(text).value_or(0); }
uint8_t ToByte(std::string_view text) { return TryParseInteger<uint8_t>(text).value_or(0); }
float ToFloat(std::string_view text) { return TryParseFloat<float>(text).value_or(0); }
double ToDouble(std::string_view text) { return TryParseFloat<double>(text).value_or(0); }
bool ToBoolean(std::string_view text) { return TryParseBool(text).value_or(false); }

bool IsSameDay(DateTime d1, DateTime d2) { return d1.Date() == d2.Date(); }

Vec3 MakeNotBeZero(Vec3 v) {
    // Keeps the sign while widening: 0.004 becomes 0.01 and -0.004 becomes -0.01. Exactly 0 fails
    // c > 0 and so becomes -0.01.
    auto widen = [](float c) { return c >= 0.01f || c <= -0.01f ? c : c > 0 ? 0.01f : -0.01f; };
    return {widen(v.x), widen(v.y), widen(v.z)};
}

// The squared distance, which saves the root: points 3 and 4 apart along the axes give 25, so
// compare it with a squared radius.
float Dist2(Vec2 a, Vec2 b) { return (a - b).Dot(a - b); }

}  // namespace vyr::CommonDataTypeExtension
