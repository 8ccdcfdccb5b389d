/*
 * Slides the content by moving the panel's object and shifting its clip offset the other way; all
 * movement ends in MoveBy. A drag runs through BeginDrag, Drag and EndDrag, while OnAnimate
 * measures its speed. Once the finger is gone, OnAnimate applies the wheel, then either the spring
 * towards _target or the momentum in _speed, and lastly lets Rest report the stop. _hasMoved
 * remembers that such a report is still due.
 */
#include "engine/widgets/ScrollView.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/Clock.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/look/LookArtist.h"
#include "engine/widgets/Brush.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Widget.h"

COMPONENT(engine::ScrollView)

namespace engine {

constexpr float SpringStrength = 13;  // of the way left, in a second
constexpr float Friction = 4;         // of the speed, in a second
constexpr float SlowestSpeed = 20;
constexpr float WheelStep = 80;

Panel* ScrollView::GetPanel() const { return _panel; }

void ScrollView::OnWake() { _panel->SetClipping(true); }

ScrollView* ScrollView::Around(const Object& object) {
    for (const Object* above = &object; above; above = above->Parent()) {
        ScrollView* view = above->GetComponent<ScrollView>();
        if (view && view->IsRunning()) return view;
    }
    return nullptr;
}

// --- moving

void ScrollView::MoveBy(glm::vec3 way) {
    Object& object = *GetObject();
    object.SetLocalPosition(object.LocalPosition() + way);
    glm::vec3 scale = object.LocalScale();
    // The way is in the units of the parent, the offset in those of the panel: at a scale of 2, a
    // way of 10 changes the offset by 5.
    _panel->SetClipOffset(_panel->ClipOffset() - glm::vec2(way.x / scale.x, way.y / scale.y));
}

void ScrollView::MoveTo(glm::vec3 position) { MoveBy(position - GetObject()->LocalPosition()); }

// The sum of a speed that fades by exp(-Friction * t): 400 units a second still carry it about 100
// units.
glm::vec2 ScrollView::RestingWay() const { return _speed / Friction; }

void ScrollView::Stop() {
    StopMomentum();
    StopSpring();
}

// Momentum has to end first, or it would go on once the spring has arrived. `finished` runs only
// on arrival, not when the spring is stopped.
void ScrollView::SpringTo(glm::vec3 position, std::function<void()> finished) {
    StopMomentum();
    _target = position;
    _finished = std::move(finished);
    _hasMoved = true;
}

// What is shown where nothing was scrolled belongs to it, so that margins stay and short lists don't move.
Rect ScrollView::Content() const {
    Rect content = _panel->Area();
    content.x -= _panel->ClipOffset().x;
    content.y -= _panel->ClipOffset().y;
    return Unite(content, AreaBelow(*GetObject()));
}

glm::vec2 ScrollView::ToParent(glm::vec2 way) const {
    return Allowed(way * glm::vec2(GetObject()->LocalScale()));
}

void ScrollView::ResetPosition() {
    // A spring left running would pull the content away again in the next frame.
    Stop();
    Rect content = Content(), window = _panel->Area();
    MoveBy(glm::vec3(ToParent({window.x - content.x, window.Top() - content.Top()}), 0));
}

glm::vec2 ScrollView::WayBack() const {
    Rect content = Content(), window = _panel->Area();
    auto back = [](float low, float high, float windowLow, float windowHigh) {
        // For a window from 0 to 100, content from 20 to 150 gives -20, content from -80 to 60
        // gives 40. Content that covers the window gives 0.
        return low > windowLow ? windowLow - low : high < windowHigh ? windowHigh - high : 0.0f;
    };
    return ToParent({back(content.x, content.Right(), window.x, window.Right()),
                     back(content.y, content.Top(), window.y, window.Top())});
}

void ScrollView::Restrict(bool isAtOnce) {
    glm::vec3 way(WayBack(), 0);
    if (glm::length(way) < 0.1f) return;
    if (isAtOnce) {
        Stop();
        MoveBy(way);
    } else {
        SpringTo(GetObject()->LocalPosition() + way);
    }
}

glm::vec2 ScrollView::Allowed(glm::vec2 way) const {
    return {Direction == ScrollDirection::Vertical ? 0 : way.x,
            Direction == ScrollDirection::Horizontal ? 0 : way.y};
}

void ScrollView::DrawBar(const Brush& brush) const {
    constexpr float Thickness = 9, Gap = 2, Shortest = 36;
    if (!HasBar || Direction != ScrollDirection::Vertical) return;
    Rect window = _panel->Area();
    SeenPart seen;
    if (FindSeenPart) {
        seen = FindSeenPart();
    } else {
        Rect content = Content();
        // Content 1000 high in a window of 250, scrolled by 300, gives a start of 0.3 and a size
        // of 0.25. Below, way becomes 0.3 / 0.75 = 0.4.
        seen = {(content.Top() - window.Top()) / content.height, window.height / content.height};
    }
    // Written as a negation so that a size that is no number, as from 0 / 0, leaves here too. It
    // also keeps the divisor 1 - Size above zero.
    if (!(seen.Size < 0.99f)) return;
    Rect track{window.Right() + Gap, window.y, Thickness, window.height};
    // The inner min keeps the bounds of clamp in order for windows lower than Shortest.
    float length = std::clamp(window.height * seen.Size, std::min(Shortest, window.height), window.height);
    float way = std::clamp(seen.Start / (1 - seen.Size), 0.0f, 1.0f);
    DrawLook(brush, track, "kit/well");
    DrawLook(brush, {track.x, track.Top() - length - way * (window.height - length), Thickness, length},
             "kit/scroll");
}

// --- fingers

bool ScrollView::IsUnderMouse() const {
    const TouchBox* box = Input::BoxAt(Input::MousePosition());
    return box && Around(*box->GetObject()) == this;
}

// Answers in the units of the parent. The object itself moves during a drag, so places in its own
// units could not be compared from one call to the next.
glm::vec2 ScrollView::PlaceUnder(glm::vec2 point) const {
    glm::vec3 place(Input::PlaceOn(*GetObject(), point), 0);
    const Object& object = *GetObject();
    return glm::vec2(object.LocalPosition() + object.LocalRotation() * (object.LocalScale() * place));
}

void ScrollView::BeginDrag(glm::vec2 point) {
    Stop();
    _isDragging = _hasMoved = true;
    _grip = PlaceUnder(point);
    _moved = {0, 0};
    DragStarted.Run();
}

void ScrollView::Drag(glm::vec2 point) {
    if (!_isDragging) return;
    glm::vec2 place = PlaceUnder(point), way = Allowed(place - _grip);
    // Beyond the edge of the content it follows more and more unwillingly.
    if (IsRestricted && WayBack() != glm::vec2(0)) way *= 0.5f;
    // The grip takes the finger's full place even if only half the way was used, so the content
    // does not catch up later.
    _grip = place;
    _moved += way;
    Roll(way);
}

void ScrollView::EndDrag() {
    if (!_isDragging) return;
    _isDragging = false;
    if (!HasMomentum) StopMomentum();
    if (IsRestricted) Restrict(false);
    DragFinished.Run();
}

// --- by itself

void ScrollView::Roll(glm::vec2 way) {
    MoveBy(glm::vec3(way, 0));
    Moved.Run();
}

void ScrollView::OnAnimate() {
    float seconds = Clock::RealDelta();
    if (_isDragging) {
        // The speed with which the finger will let go: that of its last frames.
        if (seconds > 0) _speed = _speed * 0.5f + _moved / seconds * 0.5f;
        // Each frame counts only its own way. A finger that rests before letting go thus halves
        // the speed with every frame: 400, 200, 100.
        _moved = {0, 0};
        return;
    }
    float wheel = Input::Wheel();
    if (wheel != 0 && IsUnderMouse()) {
        _hasMoved = true;
        float step = -wheel * WheelStep;
        Roll(Direction == ScrollDirection::Horizontal ? glm::vec2(-step, 0) : glm::vec2(0, step));
        if (IsRestricted) Restrict(false);
    }
    if (_target) {
        glm::vec3 left = *_target - GetObject()->LocalPosition();
        if (glm::length(left) < 0.5f) {
            MoveTo(*_target);
            _target.reset();
            // _target and _finished are both emptied before the call, so that `finished` may start
            // another spring with a callback of its own.
            if (std::function<void()> finished = std::exchange(_finished, nullptr)) finished();
        } else {
            // The exponential makes the movement independent of the frame rate: at 60 frames a
            // second about 19% of the way left is covered in each.
            Roll(left * (1 - std::exp(-SpringStrength * seconds)));
        }
    } else if (_speed != glm::vec2(0)) {
        Roll(_speed * seconds);
        _speed *= std::exp(-Friction * seconds);
        if (glm::length(_speed) < SlowestSpeed) StopMomentum();
        // Momentum that has carried the content out of the window is replaced by a spring here,
        // since SpringTo clears the speed.
        if (IsRestricted) Restrict(false);
    }
    Rest();
}

void ScrollView::Rest() {
    if (!_hasMoved || IsMoving()) return;
    // Cleared before the event, so that a listener that calls SpringTo gets its own report later.
    // MoveBy and MoveTo alone don't set it and lead to no report.
    _hasMoved = false;
    StoppedMoving.Run();
}

void ScrollView::OnDisable() {
    _isDragging = false;
    Stop();
}

void ScrollView::OnCopy(const Component& original) {
    // Only settings go over; a copy starts without drag, speed or target.
    const ScrollView& from = static_cast<const ScrollView&>(original);
    Direction = from.Direction;
    IsRestricted = from.IsRestricted;
    HasBar = from.HasBar;
    HasMomentum = from.HasMomentum;
}

}  // namespace engine
