/*
 * Shows who is playing and lets the account be linked, moved to another device, left or deleted.
 * Refresh fills the page from the player's record and the account stored on this device, and runs
 * again after a rename, a link or an unlink. Linking goes from SignIn through TakeLinked to Link
 * and ResultLink, unlinking from Unlink to ResultUnlink; _platform carries the choice across these
 * steps. Logging out, deleting and switching accounts all change the stored account first and then
 * restart the game.
 */
#include "app/settings/SettingAccountPage.h"

#include "app/Account.h"
#include "app/GameManager.h"
#include "app/ServiceTexts.h"
#include "app/settings/PopupAccountCode.h"
#include "app/settings/PopupConfirmText.h"
#include "app/settings/PopupContactUs.h"
#include "app/settings/PopupNickNameChange.h"
#include "app/start/PopupLoginPlatform.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/ServerInfo.h"
#include "engine/input/Clipboard.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "net/packets/AccountPackets.h"
#include "net/web/PlatformSignIn.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::SettingAccountPage)

namespace vyr {
namespace {

// Needs a player who is logged in, as the pointer is not checked.
ClientPlayerInstance& Player() { return *GameManager::MyPlayer(); }
const std::string& Text(LanguageKey key) { return LanguageManager::GetText(key); }

// Buttons count from 0, platforms from 1: button 0 is the platform with the value 1, button 3 the
// one with 4. Reordering the enum would therefore move the buttons' meanings.
LoginPlatformType PlatformOf(int index) { return static_cast<LoginPlatformType>(index + 1); }

// The record does not know all platforms; the one that it lacks is known to this device.
std::string LinkedId(LoginPlatformType platform) {
    Account account = Account::Stored();
    // Line's id comes from the stored account. If another platform is stored there, the record is
    // asked as for the others, and without a record the id is empty.
    if (platform == LoginPlatformType::Line && account.Platform == platform) return account.SocialId;
    return Player().SocialLink ? Player().SocialLink->GetSocialId(platform).OrEmpty() : "";
}

}  // namespace

void SettingAccountPage::Refresh() {
    const ClientPlayerInstance& player = Player();
    nickNameLabel->SetText(player.Name.OrEmpty());
    idLabel->SetText(std::to_string(player.Id));
    freeRubyLabel->SetText(FormatText("{0:n0}", player.Property->GetProperty(PropertyType::RubyFree)));
    paidRubyLabel->SetText(FormatText("{0:n0}", player.Property->GetProperty(PropertyType::RubyPaid)));

    bool isLinked = false;
    for (int i = 0; i < platformButtons.Count(); i++) {
        bool isThis = !LinkedId(PlatformOf(i)).empty();
        // One linked platform is enough. The result decides below between the notice for guests
        // and the button to log out.
        isLinked |= isThis;
        platformStateLabels[i].SetText(isThis ? SocialIds::NameOf(LinkedId(PlatformOf(i)))
                                              : Text(LanguageKey::SettingAccountNoConnect));
        platformButtonLabels[i].SetText(
            Text(isThis ? LanguageKey::SettingAccountDisconnect : LanguageKey::SettingAccountStartConnect));
    }
    guestNotice->SetActive(!isLinked);
    logOutButton->SetActive(isLinked);  // a guest's key has no other copy
    bool hasTransfer = !InfoManager::ServerInfo().HideTransferAccount;
    handoverButton->SetActive(hasTransfer);
    takeoverButton->SetActive(hasTransfer);
}

// ---- the player ----

void SettingAccountPage::ClickNickName() {
    PopupManager::ShowAddPopup<PopupNickNameChange>({Bound(this, [this](const std::string&) { Refresh(); })});
}
void SettingAccountPage::ClickCopyId() {
    Clipboard::Set(std::to_string(Player().Id));
    FrontUiManager::ShowNews(Text(LanguageKey::CopyCodeClipboard));
}
void SettingAccountPage::ClickTerms() { ServiceTexts::ShowTerms(); }
void SettingAccountPage::ClickPrivacy() { ServiceTexts::ShowPrivacy(); }
void SettingAccountPage::ClickSupport() { PopupManager::ShowAddPopup<PopupContactUs>(); }
void SettingAccountPage::ClickBlockList() { PopupManager::ShowAddPopup(PopupType::ChatLockManager); }

// ---- platforms ----

void SettingAccountPage::ClickPlatform(int index) {
    LoginPlatformType platform = PlatformOf(index);
    // One button serves both ways: without an id it starts the linking, with one it asks and then
    // goes on to unlink.
    if (LinkedId(platform).empty()) return SignIn(platform);
    FrontUiManager::ShowCommonPopup("", Text(LanguageKey::AccountNoticeRemoveSocialLink),
                                    Bound(this, [this, platform] { Unlink(platform); }), nullptr);
}

void SettingAccountPage::SignIn(LoginPlatformType platform) {
    auto signedIn = [this, platform](const std::string& socialId) {
        // Kept in members for the steps after the answer: TakeLinked, Link and ResultLink take
        // them from here.
        _platform = platform;
        _socialId = socialId;
        RequestAccountGetPlayerIdBySocialLink order;
        order.Platform = platform;
        order.SocialId = socialId;
        Ask(this, order, &SettingAccountPage::TakeLinked);
    };
    PopupManager::ShowAddPopup<PopupLoginPlatform>({platform, Bound(this, signedIn)});
}

// Either the platform's account plays on here, or this one is tied to it.
void SettingAccountPage::TakeLinked(const ResponseAccountGetPlayerIdBySocialLink& answer) {
    // Id 0 means that no player is tied to this platform account, so the current one can be
    // linked. If player 7 plays here, an answer of 7 gives only a toast, while 9 offers to switch
    // to player 9.
    if (answer.PlayerId == 0) return Link();
    if (answer.PlayerId == Player().Id)
        return FrontUiManager::ShowToast(Text(LanguageKey::AccountNoticeEqualSocialLink));
    Account other{answer.PlayerId, answer.IdKey.OrEmpty(), _platform, _socialId};
    // Holds a copy of the account, so a later change of _platform or _socialId does not reach it.
    auto load = [other] {
        if (other.TryStore()) GameManager::RestartGame();
    };
    FrontUiManager::ShowCommonPopup("", Text(LanguageKey::AccountNoticeSocialLinkExist), load, nullptr);
}

void SettingAccountPage::Link() {
    RequestAccountSetSocialLink order;
    order.PlayerId = Player().Id;
    order.IdKey = Account::Stored().IdKey;
    order.Platform = _platform;
    order.SocialId = _socialId;
    Ask(this, order, &SettingAccountPage::ResultLink);
}

void SettingAccountPage::ResultLink() {
    // Entered here so that the Refresh below already shows the link.
    if (Player().SocialLink) Player().SocialLink->SetSocialId(_platform, _socialId);
    Account account = Account::Stored();
    // The stored account has room for one platform. The first link fills it and later ones leave
    // it alone, except for Line, which takes the place over because LinkedId looks for it there.
    // With A stored, linking B changes only the record.
    if (account.Platform == LoginPlatformType::None || _platform == LoginPlatformType::Line) {
        account.Platform = _platform;
        account.SocialId = _socialId;
        account.Store();
    }
    FrontUiManager::ShowNews(Text(LanguageKey::AccountSocialLinked));
    Refresh();
}

void SettingAccountPage::Unlink(LoginPlatformType platform) {
    // Set before the popup opens, since both the order and ResultUnlink read it.
    _platform = platform;
    auto confirmed = [this] {
        RequestAccountRemoveSocialLink order;
        order.Platform = _platform;
        order.SocialId = LinkedId(_platform);
        Ask(this, order, &SettingAccountPage::ResultUnlink);
    };
    PopupManager::ShowAddPopup<PopupConfirmText>(
        {Text(LanguageKey::SettingAccountDisconnect),
         Text(LanguageKey::AccountNoticeRemoveCheckSocialLink) + "\n" +
             Text(LanguageKey::AccountNoticeRemoveCheckConfirmSocialLink),
         Text(LanguageKey::AccountDisconnectConfirmCode), Bound(this, confirmed)});
}

void SettingAccountPage::ResultUnlink(const ResponseAccountRemoveSocialLink& answer) {
    if (Player().SocialLink) Player().SocialLink->SetSocialId(_platform, nullptr);
    Account account = Account::Stored();
    // The id and key from the answer replace the stored ones even when another platform is stored,
    // so the next login uses what the server has just given.
    account.Id = answer.PlayerId;
    account.IdKey = answer.IdKey.OrEmpty();
    // Cleared only for the platform that was unlinked; a different one stored here is still
    // linked. For Line this also stops LinkedId from finding the old id.
    if (account.Platform == _platform) {
        account.Platform = LoginPlatformType::None;
        account.SocialId.clear();
    }
    account.Store();
    Refresh();
}

// ---- other devices, and the end ----

void SettingAccountPage::ClickHandover() {
    Ask(this, RequestAccountMakePlayerCode(), &SettingAccountPage::ResultHandover);
}
void SettingAccountPage::ResultHandover(const ResponseAccountMakePlayerCode& answer) {
    std::string code = answer.AccountCode.OrEmpty();
    // The code can be read in the popup, and OK copies it. PopupAccountCode asks for it on the
    // other device, together with the nickname.
    FrontUiManager::ShowCommonPopup({.title = Text(LanguageKey::AccountCodeMakeTitle),
                                     .text = code + "\n" + Text(LanguageKey::AccountCodeNotice),
                                     .okText = Text(LanguageKey::Copy),
                                     .ok =
                                         [code] {
                                             Clipboard::Set(code);
                                             FrontUiManager::ShowNews(Text(LanguageKey::CopyCodeClipboard));
                                         },
                                     .hasCancel = true});
}
void SettingAccountPage::ClickTakeover() { PopupManager::ShowAddPopup<PopupAccountCode>(); }

void SettingAccountPage::ClickReset() {
    // Two questions in a row lead to the same DeleteAccount that ClickDelete reaches by a typed
    // word.
    auto sure = Bound(this, [this] {
        FrontUiManager::ShowCommonPopup("", Text(LanguageKey::AccountNoticeDataReset2),
                                        Bound(this, &SettingAccountPage::DeleteAccount), nullptr);
    });
    FrontUiManager::ShowCommonPopup("", Text(LanguageKey::AccountNoticeDataReset), sure, nullptr);
}

void SettingAccountPage::ClickDelete() {
    PopupManager::ShowAddPopup<PopupConfirmText>(
        {Text(LanguageKey::AccountDelete), Text(LanguageKey::AccountDeleteInfoText),
         Text(LanguageKey::AccountRemoveConfirmCode), Bound(this, &SettingAccountPage::DeleteAccount)});
}

void SettingAccountPage::DeleteAccount() {
    // The stored account is forgotten only in the answer. Done earlier, a failed request would
    // leave the account alive but its key gone from this device.
    Ask(RequestAccountDelete(), [](const ResponseAccountDelete&) {
        Account::Forget();
        GameManager::RestartGame();
    });
}

// No order goes to the server. Refresh shows the button only to linked players, who can come back
// through their platform.
void SettingAccountPage::ClickLogOut() {
    Account::Forget();
    GameManager::RestartGame();
}

}  // namespace vyr
