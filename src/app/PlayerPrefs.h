// What this installation remembers between runs: settings, marks and the account that plays. Each change is
// on the disk at once, unreadable for others; what the disk does not take holds all the same, and is written
// with the next one. What cannot be read counts as absent.
//
// Some keys belong to the account that is signed in (IsAccountPref): each has values of its own.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "data/enums/PlayerPrefKey.h"

namespace vyr {

class PlayerPrefs {
  public:
    static bool GetLocalBool(PlayerPrefKey key, bool defaultValue);
    static int32_t GetLocalInt(PlayerPrefKey key, int32_t defaultValue);
    static uint32_t GetLocalUInt(PlayerPrefKey key, uint32_t defaultValue);
    static float GetLocalFloat(PlayerPrefKey key, float defaultValue);
    static std::string GetLocalString(PlayerPrefKey key, std::string_view defaultValue);
    static std::vector<int32_t> GetLocalValueListInt32(PlayerPrefKey key,
                                                       std::vector<int32_t> defaultValue = {});
    static std::vector<uint32_t> GetLocalValueListUInt32(PlayerPrefKey key,
                                                         std::vector<uint32_t> defaultValue = {});

    static void SetLocalValue(PlayerPrefKey key, bool value);
    static void SetLocalValue(PlayerPrefKey key, int32_t value);
    static void SetLocalValue(PlayerPrefKey key, uint32_t value);
    static void SetLocalValue(PlayerPrefKey key, float value);
    static void SetLocalValue(PlayerPrefKey key, std::string_view value);
    static void SetLocalValue(PlayerPrefKey key, const char* value) {
        SetLocalValue(key, std::string_view(value));
    }
    static void SetLocalValueList(PlayerPrefKey key, const std::vector<int32_t>& values);
    static void SetLocalValueList(PlayerPrefKey key, const std::vector<uint32_t>& values);
    static void AddLocalValueToList(PlayerPrefKey key, uint32_t value);  // each only once
    static void DeleteLocalValue(PlayerPrefKey key);
};

}  // namespace vyr
