/*
 * Fills a small card for one gear place, sets it beside a given point and leads on to the popups
 * for getting or equipping gear. SetDetail stores the values that both buttons later pass on, and
 * decides once whether equipping is possible; the click handler relies on that answer.
 */
#include "lobby/character/gear/PopupEquipmentSimple.h"

#include <utility>

#include "data/enums/LanguageKey.h"
#include "data/records/UnitInstance.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Sprite.h"
#include "lobby/character/gear/EquipPlan.h"
#include "lobby/character/gear/GearStats.h"
#include "lobby/character/gear/PopupEquipmentEquip.h"
#include "lobby/character/gear/PopupEquipmentEquipNormal.h"
#include "lobby/character/gear/PopupEquipmentGet.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::PopupEquipmentSimple)

namespace vyr {

void PopupEquipmentSimple::SetDetail(const Values& values) {
    constexpr float Beside = 400;
    _values = values;
    // The values are already stored here, so closed is still called for a card without a unit.
    if (!values.unit) return;
    GetObject()->SetPosition(values.place);
    // The world place is set first, then the shift is made in local units, so the gap of 400
    // follows the scale of the parent.
    GetObject()->SetLocalPosition(GetObject()->LocalPosition() - glm::vec3(Beside, 0, 0));
    gear->Show(*values.unit, values.equipType);
    gearStats->Show(values.unit->GetEquipTierClassKey(values.equipType).first);
    bool isHighest = values.unit->Tier() == UnitInstance::GetMaxTierByRank(values.unit->Rank());
    // At the highest tier for the unit's rank the plan isn't asked for at all.
    _isEquip = !isHighest && !EquipPlan::Of(*values.unit, values.equipType).Places.empty();
    equipButton->GetComponent<Sprite>()->SetGrey(!_isEquip);
}

void PopupEquipmentSimple::CloseDetail() {
    // Emptied before the call, so closed runs once at most, even if it leads back here.
    if (auto closed = std::exchange(_values.closed, nullptr)) closed();
}

void PopupEquipmentSimple::ClickGainBtn() {
    PopupManager::Show<PopupEquipmentGet>(
        {.unit = _values.unit, .equipType = _values.equipType, .equipped = _values.equipped});
}

void PopupEquipmentSimple::ClickEquipBtn() {
    if (!_isEquip) return FrontUiManager::ShowToast(LanguageKey::EquipLackMaterial);
    PopupManager::Show<PopupEquipmentEquip>(
        {.unit = _values.unit, .equipType = _values.equipType, .equipped = _values.equipped});
}

}  // namespace vyr
