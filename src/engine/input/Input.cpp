/*
 * Gathers what the devices report between frames, settles it into one state per frame and passes
 * touches on to touch boxes. OnTouches takes over the queues and must run before OnWidgetEvents,
 * which reads the phases it has set. A finger that comes down on a box gets a grip, which
 * BeginGrip opens, MoveGrip may turn from a possible click into a drag, and EndGrip closes with a
 * click, a drop or neither. Boxes are found by casting a ray through the cameras, with a second
 * search for small buttons nearby.
 */
#include "engine/input/Input.h"

#include <algorithm>
#include <array>
#include <glm/geometric.hpp>

#include "engine/draw/Screen.h"
#include "engine/input/InputMethod.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/ScrollView.h"
#include "engine/world/Camera.h"

namespace engine {

// A finger that moved less than this has tapped.
static constexpr float DragStart = 10;
// Around its middle a button takes touches at least this far, on a screen 720 pixels high.
static constexpr float FingerRadius = 24;

// --- the devices

void Input::Press(int finger, glm::vec2 point) {
    // Letters still being composed join the next frame's text, so they arrive no later than this
    // touch.
    Engine::Get<InputMethod>().Finish();
    _news.push_back({finger, TouchPhase::Began, point});
}
void Input::Move(int finger, glm::vec2 point) { _news.push_back({finger, TouchPhase::Moved, point}); }
void Input::Release(int finger) { _news.push_back({finger, TouchPhase::Ended, {}}); }
void Input::Cancel(int finger) { _news.push_back({finger, TouchPhase::Cancelled, {}}); }

void Input::PressKey(Key key, bool isRepeat) {
    // Those that an input method needs itself don't come here.
    constexpr std::array ending{Key::Enter, Key::Left, Key::Right, Key::Up, Key::Down, Key::Home, Key::End};
    // TextEdit inserts typed text before it moves the caret, so the finished letters still land at
    // the old place.
    if (std::ranges::count(ending, key)) Engine::Get<InputMethod>().Finish();
    _keyNews.push_back({key, isRepeat ? KeyNews::Repeated : KeyNews::Pressed});
}

// A press, a move and a release between two frames are spread over three: first Began, then Moved,
// then Ended.
void Input::OnTouches() {
    auto isOver = [](const Touch& touch) {
        return touch.Phase == TouchPhase::Ended || touch.Phase == TouchPhase::Cancelled;
    };
    // Touches that are over stay readable for their whole frame and go only now, before the loop
    // below would make them Stationary again.
    std::erase_if(_touches, isOver);
    for (Touch& touch : _touches) {
        touch.Phase = TouchPhase::Stationary;
        touch.Movement = {0, 0};
    }
    // A finger has one phase a frame. What it did after that waits for the next one, so that no tap is
    // missed.
    std::vector<News> later;
    std::vector<int> settled;
    for (const News& news : std::exchange(_news, {})) {
        if (std::find(settled.begin(), settled.end(), news.Finger) != settled.end()) {
            later.push_back(news);
            continue;
        }
        auto touch = std::find_if(_touches.begin(), _touches.end(),
                                  [&](const Touch& t) { return t.Finger == news.Finger; });
        if (news.Phase == TouchPhase::Began) {
            if (touch == _touches.end()) {
                _touches.push_back({news.Finger, TouchPhase::Began, news.Position});
                settled.push_back(news.Finger);
            }
        } else if (touch != _touches.end()) {
            if (news.Phase == TouchPhase::Moved) {
                // Several moves add up. From 10 to 30 and back to 10 gives a Movement of 0, but
                // the phase stays Moved.
                touch->Movement += news.Position - touch->Position;
                touch->Position = news.Position;
                if (touch->Movement != glm::vec2(0)) touch->Phase = TouchPhase::Moved;
            } else if (touch->Phase == TouchPhase::Moved) {
                settled.push_back(news.Finger);  // first the movement is seen
                later.push_back(news);
            } else {
                touch->Phase = news.Phase;
                settled.push_back(news.Finger);
            }
        }
    }
    _news = std::move(later);

    _wheel = std::exchange(_nextWheel, 0);
    _typed = std::exchange(_nextTyped, {});
    _keyChanges = std::exchange(_keyNews, {});
    // Keys aren't spread over frames: one that went down and up since the last frame counts as
    // pressed and as released, yet isn't down.
    for (KeyNews news : _keyChanges) _keysDown[size_t(news.What)] = news.How != KeyNews::Released;
}

const Touch* Input::FindTouch(int finger) {
    for (const Touch& touch : Touches()) {
        if (touch.Finger == finger) return &touch;
    }
    return nullptr;
}

bool Input::WasMouseReleased() {
    const Touch* touch = FindTouch(0);
    return touch && touch->Phase == TouchPhase::Ended;
}

int Input::Count(KeyNews news) { return int(std::ranges::count(Get()._keyChanges, news)); }
bool Input::WasPressed(Key key) { return Count({key, KeyNews::Pressed}) > 0; }
bool Input::WasReleased(Key key) { return Count({key, KeyNews::Released}) > 0; }
int Input::TimesTyped(Key key) { return Count({key, KeyNews::Pressed}) + Count({key, KeyNews::Repeated}); }

// --- what lies under a point

glm::vec2 Input::PlaceOn(const Object& object, glm::vec2 point) {
    const Camera* camera = Camera::Drawing(object.Layer());
    if (!camera) return {0, 0};
    return TouchBox::Cross(camera->RayThrough({point, 0}), object).value_or(glm::vec2(0));
}

glm::vec2 Input::FingerOn(const TouchBox& box) {
    for (const Grip& grip : Get()._grips) {
        const Touch* touch = grip.Box.Get() == &box ? FindTouch(grip.Finger) : nullptr;
        if (touch) return touch->Position;
    }
    return MousePosition();
}

bool Input::IsHeld(const TouchBox& box) {
    return std::ranges::any_of(Get()._grips,
                               [&](const Grip& grip) { return grip.Box.Get() == &box && grip.MayClick; });
}

static TouchBox* TopBoxAt(glm::vec2 point) {
    std::vector<Camera*> cameras = Camera::Running();
    for (size_t i = cameras.size(); i-- > 0;) {
        const Camera& camera = *cameras[i];
        glm::vec2 part = camera.ScreenToViewport({point, 0});
        if (camera.Target || part.x < 0 || part.y < 0 || part.x > 1 || part.y > 1) continue;
        Ray ray = camera.RayThrough({point, 0});
        TouchBox* top = nullptr;
        for (TouchBox* box : TouchBox::Running()) {
            // IsBelow is also true for equals, so of two boxes with the same rank in drawing the
            // later one in Running wins.
            if (!camera.Sees(box->GetObject()->Layer()) || (top && !top->IsBelow(*box))) continue;
            if (box->IsHit(ray)) top = box;
        }
        if (top) return top;
    }
    return nullptr;
}

// A small button that the finger has missed by little. What lies on it or hides it keeps its touches.
static TouchBox* NearBoxAt(glm::vec2 point) {
    TouchBox* nearest = nullptr;
    // On a screen 1440 pixels high this is 24 * 1440 / 720 = 48. It shrinks with each nearer
    // button found.
    float least = FingerRadius * float(Screen::Height()) / 720;
    for (TouchBox* box : TouchBox::Running()) {
        const Camera* camera = box->Clicked.IsEmpty() ? nullptr : Camera::Drawing(box->GetObject()->Layer());
        if (!camera) continue;
        glm::vec2 middle(camera->ToScreen(box->GetObject()->ToWorld({box->Middle(), 0})));
        float distance = glm::length(middle - point);
        if (distance >= least || TopBoxAt(middle) != box) continue;
        nearest = box;
        least = distance;
    }
    return nearest;
}

TouchBox* Input::BoxAt(glm::vec2 point) {
    TouchBox* top = TopBoxAt(point);
    // A box under the finger without a click handler gives way to a near button only when it lies
    // below that button; otherwise it takes the touch itself.
    if (top && !top->Clicked.IsEmpty()) return top;
    TouchBox* near = NearBoxAt(point);
    return near && (!top || top->IsBelow(*near)) ? near : top;
}

// --- widgets

void Input::OnWidgetEvents() {
    // A finger that came down while widgets were blocked gets no grip afterwards either, since
    // only Began opens one.
    if (_isBlocked) return DropGrips();
    for (size_t i = 0; i < _touches.size(); i++) {
        Touch touch = _touches[i];
        if (touch.Phase == TouchPhase::Began) {
            BeginGrip(touch);
            continue;
        }
        auto grip = std::find_if(_grips.begin(), _grips.end(),
                                 [&](const Grip& g) { return g.Finger == touch.Finger; });
        if (grip == _grips.end()) continue;
        if (touch.Phase == TouchPhase::Moved) {
            MoveGrip(*grip, touch);
        } else if (touch.Phase != TouchPhase::Stationary) {
            Grip last = *grip;
            // Out of the list before EndGrip, so that its handlers no longer find the box held by
            // this finger.
            _grips.erase(grip);
            EndGrip(last, touch);
        }
    }
}

void Input::BeginGrip(const Touch& touch) {
    TouchBox* box = BoxAt(touch.Position);
    if (!box) return;
    // In the list before the handler runs, so that IsHeld and FingerOn already answer for this
    // finger there.
    _grips.push_back({touch.Finger, box, nullptr, touch.Position});
    box->Run(box->Pressed, true);
}

void Input::MoveGrip(Grip& grip, const Touch& touch) {
    if (!grip.IsDragging) {
        // Measured straight from the start, not along the way: 6 right and 6 up is about 8.5 and
        // still no drag, 6 and 9 is about 10.8 and is one. Going back afterwards doesn't undo it.
        if (glm::length(touch.Position - grip.Start) < DragStart) return;
        grip.IsDragging = true;
        TouchBox* box = grip.Box;
        if (!box) return;
        if (box->PassesDrag()) grip.Scrolled = ScrollView::Around(*box->GetObject());
        // What moves is no click; a button that nothing can drag forgives an unsteady finger.
        grip.MayClick = !grip.Scrolled && box->Dragged.IsEmpty() && box->DragChanged.IsEmpty();
        if (grip.Scrolled) TakeOver(grip);
        box->Run(box->DragChanged, true);
    }
    if (grip.Scrolled) grip.Scrolled->Drag(touch.Position);
    if (TouchBox* box = grip.Box) box->Run(box->Dragged, touch.Movement);
}

// A list follows one finger: the last one that began to move.
void Input::TakeOver(Grip& grip) {
    for (Grip& other : _grips) {
        if (&other != &grip && other.Scrolled == grip.Scrolled) other.Scrolled = nullptr;
    }
    // The list is told where the finger came down, not where it is now; MoveGrip follows with the
    // present point.
    grip.Scrolled->BeginDrag(grip.Start);
}

// The box under the finger is found before any box handler runs, because handlers may move or hide
// boxes. A cancelled touch has none, so it neither clicks nor drops, but Pressed still hears its
// false, and so does DragChanged after a drag.
void Input::EndGrip(Grip& grip, const Touch& touch) {
    if (grip.Scrolled) grip.Scrolled->EndDrag();
    // What was dragged falls where it is let go, not on a small button beside.
    TouchBox* under = touch.Phase != TouchPhase::Ended ? nullptr
                      : grip.MayClick                  ? BoxAt(touch.Position)
                                                       : TopBoxAt(touch.Position);
    bool isClick = grip.MayClick && under && under == grip.Box.Get();
    if (TouchBox* box = grip.Box; box && grip.IsDragging) {
        box->Run(box->DragChanged, false);
        if (under && under != box) under->Run(under->Dropped, *box);
    }
    if (TouchBox* box = grip.Box) box->Run(box->Pressed, false);
    // Asked again here, since the handlers just run may have destroyed the box or blocked the
    // widgets.
    if (TouchBox* box = grip.Box; box && isClick && !_isBlocked) {
        if (!box->Clicked.IsEmpty()) Clicking.Run(*box);
        box->Run(box->Clicked);
    }
}

void Input::DropGrips() {
    for (Grip& grip : std::exchange(_grips, {})) EndGrip(grip, {.Phase = TouchPhase::Cancelled});
}

}  // namespace engine
