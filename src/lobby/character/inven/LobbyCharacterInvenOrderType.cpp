/*
 * Shows a menu with one button for each name and reports the index of the one tapped. Show turns
 * the menu on and fills it; a tap on a button or beside the menu turns it off and runs
 * _closeAction, and a button then runs _clickAction as well.
 */
#include "lobby/character/inven/LobbyCharacterInvenOrderType.h"

#include "engine/input/TouchBox.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Placement.h"
#include "ui/pieces/PickButton.h"

COMPONENT(vyr::LobbyCharacterInvenOrderType)

namespace vyr {

void LobbyCharacterInvenOrderType::Init(std::function<void()> closeAction,
                                        std::function<void(int)> clickAction) {
    _closeAction = std::move(closeAction);
    _clickAction = std::move(clickAction);
}

void LobbyCharacterInvenOrderType::Show(const std::vector<std::string>& names, int current) {
    On();
    _btns.Show(*btnPattern, static_cast<int>(names.size()), [&](int i, PickButton& button) {
        button.Init(i, [this](int index) { ClickOrderType(index); });
        button.Set(names[static_cast<size_t>(i)]);
        button.SetSelected(i == current);
    });
    // Comes after the buttons are filled, since their number and texts can differ at each showing.
    LayOutAgain(*GetObject());
}

void LobbyCharacterInvenOrderType::Close() {
    Off();
    if (_closeAction) _closeAction();
}

void LobbyCharacterInvenOrderType::ClickOrderType(int index) {
    // Closing first lets the owner restore its own button before it acts on the choice.
    Close();
    if (_clickAction) _clickAction(index);
}

}  // namespace vyr
