#include "lobby/character/inven/LobbyCharacterInvenOrderType.h"

#include "data/records/GameTexts.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Placement.h"
#include "ui/pieces/PickButton.h"

COMPONENT(vyr::LobbyCharacterInvenOrderType)

namespace vyr {

void LobbyCharacterInvenOrderType::Init(std::function<void()> closeAction,
                                        std::function<void(CharacterOrderType)> clickAction) {
    _closeAction = std::move(closeAction);
    _clickAction = std::move(clickAction);
}

void LobbyCharacterInvenOrderType::Show(std::vector<CharacterOrderType> types, CharacterOrderType current) {
    _types = std::move(types);
    On();
    _btns.Show(*btnPattern, static_cast<int>(_types.size()), [&](int i, PickButton& button) {
        CharacterOrderType type = _types[static_cast<size_t>(i)];
        button.Init(i, [this](int index) { ClickOrderType(index); });
        button.Set(GameTexts::GetCharacterOrderTypeName(type));
        button.SetSelected(type == current);
    });
    LayOutAgain(*GetObject());
}

void LobbyCharacterInvenOrderType::Close() {
    Off();
    if (_closeAction) _closeAction();
}

void LobbyCharacterInvenOrderType::ClickOrderType(int index) {
    Close();
    if (_clickAction) _clickAction(_types[static_cast<size_t>(index)]);
}

}  // namespace vyr
