/*
 * Ties a control to the type by which the tutorial asks for it, and finds the touch box that
 * stands for it. The static functions register controls with the scene manager, unless the
 * tutorial is over. The object itself then answers where the control is, whether a touch hits it,
 * and can press it. Ask IsShown before using the rectangles or BringIntoSight, as they use the box
 * without testing it.
 */
#include "story/tutorial/TutoButton.h"

#include "engine/Object.h"
#include "engine/input/Finger.h"
#include "engine/input/TouchBox.h"
#include "engine/world/Camera.h"
#include "story/tutorial/TutoSceneManager.h"

namespace vyr {

void TutoButton::InitTutoButton(Object* control, Type type, std::vector<Object*> subObjects) {
    if (!TutoSceneManager::IsOver())
        TutoSceneManager::GetInstance()->AddTutoButton({control, type, std::move(subObjects)});
}

void TutoButton::InitTutoButton(Object* control, Type type, bool isIt) {
    if (TutoSceneManager::IsOver()) return;
    // Taken out even when isIt is false, because a reused row may still be registered for what it
    // showed before.
    TutoSceneManager::GetInstance()->RemoveTutoButton(*control);
    if (isIt) InitTutoButton(control, type);
}

// Its own, or the nearest below it: a figure that stands on a card takes touches, too.
static TouchBox* BoxOf(const Object& control) {
    if (auto* own = control.GetComponent<TouchBox>()) return own;
    // Direct children come before the deep search, so a box one level down wins over one buried
    // deeper in an earlier child.
    for (const Object* child : control.Children()) {
        if (auto* box = child->GetComponent<TouchBox>()) return box;
    }
    return control.GetComponentInChildren<TouchBox>(true);
}

// The box is looked up once, here. The control must not be null, and a box added to it later is
// not noticed.
TutoButton::TutoButton(Object* control, Type type, std::vector<Object*> subObjects)
    : ButtonType(type),
      Control(control),
      SubObjectList(subObjects.begin(), subObjects.end()),
      _box(BoxOf(*control)) {}

bool TutoButton::IsShown() const { return Control && Control->IsActive() && _box && _box->IsRunning(); }

static Rect Around(glm::vec2 low, glm::vec2 high) { return {low.x, low.y, high.x - low.x, high.y - low.y}; }

Rect TutoButton::WorldRect() const {
    Rect area = _box->Area();
    const Object& box = *_box->GetObject();
    // Two opposite corners describe the area as long as the box is not rotated. Corners (10, 20)
    // and (40, 60) give a place of (10, 20) and a size of 30 by 40.
    return Around(glm::vec2(box.ToWorld({area.x, area.y, 0})),
                  glm::vec2(box.ToWorld({area.Right(), area.Top(), 0})));
}

Rect TutoButton::GetTouchRect() const {
    const Camera* camera = Camera::Drawing(_box->GetObject()->Layer());
    if (!camera) return {};
    Rect area = _box->Area();
    auto toScreen = [&](float x, float y) {
        return glm::vec2(camera->ToScreen(_box->GetObject()->ToWorld({x, y, 0})));
    };
    return Around(toScreen(area.x, area.y), toScreen(area.Right(), area.Top()));
}

bool TutoButton::CheckHit(Type buttonType, glm::vec2 touchScreenPos) const {
    return buttonType == ButtonType && GetTouchRect().Contains(touchScreenPos.x, touchScreenPos.y);
}

void TutoButton::BringIntoSight() const { ScrollTo(*_box); }
void TutoButton::PlayTouchEvent() const {
    if (_box) _box->Run(_box->Clicked);
}

}  // namespace vyr
