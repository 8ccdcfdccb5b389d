// The events that run now, one at a time: each is a button of its mode. It turns to the next by itself, by
// its arrows or by a swipe.
#pragma once
#include <vector>

#include "engine/Component.h"

namespace engine {
class Sprite;
class TouchBox;
}  // namespace engine

namespace vyr {
using namespace engine;

class LobbyGameContentBtn;

class LobbyGameSlideEventBtn : public Component {
  public:
    void Init();
    void Play();  // from now on it turns by itself

    Children<LobbyGameContentBtn> NAMED(objList, 2);

  private:
    Routine CoPlay();
    void MoveScroll(int index);
    void ClickArrow(int index) { MoveScroll(_currentFocusIndex + (index == 0 ? -1 : 1)); }
    void Swipe(bool isDragging);

    std::vector<Ref<LobbyGameContentBtn>> _pages;  // the latest event first
    int _currentFocusIndex = 0;
    float _dragged = 0;  // to the right, in pixels of the screen
    RoutineHandle _coPlay;

    Child<Object> NAMED(arrowContainer);
    Clicks NAMED(arrows, 2, &LobbyGameSlideEventBtn::ClickArrow, Inside(arrowContainer));
    Children<Sprite> NAMED(dots, 2, Inside(arrowContainer));
};

}  // namespace vyr
