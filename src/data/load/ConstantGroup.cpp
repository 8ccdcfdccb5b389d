/*
 * Reads one constant as the type of its field. Each Read names the section its type belongs to,
 * TextOf looks the name up in the six sections, and the text found becomes a number, a list or a
 * string.
 */
#include "data/load/ConstantGroup.h"

#include "core/common/CommonDataTypeExtension.h"
#include "core/common/QzText.h"

namespace vyr {

using namespace CommonDataTypeExtension;

// The last element of that name counts.
std::string_view ConstantGroup::TextOf(const char* name, const char* section) const {
    std::string_view text;
    if (!_element) return text;
    for (const char* other : {"String", "Integer", "Float", "IntArray", "FloatArray", "Byte"}) {
        XElement values = _element.Element(other);
        if (!values) continue;
        for (XElement e : values.Elements(name)) {
            // Compares texts, not pointers. A list of whole numbers that stands under Integer ends
            // in an error that names IntArray, instead of being taken for missing and read as no
            // list.
            if (other != std::string_view(section)) {
                throw DataError(std::string(name) + " stands under " + other + " and belongs under " +
                                section);
            }
            text = e.Value();
        }
    }
    return text;
}

template <>
std::string ConstantGroup::Read(const char* name) const {
    return std::string(TextOf(name, "String"));
}
template <>
int32_t ConstantGroup::Read(const char* name) const {
    return ToInt(TextOf(name, "Integer"));
}
template <>
float ConstantGroup::Read(const char* name) const {
    return ToFloat(TextOf(name, "Float"));
}
template <>
uint8_t ConstantGroup::Read(const char* name) const {
    return ToByte(TextOf(name, "Byte"));
}
template <>
Array<int32_t> ConstantGroup::Read(const char* name) const {
    return QzText::ParseIntArray(TextOf(name, "IntArray"));
}
template <>
Array<float> ConstantGroup::Read(const char* name) const {
    return QzText::ParseFloatArray(TextOf(name, "FloatArray"));
}

}  // namespace vyr
