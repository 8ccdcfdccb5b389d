// Where the player chooses a game mode.
#pragma once
#include <vector>

#include "lobby/shell/LobbyScene.h"

namespace engine {
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {

class CommonUnitAnimator;
class LobbyGameContentBtn;
class LobbyGameMirel;
class LobbyGameSlideEventBtn;

// Keeps no list of what is locked or new: the cards are asked each time.
class LobbyGameManager : public LobbyScene {
  public:
    SceneType Type() const override { return SceneType::LobbyGame; }
    ShowLobbyContainerType ShowLobbyMenuType() const override;
    std::string BackMainText() const override;
    std::string BackSubText() const override { return "SELECT GAME MODE"; }
    void InitDetail() override;
    void TimeLineEndAction() override;
    void BackDetail() override;
    // Returns at once; the routine waits for a free moment.
    void DailyReset() override { StartRoutine(CoBeginAnew()); }

  private:
    // The pointers are borrowed from the child lists and are not to be deleted.
    std::vector<LobbyGameContentBtn*> AllButtons() const;
    Routine CoPlayDecoration();
    Routine CoShowHotTime();
    Routine CoBeginAnew();
    // Takes the list by value, because the routine outlives the call that started it.
    Routine CoDelayUnlock(std::vector<Ref<LobbyGameContentBtn>> unlocked);

    Child<Object> NAMED(topContainer, Inside(rootObj));
    Child<Object> NAMED(bottomContainer, Inside(rootObj));
    Child<Widget> NAMED(modeRow, Inside(rootObj));
    Child<LobbyGameMirel> NAMED(mirelObj, Inside(modeRow));
    // The event cards are not among these six; they belong to slideEventBtn.
    Children<LobbyGameContentBtn> NAMED(btns, 6, Inside(modeRow));
    Child<LobbyGameSlideEventBtn> NAMED(slideEventBtn, Inside(modeRow));
    Child<Sprite> NAMED(realPvpHotTimeSprite, Inside(modeRow));
};

}  // namespace vyr
