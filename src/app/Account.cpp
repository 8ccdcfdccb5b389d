#include "app/Account.h"

#include "app/PlayerPrefs.h"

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

// The id last: an account without its key is none.
void Account::Store() const {
    PlayerPrefs::SetLocalValue(PlayerPrefKey::AccountKey, IdKey);
    PlayerPrefs::SetLocalValue(PlayerPrefKey::AccountPlatform, static_cast<int32_t>(Platform));
    PlayerPrefs::SetLocalValue(PlayerPrefKey::AccountSocialId, SocialId);
    PlayerPrefs::SetLocalValue(PlayerPrefKey::AccountId, Id);
}

void Account::Forget() {
    for (PlayerPrefKey key : {PlayerPrefKey::AccountId, PlayerPrefKey::AccountKey,
                              PlayerPrefKey::AccountPlatform, PlayerPrefKey::AccountSocialId}) {
        PlayerPrefs::DeleteLocalValue(key);
    }
}

}  // namespace vyr
