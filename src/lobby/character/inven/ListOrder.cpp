/*
 * Keeps the chosen order and direction of a list and shows them on two buttons. Orders are held as
 * plain numbers, so one component serves two enums. Init supplies the offered orders and the
 * function that names them, and must come before Begin, which already names the current order. A
 * tap on the first button fills the menu, and its answer is an index into _types; a real change
 * redraws the buttons and then runs _changed.
 */
#include "lobby/character/inven/ListOrder.h"

#include <algorithm>

#include "data/enums/LanguageKey.h"
#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/character/inven/LobbyCharacterInvenOrderType.h"

COMPONENT(vyr::ListOrder)

namespace vyr {

template <class E>
static std::vector<int32_t> ToNumbers(const std::vector<E>& types) {
    std::vector<int32_t> numbers;
    for (E type : types) numbers.push_back(static_cast<int32_t>(type));
    return numbers;
}

void ListOrder::Init(std::function<Types()> offered, std::function<void()> changed) {
    _offered = [offered = std::move(offered)] { return ToNumbers(offered()); };
    _nameOf = [](int32_t type) { return GameTexts::GetCharacterOrderTypeName(CharacterOrderType(type)); };
    _fixedType = static_cast<int32_t>(CharacterOrderType::GroupId);
    _nameType = static_cast<int32_t>(CharacterOrderType::Name);
    _changed = std::move(changed);
}

// Leaves _fixedType and _nameType at -1, so no order numbered from 0 up hides the direction button
// or turns the direction.
void ListOrder::Init(std::vector<MyRoomObjectOrderType> offered, std::function<void()> changed) {
    _offered = [types = ToNumbers(offered)] { return types; };
    _nameOf = [](int32_t type) {
        return GameTexts::GetMyRoomObjectOrderTypeName(MyRoomObjectOrderType(type));
    };
    _changed = std::move(changed);
}

void ListOrder::OnReady() {
    orderType->Init([this] { orderTypeButton->On(); }, Bound(this, &ListOrder::ChooseType));
}

void ListOrder::Refresh() {
    orderTypeLabel->SetText(_nameOf(_type));
    orderDescendingLabel->SetText(LanguageManager::GetText(_isDescending ? LanguageKey::LabelOrderDescending
                                                                         : LanguageKey::LabelOrderAscending));
    orderDescendingSprite->SetName(_isDescending ? "kit/glyph arrow-down-bold/F046"
                                                 : "kit/glyph arrow-up-bold/F05E");
    orderDescendingButton->SetActive(_type != _fixedType);
    LayOutAgain(*orderTypeButton->GetObject());
    LayOutAgain(*orderDescendingButton->GetObject());
}

void ListOrder::ClickType() {
    orderTypeButton->Off();
    // Asked anew and kept, because ChooseType gets just an index into this very list.
    _types = _offered();
    std::vector<std::string> names;
    for (int32_t type : _types) names.push_back(_nameOf(type));
    // If the current order is not offered, the index equals the number of names, so no button is
    // marked.
    orderType->Show(names, static_cast<int>(std::ranges::find(_types, _type) - _types.begin()));
}

void ListOrder::ChooseType(int index) {
    int32_t type = _types[static_cast<size_t>(index)], before = std::exchange(_type, type);
    if (type == before) return;
    // Turns only on entering or leaving the name order: Level descending to Name gives ascending,
    // Name to Level gives descending, and Level to Rank keeps what was set.
    if (type == _nameType || before == _nameType) _isDescending = type != _nameType;
    Refresh();
    _changed();
}

void ListOrder::ClickDescending() {
    _isDescending = !_isDescending;
    Refresh();
    _changed();
}

}  // namespace vyr
