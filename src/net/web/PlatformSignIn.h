// What the page of a platform is asked when somebody signs in there, and what it answers. The local server
// stands in for all platforms, on a path of its own.
#pragma once
#include "core/common/JsonFields.h"
#include "core/common/SerializeData.h"
#include "data/enums/GameEnums.h"

namespace vyr {

struct PlatformOrder {
    static constexpr const char* Path = "/platform";  // of the web service
    LoginPlatformType Platform{};
    std::string Name;
    std::string Password;
    uint32_t PlayerId = 0;  // whose account this device holds, with its key
    std::string IdKey;
    NAMED_FIELDS(Platform, Name, Password, PlayerId, IdKey)
};

ENUM(PlatformResult, int32_t, Failed, SignedIn, WrongPassword, OnlyOnOldDevice)

struct PlatformAnswer {
    PlatformResult Result{};
    std::string SocialId;
    NAMED_FIELDS(Result, SocialId)
};

// "google:mina#", and a key that nobody can guess. Earlier versions had ids without the key: they open
// nothing until their player has chosen a password.
struct SocialIds {
    static constexpr size_t KeyLength = 32;
    static std::string WithoutKey(const std::string& id) { return HasKey(id) ? id.substr(0, KeyAt(id)) : id; }
    static bool HasKey(const std::string& id) { return id.size() > KeyLength + 1 && id[KeyAt(id)] == '#'; }
    static std::string NameOf(const std::string& id) {  // as it was typed, but for capital letters
        std::string known = WithoutKey(id);
        return known.substr(known.find(':') + 1);
    }

  private:
    static size_t KeyAt(const std::string& id) { return id.size() - KeyLength - 1; }
};

}  // namespace vyr
