/*
 * Fills the figures with the first born units of the player's list, in the colours of the player's
 * school.
 */
#include "lobby/store/modes/LobbyStoreSpecialModeObjNormal.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/records/UnitInstance.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/figure/TeamColors.h"

COMPONENT(vyr::LobbyStoreSpecialModeObjNormal)

namespace vyr {

void LobbyStoreSpecialModeObjNormal::Show() {
    On();
    int shown = 0;
    for (const auto& [id, unit] : MyPlayer()->UnitList) {
        if (!unit->IsBorned()) continue;
        unitAnimators[shown].Init(nullptr);
        unitAnimators[shown].SetUnit(unit->ClassId(), TeamColors::MySchool(), unit->ModelId);
        // Stopping here keeps the index in range: with two figures, shown is 0 and then 1.
        if (++shown == Figures) return;
    }
}

}  // namespace vyr
