// What the clan says of itself. Its leaders may change it.
#pragma once
#include "lobby/clan/LobbyClanWithClanShowTypeBase.h"

namespace vyr {

class ClanForm;
struct WebResponseClanChangeInfo;

class LobbyClanWithClanShowTypeSetting : public LobbyClanWithClanShowTypeBase {
  public:
    ClanTabType TabType() const override { return ClanTabType::Setting; }
    void InitDetail() override;
    // Also runs after a successful change, so the form then shows the stored clan and not the
    // edits.
    void ShowDetail() override;

  private:
    void ClickChangeSettingBtn();
    void ResultClanChangeInfo(const WebResponseClanChangeInfo& answer);
    void ErrorClanChangeInfo(int32_t error);

    // Holds the edits until the button sends them; ShowDetail sets it anew from the player's clan.
    Child<ClanForm> NAMED(form);
    Click NAMED(clanChangeSettingButton, &LobbyClanWithClanShowTypeSetting::ClickChangeSettingBtn);
};

}  // namespace vyr
