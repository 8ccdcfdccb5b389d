// Matches in real time: the season's tier or league, the boxes that were won, and the ways into a match.
#pragma once
#include "lobby/shell/LobbyScene.h"

namespace vyr {

class LobbyRealtimePvpMain;

class LobbyRealtimePvpManager : public LobbyScene {
  public:
    SceneType Type() const override { return SceneType::LobbyRealtimePvp; }
    ShowLobbyContainerType ShowLobbyMenuType() const override { return ShowLobbyContainerType::Bottom; }
    bool IsHideBottomMenu() const override { return true; }
    bool IsLockTimeLineEnd() const override { return true; }
    std::string BackMainText() const override;
    std::string BackSubText() const override { return "REALTIME PVP"; }
    HelpType GetHelpType() const override { return HelpType::RealPvP; }
    void InitDetail() override;
    void BackDetail() override;

  private:
    Child<LobbyRealtimePvpMain> NAMED(realtimePvpMain, Inside(rootObj));
};

}  // namespace vyr
