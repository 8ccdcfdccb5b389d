// Who plays: nickname, id, linked platforms, the way to another device, and the end of the account.
#pragma once
#include "data/enums/GameEnums.h"
#include "engine/Component.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

// The names are enough here, since the handlers take the answers by reference.
struct ResponseAccountGetPlayerIdBySocialLink;
struct ResponseAccountMakePlayerCode;
struct ResponseAccountRemoveSocialLink;

class SettingAccountPage : public Component {
  public:
    // To be called whenever the page comes into view, as PopupLobbyHomeSetting does on a change of
    // tab; the page does not do it by itself.
    void Refresh();

  private:
    void ClickNickName();
    void ClickCopyId();
    void ClickTerms();
    void ClickPrivacy();
    void ClickSupport();
    void ClickBlockList();
    void ClickHandover();
    void ClickTakeover();
    void ClickReset();
    void ClickDelete();
    void ClickLogOut();

    // ---- platforms ----
    void ClickPlatform(int index);
    void SignIn(LoginPlatformType platform);
    // Goes by the player id in the answer: to Link, to a toast, or to the offer to switch
    // accounts.
    void TakeLinked(const ResponseAccountGetPlayerIdBySocialLink& answer);
    void Link();
    void ResultLink();
    void Unlink(LoginPlatformType platform);
    // Also stores the id and key that come with the answer.
    void ResultUnlink(const ResponseAccountRemoveSocialLink& answer);

    void ResultHandover(const ResponseAccountMakePlayerCode& answer);
    // The common end of ClickReset and ClickDelete, which do the asking; it asks nothing itself.
    void DeleteAccount();

    LoginPlatformType _platform{};  // that is being linked or unlinked
    // Set together with _platform when linking. Unlinking sets _platform alone and looks the id up
    // with LinkedId.
    std::string _socialId;

    Child<Label> NAMED(nickNameLabel);
    Click NAMED(nickNameButton, &SettingAccountPage::ClickNickName);
    Child<Label> NAMED(idLabel);
    Click NAMED(copyButton, &SettingAccountPage::ClickCopyId);
    Child<Label> NAMED(freeRubyLabel);
    Child<Label> NAMED(paidRubyLabel);
    Click NAMED(termsButton, &SettingAccountPage::ClickTerms);
    Click NAMED(privacyButton, &SettingAccountPage::ClickPrivacy);
    Click NAMED(supportButton, &SettingAccountPage::ClickSupport);
    Click NAMED(blockListButton, &SettingAccountPage::ClickBlockList);
    Click NAMED(handoverButton, &SettingAccountPage::ClickHandover);
    Click NAMED(takeoverButton, &SettingAccountPage::ClickTakeover);
    Click NAMED(resetButton, &SettingAccountPage::ClickReset);
    Click NAMED(deleteButton, &SettingAccountPage::ClickDelete);
    // Shown exactly when logOutButton is hidden.
    Child<Object> NAMED(guestNotice);
    Click NAMED(logOutButton, &SettingAccountPage::ClickLogOut);
    // The state, the button and its label share one index: entry 2 of each belongs to the platform
    // with the value 3. A further platform needs the 4 raised in all three.
    Children<Label> NAMED(platformStateLabels, 4);
    Clicks NAMED(platformButtons, 4, &SettingAccountPage::ClickPlatform);
    Children<Label> NAMED(platformButtonLabels, 4, Inside(platformButtons));
};

}  // namespace vyr
