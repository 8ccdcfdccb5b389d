/*
 * Shows the icon, name and tier of the unit that is about to get the gear.
 */
#include "lobby/character/gear/PopupEquipmentEquipAll.h"

#include "data/records/UnitInstance.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "lobby/character/gear/TierStars.h"
#include "ui/icon/CommonUnitIcon.h"

COMPONENT(vyr::PopupEquipmentEquipAll)

namespace vyr {

void PopupEquipmentEquipAll::Show(const std::shared_ptr<const UnitInstance>& unit) {
    // Made at the first Show and kept for later ones. Its own name is off, as nameLabel shows it.
    if (!_unitIcon) {
        _unitIcon = MakeIcon<CommonUnitIcon>(iconObj, 10, 1.0f, false);
        _unitIcon->nameLabel->Off();
    }
    _unitIcon->Set(unit);
    _unitIcon->SetShowPieceProgressObj(false);
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::UnitName, unit->ClassId()));
    tierStars->Show(unit->Tier());
}

}  // namespace vyr
