#include "engine/widgets/Placement.h"

#include <algorithm>

#include "engine/draw/Screen.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/LayoutPlan.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Widget.h"
#include "engine/world/Camera.h"

namespace engine {

namespace {

// What the camera of the interface shows, in the units of an object. The one of its own scene does not run
// yet while the scene is made.
Rect ScreenAround(const Object& object) {
    const Camera* found = nullptr;
    int best = 0;
    for (const Camera* camera : Camera::All()) {
        if (!camera->IsOrthographic || camera->Target || !camera->Sees(object.Layer())) continue;
        bool isOwn = camera->GetObject()->GetScene() == object.GetScene();
        // One that is off for a while, because a show covers all, still tells how much room there is.
        bool isOn = camera->IsEnabled() && camera->GetObject()->IsActiveSelf();
        int rank = !isOn ? 1 : isOwn ? 4 : camera->IsRunning() ? 3 : 2;
        if (rank <= 2 ? rank <= best : rank < best) continue;
        best = rank;
        found = camera;
    }
    if (!found)
        return {-float(Screen::Width()) / 2, -float(Screen::Height()) / 2, float(Screen::Width()),
                float(Screen::Height())};
    glm::vec3 low = object.ToLocal(found->FromViewport({0, 0, 0})),
              high = object.ToLocal(found->FromViewport({1, 1, 0}));
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

// What a parent has for each of its children, if it knows.
std::optional<glm::vec2> RoomIn(const Object* parent) {
    if (!parent) return std::nullopt;
    if (const auto* grid = parent->GetComponent<Grid>()) return grid->RoomForEach();
    const Panel* window = parent->GetComponent<Panel>();
    const UiElement* element = window && window->IsClipping() ? window : ElementOn(*parent);
    if (!element) return std::nullopt;
    Rect area = element->Area();
    return glm::vec2(area.width, area.height);
}

// Above the screen there is nothing; anything else stands around its own origin.
bool IsScreen(const Object& object) { return !object.Parent() && !object.IsTemplate(); }

void LayOut(Object& top, std::vector<Object*> made) {
    Widget* widget = top.GetComponent<Widget>();
    bool isSized = widget && widget->IsSized();
    if (!isSized) made.push_back(&top);
    LayoutPlan plan(&made);
    Rect screen = ScreenAround(top);
    bool isScreen = IsScreen(top);
    Cell cell = plan.CellOfTop(top, !isScreen && top.Layout().empty());
    for (Cell::Side& side : cell.Sides) side.TakesRest |= isScreen && side.Size == Undecided;
    glm::vec2 room(screen.width, screen.height);
    if (!isScreen) room = RoomIn(top.Parent()).value_or(room);
    if (isSized && !std::ranges::count(made, &top)) room = widget->Size() * glm::vec2(top.LocalScale());
    top.SetFitsParent(!isScreen &&
                      (cell.Wanted(Cell::Across) == Undecided || cell.Wanted(Cell::Down) == Undecided));
    Arrange(cell, room);
    plan.SetRanks(cell);
    plan.ApplyTop(cell, isScreen ? std::optional(glm::vec2(-screen.x, screen.Top())) : std::nullopt);
    for (Object* pattern : plan.Patterns()) LayOut(*pattern, made);
}

// The top objects of a scene. Those without a file share the screen.
void LayOutScene(Object& root, const std::vector<Object*>& made) {
    std::vector<Object*> free;
    for (Object* top : std::vector<Object*>(root.Children())) {
        if (!PartKindOf(*top).IsInterface) continue;
        if (top->Layout().empty())
            free.push_back(top);
        else
            LayOut(*top, made);
    }
    if (free.size() == 1) return LayOut(*free[0], made);
    if (free.empty()) return;
    LayoutPlan plan(&made);
    Rect screen = ScreenAround(*free[0]);
    Cell cell = plan.CellOfMany(free);
    Arrange(cell, {screen.width, screen.height});
    plan.SetRanks(cell);
    plan.Apply(cell, {0, 0}, {-screen.x, screen.Top()});
    for (Object* pattern : plan.Patterns()) LayOut(*pattern, made);
}

void Fit(Object& object, glm::vec2 room, bool isWhole, std::optional<glm::vec2> origin = std::nullopt) {
    LayoutPlan plan(nullptr);
    Cell cell = plan.CellOfTop(object, false);
    if (isWhole) {
        room *= glm::vec2(object.LocalScale());
        for (Cell::Axis axis : {Cell::Across, Cell::Down}) {
            const Cell::Side& side = cell.Sides[axis];
            cell.Sides[axis] = {
                .Size = room[axis], .Before = side.Before, .After = side.After, .Scrolls = side.Scrolls};
        }
    }
    Arrange(cell, room);
    plan.ApplyTop(cell, origin);
}

// Copies are made in the order of the tree, but drawn in that of the layout.
void CopyRanks(const Object& pattern, const Object& copy) {
    std::vector<Widget*> from = pattern.GetComponentsInChildren<Widget>(true),
                         to = copy.GetComponentsInChildren<Widget>(true);
    if (from.size() != to.size()) return;
    std::vector<std::pair<uint64_t, Widget*>> order;
    for (size_t i = 0; i < from.size(); i++) order.emplace_back(from[i]->Rank(), to[i]);
    std::sort(order.begin(), order.end());
    for (size_t i = 0; i < order.size(); i++) to[i] = order[i].second;
    SpreadRanks(to);
}

}  // namespace

void Placement::OnBuilt(Object& top, const std::vector<Object*>& made) {
    if (_isWorking) return;
    _isWorking = true;
    try {
        bool isScene = !top.Children().empty() && !top.Children()[0]->Parent();
        if (isScene)
            LayOutScene(top, made);
        else if (PartKindOf(top).IsInterface || !top.Layout().empty())
            LayOut(top, made);
    } catch (...) {
        Engine::LogException("the layout of " + top.Path());
    }
    _isWorking = false;
}

void Placement::OnCopied(const Object& pattern, Object& copy) {
    CopyRanks(pattern, copy);
    std::optional<glm::vec2> room = copy.FitsParent() ? RoomIn(copy.Parent()) : std::nullopt;
    if (room && !_isWorking) Fit(copy, *room, false);
}

void LayOutAgain(Object& object) {
    if (const Widget* widget = object.GetComponent<Widget>()) return Fit(object, widget->Size(), true);
    if (!object.GetComponent<ScrollView>()) return;
    // The window of a list lies anywhere around its origin.
    const Panel& window = *object.GetComponent<Panel>();
    glm::vec2 size = window.ClipSize(), middle = window.ClipMiddle();
    Fit(object, size, true, glm::vec2(size.x / 2 - middle.x, size.y / 2 + middle.y));
}

}  // namespace engine
