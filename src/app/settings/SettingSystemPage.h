// Language, sound, picture and notifications. Each change counts at once and is kept.
#pragma once
#include "app/settings/SettingMatchPage.h"

namespace vyr {

class SettingSystemPage : public SettingMatchPage {
  public:
    void Refresh() override;
    void OnWake() override;

  private:
    void ClickLanguage();
    void SwitchClanInvite(bool isAllowed);

    Click NAMED(languageButton, &SettingSystemPage::ClickLanguage);
    Child<Label> NAMED(languageLabel, Inside(languageButton));
    Children<SettingSwitchRow> NAMED(notifyRows, 6);
    Child<SettingSwitchRow> NAMED(clanInviteRow);
};

}  // namespace vyr
