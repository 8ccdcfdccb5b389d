/*
 * Marks a holder with a small sign whose ground grows with its words. On finds or makes the mark,
 * the public Show methods switch it on or off, and the private Show dresses it in a named style,
 * measures it and, for marks made by On, puts it at the holder's corner.
 */
#include "ui/pieces/Badge.h"

#include "data/tables/LanguageManager.h"
#include "engine/Scene.h"
#include "engine/widgets/Dressing.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Styles.h"

COMPONENT(vyr::Badge)

namespace vyr {

constexpr float Overhang = 12;  // how far it sticks out of its corner
constexpr float DotSize = 30;
constexpr int Most = 99;

Badge& Badge::On(Object& holder) {
    // A holder keeps one mark: later calls get the child made at the first, so callers need not
    // store it.
    for (Object* child : holder.Children()) {
        if (Badge* there = child->GetComponent<Badge>()) return *there;
    }
    Badge* badge = MakeInstance(GetTemplate<Badge>(), &holder);
    badge->_isAtCorner = true;
    badge->GetObject()->SetTag(OrnamentTag);  // it has no part in the row of what it marks
    badge->Off();
    return *badge;
}

void Badge::ShowCount(int count) {
    SetActive(count > 0);
    // 99 is shown as it is, 100 as "99+".
    if (count > 0) Show("count", count > Most ? std::to_string(Most) + "+" : std::to_string(count));
}

void Badge::ShowDot(bool isShown) {
    SetActive(isShown);
    if (isShown) Show("count", "");
}

void Badge::ShowNew(bool isShown) {
    SetActive(isShown);
    if (isShown) Show("new", "NEW");
}

void Badge::ShowText(const std::string& text) {
    SetActive(true);
    Show("new", text);
}

void Badge::Show(const char* name, std::string text) {
    std::optional<Style> style = FindStyle(name);
    if (!style) return;
    _ground->SetName(style->Ground);
    Dress(*textLabel, *style);
    textLabel->SetText(text);
    glm::vec2 size = text.empty() ? glm::vec2(DotSize) : style->Size;
    // Measured only after style and text are set. Words 50 wide need a ground of at least 65; the
    // style's size, or the dot's, is the lower bound.
    size.x = std::max(size.x, textLabel->WholeSize().x + 15);
    _ground->SetSize(size.x, size.y);
    textLabel->SetSize(size.x, size.y);
    // Comes last, because the place depends on the ground's new size.
    if (_isAtCorner) Place();
}

void Badge::Place() {
    const Object* holder = GetObject()->Parent();
    const UiElement* element = holder ? ElementOn(*holder) : nullptr;
    if (!element) return;
    Rect area = element->Area();
    // The position is that of the middle: with the holder's right edge at 100 and a ground 40
    // wide, x is 92, and the mark ends at 112, 12 beyond the edge.
    GetObject()->SetLocalPosition(
        {area.Right() + Overhang - _ground->Width() / 2, area.Top() + Overhang - _ground->Height() / 2, 0});
}

}  // namespace vyr
