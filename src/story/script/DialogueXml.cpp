/*
 * Moves one attribute at a time between an XML element and a variable. The direction is fixed when
 * the object is made, so the same list of calls can serve for loading and saving. Each call
 * returns the object itself and can be chained. Some kinds change on the way: floats are written
 * as briefly as they can be read back, and picture names trade their language for a neutral mark.
 */
#include "story/script/DialogueXml.h"

#include <cstdio>

#include "core/common/Numbers.h"
#include "core/common/XReads.h"
#include "data/tables/LanguageManager.h"

namespace vyr {

namespace {

constexpr std::string_view languageMark = "LAN", writtenLanguage = "Kor";

std::string WithDigits(float value, int digits) {
    char text[32];
    std::snprintf(text, sizeof(text), "%.*g", digits, static_cast<double>(value));
    return text;
}

std::string WithLanguage(std::string name) {
    std::string language = EnumName(LanguageManager::Code());
    // Steps over the inserted language name, so that what was put in is not searched again.
    for (size_t at = 0; (at = name.find(languageMark, at)) != std::string::npos; at += language.size())
        name.replace(at, languageMark.size(), language);
    return name;
}

}  // namespace

void DialogueXml::CheckSum(const char* name, int32_t number, const EnumTable& members) const {
    // The values of all members joined by OR form a mask, and a number with a bit outside it is
    // refused. With members 1, 2 and 4 the mask is 7: 5 passes, 8 does not. The 64-bit width keeps
    // the sign of a negative number in its upper bits.
    int64_t all = 0;
    for (const EnumTable::Member& member : members.Members()) all |= member.Value;
    if (number & ~all) XReads::BadValue(_element, name, std::to_string(number), members.Type());
}

DialogueXml& DialogueXml::operator()(const char* name, int32_t& value) {
    if (_isWriting)
        _element.SetAttribute(name, std::to_string(value));
    else
        value = GetInt(_element, name);
    return *this;
}

DialogueXml& DialogueXml::operator()(const char* name, bool& value) {
    if (_isWriting)
        _element.SetAttribute(name, value ? "true" : "false");
    else
        value = GetBool(_element, name);
    return *this;
}

DialogueXml& DialogueXml::operator()(const char* name, float& value, float absent) {
    if (_isWriting) {
        std::string text = WithDigits(value, 7);
        // Seven digits keep 0.1 as "0.1". If they read back as another float, nine are used, which
        // are enough for any: a third becomes "0.333333343".
        _element.SetAttribute(name, TryParseFloat<float>(text) == value ? text : WithDigits(value, 9));
    } else {
        value = GetFloat(_element, name, absent);
    }
    return *this;
}

DialogueXml& DialogueXml::Short(const char* name, float& value) {
    if (!_isWriting) return (*this)(name, value);
    _element.SetAttribute(name, WithDigits(value, 7));
    return *this;
}

DialogueXml& DialogueXml::Whole(const char* name, float& value) {
    if (!_isWriting) return (*this)(name, value);
    _element.SetAttribute(name, std::to_string(Truncate(value)));
    return *this;
}

DialogueXml& DialogueXml::operator()(const char* name, std::string& value) {
    if (!_isWriting)
        value = GetString(_element, name);
    else if (!value.empty())
        _element.SetAttribute(name, value);
    return *this;
}

DialogueXml& DialogueXml::Picture(const char* name, std::string& value) {
    if (!_isWriting) {
        value = WithLanguage(GetString(_element, name));
        return *this;
    }
    // Works on a copy, so the caller's name keeps its language. Just the ending "Kor" becomes the
    // mark: "bg_Kor" is written as "bg_LAN", while "bg_Eng" stays as it is.
    std::string written = value;
    if (written.ends_with(writtenLanguage))
        written.replace(written.size() - writtenLanguage.size(), std::string::npos, languageMark);
    return (*this)(name, written);
}

DialogueXml& DialogueXml::operator()(const char* name, Color32& value) {
    if (_isWriting)
        _element.SetAttribute(name, ToHexCode(value));
    else
        value = GetColorFromHex(_element, name);
    return *this;
}

DialogueXml& DialogueXml::operator()(const char* name, Color& value) {
    if (_isWriting) {
        _element.SetAttribute(name, ToHexCode(Vec4{value.r, value.g, value.b, value.a}));
    } else {
        Color32 bytes = GetColorFromHex(_element, name);
        // A colour passes through bytes, so it comes back in steps of 1/255: byte 128 reads as
        // about 0.502.
        value = {bytes.r / 255.0f, bytes.g / 255.0f, bytes.b / 255.0f, bytes.a / 255.0f};
    }
    return *this;
}

}  // namespace vyr
