/*
 * Reads numbers and texts from JSON members that may hold either, by first turning the value into
 * text with TextOf and then parsing that.
 */
#include "core/common/spare/JsonFieldExtension.h"

#include <nlohmann/json.hpp>

#include "core/common/CommonDataTypeExtension.h"

namespace vyr::JsonFieldExtension {

namespace {

// A string comes without its quotes and other values as compact JSON, so 5 and "5" read alike.
// Invalid UTF-8 is replaced on dumping instead of throwing.
std::string TextOf(const Json& value) {
    if (value.is_null()) return "";
    return value.is_string() ? value.get<std::string>()
                             : value.dump(-1, ' ', false, Json::error_handler_t::replace);
}

}  // namespace

int32_t GetInt(const Json& data, const std::string& key, int32_t defaultValue) {
    // The check must come first, because [] on a const object requires the key to exist. A null
    // member counts as present and is parsed as empty text.
    return data.contains(key) ? CommonDataTypeExtension::ToInt(TextOf(data[key])) : defaultValue;
}

uint32_t GetUInt(const Json& data, const std::string& key, uint32_t defaultValue) {
    return data.contains(key) ? CommonDataTypeExtension::ToUInt(TextOf(data[key])) : defaultValue;
}

std::string GetString(const Json& data, const std::string& key) {
    if (!data.contains(key)) throw KeyError("the JSON object has no member \"" + key + "\"");
    return TextOf(data[key]);
}

}  // namespace vyr::JsonFieldExtension
