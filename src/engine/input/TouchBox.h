// An area that takes touches. Its events may be run by code too: box->Clicked.Run(*box).
//
// Touches go to the topmost box under the finger, in the order of drawing. A box stands where the widget
// beside it is drawn, or the lowest one below it. Boxes without handlers stop touches, too.
#pragma once
#include <glm/vec2.hpp>
#include <optional>
#include <vector>

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/draw/Color.h"

namespace engine {

struct Ray;
class UiElement;

class TouchBox : public Component {
  public:
    Event<TouchBox&> Clicked;             // pressed and released on it, without dragging in between
    Event<TouchBox&, bool> Pressed;       // true: a finger comes down; false: it leaves, wherever it is then
    Event<TouchBox&, bool> DragChanged;   // true: that finger begins to move; false: it leaves
    Event<TouchBox&, glm::vec2> Dragged;  // by so many pixels of the screen
    Event<TouchBox&, TouchBox&> Dropped;  // another box was dragged and let go over this one

    // Without a size of its own it is as large as the widget beside it, or those below it.
    void SetArea(glm::vec2 middle, glm::vec2 size);
    Rect Area() const;
    glm::vec2 Middle() const { return {Area().x + Area().width / 2, Area().y + Area().height / 2}; }
    glm::vec2 Size() const { return {Area().width, Area().height}; }

    // Whether dragging it moves the scroll view around it.
    bool PassesDrag() const { return _passesDrag; }
    void SetPassesDrag(bool passes) { _passesDrag = passes; }

    // Whether what belongs to it turns grey while it takes no touches. Pictures that are no buttons don't.
    bool GreysWhenOff() const { return _greysWhenOff; }
    void SetGreysWhenOff(bool greys) { _greysWhenOff = greys; }

    // Handlers that were declared, not added at run time: copies of this box keep them.
    void AddDeclared(Component& owner, std::function<void(TouchBox&)> clicked);

    void OnWake() override;
    void OnDestroy() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnCopy(const Component& original) override;

    // For those who find out what was touched:
    static const std::vector<TouchBox*>& Running();
    bool IsHit(const Ray& ray) const;           // and neither hidden nor clipped off there
    bool IsBelow(const TouchBox& other) const;  // other is drawn over it
    // Where a ray meets the plane of an object, in its units.
    static std::optional<glm::vec2> Cross(const Ray& ray, const Object& plane);

    // What a handler throws is logged with the path of this box, and ends that handler's run only.
    template <class... Args, class... Given>
    void Run(const Event<TouchBox&, Args...>& event, Given&&... args) {
        RunSafely([&] { event.Run(*this, args...); });
    }

  private:
    friend class Builder;
    struct Declared {
        Ref<Component> Owner;
        std::function<void(TouchBox&)> Clicked;
    };
    void RunSafely(const std::function<void()>& run);
    const UiElement* Element() const;

    std::vector<Declared> _declared;
    glm::vec2 _middle = Authored("touchMiddle", glm::vec2(0)), _size = Authored("touchSize", glm::vec2(0));
    bool _passesDrag = true;
    bool _greysWhenOff = Authored("greysWhenOff", true);
};

}  // namespace engine
