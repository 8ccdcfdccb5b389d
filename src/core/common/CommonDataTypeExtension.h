// Lenient conversions of texts, picks at random and small operations on arrays.
#pragma once
#include "core/common/Collections.h"
#include "core/common/DateTime.h"
#include "core/common/Enum.h"
#include "core/common/SeededRandom.h"

namespace vyr {
using namespace engine;

struct Vec2;
struct Vec3;

namespace CommonDataTypeExtension {

// 0, or false, when the text does not read.
int32_t ToInt(std::string_view text);
uint32_t ToUInt(std::string_view text);
uint8_t ToByte(std::string_view text);
float ToFloat(std::string_view text);

template <class E>
    requires std::is_enum_v<E>
constexpr int32_t ToInt(E value) {
    return static_cast<int32_t>(value);
}

// The value of that number, which need not have a name. One that the enumeration cannot hold is an
// OverflowError.
template <class E>
E ToEnum(int32_t value) {
    using Number = std::underlying_type_t<E>;
    if (!std::in_range<Number>(value))
        throw OverflowError(std::to_string(value) + " does not fit the enumeration");
    return static_cast<E>(value);
}
// A member name in any letter case, or a number. Anything else is an ArgumentError.
template <NamedEnum E>
E ToEnum(std::string_view text) {
    std::optional<E> value = TryParseEnum<E>(text);
    if (!value) throw ArgumentError("\"" + std::string(text) + "\" is no " + std::string(EnumTypeName<E>()));
    return *value;
}

bool IsSameDay(DateTime d1, DateTime d2);
Vec3 MakeNotBeZero(Vec3 v);  // no component nearer to 0 than 0.01

template <class Items, class T>
bool Contains(const Items& items, const T& val) {
    return std::find(items.begin(), items.end(), val) != items.end();
}

// One element of a list, set or map. Of an empty one it is an IndexError.
template <class Items>
auto GetRandomOne(const Items& items) {
    if (items.size() == 0) ThrowIndex(0, 0);
    return *std::next(items.begin(), SharedRandom().Next(static_cast<int64_t>(items.size())));
}

template <class Items>
auto PickRandomOne(Items& items) {  // and removes it
    if (items.size() == 0) ThrowIndex(0, 0);
    auto place = items.begin() + SharedRandom().Next(static_cast<int64_t>(items.size()));
    auto item = std::move(*place);
    items.erase(place);
    return item;
}

// A key, drawn by its weight. The default key when no weight is above 0.
template <class K>
K GetKeyByProbability(const Dict<K, int32_t>& weights) {
    int64_t total = 0;
    for (const auto& [key, weight] : weights) total += weight;
    int32_t drawn = SharedRandom().Next(total);
    int64_t sum = 0;
    for (const auto& [key, weight] : weights) {
        sum += weight;
        if (drawn < sum) return key;
    }
    return K();
}

// ---- nobody uses these so far ----

int64_t ToInt64(std::string_view text);
double ToDouble(std::string_view text);
bool ToBoolean(std::string_view text);
float Dist2(Vec2 a, Vec2 b);
template <class Items>
void Swap(Items& items, int32_t a, int32_t b) {
    if (a != b) std::swap(items[a], items[b]);
}

}  // namespace CommonDataTypeExtension
}  // namespace vyr
