#include "engine/input/Input.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/draw/Screen.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/ScrollView.h"
#include "engine/world/Camera.h"

namespace engine {

// A finger that moved less than this has tapped.
static constexpr float DragStart = 10;

// --- the devices

void Input::Press(int finger, glm::vec2 point) { _news.push_back({finger, TouchPhase::Began, point}); }
void Input::Move(int finger, glm::vec2 point) { _news.push_back({finger, TouchPhase::Moved, point}); }
void Input::Release(int finger) { _news.push_back({finger, TouchPhase::Ended, {}}); }
void Input::Cancel(int finger) { _news.push_back({finger, TouchPhase::Cancelled, {}}); }

void Input::OnTouches() {
    auto isOver = [](const Touch& touch) {
        return touch.Phase == TouchPhase::Ended || touch.Phase == TouchPhase::Cancelled;
    };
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

bool Input::Happened(KeyNews news) {
    const std::vector<KeyNews>& changes = Get()._keyChanges;
    return std::find(changes.begin(), changes.end(), news) != changes.end();
}
bool Input::WasPressed(Key key) { return Happened({key, KeyNews::Pressed}); }
bool Input::WasReleased(Key key) { return Happened({key, KeyNews::Released}); }
bool Input::WasTyped(Key key) { return WasPressed(key) || Happened({key, KeyNews::Repeated}); }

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

TouchBox* Input::BoxAt(glm::vec2 point) {
    std::vector<Camera*> cameras = Camera::Running();
    for (size_t i = cameras.size(); i-- > 0;) {
        const Camera& camera = *cameras[i];
        glm::vec2 part = camera.ScreenToViewport({point, 0});
        if (camera.Target || part.x < 0 || part.y < 0 || part.x > 1 || part.y > 1) continue;
        Ray ray = camera.RayThrough({point, 0});
        TouchBox* top = nullptr;
        for (TouchBox* box : TouchBox::Running()) {
            if (!camera.Sees(box->GetObject()->Layer()) || (top && !top->IsBelow(*box))) continue;
            if (box->IsHit(ray)) top = box;
        }
        if (top) return top;
    }
    return nullptr;
}

// --- widgets

void Input::OnWidgetEvents() {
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
            _grips.erase(grip);
            EndGrip(last, touch);
        }
    }
}

void Input::BeginGrip(const Touch& touch) {
    TouchBox* box = BoxAt(touch.Position);
    if (!box) return;
    _grips.push_back({touch.Finger, box, nullptr, touch.Position});
    box->Run(box->Pressed, true);
}

void Input::MoveGrip(Grip& grip, const Touch& touch) {
    if (!grip.IsDragging) {
        if (glm::length(touch.Position - grip.Start) < DragStart) return;
        grip.IsDragging = true;
        TouchBox* box = grip.Box;
        if (!box) return;
        if (box->PassesDrag()) grip.Scrolled = ScrollView::Around(*box->GetObject());
        // What moves is no click; a button that nothing can drag forgives an unsteady finger.
        grip.MayClick = !grip.Scrolled && box->Dragged.IsEmpty() && box->DragChanged.IsEmpty();
        if (grip.Scrolled) grip.Scrolled->BeginDrag(grip.Start);
        box->Run(box->DragChanged, true);
    }
    if (grip.Scrolled) grip.Scrolled->Drag(touch.Position);
    if (TouchBox* box = grip.Box) box->Run(box->Dragged, touch.Movement);
}

void Input::EndGrip(Grip& grip, const Touch& touch) {
    if (grip.Scrolled) grip.Scrolled->EndDrag();
    TouchBox* under = touch.Phase == TouchPhase::Ended ? BoxAt(touch.Position) : nullptr;
    bool isClick = grip.MayClick && under && under == grip.Box.Get();
    if (TouchBox* box = grip.Box; box && grip.IsDragging) {
        box->Run(box->DragChanged, false);
        if (under && under != box) under->Run(under->Dropped, *box);
    }
    if (TouchBox* box = grip.Box) box->Run(box->Pressed, false);
    if (TouchBox* box = grip.Box; box && isClick && !_isBlocked) {
        if (!box->Clicked.IsEmpty()) Clicking.Run(*box);
        box->Run(box->Clicked);
    }
}

void Input::DropGrips() {
    for (Grip& grip : std::exchange(_grips, {})) EndGrip(grip, {.Phase = TouchPhase::Cancelled});
}

}  // namespace engine
