/*
 * Reads typed values out of the attributes of an XML element and writes some of them back. The
 * number and truth getters fetch the text, give the default when there is none, and parse it
 * inside ReadNamed, so that a failure names its attribute and element. Dates, times and colours
 * tell XReads about text they can't read and go on with a fallback, while enumerations also write
 * to the log. List and vector getters split or parse one text into parts, and those that need a
 * fixed count throw when it falls short. Nothing is kept between calls here.
 */
#include "core/common/XmlDataExtension.h"

#include <charconv>

#include "core/common/CommonBases.h"
#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "core/common/QzText.h"
#include "core/common/XReads.h"

namespace vyr {

namespace {

// Says which attribute of which element held the text that did not read.
template <class Read>
auto ReadNamed(const XElement& e, const char* name, Read read) {
    try {
        return read();
    } catch (const Error& error) {
        // Whatever Error the parser throws becomes a DataError that keeps the old message behind
        // the names, as in "attribute Cost of Store: …". Exceptions that are no Error pass through
        // unchanged.
        throw DataError("attribute " + std::string(name) + " of " + std::string(e.Name()) + ": " +
                        error.what());
    }
}

template <class T>
T IntegerOf(const XElement& e, const char* name, T defaultValue) {
    const char* text = e.Attribute(name);
    // Null means that the attribute is missing, and only then does the default apply. An empty
    // text is not null and still goes to the parser.
    if (!text) return defaultValue;
    return ReadNamed(e, name, [text] { return ParseInteger<T>(text); });
}

template <class T>
T FloatOf(const XElement& e, const char* name, T defaultValue) {
    const char* text = e.Attribute(name);
    if (!text) return defaultValue;
    return ReadNamed(e, name, [text] { return ParseFloat<T>(text); });
}

std::string WithLineEnds(std::string_view text) {
    std::string out;
    out.reserve(text.size());
    for (size_t i = 0; i < text.size(); i++) {
        // The length check comes before the look at the next character, so a backslash at the very
        // end is copied as it is.
        if (text[i] == '\\' && i + 1 < text.size() && text[i + 1] == 'n') {
            out += '\n';
            i++;
        } else {
            out += text[i];
        }
    }
    return out;
}

// Calls `use` with each part that isn't empty, in order: "a,,b|c" gives a, b and c. Parts are not
// trimmed. They are views into `text`, so whatever must outlive it has to be copied by `use`.
template <class Use>
void ForEachPart(std::string_view text, Use use) {
    while (!text.empty()) {
        size_t end = text.find_first_of(",|");
        if (end != 0) use(text.substr(0, end));
        // Must leave before the prefix is removed: npos + 1 wraps to 0, which would remove nothing
        // and repeat the last part for ever.
        if (end == std::string_view::npos) return;
        text.remove_prefix(end + 1);
    }
}

Array<float> FloatsOf(const XElement& e, const char* name, int32_t count) {
    const char* text = e.Attribute(name);
    Array<float> numbers = text ? QzText::ParseFloatArray(text) : Array<float>();
    // A missing attribute counts as no numbers and fails here too. Callers index up to count - 1
    // without a check of their own, so this one must stay. Surplus numbers are let through.
    if (numbers.Count() < count) {
        throw DataError("attribute " + std::string(name) + " of " + std::string(e.Name()) + " needs " +
                        std::to_string(count) + " numbers");
    }
    return numbers;
}

std::string Joined(std::initializer_list<float> numbers) {
    std::string out;
    for (float number : numbers) out += (out.empty() ? "" : ",") + ToText(number);
    return out;
}

}  // namespace

CommonInfo& CommonInfo::Set(const XElement& e) {
    // A null element leaves the object as it was, ClassId included.
    if (!e) return *this;
    // ClassId is set before SetData runs, so SetData can already use it.
    ClassId = GetInt(e, "ClassId", 0);
    SetData(e);
    return *this;
}

int32_t GetInt(const XElement& e, const char* name, int32_t defaultValue) {
    // The parser's type is deduced from `defaultValue`. Changing the type of that parameter, here
    // or in the byte getters, changes what is parsed as well.
    return IntegerOf(e, name, defaultValue);
}
uint32_t GetUInt(const XElement& e, const char* name) { return IntegerOf<uint32_t>(e, name, 0); }
int16_t GetInt16(const XElement& e, const char* name) { return IntegerOf<int16_t>(e, name, 0); }
uint16_t GetUInt16(const XElement& e, const char* name) { return IntegerOf<uint16_t>(e, name, 0); }
int64_t GetInt64(const XElement& e, const char* name) { return IntegerOf<int64_t>(e, name, 0); }
uint8_t GetByte(const XElement& e, const char* name, uint8_t defaultValue) {
    return IntegerOf(e, name, defaultValue);
}
int8_t GetSByte(const XElement& e, const char* name, int8_t defaultValue) {
    return IntegerOf(e, name, defaultValue);
}
float GetFloat(const XElement& e, const char* name, float defaultVal) { return FloatOf(e, name, defaultVal); }
double GetDouble(const XElement& e, const char* name, double defaultValue) {
    return FloatOf(e, name, defaultValue);
}

bool GetBool(const XElement& e, const char* name, bool defaultValue) {
    const char* text = e.Attribute(name);
    if (!text) return defaultValue;
    return ReadNamed(e, name, [text] { return ParseBool(text); });
}

std::string GetString(const XElement& e, const char* name) {
    const char* text = e.Attribute(name);
    return text ? WithLineEnds(text) : std::string();
}

Text GetString(const XElement& e, const char* name, const Text& defaultString) {
    const char* text = e.Attribute(name);
    // An attribute that is present but empty gives an empty text, not `defaultString`.
    return text ? Text(WithLineEnds(text)) : defaultString;
}

std::string GetText(const XElement& e) {
    if (!e) ThrowNull("the element");
    return WithLineEnds(e.Value());
}

DateTime GetDateTime(const XElement& e, const char* name) {
    const char* text = e.Attribute(name);
    if (!text) return {};
    std::optional<DateTime> date = DateTime::TryParse(text);
    // Only text that is present and doesn't parse is reported; a missing attribute passes
    // silently. The load goes on in both cases, unlike with a malformed number.
    if (!date) XReads::BadValue(e, name, text, "date");
    return date.value_or(DateTime());
}

TimeSpan GetTimeSpan(const XElement& e, const char* name) {
    const char* text = e.Attribute(name);
    if (!text) return {};
    std::optional<TimeSpan> time = TimeSpan::TryParse(text);
    if (!time) XReads::BadValue(e, name, text, "time");
    return time.value_or(TimeSpan());
}

// The two fallbacks differ: with a default of 3, a missing attribute gives 3, but a name that the
// table doesn't know gives 0.
int64_t GetEnumValue(const XElement& e, const char* name, int64_t defaultValue, const EnumTable& table) {
    const char* text = e.Attribute(name);
    if (!text) {
        Log::Error("GetEnum(" + std::string(table.Type()) + ") attribute is null : " + name);
        return defaultValue;
    }
    // Told of each text that is present, before it is parsed, so the report doesn't depend on the
    // outcome below.
    XReads::Member(e, name, text, table);
    if (std::optional<int64_t> value = table.Parse(text)) return *value;
    Log::Error("GetEnum Parse Error(" + std::string(table.Type()) + ") : " + name);
    return 0;
}

int64_t GetEnumValue(const XElement& e, const EnumTable& table) {
    if (!e) {
        Log::Error("GetEnum e is null(" + std::string(table.Type()) + ")");
        return 0;
    }
    if (std::optional<int64_t> value = table.Parse(e.Name())) return *value;
    Log::Error("GetEnum Parse Error(" + std::string(table.Type()) + ") : " + std::string(e.Name()));
    return 0;
}

// One unknown member spoils the whole list. For "A,B,X,C" with X unknown, A and B are collected, X
// clears `isRight`, C is passed over and a null array comes back. GetEnumArray tells that null
// from the present but empty array of a missing attribute.
Array<int64_t> GetEnumValues(const XElement& e, const char* name, const EnumTable& table) {
    const char* text = e.Attribute(name);
    Array<int64_t> values(Present);
    if (text) XReads::Member(e, name, text, table);
    bool isRight = true;
    // A string_view must not be built from a null pointer, so a missing attribute is walked as an
    // empty text, which has no parts.
    ForEachPart(text ? text : "", [&](std::string_view part) {
        std::optional<int64_t> value = table.Parse(part);
        // ForEachPart can't be stopped early, so this check keeps the log to the first unknown
        // part.
        if (!value && isRight) {
            Log::Error("\"" + std::string(part) + "\" is no member of " + std::string(table.Type()) + " : " +
                       name);
        }
        isRight = isRight && value;
        if (isRight) values.push_back(*value);
    });
    return isRight ? values : Array<int64_t>();
}

Array<std::string> GetStringArray(const XElement& e, const char* name) {
    Array<std::string> parts(Present);
    std::string text = GetString(e, name);
    // Line ends are already replaced before the split. The parts are copied into strings because
    // the views end with `text`.
    ForEachPart(text, [&parts](std::string_view part) { parts.emplace_back(part); });
    return parts;
}

Array<int32_t> GetIntArray(const XElement& e, const char* name, bool ignoreZero) {
    const char* text = e.Attribute(name);
    return QzText::ParseIntArray(text ? text : "", ignoreZero);
}

Array<float> GetFloatArray(const XElement& e, const char* name) {
    const char* text = e.Attribute(name);
    return QzText::ParseFloatArray(text ? text : "");
}

Array<float> GetFloatArray(const XElement& e) { return QzText::ParseFloatArray(GetText(e)); }

Vec2 GetVec2(const XElement& e, const char* name, Vec2 defaultValue) {
    Array<float> v = GetFloatArray(e, name);
    // The count must match exactly: "1,2,3" gives the default here, whereas GetVector2 takes the
    // first two numbers and throws only when there are fewer.
    return v.Count() == 2 ? Vec2(v[0], v[1]) : defaultValue;
}

Vec3 GetVec3(const XElement& e, const char* name, Vec3 defaultValue) {
    Array<float> v = GetFloatArray(e, name);
    return v.Count() == 3 ? Vec3(v[0], v[1], v[2]) : defaultValue;
}

Vec2 GetVector2(const XElement& e, const char* name) {
    Array<float> v = FloatsOf(e, name, 2);
    return {v[0], v[1]};
}

Vec3 GetVector3(const XElement& e, const char* name) {
    Array<float> v = FloatsOf(e, name, 3);
    return {v[0], v[1], v[2]};
}

Vec4 GetVector4(const XElement& e, const char* name) {
    Array<float> v = FloatsOf(e, name, 4);
    return {v[0], v[1], v[2], v[3]};
}

Vec2Int GetVector2Int(const XElement& e, const char* name) {
    Array<int32_t> v = GetIntArray(e, name);
    if (v.Count() < 2) {
        throw DataError("attribute " + std::string(name) + " of " + std::string(e.Name()) +
                        " needs 2 numbers");
    }
    return {v[0], v[1]};
}

Vec2 GetVector2(const XElement& e, const char* x, const char* y) { return {GetFloat(e, x), GetFloat(e, y)}; }

Vec3 GetVector3(const XElement& e, const char* x, const char* y, const char* z, Vec3 defaultVal) {
    // Each component falls back on its own, so one missing attribute doesn't discard the others.
    // Without a name for z nothing is read for it and the default's z is used.
    return {GetFloat(e, x, defaultVal.x), GetFloat(e, y, defaultVal.y),
            z ? GetFloat(e, z, defaultVal.z) : defaultVal.z};
}

Vec4 GetVector4(const XElement& e, const char* x, const char* y, const char* z, const char* w) {
    return {GetFloat(e, x), GetFloat(e, y), GetFloat(e, z), GetFloat(e, w)};
}

// Reads pairs of hex digits: "ff8000" gives 255, 128, 0 and keeps the alpha of 255 that a new
// Color32 starts with. Seven characters are refused because they would hold only half an alpha
// pair. `color` is written only after all channels have been read, so a failure leaves the
// caller's value alone.
bool ToColor(std::string_view hc, Color32& color) {
    if (hc.size() < 6 || hc.size() == 7) return false;
    auto channel = [hc](size_t at, uint8_t& value) {
        std::string_view pair = Trim(hc.substr(at, 2));
        auto [end, error] = std::from_chars(pair.data(), pair.data() + pair.size(), value, 16);
        // from_chars reports no error when it stops at a character that is no hex digit, so the
        // end is compared too. Otherwise "1g" would read as 1.
        return error == std::errc() && end == pair.data() + pair.size();
    };
    Color32 read;
    if (!channel(0, read.r) || !channel(2, read.g) || !channel(4, read.b)) return false;
    if (hc.size() > 6 && !channel(6, read.a)) return false;
    color = read;
    return true;
}

Color32 GetColorFromHex(const XElement& e, const char* name, Color32 defaultColor) {
    const char* text = e.Attribute(name);
    Color32 color;
    if (text && ToColor(text, color)) return color;
    // Text that is there but unreadable is reported, while a missing attribute gives the default
    // without a word.
    if (text) XReads::BadValue(e, name, text, "colour");
    return defaultColor;
}

std::string ToHexCode(Color32 color) {
    static constexpr char digits[] = "0123456789abcdef";
    std::string out;
    for (uint8_t channel : {color.r, color.g, color.b, color.a}) {
        // The high four bits come first: 200 is 12 * 16 + 8 and becomes "c8".
        out += digits[channel >> 4];
        out += digits[channel & 15];
    }
    return out;
}

std::string ToHexCode(Vec4 color) {
    // Clamping comes before scaling, so the product stays within 0 to 255 and fits a byte: 0.2
    // gives 51, or "33", and 1.5 gives 255, or "ff".
    auto channel = [](float value) { return RoundToInt<uint8_t>(std::clamp(value, 0.f, 1.f) * 255.f); };
    return ToHexCode(Color32{channel(color.x), channel(color.y), channel(color.z), channel(color.w)});
}

void SetAttributeVector2(const XElement& e, const char* x, const char* y, Vec2 value) {
    e.SetAttribute(x, ToText(value.x));
    e.SetAttribute(y, ToText(value.y));
}
void SetAttributeVector3(const XElement& e, const char* x, const char* y, const char* z, Vec3 value) {
    SetAttributeVector2(e, x, y, value);
    e.SetAttribute(z, ToText(value.z));
}
void SetAttributeVector4(const XElement& e, const char* x, const char* y, const char* z, const char* w,
                         Vec4 value) {
    SetAttributeVector3(e, x, y, z, {value.x, value.y, value.z});
    e.SetAttribute(w, ToText(value.w));
}
void SetAttributeVector2(const XElement& e, const char* name, Vec2 value) {
    // One attribute with commas between the components, a form that GetVector2 reads back.
    e.SetAttribute(name, Joined({value.x, value.y}));
}
void SetAttributeVector2(const XElement& e, const char* name, Vec2Int value) {
    e.SetAttribute(name, std::to_string(value.x) + "," + std::to_string(value.y));
}
void SetAttributeVector3(const XElement& e, const char* name, Vec3 value) {
    e.SetAttribute(name, Joined({value.x, value.y, value.z}));
}
void SetAttributeVector4(const XElement& e, const char* name, Vec4 value) {
    e.SetAttribute(name, Joined({value.x, value.y, value.z, value.w}));
}

void SetIntArray(const XElement& e, const char* name, const Array<int32_t>& values) {
    std::string out;
    // `out` is empty only before the first number, so no separator leads or trails. An empty array
    // still writes the attribute, with an empty text.
    for (int32_t value : values) out += (out.empty() ? "" : ", ") + std::to_string(value);
    e.SetAttribute(name, out);
}

}  // namespace vyr
