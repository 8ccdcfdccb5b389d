// Values out of the attributes of a data table's elements.
//
// Numbers, truth values and vectors with a fixed count are read strictly: what is malformed is an error
// and ends the load of its table. Dates, colours, lists and enumerations fall back as told below.
#pragma once
#include "core/common/Vectors.h"
#include "core/common/XElement.h"

namespace vyr {

struct Color32 {
    uint8_t r = 255, g = 255, b = 255, a = 255;
    friend constexpr bool operator==(Color32, Color32) = default;
};

// The default when the attribute is missing; an empty one is an error.
int32_t GetInt(const XElement& e, const char* name, int32_t defaultValue = 0);
uint32_t GetUInt(const XElement& e, const char* name);
int16_t GetInt16(const XElement& e, const char* name);
int64_t GetInt64(const XElement& e, const char* name);
uint8_t GetByte(const XElement& e, const char* name, uint8_t defaultValue = 0);
int8_t GetSByte(const XElement& e, const char* name, int8_t defaultValue = 0);
float GetFloat(const XElement& e, const char* name, float defaultVal = 0);
double GetDouble(const XElement& e, const char* name, double defaultValue = 0);
bool GetBool(const XElement& e, const char* name, bool defaultValue = false);

// Each backslash followed by n becomes a line end.
std::string GetString(const XElement& e, const char* name);  // empty when missing
Text GetString(const XElement& e, const char* name, const Text& defaultString);
std::string GetText(const XElement& e);  // the element's own text
inline std::string GetValueString(const XElement& e) { return GetText(e); }

DateTime GetDateTime(const XElement& e, const char* name);  // the zero date when it is missing or no date
TimeSpan GetTimeSpan(const XElement& e, const char* name);  // likewise

// A missing attribute gives the default and an unknown member the member 0, both with a log line.
int64_t GetEnumValue(const XElement& e, const char* name, int64_t defaultValue, const EnumTable& table);
int64_t GetEnumValue(const XElement& e, const EnumTable& table);
template <NamedEnum E>
E GetEnum(const XElement& e, const char* name, E defaultValue = E{}) {
    return static_cast<E>(GetEnumValue(e, name, static_cast<int64_t>(defaultValue), EnumTableOf<E>()));
}
// The member that the element itself is named after.
template <NamedEnum E>
E GetEnum(const XElement& e) {
    return static_cast<E>(GetEnumValue(e, EnumTableOf<E>()));
}

// Parts are separated by commas and bars; empty ones are skipped. A missing attribute gives an empty
// array, an unknown member none.
Array<int64_t> GetEnumValues(const XElement& e, const char* name, const EnumTable& table);
template <NamedEnum E>
Array<E> GetEnumArray(const XElement& e, const char* name) {
    Array<int64_t> values = GetEnumValues(e, name, EnumTableOf<E>());
    if (values.IsNull()) return {};
    Array<E> members(Present);
    for (int64_t value : values) members.push_back(static_cast<E>(value));
    return members;
}
Array<std::string> GetStringArray(const XElement& e, const char* name);

// Every number that stands in the text, whatever parts them. None when the attribute is missing or empty.
Array<int32_t> GetIntArray(const XElement& e, const char* name, bool ignoreZero = false);
Array<float> GetFloatArray(const XElement& e, const char* name);
Array<float> GetFloatArray(const XElement& e);

// The default unless there are exactly two numbers.
Vec2 GetVec2(const XElement& e, const char* name, Vec2 defaultValue = {});
Vec3 GetVec3(const XElement& e, const char* name, Vec3 defaultValue = {});
Vec2 GetVector2(const XElement& e, const char* name);  // too few numbers are an error, here and below
Vec3 GetVector3(const XElement& e, const char* name);
Vec4 GetVector4(const XElement& e, const char* name);
Vec2Int GetVector2Int(const XElement& e, const char* name);
Vec2 GetVector2(const XElement& e, const char* x, const char* y);  // one attribute a component
// `z` may be none.
Vec3 GetVector3(const XElement& e, const char* x, const char* y, const char* z, Vec3 defaultVal = {});
Vec4 GetVector4(const XElement& e, const char* x, const char* y, const char* z, const char* w);

// Written RRGGBB or RRGGBBAA.
Color32 GetColorFromHex(const XElement& e, const char* name, Color32 defaultColor = {});
bool ToColor(std::string_view hc, Color32& color);
std::string ToHexCode(Color32 color);  // rrggbbaa
std::string ToHexCode(Vec4 color);     // channels of 0 to 1

// One T made from each child element of that name.
template <class T>
std::vector<T> ReadChildren(const XElement& e, const char* name) {
    std::vector<T> items;
    for (XElement child : e.Elements(name)) items.emplace_back(child);
    return items;
}
// The same under a key that each of them holds itself. One that comes twice is a KeyError.
template <class T, class K, class Owner>
Dict<K, T> ReadChildren(const XElement& e, const char* name, K Owner::*key) {
    Dict<K, T> items(Present);
    for (XElement child : e.Elements(name)) {
        T item(child);
        K itsKey = item.*key;
        items.Add(std::move(itsKey), std::move(item));
    }
    return items;
}

void SetAttributeVector2(const XElement& e, const char* x, const char* y, Vec2 value);
void SetAttributeVector3(const XElement& e, const char* x, const char* y, const char* z, Vec3 value);
void SetAttributeVector4(const XElement& e, const char* x, const char* y, const char* z, const char* w,
                         Vec4 value);
void SetAttributeVector2(const XElement& e, const char* name, Vec2 value);
void SetAttributeVector2(const XElement& e, const char* name, Vec2Int value);
void SetAttributeVector3(const XElement& e, const char* name, Vec3 value);
void SetAttributeVector4(const XElement& e, const char* name, Vec4 value);

// ---- nobody uses these so far ----

uint16_t GetUInt16(const XElement& e, const char* name);
void SetIntArray(const XElement& e, const char* name, const Array<int32_t>& values);

}  // namespace vyr
