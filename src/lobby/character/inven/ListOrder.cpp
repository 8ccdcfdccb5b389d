#include "lobby/character/inven/ListOrder.h"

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

void ListOrder::Init(std::function<Types()> offered, std::function<void()> changed) {
    _offered = std::move(offered);
    _changed = std::move(changed);
    orderType->Init([this] { orderTypeButton->On(); }, Bound(this, &ListOrder::ChooseType));
}

void ListOrder::Begin(CharacterOrderType type) {
    _type = type;
    _isDescending = true;
    Refresh();
}

void ListOrder::Refresh() {
    orderTypeLabel->SetText(GameTexts::GetCharacterOrderTypeName(_type));
    orderDescendingLabel->SetText(LanguageManager::GetText(_isDescending ? LanguageKey::LabelOrderDescending
                                                                         : LanguageKey::LabelOrderAscending));
    orderDescendingSprite->SetName(_isDescending ? "kit/glyph arrow-down-bold/F046"
                                                 : "kit/glyph arrow-up-bold/F05E");
    LayOutAgain(*orderTypeButton->GetObject());
    LayOutAgain(*orderDescendingButton->GetObject());
}

void ListOrder::ClickType() {
    orderTypeButton->Off();
    orderType->Show(_offered(), _type);
}

void ListOrder::ChooseType(CharacterOrderType type) {
    if (type == std::exchange(_type, type)) return;
    Refresh();
    _changed();
}

void ListOrder::ClickDescending() {
    _isDescending = !_isDescending;
    Refresh();
    _changed();
}

}  // namespace vyr
