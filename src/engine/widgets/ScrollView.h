// Lets a finger move what a clipping panel shows. It stands beside the panel and moves it; the clip offset
// goes the other way, so that the window stands still.
//
// Drags come from the touch boxes in the panel and from its own area. Let go, the content runs on for a
// while, and springs back when it has left the window.
#pragma once
#include <glm/vec3.hpp>
#include <optional>

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/draw/Color.h"

namespace engine {

class Panel;
struct Brush;
class TouchBox;

ENUM(ScrollDirection, int32_t, Horizontal, Vertical, Both)

class ScrollView : public Component {
  public:
    Event<> DragStarted, DragFinished;
    Event<> Moved;          // by a finger or by itself; it can still be seen to leave the window
    Event<> StoppedMoving;  // when neither finger, momentum nor spring moves it any more

    ScrollDirection Direction = Authored("direction", ScrollDirection::Vertical);
    bool IsRestricted = Authored("restricted", true);  // springs back into the window
    bool HasMomentum = Authored("momentum", true);

    // The bar beside it tells which part of the whole is seen. Lists that know of more than they hold say it
    // themselves.
    struct SeenPart {
        float Start = 0, Size = 1;
    };
    std::function<SeenPart()> FindSeenPart;
    bool HasBar = Authored("bar", true);
    void DrawBar(const Brush& brush) const;

    Panel* GetPanel() const;
    bool IsDragging() const { return _isDragging; }
    bool IsMoving() const { return _isDragging || _target || _speed != glm::vec2(0); }

    void MoveBy(glm::vec3 way);  // at once, wherever that leads
    void MoveTo(glm::vec3 position);
    void ResetPosition();  // to the start of the content
    void StopMomentum() { _speed = {0, 0}; }
    void StopSpring() { _target.reset(); }
    void Stop();  // both
    void SpringTo(glm::vec3 position, std::function<void()> finished = nullptr);
    void Restrict(bool isAtOnce = true);  // back into the window, if it has left it
    glm::vec2 RestingWay() const;         // how far momentum will still carry it
    Rect Content() const;                 // all that can be scrolled to, in the units of the panel

    // The nearest one that is switched on, beginning at this object.
    static ScrollView* Around(const Object& object);

    // From touches, in pixels of the screen.
    void BeginDrag(glm::vec2 point);
    void Drag(glm::vec2 point);
    void EndDrag();

    void OnWake() override;
    void OnDisable() override;
    void OnAnimate() override;
    void OnCopy(const Component& original) override;

  private:
    glm::vec2 Allowed(glm::vec2 way) const;   // only along the direction
    glm::vec2 ToParent(glm::vec2 way) const;  // from the units of the panel, and only along the direction
    glm::vec2 WayBack() const;
    bool IsUnderMouse() const;
    glm::vec2 PlaceUnder(glm::vec2 point) const;
    void Roll(glm::vec2 way);  // and lets others bring new content into the window
    void Rest();

    Beside<Panel> NAMED(_panel);
    Beside<TouchBox> NAMED(_touchBox);
    bool _isDragging = false, _hasMoved = false;
    glm::vec2 _grip{0.0f};   // where the finger was, in the units of what the panel stands in
    glm::vec2 _moved{0.0f};  // since the last frame
    glm::vec2 _speed{0.0f};  // units a second
    std::optional<glm::vec3> _target;
    std::function<void()> _finished;
};

}  // namespace engine
