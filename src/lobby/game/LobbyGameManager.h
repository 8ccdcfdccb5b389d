// Where the player chooses a game mode.
#pragma once
#include <vector>

#include "lobby/shell/LobbyScene.h"

namespace engine {
class Sprite;
}

namespace vyr {

class CommonUnitAnimator;
class LobbyGameContentBtn;
class LobbyGameMirel;
class LobbyGameSlideEventBtn;

class LobbyGameManager : public LobbyScene {
  public:
    SceneType Type() const override { return SceneType::LobbyGame; }
    ShowLobbyContainerType ShowLobbyMenuType() const override;
    bool IsLockTimeLineEnd() const override { return false; }
    std::string BackMainText() const override;
    std::string BackSubText() const override { return "SELECT GAME MODE"; }
    void InitDetail() override;
    void TimeLineEndAction() override;
    void BackDetail() override;

  private:
    std::vector<LobbyGameContentBtn*> AllButtons() const;
    Routine CoDelayUnlock(std::vector<Ref<LobbyGameContentBtn>> unlocked);

    Child<LobbyGameMirel> NAMED(mirelObj, Inside(rootObj));
    Children<LobbyGameContentBtn> NAMED(btns, 6, Inside(rootObj));
    Child<CommonUnitAnimator> NAMED(leaderUnit, Inside(rootObj));  // stands in the story's button
    Child<LobbyGameSlideEventBtn> NAMED(slideEventBtn, Inside(rootObj));
    Child<Sprite> NAMED(realPvpHotTimeSprite, Inside(rootObj));
};

}  // namespace vyr
