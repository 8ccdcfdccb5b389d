/*
 * Holds the widgets of one panel in drawing order and draws those that can be seen. Adding or
 * removing a widget only marks the order as stale and tells Panels; the sorting waits until queues
 * are given out or Draw needs the list. Queues come from AssignQueues, which Panels calls panel
 * after panel. Clip regions are in the panel's own units and become rectangles of pixels for
 * drawing, cut by those of the panels above.
 */
#include "engine/widgets/Panel.h"

#include <algorithm>
#include <limits>

#include "engine/Scene.h"
#include "engine/draw/Screen.h"
#include "engine/look/Lettering.h"
#include "engine/widgets/Brush.h"
#include "engine/widgets/ButtonStates.h"
#include "engine/widgets/Panels.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Widget.h"
#include "engine/world/Camera.h"

COMPONENT(engine::Panel)

namespace engine {

Panel::Panel() : Visible(static_cast<Component&>(*this)) {}
Panel::~Panel() = default;

// --- settings

void Panel::SetDepth(int depth) {
    // Setting 0 on a panel that has no depth yet is a change: it then stops following the panel
    // around it.
    if (_hasDepth && depth == _depth) return;
    _depth = depth;
    _hasDepth = true;
    Engine::Get<Panels>().DepthChanged();
}

void Panel::SetAutomatic() {
    _isAutomatic = true;
    Engine::Get<Panels>().DepthChanged();
}

int Panel::Place() const {
    // Called for what it does: it numbers the panels anew when their order is stale, and only then
    // is `_place` right.
    Engine::Get<Panels>().Sorted();
    return _place;
}

// Scenes loaded later lie over those before, and what survives them all over every one.
static int64_t OrderOf(const Scene* scene) {
    const std::vector<Scene*>& all = Scenes::All();
    ptrdiff_t index = std::find(all.begin(), all.end(), scene) - all.begin();
    return index == 0 ? std::numeric_limits<int64_t>::max() : index;
}

// Keys are compared number by number, and a key that is the beginning of another comes first. So a
// panel with {5, 1, 1, 7} has its inner one, {5, 1, 1, 7, 9}, above it but below a later {5, 1, 1,
// 8}. The third number is 0 for an automatic panel, which puts it under others of the same depth
// and scene.
std::vector<int64_t> Panel::OrderKey() const {
    if (_hasDepth || !_panel)
        return {_depth, OrderOf(GetObject()->GetScene()), !_isAutomatic, int64_t(_shownAt)};
    std::vector<int64_t> key = _panel->OrderKey();
    key.push_back(int64_t(_shownAt));
    return key;
}

void Panel::SetFirstQueue(std::optional<int> queue) {
    _firstQueue = queue;
    Engine::Get<Panels>().OrderChanged();
}

void Panel::SetClipRegion(glm::vec2 middle, glm::vec2 size) {
    _isClipping = true;
    _clipMiddle = middle;
    _clipSize = size;
}

glm::vec4 Panel::FinalClipRegion() const { return {_clipMiddle + _clipOffset, _clipSize}; }

Rect Panel::Area() const {
    if (_isClipping) {
        // With middle 0, offset -50 and height 300 the region reaches from -200 to 100.
        glm::vec2 corner = _clipMiddle + _clipOffset - _clipSize * 0.5f;
        return {corner.x, corner.y, _clipSize.x, _clipSize.y};
    }
    float width = float(Screen::Width()), height = float(Screen::Height());
    const Camera* camera = Camera::Drawing(GetObject()->Layer());
    if (!camera) return {-width / 2, -height / 2, width, height};
    float distance = camera->ToScreen(GetObject()->Position()).z;
    glm::vec3 low = GetObject()->ToLocal(camera->FromScreen({0, 0, distance}));
    glm::vec3 high = GetObject()->ToLocal(camera->FromScreen({width, height, distance}));
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

// The area comes in the units of the parent. Without clipping a panel has no size to change.
void Panel::SetArea(Rect area) {
    if (!_isClipping) return;
    glm::vec3 place = GetObject()->LocalPosition(), scale = GetObject()->LocalScale();
    // Undoes place, scale and offset, so the scale must not be 0. With x 100, width 200, place 50,
    // scale 2 and offset 10 the size is 100 and the middle (200 - 50) / 2 - 10 = 65.
    _clipSize = {area.width / scale.x, area.height / scale.y};
    _clipMiddle = {(area.x + area.width / 2 - place.x) / scale.x - _clipOffset.x,
                   (area.y + area.height / 2 - place.y) / scale.y - _clipOffset.y};
}

bool Panel::Shows(glm::vec3 worldPoint) const {
    if (_isClipping) {
        glm::vec3 point = GetObject()->ToLocal(worldPoint);
        if (!Area().Contains(point.x, point.y)) return false;
    }
    const Panel* above = _panel;
    return !above || above->Shows(worldPoint);
}

// --- the widgets

void Panel::FindPanel() {
    UiElement::FindPanel();
    Engine::Get<Panels>().DepthChanged();
}

void Panel::OnEnable() {
    // A new number at each showing puts the panel on top of its neighbours; OrderKey uses it, so
    // it comes first.
    _shownAt = Engine::Get<Panels>().NextNumber();
    FindPanel();
    Engine::Get<Panels>().Add(*this);
    // Widgets below that were there before belong to it from now on.
    for (Object* child : GetObject()->Children()) {
        if (!child->IsActive()) continue;
        for (UiElement* element : child->GetComponentsInChildren<UiElement>()) element->OnParentChange();
    }
}

void Panel::OnDisable() { Engine::Get<Panels>().Remove(*this); }

void Panel::OnDestroy() {
    for (Widget* widget : _widgets) {
        if (!widget) continue;
        // The widget must not keep a pointer to a panel that is gone. Panels lets it look for
        // another at the next OnDraw.
        widget->_drawnBy = nullptr;
        Engine::Get<Panels>().AddHomeless(*widget);
    }
    _widgets.clear();
}

void Panel::OnCopy(const Component& original) {
    UiElement::OnCopy(original);
    const Panel& from = static_cast<const Panel&>(original);
    _depth = from._depth;
    _hasDepth = from._hasDepth;
    _isClipping = from._isClipping;
    _clipMiddle = from._clipMiddle;
    _clipSize = from._clipSize;
    _firstQueue = from._firstQueue;
}

void Panel::Add(Widget& widget) {
    widget._drawnBy = this;
    widget._slot = _widgets.size();
    _widgets.push_back(&widget);
    Reorder();
}

void Panel::Remove(Widget& widget) {
    // A gap instead of an erase, so that the `_slot` of the widgets behind it still fits.
    // SortWidgets takes the gaps out.
    _widgets[widget._slot] = nullptr;
    widget._drawnBy = nullptr;
    Reorder();
}

void Panel::Reorder() {
    _isSorted = false;
    Engine::Get<Panels>().OrderChanged();
}

void Panel::SortWidgets() {
    if (_isSorted) return;
    std::erase(_widgets, nullptr);
    std::sort(_widgets.begin(), _widgets.end(), [](const Widget* a, const Widget* b) {
        return a->_depth != b->_depth ? a->_depth < b->_depth : a->_rank < b->_rank;
    });
    for (size_t i = 0; i < _widgets.size(); i++) _widgets[i]->_slot = i;
    _isSorted = true;
}

int Panel::AssignQueues(int first) {
    SortWidgets();
    // One less, so that the first widget steps up to `first` even when its draw call is 0 like
    // `last`. Neighbours with the same draw call share a queue: calls 7, 7, 9, 7 from 3000 get
    // 3000, 3000, 3001, 3002, and 3003 is returned. An empty panel uses up none.
    int queue = first - 1;
    uint64_t last = 0;
    for (Widget* widget : _widgets) {
        uint64_t drawCall = widget->DrawCall();
        if (drawCall != last || queue < first) queue++;
        last = drawCall;
        widget->_queue = queue;
    }
    _lastQueue = queue;
    return queue + 1;
}

// --- drawing

static Rect BoundsOf(const Plane& plane, Rect area) {
    // Covers turned and mirrored planes too: with corner (100, 200), right edge (50, 0) and up
    // edge (0, -30) the result is x 100, y 170, 50 wide, 30 high.
    glm::vec2 corner = plane.ToPixel({area.x, area.y}), along = plane.Right * area.width,
              up = plane.Up * area.height;
    return {corner.x + std::min(0.0f, along.x) + std::min(0.0f, up.x),
            corner.y + std::min(0.0f, along.y) + std::min(0.0f, up.y), std::abs(along.x) + std::abs(up.x),
            std::abs(along.y) + std::abs(up.y)};
}

Rect Panel::ClipInPicture(const Painter& painter) const {
    const Panel* above = _panel;
    // Asks upwards first, so each clipping panel can only make the region smaller; one that
    // doesn't clip passes on what it got.
    Rect clip = above ? above->ClipInPicture(painter) : painter.GetView().Area;
    if (!_isClipping) return clip;
    return Intersect(clip, BoundsOf(painter.PlaneOf(GetObject()->WorldMatrix()), Area()));
}

static void DrawName(const Brush& brush, const Widget& widget) {
    Rect area = widget.Area();
    float height = std::min(20.0f, area.height);
    DrawLetters(brush, {area.x, area.Top() - height, area.width, height}, widget.GetObject()->Name(),
                {.FontSize = int(height), .Ink = {1, 1, 0.5f}, .Outline = {0, 0, 0}, .Alignment = -1});
}

void Panel::Draw(Painter& painter, const View& view) {
    SortWidgets();
    int place = Place();
    Rect clip = ClipInPicture(painter);
    if (clip.IsEmpty()) return;
    painter.SetClip(clip);
    constexpr float Margin = 16;      // outlines and shadows reach over the edge
    constexpr float Hidden = 0.005f;  // screens use this value for what is not to be seen
    const ButtonStates& states = Engine::Get<ButtonStates>();
    bool showsNames = Engine::GetInstance()->Options().ShowsNames;
    // Areas with a tone that were drawn so far. A widget is added after its own Draw, so its brush
    // knows only what came before it.
    std::vector<Brush::Ground> grounds;
    for (const Widget* widget : _widgets) {
        const Object& object = *widget->GetObject();
        Color tint = widget->GetColor().WithAlpha(widget->FinalAlpha());
        // Asked for each widget, since Layers claims all layers for the panel.
        if (!(view.Layers >> object.Layer() & 1) || tint.a <= Hidden) continue;
        Order order{widget->_queue.value_or(Panels::FirstQueue), place, widget->_depth};
        Brush brush{painter, order, painter.PlaneOf(object.WorldMatrix()), tint};
        if (!brush.On.IsInSight()) continue;
        Rect area = BoundsOf(brush.On, widget->Area());
        Rect bounds{area.x - Margin, area.y - Margin, area.width + 2 * Margin, area.height + 2 * Margin};
        if (Intersect(bounds, clip).IsEmpty()) continue;
        if (painter.IsListing()) painter.Describe(object.Path(), widget->Caption());
        ButtonStates::State state = states.Of(object);
        brush.IsPressed = state.IsPressed, brush.IsDisabled = state.IsDisabled;
        if (state.IsPressed && state.IsRaised) brush.On.Origin -= brush.On.Up * ButtonStates::PressDepth;
        painter.SetGrey(widget->IsFinallyGrey());
        brush.Grounds = grounds;
        widget->Draw(brush);
        if (GroundTone tone = widget->Tone(); tone != GroundTone::None) grounds.push_back({area, tone});
        if (showsNames) DrawName(brush, *widget);
    }
    painter.SetGrey(false);
    painter.ClearClip();
    const auto* scrolled = GetObject()->GetComponent<ScrollView>();
    if (scrolled && !_widgets.empty() && (view.Layers >> GetObject()->Layer() & 1)) {
        // The bar is clipped by the panels above only, not by this panel's region, and comes one
        // depth over the topmost widget. That widget is read with back(), so an empty panel draws
        // no bar.
        painter.SetClip(_panel ? _panel->ClipInPicture(painter) : view.Area);
        Order order{_widgets.back()->_queue.value_or(Panels::FirstQueue), place, _widgets.back()->_depth + 1};
        if (painter.IsListing()) painter.Describe(GetObject()->Path(), "");
        scrolled->DrawBar(
            {painter, order, painter.PlaneOf(GetObject()->WorldMatrix()), Color::Grey(1, FinalAlpha())});
        painter.ClearClip();
    }
}

}  // namespace engine
