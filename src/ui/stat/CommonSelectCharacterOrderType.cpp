/*
 * Fills a set of buttons with sort orders and passes the tapped one to a callback. The taps are
 * wired on waking, Init stores the callback and hides the picker, and Show refreshes the labels
 * and marks the current order before it opens.
 */
#include "ui/stat/CommonSelectCharacterOrderType.h"

#include "data/records/GameTexts.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"

COMPONENT(vyr::CommonSelectCharacterOrderType)
COMPONENT(vyr::CommonOrderTypeBtn)

namespace vyr {

// Button i stands for entry i, so there must be an entry for each button.
static constexpr CharacterOrderType Offered[] = {
    CharacterOrderType::Type,     CharacterOrderType::Overall,    CharacterOrderType::Level,
    CharacterOrderType::Rank,     CharacterOrderType::StatAttack, CharacterOrderType::StatDefence,
    CharacterOrderType::Favorite, CharacterOrderType::Name};

void CommonSelectCharacterOrderType::Init(std::function<void(CharacterOrderType)> choice) {
    _choice = std::move(choice);
    Off();
}

void CommonSelectCharacterOrderType::OnWake() {
    for (int i = 0; i < typeBtns.Count(); ++i) {
        typeBtns[i].collider->Clicked.Add([this, type = Offered[i]](TouchBox&) {
            // Closed first, so that a choice which calls Show again leaves it open.
            Hide();
            if (_choice) _choice(type);
        });
    }
}

void CommonSelectCharacterOrderType::Show(CharacterOrderType current) {
    for (int i = 0; i < typeBtns.Count(); ++i) {
        typeBtns[i].nameLabel->SetText(GameTexts::GetCharacterOrderTypeName(Offered[i]));
        typeBtns[i].bgSprite->SetName(Offered[i] == current ? "SelectButtonBox" : "BlankButtonBox");
    }
    On();
}

}  // namespace vyr
