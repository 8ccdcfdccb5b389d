/*
 * Fills one row of the match result: OnWake writes the captions, which are the same for all units,
 * and Set writes what belongs to one unit.
 */
#include "tools/virtualbattle/VirtualBattleUnitResultObj.h"

#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "match/rules/VyrBattleUnitInstance.h"
#include "ui/figure/Portraits.h"

COMPONENT(vyr::VirtualBattleUnitResultObj)

namespace vyr {

void VirtualBattleUnitResultObj::OnWake() {
    for (int i = 0; i < captionLabels.Count(); i++) captionLabels[i].SetText(CountedPlays[i].Name);
}

void VirtualBattleUnitResultObj::Set(const VyrBattleUnitInstance& unit) {
    unitTexture->SetTexture(Portraits::OfUnit(*unit.UnitInfo));
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageManager::LanguageType::UnitName, unit.ClassId()));
    classIdLabel->SetText(std::to_string(unit.ClassId()));
    // Count i uses the same entry of CountedPlays as caption i in OnWake, which keeps each number
    // under its name.
    for (int i = 0; i < countLabels.Count(); i++)
        countLabels[i].SetText(std::to_string(unit.Record.GetCount(CountedPlays[i].Type)));
}

}  // namespace vyr
