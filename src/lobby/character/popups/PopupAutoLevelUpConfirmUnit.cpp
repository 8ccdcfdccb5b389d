/*
 * Previews a unit after a plan by giving a copy the planned experience and comparing the two.
 */
#include "lobby/character/popups/PopupAutoLevelUpConfirmUnit.h"

#include "data/records/UnitInstance.h"
#include "engine/widgets/Label.h"
#include "lobby/character/popups/UnitChanges.h"
#include "ui/icon/CommonUnitIcon.h"

COMPONENT(vyr::PopupAutoLevelUpConfirmUnit)

namespace vyr {

void PopupAutoLevelUpConfirmUnit::Show(const std::shared_ptr<const UnitInstance>& unit, int32_t finalExp) {
    if (!_icon) {
        _icon = MakeIcon<CommonUnitIcon>(iconObj, 10, 0.7f, false);
        _icon->nameLabel->Off();
    }
    _icon->Set(unit);
    _icon->SetShowPieceProgressObj(false);
    // The copy takes the new experience, so the player's own unit stays untouched while plans are
    // tried out.
    UnitInstance after = *unit;
    after.SetTotalExp(finalExp);
    changes->Show(*unit, after);
}

}  // namespace vyr
