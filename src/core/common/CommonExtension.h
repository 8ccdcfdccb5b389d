// Small operations on collections, maps and dates, and their texts for the log.
#pragma once
#include "core/common/Numbers.h"
#include "core/common/QzRandom.h"
#include "core/common/SerializeData.h"
#include "core/common/XElement.h"

namespace vyr::CommonExtension {

// ---- maps ----

// The default value when the key is missing.
template <class K, class V>
V SafeGet(const Dict<K, V>& dict, const std::type_identity_t<K>& key) {
    const V* value = dict.Find(key);
    return value ? *value : V();
}

// Adds to what is stored; whole numbers wrap around in their own width.
template <class K, class V>
void AddValue(Dict<K, V>& dict, const std::type_identity_t<K>& key, std::type_identity_t<V> amount) {
    V& value = dict.GetOrAdd(key);
    if constexpr (std::is_integral_v<V>) {
        value = static_cast<V>(static_cast<uint64_t>(value) + static_cast<uint64_t>(amount));
    } else {
        value += amount;
    }
}

// ---- lists ----

template <class Items>
typename Items::value_type GetRandomOne(const Items& items) {  // the default value when there is none
    if (items.size() == 0) return {};
    return *std::next(items.begin(), QzRandom::Next(static_cast<int32_t>(items.size())));
}

// Where a value belongs in a list whose keys fall: after all equal ones. The value is a key, or has one.
template <class Items, class Value, class Key = std::identity>
int32_t FindOrderIndex(const Items& items, const Value& value, Key key = {}) {
    int32_t sought;
    if constexpr (std::is_convertible_v<Value, int32_t>)
        sought = value;
    else
        sought = key(value);
    auto place = std::partition_point(items.begin(), items.end(),
                                      [&](const auto& item) { return key(item) >= sought; });
    return static_cast<int32_t>(place - items.begin());
}

// Puts the highest keys first. Equal ones may change places, always in the same way.
template <class Items, class Key>
void ReOrderList(Items& items, Key key) {
    for (size_t i = 1; i < items.size(); i++) {
        for (size_t j = 0; j < i; j++) {
            if (static_cast<float>(key(items[i])) > static_cast<float>(key(items[j])))
                std::swap(items[i], items[j]);
        }
    }
}

// ---- records ----

// What a row builds from the first child element of that name; none when there is no such element.
template <class T>
std::unique_ptr<T> GetXElementData(const XElement& e, const char* name) {
    XElement child = e.Element(name);
    if (!child) return nullptr;
    auto data = std::make_unique<T>();
    data->SetData(child);
    return data;
}

// ---- texts for the log ----

template <class T>
std::string TextOf(const T& value) {
    if constexpr (std::is_same_v<T, bool>)
        return value ? "True" : "False";
    else if constexpr (std::is_floating_point_v<T>)
        return ToText(value);
    else if constexpr (std::is_arithmetic_v<T>)
        return std::to_string(value);
    else if constexpr (std::is_enum_v<T>)
        return EnumName(value);
    else if constexpr (std::is_same_v<T, Text>)
        return value.IsNull() ? "null" : value.Get();
    else if constexpr (std::is_convertible_v<const T&, std::string>)
        return value;
    else if constexpr (requires { value.ToString(); })
        return value.ToString();
    else if constexpr (HasFields<T>)
        return LogText::Of(value);
    else
        return value ? TextOf(*value) : "null";
}

template <class Items>
std::string ToArrayString(const Items& items) {  // "1, 2, 3"
    std::string text;
    bool isFirst = true;
    for (const auto& item : items) {
        if (!std::exchange(isFirst, false)) text += ", ";
        text += TextOf<typename Items::value_type>(item);
    }
    return text;
}

template <class T>
std::string ToArrayString(const Array<T>& items, bool ignoreZero) {
    if (!ignoreZero) return ToArrayString(items);
    Array<T> others(Present);
    std::copy_if(items.begin(), items.end(), std::back_inserter(others), [](T item) { return item != 0; });
    return ToArrayString(others);
}

template <class K, class V>
std::string ToDictionaryString(const Dict<K, V>& dict) {  // "(1:a), (2:b)"; of whole numbers "(1, 2) (3, 4) "
    constexpr bool isCounter =
        std::is_same_v<V, int32_t> &&
        (std::is_same_v<K, int32_t> || std::is_same_v<K, uint32_t> || std::is_convertible_v<K, std::string>);
    std::string text;
    for (const auto& [key, value] : dict) {
        if (!isCounter && !text.empty()) text += ", ";
        text += "(" + TextOf(key) + (isCounter ? ", " : ":") + TextOf(value) + (isCounter ? ") " : ")");
    }
    return text;
}

// ---- dates ----

int32_t GetDiffDay(DateTime d1, DateTime d2);
bool IsSameDay(DateTime d1, DateTime d2);
bool IsSameWeek(DateTime d1, DateTime d2);  // from Sunday to Saturday
bool IsSameMonth(DateTime d1, DateTime d2);
DateTime GetLatestPastSunday(DateTime t);     // its midnight; a Sunday itself
DateTime GetNearestFutureSunday(DateTime t);  // of a Sunday the next one

// ---- nobody uses these so far ----

template <class K, class V>
void AddOrSet(Dict<K, V>& dict, std::type_identity_t<K> key, std::type_identity_t<V> value) {
    dict.Set(std::move(key), std::move(value));
}
template <class Items, class Predicate>
bool QzAny(const Items& items, Predicate predicate) {
    return std::any_of(items.begin(), items.end(), predicate);
}
template <class Items, class Predicate>
int32_t QzCount(const Items& items, Predicate predicate) {
    return static_cast<int32_t>(std::count_if(items.begin(), items.end(), predicate));
}
template <class Items, class Key>
void ReOrderArray(Items& items, Key key) {
    ReOrderList(items, key);
}
// A record read again as a richer type of the same binary form.
template <class T>
std::unique_ptr<T> UpCasting(const ISerializeData& record) {
    std::vector<uint8_t> bytes = ToBytes(record);
    auto richer = std::make_unique<T>();
    int32_t index = 0;
    richer->Deserialize(bytes, index);
    return richer;
}

}  // namespace vyr::CommonExtension
