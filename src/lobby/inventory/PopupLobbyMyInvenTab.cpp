/*
 * Shows a menu of names with the current one marked, sized to its rows and placed under the button
 * that opened it. SetDetail stores the values and makes the rows, and ShowDetail then places the
 * menu, using the height set before. A tap reports the row's index and closes the menu.
 */
#include "lobby/inventory/PopupLobbyMyInvenTab.h"

#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "ui/popup/PopupBlind.h"

COMPONENT(vyr::PopupLobbyMyInvenTabObj)
COMPONENT(vyr::PopupLobbyMyInvenShowTypeTab)
COMPONENT(vyr::PopupLobbyMyInvenOrderTypeTab)

namespace vyr {

void PopupLobbyMyInvenTabObj::SetCurrent(bool isCurrent) {
    captionLabel->SetColor(isCurrent ? Color::Hex(0xFF8000) : Color::Hex(0x4C4C4C));
    checkSprite->SetActive(isCurrent);
}

// The screen behind stays bright; a tap on it closes the menu.
void PopupLobbyMyInvenTab::InitDetail() { Blind()->SetBlindColor({1, 1, 1, 0.01f}); }

void PopupLobbyMyInvenTab::SetDetail(const Values& values) {
    constexpr float RowHeight = 72, Edges = 36;
    _values = values;
    int count = static_cast<int>(values.names.size());
    _objs.Show(*objPref, count, [&](int i, PopupLobbyMyInvenTabObj& obj) {
        obj.Init(i, [this](int index) { ClickTab(index); });
        obj.Set(values.names[static_cast<size_t>(i)]);
        obj.SetCurrent(i == values.current);
    });
    // Three rows give 72 * 3 + 36 = 252.
    GetComponent<Sprite>()->SetHeight(RowHeight * static_cast<float>(count) + Edges);
    LayOutAgain(*GetObject());
}

void PopupLobbyMyInvenTab::ShowDetail() {
    constexpr float Gap = 12;
    const UiElement* button = _values.button ? ElementOn(*_values.button) : nullptr;
    if (!button) return Close();
    Rect area = button->Area();
    glm::vec3 corner = GetObject()->Parent()->ToLocal(_values.button->ToWorld({area.x, area.y, 0}));
    const Sprite& ground = *GetComponent<Sprite>();
    // Half the size is added since the position is the menu's middle. With the corner at (100,
    // 200) and a menu of 240 by 252, it stands at x = 100 + 120 = 220 and y = 200 - 12 - 126 = 62.
    GetObject()->SetLocalPosition({corner.x + ground.Width() / 2, corner.y - Gap - ground.Height() / 2, 0});
}

void PopupLobbyMyInvenTab::ClickTab(int index) {
    if (_values.chosen) _values.chosen(index);
    Close();
}

}  // namespace vyr
