// The clan's screen. Who belongs to none finds or founds one here; members see who the others are, and lead
// to what the clan does together.
#pragma once
#include "data/enums/ResultCode.h"
#include "lobby/shell/LobbyScene.h"

namespace vyr {

class LobbyClanWithClan;
class LobbyClanWithoutClan;

class LobbyClanManager : public LobbyScene {
  public:
    SceneType Type() const override { return SceneType::LobbyClan; }
    ShowLobbyContainerType ShowLobbyMenuType() const override;
    std::string BackMainText() const override;
    std::string BackSubText() const override;
    HelpType GetHelpType() const override;
    void BackDetail() override;
    void InitDetail() override;
    void SetBaseDetail() override;
    void CurrentRefresh() override;
    void DailyReset() override { CurrentRefresh(); }

    // ---- for its parts ----

    void RefreshMenuAndHelp();  // another page shows
    // Tells why not. When the clan is gone or the player no longer in it, the screen is built anew; after
    // other errors the page is left.
    void TellError(ResultCode code);
    void TellError(int32_t webError);
    void ShowCommonPopupBackDetail(const std::string& text);  // nothing without a text

  private:
    void RefreshClan();
    void RefreshView();
    void ShowClan(bool isKnown);

    Child<LobbyClanWithoutClan> NAMED(withoutClanObj, Inside(rootObj), StartsOff);
    Child<LobbyClanWithClan> NAMED(withClanObj, Inside(rootObj), StartsOff);
};

}  // namespace vyr
