// Who will play in a match of the league: both line-ups side by side.
//
//   lobby->AddLobbyScene(SceneType::LobbyOnAirPreview, SceneLobbyOnAirPreviewArg{gameId, school1, school2});
//
// Without an argument it is the day's main match.
#pragma once
#include "client/scenes/SceneArgs.h"
#include "lobby/shell/LobbyScene.h"

namespace vyr {

class LobbyOnAirPreviewTeamObj;

class LobbyOnAirPreviewManager : public LobbyScene {
  public:
    SceneType Type() const override { return SceneType::LobbyOnAirPreview; }
    ShowLobbyContainerType ShowLobbyMenuType() const override { return ShowLobbyContainerType::None; }
    bool IsLockTimeLineEnd() const override { return true; }
    std::string BackMainText() const override;
    std::string BackSubText() const override { return "KORVAN!! TV"; }
    void InitDetail() override;

  private:
    void Show();

    SceneLobbyOnAirPreviewArg _game;
    Children<LobbyOnAirPreviewTeamObj> NAMED(teamObjs, 2, Inside(rootObj));
};

}  // namespace vyr
