/*
 * Shows one gear place of a unit and takes the clicks on it. Init fixes the type and makes the
 * icon, so it has to run before Set, which can then be called again whenever the unit changes. Set
 * also keeps the worn flag, by which ClickSelf later decides what a click does.
 */
#include "lobby/character/gear/LobbyCharacterEquipmentIcon.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/EquipmentRules.h"
#include "data/records/GameTexts.h"
#include "data/records/UnitInstance.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::LobbyCharacterEquipmentIcon)

namespace vyr {

// A stage gives it, or all of its pieces.
static bool IsGetAble(int32_t classId, int32_t school) {
    const ClientPlayerInstance& player = *MyPlayer();
    return player.IsGetAbleItemFromStage(GoodType::Equipment, classId, school) ||
           std::ranges::all_of(EquipmentRules::GetEquipmentRecipeMaterialList(classId, school),
                               [&](const RewardGoodFixed& piece) {
                                   return player.IsGetAbleItemFromStage(piece.Type, piece.TypeValue,
                                                                        piece.TypeValue2);
                               });
}

void LobbyCharacterEquipmentIcon::OnWake() {
    _touches->Clicked.Add(this, &LobbyCharacterEquipmentIcon::ClickSelf);
}

void LobbyCharacterEquipmentIcon::Init(EquipType type, std::function<void(EquipType)> clickAction) {
    _equipType = type;
    _clickAction = std::move(clickAction);
    _icon = MakeIcon<CommonItemIcon>(iconObj, 5, 0.7f, nullptr, false);
    // Clicks are handled by _touches, so the icon within mustn't take them itself.
    _icon->SetTouchable(false);
    equipTypeLabel->SetText(GameTexts::GetEquipTypeName(type));
}

void LobbyCharacterEquipmentIcon::Set(const UnitInstance& unit) {
    auto [classId, school] = unit.GetEquipTierClassKey(_equipType);
    _isEquipped = unit.IsEquipped(_equipType);
    _icon->Set(GoodType::Equipment, classId, school, 0);
    _icon->SetGrey(!_isEquipped);
    _ground->SetName(_isEquipped ? "kit/row" : "kit/row:off");
    // Ready means that the gear is in stock or its recipe can be met. At most one of the three
    // marks below is shown, as each later one rules out those before it.
    bool isReady = !_isEquipped && (MyPlayer()->IsExistGood(GoodType::Equipment, classId, school, 1) ||
                                    MyPlayer()->IsExistEquipmentRecipe(classId, school));
    equippedSprite->SetActive(_isEquipped);
    plusSprite->SetActive(isReady);
    // Stages are searched last, and only for a place that is neither worn nor ready.
    getAbleObj->SetActive(!_isEquipped && !isReady && IsGetAble(classId, school));
}

void LobbyCharacterEquipmentIcon::ClickSelf() {
    // Worn gear just shows its details; the callback is for places that are still empty.
    if (_isEquipped) return FrontUiManager::ShowItemDetailPopup(*_icon);
    _clickAction(_equipType);
}

void LobbyCharacterEquipmentIcon::PlayEquipEffect() {
    constexpr int32_t EquipEffect = 90092;
    CommonEffect::PlayAt(_equipEffect, iconObj, EquipEffect);
}

}  // namespace vyr
