/*
 * One cell of the inventory grid, showing either a good's icon or the picture of an empty place.
 * Init builds the icon once, then Set, ShowCount and SetSelect bring the cell up to date, and a
 * tap hands its index to the list.
 */
#include "lobby/inventory/LobbyMyInvenListIcon.h"

#include "engine/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::LobbyMyInvenListIcon)

namespace vyr {

void LobbyMyInvenListIcon::Init(std::function<void(int)> clickAction) {
    constexpr float Scale = 0.65f;
    _clickAction = std::move(clickAction);
    _icon = MakeIcon<CommonItemIcon>(
        iconObj, 10, Scale, [this] { return ClickSelf(); }, true);
}

void LobbyMyInvenListIcon::Set(int index, const RewardGoodFixed& item, GoodType baseGoodType) {
    _index = index;
    bool isEmpty = item.Type == GoodType::None;
    emptySprite->SetActive(isEmpty);
    _icon->SetActive(!isEmpty);
    bool isOfUnits = baseGoodType == GoodType::UnitPiece || baseGoodType == GoodType::CoachPiece;
    if (isEmpty)
        emptySprite->SetName(isOfUnits ? "back_empty_unit" : "back_empty_equipment");
    else
        _icon->Set(item);
}

void LobbyMyInvenListIcon::ShowCount(bool isShown) { _icon->countLabel->SetActive(isShown); }

void LobbyMyInvenListIcon::SetSelect(bool isSelect) {
    constexpr float Scale = 1.1f, Seconds = 0.5f;
    // Setting the same state again leaves the running pulse alone instead of starting it over.
    if (isSelect == std::exchange(_isSelected, isSelect)) return;
    Object* frame = selectSprite->GetObject();
    // The pulse has no end of its own, so it must be cancelled when the selection leaves.
    Tween::CancelAll(frame);
    selectSprite->SetActive(isSelect);
    if (isSelect) TweenScale(frame, {Scale, Scale, 1}, Seconds).ThereAndBack(Tween::Forever);
}

// The details stand beside the list, so the icon shows none of its own.
bool LobbyMyInvenListIcon::ClickSelf() {
    // Empty places do not react.
    if (_icon->Type != GoodType::None && _clickAction) _clickAction(_index);
    return true;
}

}  // namespace vyr
