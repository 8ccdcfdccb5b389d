// A room in which friends meet for a match, by itself: its code, who is there and who is ready. The player is
// in it already.
#pragma once
#include "lobby/shell/LobbyScene.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class LeaderFigure;

class LobbyGameRoomPlayerObj : public Component {
  public:
    void Init(int32_t index) { _index = index; }
    void Refresh();

  private:
    void ClickReadyBtn();

    int32_t _index = 0;

    Child<LeaderFigure> NAMED(leader);
    Child<Label> NAMED(nameLabel);
    Click NAMED(readyButton, &LobbyGameRoomPlayerObj::ClickReadyBtn);
    Child<Label> NAMED(readyLabel, Inside(readyButton));
    Child<Sprite> NAMED(masterSprite);
};

class LobbyGameRoom : public LobbyScene {
  public:
    SceneType Type() const override { return SceneType::LobbyGameRoom; }
    ShowLobbyContainerType ShowLobbyMenuType() const override { return ShowLobbyContainerType::None; }
    std::string BackMainText() const override { return ""; }
    std::string BackSubText() const override { return "GAME ROOM"; }
    bool HasGround() const override { return true; }
    void InitDetail() override;
    void CurrentRefresh() override;
    void BackDetail() override;

  private:
    void Refresh();
    void ClickStart();
    void BattleStart();
    void LeaveRoom();

    Child<Label> NAMED(roomCodeLabel, Inside(rootObj));
    Children<LobbyGameRoomPlayerObj> NAMED(playerObjs, 2, Inside(rootObj));
    Click NAMED(startButton, &LobbyGameRoom::ClickStart, Inside(rootObj));
    Child<Label> NAMED(startLabel, Inside(startButton));
};

}  // namespace vyr
