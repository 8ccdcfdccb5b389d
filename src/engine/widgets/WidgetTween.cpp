/*
 * Supplies tweens with a getter and a setter that pack opacity, colour or size into four floats,
 * and leaves the timing to StartTween. Both look the component up at each call, so an object
 * without one is passed over.
 */
#include "engine/widgets/WidgetTween.h"

#include "engine/widgets/Widget.h"

namespace engine {

// Asks for a UiElement, so panels fade as well as widgets. The number fills all four parts, but
// only x is read back.
Tween TweenAlpha(Object* target, float to, float seconds) {
    static constexpr TweenProperty alpha{[](Object& object) {
                                             const UiElement* element = object.GetComponent<UiElement>();
                                             return glm::vec4(element ? element->Alpha() : 1);
                                         },
                                         [](Object& object, const glm::vec4& value) {
                                             if (UiElement* element = object.GetComponent<UiElement>())
                                                 element->SetAlpha(value.x);
                                         }};
    return StartTween(target, alpha, glm::vec4(to), seconds);
}

Tween TweenColor(Object* target, Color to, float seconds) {
    static constexpr TweenProperty color{
        [](Object& object) {
            const Widget* widget = object.GetComponent<Widget>();
            Color now = widget ? widget->GetColor() : Color();
            return glm::vec4(now.r, now.g, now.b, 1);
        },
        [](Object& object, const glm::vec4& value) {
            // SetColor sets the opacity, too, so the present one is handed back to it. This lets
            // TweenAlpha run on the same widget at the same time.
            if (Widget* widget = object.GetComponent<Widget>())
                widget->SetColor({value.x, value.y, value.z, widget->Alpha()});
        }};
    return StartTween(target, color, {to.r, to.g, to.b, 1}, seconds);
}

Tween TweenSize(Object* target, glm::vec2 to, float seconds) {
    static constexpr TweenProperty size{[](Object& object) {
                                            const Widget* widget = object.GetComponent<Widget>();
                                            return widget ? glm::vec4(widget->Size(), 0, 0) : glm::vec4(0);
                                        },
                                        [](Object& object, const glm::vec4& value) {
                                            // A kept ratio still applies: with BasedOnWidth the
                                            // tweened height is replaced by the one that follows
                                            // from the width.
                                            if (Widget* widget = object.GetComponent<Widget>())
                                                widget->SetSize(value.x, value.y);
                                        }};
    return StartTween(target, size, {to.x, to.y, 0, 0}, seconds);
}

}  // namespace engine
