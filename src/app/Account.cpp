/*
 * Moves the account between the struct and four entries in the device's stored preferences. Stored
 * reads them one by one, each with a default, so that a device without an account gives Id 0 and
 * empty texts. Store and Forget hand over all four in a single Change instead, and TryStore turns
 * a DataError from Store into a message for the player.
 */
#include "app/Account.h"

#include "app/PlayerPrefs.h"
#include "app/PrefFile.h"
#include "core/common/Enum.h"
#include "core/common/Log.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "ui/front/FrontUiManager.h"

namespace vyr {

Account Account::Stored() {
    Account account;
    account.Id = PlayerPrefs::GetLocalUInt(PlayerPrefKey::AccountId, 0);
    account.IdKey = PlayerPrefs::GetLocalString(PlayerPrefKey::AccountKey, "");
    account.Platform =
        static_cast<LoginPlatformType>(PlayerPrefs::GetLocalInt(PlayerPrefKey::AccountPlatform, 0));
    account.SocialId = PlayerPrefs::GetLocalString(PlayerPrefKey::AccountSocialId, "");
    return account;
}

void Account::Store() const {
    PrefFile::OfThisDevice().Change(
        {{EnumName(PlayerPrefKey::AccountId), std::to_string(Id)},
         {EnumName(PlayerPrefKey::AccountKey), IdKey},
         {EnumName(PlayerPrefKey::AccountPlatform), std::to_string(static_cast<int32_t>(Platform))},
         {EnumName(PlayerPrefKey::AccountSocialId), SocialId}});
}

bool Account::TryStore() const {
    try {
        Store();
        return true;
    } catch (const DataError& error) {
        Log::Warning(std::string("the account can't be stored: ") + error.what());
        FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::NothingIsSaved));
        return false;
    }
}

void Account::Forget() {
    PrefFile::Changes changes;
    for (PlayerPrefKey key : {PlayerPrefKey::AccountId, PlayerPrefKey::AccountKey,
                              PlayerPrefKey::AccountPlatform, PlayerPrefKey::AccountSocialId})
        changes.push_back({EnumName(key), std::nullopt});
    // Has to name the same keys as Store: one left out would come back with the next Stored().
    PrefFile::OfThisDevice().Change(changes);
}

}  // namespace vyr
