/*
 * Links each element to the nearest one above it and to its panel, and works out areas across
 * objects. FindPanel stores both links, and alpha and grey are then asked for upwards through them
 * at each call, so a change above takes effect without being passed down. The links hold for one
 * place in the tree and are found again when the parent changes.
 */
#include "engine/widgets/UiElement.h"

#include <algorithm>

#include "engine/widgets/Panel.h"
#include "engine/widgets/Panels.h"
#include "engine/widgets/Widget.h"

namespace engine {

UiElement::UiElement() = default;
UiElement::~UiElement() = default;

float UiElement::FinalAlpha() const {
    const UiElement* above = _above;
    // Alphas multiply on the way up: 0.5 below 0.5 gives 0.25.
    return above ? _alpha * above->FinalAlpha() : _alpha;
}

bool UiElement::IsFinallyGrey() const {
    const UiElement* above = _above;
    return _isGrey || (above && above->IsFinallyGrey());
}

Panel* UiElement::GetPanel() const { return _panel; }

void UiElement::FindPanel() {
    _above = nullptr;
    _panel = nullptr;
    // Begins at the parent and ends at the first object with a panel, so both links stay null if
    // there is nothing above.
    for (Object* object = GetObject()->Parent(); object && !_panel; object = object->Parent()) {
        UiElement* above = nullptr;
        for (Component* component : object->Components()) {
            UiElement* element = dynamic_cast<UiElement*>(component);
            if (!element) continue;
            // A widget beside its own panel counts first: it stands below that panel.
            Panel* panel = dynamic_cast<Panel*>(element);
            if (panel) _panel = panel;
            if (!above || !panel) above = element;
        }
        // Keeps the nearest element, while the search for the panel goes on further up.
        if (!_above) _above = above;
    }
}

void UiElement::OnParentChange() { FindPanel(); }

void UiElement::OnCopy(const Component& original) {
    const UiElement& from = static_cast<const UiElement&>(original);
    // The links are not copied, as the copy may stand elsewhere.
    _alpha = from._alpha;
    _isGrey = from._isGrey;
}

const UiElement* ElementOn(const Object& object) {
    if (const Widget* widget = object.GetComponent<Widget>()) return widget;
    return object.GetComponent<Panel>();
}

// Without units the result is in world units. An object with neither widget nor panel counts as an
// empty area at its origin.
Rect AreaIn(const Object& target, const Object* units) {
    const UiElement* element = ElementOn(target);
    Rect area = element ? element->Area() : Rect();
    glm::vec3 first = target.ToWorld({area.x, area.y, 0}),
              second = target.ToWorld({area.Right(), area.Top(), 0});
    if (units) first = units->ToLocal(first), second = units->ToLocal(second);
    // A negative scale can swap the corners, so the smaller coordinates are picked and the lengths
    // made positive.
    return {std::min(first.x, second.x), std::min(first.y, second.y), std::abs(second.x - first.x),
            std::abs(second.y - first.y)};
}

static Rect AreaBelow(const Object& object, const Object& units) {
    Rect all;
    const Widget* widget = object.GetComponent<Widget>();
    // A disabled widget takes no room, but its children still count. An inactive child or a
    // template is left out with all below it. The object asked about is measured even if it is
    // inactive itself, which Table needs when it doesn't skip such children.
    if (widget && widget->IsEnabled()) all = AreaIn(object, &units);
    for (const Object* child : object.Children()) {
        if (child->IsActiveSelf() && !child->IsTemplate()) all = Unite(all, AreaBelow(*child, units));
    }
    return all;
}

Rect AreaBelow(const Object& object) { return AreaBelow(object, object); }

// A missing key quietly gives the default, while a text that is no colour is logged first.
Color AuthoredColor(const char* key, Color value) {
    std::optional<std::string> text = FindAuthored(key);
    if (!text) return value;
    std::optional<Color> color = Color::TryFromHex(*text);
    if (!color) LogBadAuthored(key);
    return color.value_or(value);
}

}  // namespace engine
