/*
 * Decides where a touch box lies, whether a ray hits it and which of two boxes is drawn over the
 * other. Enabled boxes stand in one shared list, which Input walks with IsHit and IsBelow. Both
 * lean on Element, the widget or panel that stands for the box in the order of drawing.
 */
#include "engine/input/TouchBox.h"

#include <algorithm>
#include <climits>
#include <cmath>
#include <tuple>

#include "engine/Engine.h"
#include "engine/widgets/ButtonStates.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Widget.h"
#include "engine/world/Camera.h"

COMPONENT(engine::TouchBox)

namespace engine {

namespace {
struct RunningBoxes : Service {
    std::vector<TouchBox*> All;  // in the order in which they began to run
};
}  // namespace

const std::vector<TouchBox*>& TouchBox::Running() { return Engine::Get<RunningBoxes>().All; }

void TouchBox::OnWake() { Engine::Get<ButtonStates>().Add(*this); }
void TouchBox::OnDestroy() { Engine::Get<ButtonStates>().Remove(*this); }
void TouchBox::OnEnable() { Engine::Get<RunningBoxes>().All.push_back(this); }
void TouchBox::OnDisable() { std::erase(Engine::Get<RunningBoxes>().All, this); }

void TouchBox::AddDeclared(Component& owner, std::function<void(TouchBox&)> clicked) {
    // Copied here before the next statement moves the handler away.
    _declared.push_back({&owner, clicked});
    Clicked.Add([owner = Ref<Component>(&owner), clicked = std::move(clicked)](TouchBox& box) {
        if (owner) clicked(box);
    });
}

void TouchBox::OnCopy(const Component& original) {
    const TouchBox& from = static_cast<const TouchBox&>(original);
    _middle = from._middle;
    _size = from._size;
    _passesDrag = from._passesDrag;
    _greysWhenOff = from._greysWhenOff;
}

void TouchBox::RunSafely(const std::function<void()>& run) {
    // Taken before the run, because the handler may destroy the object whose path is logged.
    std::string where = GetObject()->Path();
    try {
        run();
    } catch (...) {
        Engine::LogException(where);
    }
}

// --- where it is

void TouchBox::SetArea(glm::vec2 middle, glm::vec2 size) {
    _middle = middle;
    _size = size;
}

Rect TouchBox::Area() const {
    if (_size != glm::vec2(0)) return {_middle.x - _size.x / 2, _middle.y - _size.y / 2, _size.x, _size.y};
    if (const UiElement* beside = ElementOn(*GetObject())) return beside->Area();
    return AreaBelow(*GetObject());
}

std::optional<glm::vec2> TouchBox::Cross(const Ray& ray, const Object& plane) {
    // Turning two points of the ray into the object's units gives its direction there too, with
    // the object's turn and scale in it.
    glm::vec3 origin = plane.ToLocal(ray.Origin), way = plane.ToLocal(ray.Origin + ray.Direction) - origin;
    if (std::abs(way.z) < 1e-6f) return std::nullopt;
    // The plane is z = 0. With origin.z 10 and way.z -2 this adds 5 times way, which brings z to
    // 0.
    glm::vec3 point = origin - way * (origin.z / way.z);
    return glm::vec2(point);
}

bool TouchBox::IsHit(const Ray& ray) const {
    std::optional<glm::vec2> place = Cross(ray, *GetObject());
    if (!place || !Area().Contains(place->x, place->y)) return false;
    const UiElement* element = Element();
    if (!element) return true;
    // Faded out to almost nothing, it lets touches through to what lies below.
    if (element->FinalAlpha() < 0.001f) return false;
    const Panel* panel = element->GetPanel();
    return !panel || panel->Shows(GetObject()->ToWorld({*place, 0}));
}

// --- what it lies on

namespace {

// Where something is drawn: its panel, its depth there, and its rank in that depth.
using DrawnAt = std::tuple<int, int, uint64_t>;

// Compared from left to right: a widget of depth 1 in a panel at place 2 lies above one of depth
// 99 at place 1. A widget without a panel gets place -1. The element must be a Panel or a Widget,
// or the cast below is invalid.
DrawnAt WhereDrawn(const UiElement& element) {
    // A panel's own box lies below all of its widgets.
    if (const auto* panel = dynamic_cast<const Panel*>(&element)) return {panel->Place(), INT_MIN, 0};
    const auto& widget = static_cast<const Widget&>(element);
    const Panel* panel = element.GetPanel();
    return {panel ? panel->Place() : -1, widget.Depth(), widget.Rank()};
}

}  // namespace

// The widget or panel beside it, the lowest widget below it, or the nearest element above.
const UiElement* TouchBox::Element() const {
    if (const UiElement* beside = ElementOn(*GetObject())) return beside;
    std::vector<Widget*> below = GetObject()->GetComponentsInChildren<Widget>();
    auto lowest = std::min_element(below.begin(), below.end(), [](const Widget* a, const Widget* b) {
        return WhereDrawn(*a) < WhereDrawn(*b);
    });
    if (lowest != below.end()) return *lowest;
    return GetObject()->GetComponentInParents<UiElement>();
}

bool TouchBox::IsBelow(const TouchBox& other) const {
    const UiElement *own = Element(), *others = other.Element();
    // A box without an element lies below every other, even another without one; a box with an
    // element isn't below one without.
    if (!own || !others) return !own;
    return WhereDrawn(*own) <= WhereDrawn(*others);
}

}  // namespace engine
