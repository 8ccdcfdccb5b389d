// The ring that fills while an object is held. When it is full, the object can be moved.
#pragma once
#include <functional>

#include "engine/Component.h"

namespace engine {
class ProgressBar;
}

namespace vyr {
using namespace engine;

class RoomObjectNormal;

class LobbyMyRoomUiHudSelectObject : public Component {
  public:
    void Show(RoomObjectNormal& object, int touchId, std::function<void(RoomObjectNormal&)> selected);
    RoomObjectNormal* Target() const { return _object; }

  private:
    Routine CoPlayTimer(int touchId);

    Ref<RoomObjectNormal> _object;
    std::function<void(RoomObjectNormal&)> _selected;
    RoutineHandle _coPlayTimer;

    Child<Object> NAMED(scaleObj);
    Child<ProgressBar> NAMED(progressSprite, Inside(scaleObj));
};

}  // namespace vyr
