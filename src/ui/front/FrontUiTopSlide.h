// A line that slides in from above: announcements of the server and of friends.
#pragma once
#include <string_view>

#include "engine/Component.h"

namespace engine {
class Label;
class Panel;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class FrontUiTopSlide : public Component {
  public:
    void Show(std::string_view text, bool isInfinite);  // an infinite one stays until it is hidden
    void RefreshInfiniteText(std::string_view text);    // nothing when none stays
    void Hide();
    bool IsPlaying() const { return _show.IsRunning(); }

    void OnWake() override;

  private:
    Routine CoShow();

    Beside<Panel> NAMED(_panel);
    Child<Object> NAMED(line);  // where it stands
    Child<Sprite> NAMED(ground, Inside(line));
    Child<Label> NAMED(textLabel, Inside(ground));
    RoutineHandle _show;
    bool _isInfinite = false, _isLeaving = false;
};

}  // namespace vyr
