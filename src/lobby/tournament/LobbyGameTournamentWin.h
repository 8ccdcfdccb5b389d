// The show when the player has won a cup. A touch ends it.
#pragma once
#include <functional>

#include "data/records/RecordNames.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
class Timeline;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonEffect;
class CommonUnitAnimator;
class FallingPaper;

class LobbyGameTournamentWin : public Component {
  public:
    void Init(std::function<void()> closed);
    void Show(const DeckInstance& deck, int32_t tournamentClassId);
    void Hide();

  private:
    Routine CoShow();
    void ShowTeam(const DeckInstance& deck);

    // Hide calls it as its last step, so Init must have set it by then.
    std::function<void()> _closed;
    // Show sets it to false and the end of CoShow to true. While it is false, Hide returns at
    // once.
    bool _canQuit = false;
    // May be empty, and CoShow then goes on without it.
    Ref<Timeline> _timeline;
    Ref<CommonEffect> _twinkle, _confetti;

    Click NAMED(closeArea, &LobbyGameTournamentWin::Hide);
    Child<Sprite> NAMED(patternSprite);
    Child<Sprite> NAMED(trophySprite);
    Children<Sprite> NAMED(starSprites, 3);
    // In the order of the deck's units. Those without a unit are switched off.
    Children<CommonUnitAnimator> NAMED(figures, 6);
    Child<FallingPaper> NAMED(paper);
    Child<Label> NAMED(tournamentNameLabel);
    Child<Object> NAMED(touchObj);
};

}  // namespace vyr
