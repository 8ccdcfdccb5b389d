/*
 * Draws the chosen text and an arrow itself, but builds the open list from objects under the
 * widget's own object and destroys them on closing. Both share _index: Open() reads it to mark the
 * chosen row, and a touched row hands its number to SetIndex(), which runs Changed if the choice
 * is a new one. SetItems() may move the choice too, but does not run Changed.
 */
#include "engine/widgets/Dropdown.h"

#include <algorithm>

#include "engine/input/TouchBox.h"
#include "engine/look/Lettering.h"
#include "engine/look/LookArtist.h"
#include "engine/look/Palette.h"
#include "engine/widgets/Brush.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Panels.h"
#include "engine/widgets/Sprite.h"

COMPONENT(engine::Dropdown)

namespace engine {

void Dropdown::OnWake() {
    _touches->Clicked.Add([this](TouchBox&) { IsOpen() ? Close() : Open(); });
}

void Dropdown::OnDisable() {
    Close();
    Widget::OnDisable();
}

void Dropdown::SetItems(std::vector<std::string> items) {
    // The rows of an open list hold indexes into the old items.
    Close();
    // Value() reads the old items, so this has to come before they are replaced. With "b" chosen,
    // going from a, b to b, c turns index 1 into 0.
    auto same = std::find(items.begin(), items.end(), Value());
    _index = items.empty() ? -1 : same == items.end() ? 0 : int(same - items.begin());
    _items = std::move(items);
}

void Dropdown::SetIndex(int index) {
    // Without items both bounds are -1. With three items 7 becomes 2 and -1 becomes 0.
    index = std::clamp(index, _items.empty() ? -1 : 0, int(_items.size()) - 1);
    if (index == _index) return;
    _index = index;
    Changed.Run();
}

void Dropdown::SetValue(const std::string& item) {
    auto found = std::find(_items.begin(), _items.end(), item);
    if (found != _items.end()) SetIndex(int(found - _items.begin()));
}

void Dropdown::Open() {
    if (_items.empty() || IsOpen()) return;
    Object* list = Object::Create("list", GetObject());
    _list = list;
    Panel* panel = list->AddComponent<Panel>();
    panel->SetDepth(Engine::Get<Panels>().Sorted().back()->Depth() + 1);
    // A touch beside the list closes it.
    TouchBox* around = list->AddComponent<TouchBox>();
    around->SetPassesDrag(false);
    around->Clicked.Add([this](TouchBox&) { Close(); });

    // Below it, as far as the screen reaches, and in as many columns as that needs.
    constexpr float Edge = 6;
    Rect area = Area(), seen = panel->Area();
    // With 600 units of usable height, rows 50 high and 30 items, 12 rows fit into a column, which
    // makes 3 columns of 10 lines. At least one row is assumed, as most is a divisor.
    int count = int(_items.size()), most = std::max(1, int((seen.height - 2 * Edge) / area.height)),
        columns = (count + most - 1) / most, lines = (count + columns - 1) / columns;
    // The list hangs from the lower edge of the widget, but is pushed up, even over the widget,
    // where it would pass the lower rim.
    float width = area.width * float(columns), height = area.height * float(lines),
          top = std::max(area.y, seen.y + height + Edge);
    Sprite* ground = Object::Create("ground", list)->AddComponent<Sprite>();
    ground->SetName("kit/popup");
    ground->SetSize(width + 2 * Edge, height + 2 * Edge);
    ground->GetObject()->SetLocalPosition({area.x + width / 2, top - height / 2, 0});
    for (size_t i = 0; i < _items.size(); i++) {
        Object* item = Object::Create("item" + std::to_string(i), list);
        // Columns fill downwards: with 10 lines, item 13 stands in the second column on the fourth
        // line.
        item->SetLocalPosition({area.x + area.width * (float(int(i) / lines) + 0.5f),
                                top - area.height * (float(int(i) % lines) + 0.5f), 0});
        Sprite* box = item->AddComponent<Sprite>();
        box->SetName(int(i) == _index ? "kit/row:on" : "kit/row");
        box->SetSize(area.width, area.height);
        Label* text = Object::Create("text", item)->AddComponent<Label>();
        text->SetSize(area.width - 24, area.height);
        text->SetFontSize(int(area.height * 0.42f));
        text->SetColor(int(i) == _index ? palette::Dark : palette::White);
        text->SetMarkup(false);
        text->SetText(_items[i]);
        item->AddComponent<TouchBox>()->Clicked.Add([this, i](TouchBox&) {
            Close();
            SetIndex(int(i));
        });
    }
}

void Dropdown::Close() {
    if (_list) _list->Destroy();
}

void Dropdown::Draw(const Brush& brush) const {
    Rect area = Area();
    DrawLook(brush, area, "kit/pill");
    float arrow = area.height * 0.5f;
    brush.To.Sign(brush.DrawOrder, brush.On, {area.Right() - area.height / 2, area.y + area.height / 2},
                  arrow, {.Code = 0xF140, .Tint = brush.Tint});
    // In an area 200 wide and 40 high the text reaches from 20 to 160, and the arrow has its
    // middle at 180.
    DrawLetters(brush, {area.x + area.height / 2, area.y, area.width - area.height * 1.5f, area.height},
                Value(), {.FontSize = int(area.height * 0.42f), .Ink = palette::White, .Alignment = -1});
}

void Dropdown::OnCopy(const Component& original) {
    Widget::OnCopy(original);
    const Dropdown& from = static_cast<const Dropdown&>(original);
    _items = from._items;
    _index = from._index;
}

}  // namespace engine
