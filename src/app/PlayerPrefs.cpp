/*
 * Reads and writes the game's settings as text in the preference file of this device. NameOf turns
 * a key into the name in the file and adds the account's id where a setting belongs to an account;
 * Find, Store and the deletion go through it, so each account has its own value. The getters turn
 * the text into the type asked for, and give the default when there is none or it doesn't fit. The
 * setters write the form that the matching getter reads.
 */
#include "app/PlayerPrefs.h"

#include <nlohmann/json.hpp>

#include "app/PrefFile.h"
#include "core/common/Enum.h"
#include "core/common/Numbers.h"

namespace vyr {
using namespace engine;
namespace {

PrefFile& File() { return PrefFile::OfThisDevice(); }

std::string NameOf(PlayerPrefKey key) {
    std::string name = EnumName(key);
    // With account 42 the name ends in `_42`, and in `_0` while no id is stored. The id is read
    // under its plain name, so storing another one changes at once which values are found.
    if (IsAccountPref(key)) name += "_" + File().Get(EnumName(PlayerPrefKey::AccountId)).value_or("0");
    return name;
}
std::optional<std::string> Find(PlayerPrefKey key) {
    std::optional<std::string> value = File().Get(NameOf(key));
    if (value || !WasDevicePref(key)) return value;
    value = File().Get(EnumName(key));
    // A value that was stored for the whole device moves to the first account that reads it. The
    // new name is set and the old one removed in one call; another account finds nothing there
    // afterwards and gets its default.
    if (value) File().Note({{NameOf(key), value}, {EnumName(key), std::nullopt}});
    return value;
}
void Store(PlayerPrefKey key, std::string value) { File().Note({{NameOf(key), std::move(value)}}); }

template <class T>
std::vector<T> GetList(PlayerPrefKey key, std::vector<T> defaultValue) {
    std::optional<std::string> text = Find(key);
    if (!text) return defaultValue;
    // With `false` damaged text doesn't throw but gives a discarded value, which is no array, so
    // the default is returned.
    nlohmann::json list = nlohmann::json::parse(*text, nullptr, false);
    if (!list.is_array()) return defaultValue;
    std::vector<T> values;
    for (const nlohmann::json& value : list) {
        // One unfitting element rejects the whole list: `[1, -2]` read as unsigned numbers gives
        // the default and not `[1]`.
        if (!value.is_number_integer() || !std::in_range<T>(value.get<int64_t>())) return defaultValue;
        values.push_back(static_cast<T>(value.get<int64_t>()));
    }
    return values;
}

}  // namespace

bool PlayerPrefs::GetLocalBool(PlayerPrefKey key, bool defaultValue) {
    std::optional<std::string> text = Find(key);
    // A missing value equals neither text. It gets the default, as does any other spelling, such
    // as `true`.
    if (text == "True") return true;
    if (text == "False") return false;
    return defaultValue;
}
int32_t PlayerPrefs::GetLocalInt(PlayerPrefKey key, int32_t defaultValue) {
    // A missing value is tried as empty text, so one path leads to the default for missing and
    // unreadable numbers alike.
    return TryParseInteger<int32_t>(Find(key).value_or("")).value_or(defaultValue);
}
uint32_t PlayerPrefs::GetLocalUInt(PlayerPrefKey key, uint32_t defaultValue) {
    return TryParseInteger<uint32_t>(Find(key).value_or("")).value_or(defaultValue);
}
float PlayerPrefs::GetLocalFloat(PlayerPrefKey key, float defaultValue) {
    return TryParseFloat<float>(Find(key).value_or("")).value_or(defaultValue);
}
std::string PlayerPrefs::GetLocalString(PlayerPrefKey key, std::string_view defaultValue) {
    // An empty text that was stored is returned as it is; the default is only for a missing one.
    return Find(key).value_or(std::string(defaultValue));
}
std::vector<int32_t> PlayerPrefs::GetLocalValueListInt32(PlayerPrefKey key,
                                                         std::vector<int32_t> defaultValue) {
    return GetList(key, std::move(defaultValue));
}
std::vector<uint32_t> PlayerPrefs::GetLocalValueListUInt32(PlayerPrefKey key,
                                                           std::vector<uint32_t> defaultValue) {
    return GetList(key, std::move(defaultValue));
}

void PlayerPrefs::SetLocalValue(PlayerPrefKey key, bool value) { Store(key, value ? "True" : "False"); }
void PlayerPrefs::SetLocalValue(PlayerPrefKey key, int32_t value) { Store(key, std::to_string(value)); }
void PlayerPrefs::SetLocalValue(PlayerPrefKey key, uint32_t value) { Store(key, std::to_string(value)); }
void PlayerPrefs::SetLocalValue(PlayerPrefKey key, float value) { Store(key, ToText(value)); }
void PlayerPrefs::SetLocalValue(PlayerPrefKey key, std::string_view value) { Store(key, std::string(value)); }
void PlayerPrefs::SetLocalValueList(PlayerPrefKey key, const std::vector<int32_t>& values) {
    Store(key, nlohmann::json(values).dump());
}
void PlayerPrefs::SetLocalValueList(PlayerPrefKey key, const std::vector<uint32_t>& values) {
    Store(key, nlohmann::json(values).dump());
}
// Keeps the values in the order in which they were added, each once: 7 added to `[3,5]` gives
// `[3,5,7]`, while 5 changes nothing and writes nothing.
void PlayerPrefs::AddLocalValueToList(PlayerPrefKey key, uint32_t value) {
    std::vector<uint32_t> values = GetLocalValueListUInt32(key);
    if (std::ranges::count(values, value)) return;
    values.push_back(value);
    SetLocalValueList(key, values);
}
// For a setting of an account this removes the value of the present account only.
void PlayerPrefs::DeleteLocalValue(PlayerPrefKey key) { File().Note({{NameOf(key), std::nullopt}}); }

}  // namespace vyr
