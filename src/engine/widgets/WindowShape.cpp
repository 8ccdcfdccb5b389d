/*
 * Moves the interface when the window's ratio of width to height changes. It lays out each tree
 * twice, for the old shape and for the new one, and adds the difference to where the objects stand
 * now, so that offsets made by code survive. OnTouches notices the change, FollowAll finds the
 * topmost objects with a layout, and Follow measures and moves them.
 */
#include "engine/widgets/WindowShape.h"

#include <utility>

#include "engine/Builder.h"
#include "engine/Scene.h"
#include "engine/draw/Screen.h"
#include "engine/widgets/LayoutPlan.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Widget.h"

namespace engine {

namespace {

// What a layout decides on.
struct Spot {
    glm::vec3 Place{0.0f}, Scale{1.0f};
    glm::vec2 Size{0.0f}, ClipMiddle{0.0f}, ClipSize{0.0f};
    bool IsShown = true;

    explicit Spot(const Object& object) : Place(object.LocalPosition()), Scale(object.LocalScale()) {
        if (const Widget* widget = object.GetComponent<Widget>()) Size = widget->Size();
        const Panel* panel = object.GetComponent<Panel>();
        // Without clipping both stay zero, and so does their difference.
        if (panel && panel->IsClipping()) ClipMiddle = panel->ClipMiddle(), ClipSize = panel->ClipSize();
        // Has to be open while Authored is asked. The layout's word counts here, not whether code
        // has switched the object off.
        Builder::Reading reading(object.Layout());
        IsShown = Authored("active", true);
    }
    // If the layouts say x = 860 and then 1060, an object that code has moved to 870 ends at 1070.
    void Move(const Spot& from, const Spot& to) {
        Place += to.Place - from.Place;
        Scale += to.Scale - from.Scale;
        Size += to.Size - from.Size;
        ClipMiddle += to.ClipMiddle - from.ClipMiddle;
        ClipSize += to.ClipSize - from.ClipSize;
    }
    // Writes only what differs; Widget::SetSize, for one, would mark an untouched widget as sized.
    void GiveTo(Object& object) const {
        if (object.LocalPosition() != Place) object.SetLocalPosition(Place);
        if (object.LocalScale() != Scale) object.SetLocalScale(Scale);
        Widget* widget = object.GetComponent<Widget>();
        if (widget && widget->Size() != Size) widget->SetSize(Size.x, Size.y);
        Panel* panel = object.GetComponent<Panel>();
        if (panel && panel->IsClipping()) panel->SetClipRegion(ClipMiddle, ClipSize);
    }
};

// Parents come before their children. Follow pairs its lists by index, so they all rely on this
// one order.
void Collect(Object& object, std::vector<Object*>& all) {
    all.push_back(&object);
    for (Object* child : object.Children()) Collect(*child, all);
}

std::vector<Spot> SpotsOf(const std::vector<Object*>& objects) {
    std::vector<Spot> spots;
    for (const Object* object : objects) spots.emplace_back(*object);
    return spots;
}

// On a screen of this size.
std::vector<Spot> LayOut(Object& top, const std::vector<Object*>& all, glm::vec2 screen) {
    // Has to last until SpotsOf, which reads the layouts again: what is shown can depend on the
    // shape.
    Layouts::OtherShape shape(screen.x / screen.y);
    // Back to the layout first, so that nothing of an earlier run or of code's moves gets into the
    // measurement.
    for (Object* object : all) Builder::Place(*object);
    LayoutPlan plan(nullptr, true);
    Cell cell = plan.CellOfTop(top, false);
    bool isScreen = !top.Parent();
    for (Cell::Side& side : cell.Sides) side.TakesRest |= isScreen && side.Size == Undecided;
    Arrange(cell, isScreen ? screen : screen * glm::vec2(top.LocalScale()));
    plan.ApplyTop(cell, isScreen ? std::optional(screen * 0.5f) : std::nullopt);
    return SpotsOf(all);
}

// The difference between both layouts is what the window has changed.
void Follow(Object& top, glm::vec2 before, glm::vec2 now) {
    std::vector<Object*> all;
    Collect(top, all);
    // Noted before LayOut, which moves the objects themselves.
    std::vector<Spot> spots = SpotsOf(all);
    const std::vector<Spot> from = LayOut(top, all, before), to = LayOut(top, all, now);
    for (size_t i = 0; i < all.size(); i++) {
        spots[i].Move(from[i], to[i]);
        spots[i].GiveTo(*all[i]);
        // Where both layouts agree, whatever code has switched on or off stays so.
        if (from[i].IsShown != to[i].IsShown) all[i]->SetActive(to[i].IsShown);
    }
}

// Popups have no file around them.
void FollowAll(const std::vector<Object*>& objects, glm::vec2 before, glm::vec2 now) {
    for (Object* object : objects) {
        if (object->IsTemplate() || !PartKindOf(*object).IsInterface) continue;
        // Follow takes the whole tree below, so the search goes deeper only where there is no
        // layout.
        if (object->Layout().empty())
            FollowAll(object->Children(), before, now);
        else
            Follow(*object, before, now);
    }
}

}  // namespace

void WindowShape::OnTouches() {
    constexpr float High = 1080;  // of each screen, in the units of the interface
    float shape = float(Screen::Width()) / float(Screen::Height());
    float before = std::exchange(_shape, shape);
    if (before == shape || before == 0) return;
    // The height is fixed, so only the width changes: from 16:9 to 4:3 it goes from 1920 to 1440.
    for (const Scene* scene : Scenes::All())
        FollowAll(scene->Objects(), {High * before, High}, {High * shape, High});
}

}  // namespace engine
