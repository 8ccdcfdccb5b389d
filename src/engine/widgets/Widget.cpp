/*
 * Holds a flat rectangle's size, pivot and colour, and keeps it listed with the panel that draws
 * it. Enabling looks up that panel and joins it, disabling leaves it; in between, a change of
 * depth makes the panel reorder. Size and pivot together give the area around the object's place,
 * so changing either has to keep the object's position in step.
 */
#include "engine/widgets/Widget.h"

#include "engine/look/LookArtist.h"
#include "engine/widgets/Brush.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Panels.h"

COMPONENT(engine::Widget)

namespace engine {

// Pivots count row by row from the top left, so the remainder is the column and the quotient the
// row: Right is 5, column 2 and row 1, which gives (1, 0.5).
glm::vec2 PartOf(Pivot pivot) {
    int index = static_cast<int>(pivot);
    return {float(index % 3) * 0.5f, 1 - float(index / 3) * 0.5f};
}

Widget::Widget()
    : _size(Authored("size", glm::vec2(100))),
      _color(AuthoredColor("color", {})),
      _depth(Authored("depth", 0)),
      _pivot(Authored("pivot", Pivot::Center)),
      _isSized(FindAuthored("size").has_value()),
      _rank(Engine::Get<Panels>().NextNumber()) {}

void Widget::SetColor(Color color) {
    // GetColor takes its opacity from Alpha(), not from here, so a later SetAlpha holds.
    _color = color;
    SetAlpha(color.a);
}

void Widget::SetDepth(int depth) {
    if (depth == _depth) return;
    _depth = depth;
    if (_drawnBy) _drawnBy->Reorder();
}

// --- size and place

void Widget::SetSize(float width, float height) {
    // A kept ratio overrules one argument: with ratio 2 and BasedOnWidth, (100, 80) becomes 100 by
    // 50.
    _isSized = true;
    _size = {width, height};
    if (_keptAspect == KeptAspect::BasedOnWidth) _size.y = width / _ratio;
    if (_keptAspect == KeptAspect::BasedOnHeight) _size.x = height * _ratio;
}

void Widget::SetWidth(float width) { SetSize(width, _size.y); }
void Widget::SetHeight(float height) { SetSize(_size.x, height); }

void Widget::SetKeptAspect(KeptAspect kept) {
    _keptAspect = kept;
    glm::vec2 size = Size();
    // An empty side would make the ratio zero or infinite, and SetSize divides by it.
    if (size.x > 0 && size.y > 0) _ratio = size.x / size.y;
}

void Widget::SetPivot(Pivot pivot) {
    // Measured before the pivot changes: from Left to Right at width 200 it is (200, 0), then
    // scaled and turned into the parent's units.
    glm::vec2 way = (PartOf(pivot) - PartOf(_pivot)) * Size();
    _pivot = pivot;
    Object& object = *GetObject();
    glm::vec3 step = object.LocalRotation() * (object.LocalScale() * glm::vec3(way, 0));
    if (way != glm::vec2(0)) object.SetLocalPosition(object.LocalPosition() + step);
}

Rect Widget::Area() const {
    glm::vec2 size = Size(), corner = -PartOf(_pivot) * size;
    return {corner.x, corner.y, size.x, size.y};
}

// Takes the parent's units, where Area gives the object's own: a width of 200 at scale 2 becomes a
// size of 100.
void Widget::SetArea(Rect area) {
    Object& object = *GetObject();
    glm::vec3 scale = object.LocalScale();
    glm::vec2 size{scale.x != 0 ? area.width / scale.x : 0, scale.y != 0 ? area.height / scale.y : 0};
    if (size != Size()) SetSize(size.x, size.y);
    glm::vec2 pivot = PartOf(_pivot);
    glm::vec3 place{area.x + area.width * pivot.x, area.y + area.height * pivot.y, object.LocalPosition().z};
    if (place != object.LocalPosition()) object.SetLocalPosition(place);
}

GroundTone Widget::Tone() const { return GroundTone::None; }

void Widget::Draw(const Brush& brush) const {
    static constexpr BoxLook group{.Upper = {1, 1, 1, 0.05f},
                                   .Lower = {1, 1, 1, 0.03f},
                                   .Radius = 18,
                                   .Edge = {1, 1, 1, 0.12f},
                                   .EdgeWidth = 2};
    // Only for whoever looks for a path: the frame says nothing to players.
    if (_isGroup && Engine::GetInstance()->Options().ShowsNames)
        brush.To.RoundBox(brush.DrawOrder, brush.On, Area(), group, brush.Tint);
}

// --- its panel

void Widget::FindPanel() {
    // Leaves first, so that no former panel goes on listing it.
    LeavePanel();
    UiElement::FindPanel();
    if (Panel* own = GetObject()->GetComponent<Panel>()) {
        _above = own;
        _panel = own;
    }
    if (!_panel) {
        Object* top = GetObject();
        while (top->Parent()) top = top->Parent();
        _panel = top->AddComponent<Panel>();
        _panel->SetAutomatic();
        if (!_above) _above = _panel.Get();
    }
    if (IsRunning() && !_drawnBy) _panel->Add(*this);  // a new panel has taken it already
}

void Widget::LeavePanel() {
    if (_drawnBy) _drawnBy->Remove(*this);
    _queue.reset();
}

void Widget::DrawCallChanged() {
    if (IsRunning()) Engine::Get<Panels>().OrderChanged();
}

void Widget::OnEnable() { FindPanel(); }
void Widget::OnDisable() { LeavePanel(); }

// Rank, panel and queue aren't taken over: the copy has drawn its own number and enters a panel
// when enabled.
void Widget::OnCopy(const Component& original) {
    UiElement::OnCopy(original);
    const Widget& from = static_cast<const Widget&>(original);
    _size = from._size;
    _color = from._color;
    _depth = from._depth;
    _pivot = from._pivot;
    _keptAspect = from._keptAspect;
    _ratio = from._ratio;
    _isSized = from._isSized;
    _isGroup = from._isGroup;
}

}  // namespace engine
