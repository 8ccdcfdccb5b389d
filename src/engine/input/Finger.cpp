/*
 * Plays a finger from code: it finds a touch box by its object's path, works out a point where the
 * box can be hit and sends presses, moves and releases to Input. Engine frames of a fixed length
 * run after each of these, so the program can react before the next. What can't be touched ends in
 * an ArgumentError with the reason, which CanTap turns into false. Tapping doesn't scroll;
 * ScrollTo is a step of its own.
 */
#include "engine/input/Finger.h"

#include "core/common/Errors.h"
#include "engine/Engine.h"
#include "engine/Scene.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "engine/world/Camera.h"

namespace engine {

static constexpr float FrameLength = 1 / 60.0f;

static const TouchBox& BoxOf(std::string_view path) {
    const Object* object = Scenes::FindObject(path);
    if (!object) throw ArgumentError("there is no object \"" + std::string(path) + "\"");
    const TouchBox* box = object->GetComponentInChildren<TouchBox>(true);
    if (!box) throw ArgumentError(object->Path() + " takes no touches");
    return *box;
}

// Returns the first of the tried points where Input::BoxAt finds this very box, so that a press
// there reaches it. The first other box that was hit is remembered for the message.
glm::vec2 PointOn(const TouchBox& box) {
    const Object& object = *box.GetObject();
    if (!box.IsRunning()) throw ArgumentError(object.Path() + " can't be touched: it is off");
    const Camera* camera = Camera::Drawing(object.Layer());
    if (!camera) throw ArgumentError(object.Path() + " can't be touched: no camera sees it");
    Rect area = box.Area();
    const TouchBox* cover = nullptr;
    // The middle, or where else it can be seen.
    for (glm::vec2 part : {glm::vec2(0.5f, 0.5f),
                           {0.1f, 0.5f},
                           {0.9f, 0.5f},
                           {0.5f, 0.1f},
                           {0.5f, 0.9f},
                           {0.1f, 0.1f},
                           {0.9f, 0.9f}}) {
        glm::vec2 point(camera->ToScreen(
            object.ToWorld({area.x + area.width * part.x, area.y + area.height * part.y, 0})));
        const TouchBox* hit = Input::BoxAt(point);
        if (hit == &box) return point;
        if (!cover) cover = hit;
    }
    throw ArgumentError(object.Path() + " can't be touched: " +
                        (cover ? cover->GetObject()->Path() + " lies over it"
                               : std::string("it is hidden or outside of the screen")));
}

void ScrollTo(const TouchBox& box) {
    ScrollView* scrolled = ScrollView::Around(*box.GetObject());
    if (!scrolled) return;
    const Object& list = *scrolled->GetObject();
    glm::vec2 middle(list.ToLocal(box.GetObject()->ToWorld({box.Middle(), 0})));
    Rect window = scrolled->GetPanel()->Area();
    glm::vec2 low(window.x, window.y), high(window.Right(), window.Top());
    // Limited to half the window, so the lower bound of the clamp can't pass the upper one. A box
    // larger than the window gets centred.
    glm::vec2 half = glm::min(box.Size(), high - low) * 0.5f;
    // The shortest way that brings the box inside, 0 if it is there already. In a window from 0 to
    // 300, a box 50 wide with its middle at 350 is clamped to 275, so the way is -75, then scaled
    // from the list's units to its parent's.
    glm::vec2 way = (glm::clamp(middle, low + half, high - half) - middle) * glm::vec2(list.LocalScale());
    if (scrolled->Direction == ScrollDirection::Vertical) way.x = 0;
    if (scrolled->Direction == ScrollDirection::Horizontal) way.y = 0;
    scrolled->MoveBy({way, 0});
}

void Tap(const TouchBox& box) {
    Input& input = Engine::Get<Input>();
    input.Press(0, PointOn(box));
    // Without a frame in between, press and release would fall into the same one.
    Engine::GetInstance()->Frame(FrameLength);
    input.Release(0);
    Engine::GetInstance()->Frame(FrameLength);
}

void Tap(std::string_view path) { Tap(BoxOf(path)); }
bool CanTap(std::string_view path) {
    try {
        PointOn(BoxOf(path));
        return true;
    } catch (const ArgumentError&) {
        return false;
    }
}

void Hold(std::string_view path, float seconds) {
    Input& input = Engine::Get<Input>();
    input.Press(0, PointOn(BoxOf(path)));
    // The added frame makes up for what int() cuts off: 0.11 seconds are 6.6 frames and run as 7,
    // and 0 seconds still run one.
    Engine::GetInstance()->Frames(int(seconds / FrameLength) + 1, FrameLength);
    input.Release(0);
    Engine::GetInstance()->Frame(FrameLength);
}

void Drag(std::string_view path, glm::vec2 way, int frames) {
    Input& input = Engine::Get<Input>();
    glm::vec2 start = PointOn(BoxOf(path));
    input.Press(0, start);
    Engine::GetInstance()->Frame(FrameLength);
    for (int i = 1; i <= frames; i++) {
        // Reckoned from the start each time, so no rounding piles up and the last move lands on
        // start + way. With 4 frames and a way of 100 the steps are 25, 50, 75 and 100.
        input.Move(0, start + way * (float(i) / float(frames)));
        Engine::GetInstance()->Frame(FrameLength);
    }
    input.Release(0);
    Engine::GetInstance()->Frame(FrameLength);
}

}  // namespace engine
