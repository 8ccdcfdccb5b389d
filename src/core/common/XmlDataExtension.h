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
int32_t GetInt(XElement e, const char* name, int32_t defaultValue = 0);
uint32_t GetUInt(XElement e, const char* name);
int16_t GetInt16(XElement e, const char* name);
uint16_t GetUInt16(XElement e, const char* name);
int64_t GetInt64(XElement e, const char* name);
uint8_t GetByte(XElement e, const char* name, uint8_t defaultValue = 0);
int8_t GetSByte(XElement e, const char* name, int8_t defaultValue = 0);
float GetFloat(XElement e, const char* name, float defaultVal = 0);
double GetDouble(XElement e, const char* name, double defaultValue = 0);
bool GetBool(XElement e, const char* name, bool defaultValue = false);

// Each backslash followed by n becomes a line end.
std::string GetString(XElement e, const char* name);                  // empty when missing
Text GetString(XElement e, const char* name, const Text& defaultString);
std::string GetText(XElement e);                                      // the element's own text
inline std::string GetValueString(XElement e) { return GetText(e); }

DateTime GetDateTime(XElement e, const char* name);  // the zero date when it is missing or no date
TimeSpan GetTimeSpan(XElement e, const char* name);  // likewise

// A missing attribute gives the default and an unknown member the member 0, both with a log line.
int64_t GetEnumValue(XElement e, const char* name, int64_t defaultValue, const EnumTable& table);
int64_t GetEnumValue(XElement e, const EnumTable& table);
template <NamedEnum E>
E GetEnum(XElement e, const char* name, E defaultValue = E{}) {
    return static_cast<E>(GetEnumValue(e, name, static_cast<int64_t>(defaultValue), EnumTableOf<E>()));
}
// The member that the element itself is named after.
template <NamedEnum E>
E GetEnum(XElement e) { return static_cast<E>(GetEnumValue(e, EnumTableOf<E>())); }

// Parts are separated by commas and bars; empty ones are skipped. A missing attribute gives an empty
// array, an unknown member none.
Array<int64_t> GetEnumValues(XElement e, const char* name, const EnumTable& table);
template <NamedEnum E>
Array<E> GetEnumArray(XElement e, const char* name) {
    Array<int64_t> values = GetEnumValues(e, name, EnumTableOf<E>());
    if (values.IsNull()) return {};
    Array<E> members(Present);
    for (int64_t value : values) members.push_back(static_cast<E>(value));
    return members;
}
Array<std::string> GetStringArray(XElement e, const char* name);

// Every number that stands in the text, whatever parts them. None when the attribute is missing or empty.
Array<int32_t> GetIntArray(XElement e, const char* name, bool ignoreZero = false);
Array<float> GetFloatArray(XElement e, const char* name);
Array<float> GetFloatArray(XElement e);

Vec2 GetVec2(XElement e, const char* name, Vec2 defaultValue = {});  // the default unless there are exactly two
Vec3 GetVec3(XElement e, const char* name, Vec3 defaultValue = {});
Vec2 GetVector2(XElement e, const char* name);  // too few numbers are an error, here and below
Vec3 GetVector3(XElement e, const char* name);
Vec4 GetVector4(XElement e, const char* name);
Vec2Int GetVector2Int(XElement e, const char* name);
Vec2 GetVector2(XElement e, const char* x, const char* y);  // one attribute a component
Vec3 GetVector3(XElement e, const char* x, const char* y, const char* z, Vec3 defaultVal = {});  // z may be none
Vec4 GetVector4(XElement e, const char* x, const char* y, const char* z, const char* w);

Color32 GetColorFromHex(XElement e, const char* name, Color32 defaultColor = {});  // RRGGBB or RRGGBBAA
bool ToColor(std::string_view hc, Color32& color);
std::string ToHexCode(Color32 color);  // rrggbbaa
std::string ToHexCode(Vec4 color);     // channels of 0 to 1

void SetAttributeVector2(XElement e, const char* x, const char* y, Vec2 value);
void SetAttributeVector3(XElement e, const char* x, const char* y, const char* z, Vec3 value);
void SetAttributeVector4(XElement e, const char* x, const char* y, const char* z, const char* w, Vec4 value);
void SetAttributeVector2(XElement e, const char* name, Vec2 value);
void SetAttributeVector2(XElement e, const char* name, Vec2Int value);
void SetAttributeVector3(XElement e, const char* name, Vec3 value);
void SetAttributeVector4(XElement e, const char* name, Vec4 value);
void SetIntArray(XElement e, const char* name, const Array<int32_t>& values);

}  // namespace vyr
