// Numbers and texts out of JSON objects whose values come as either.
#pragma once
#include <nlohmann/json_fwd.hpp>
#include <string>

namespace vyr::JsonFieldExtension {

using Json = nlohmann::ordered_json;

// The default when there is no such member, 0 when it does not read as a whole number.
int32_t GetInt(const Json& data, const std::string& key, int32_t defaultValue = 0);
uint32_t GetUInt(const Json& data, const std::string& key, uint32_t defaultValue = 0);
std::string GetString(const Json& data, const std::string& key);  // a missing one is a KeyError

}  // namespace vyr::JsonFieldExtension
