/*
 * Shows one unit's result record: its team's colour, its name and growth, and a line for each
 * counted play with the value per match and the sum.
 */
#include "tools/simulation/StageSimulationUnitObj.h"

#include "core/common/FormatText.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

COMPONENT(vyr::StageSimulationUnitObj)

namespace vyr {

void StageSimulationUnitObj::Set(const StageSimulation& simulation,
                                 const StageSimulation::ResultRecord& record) {
    const StageSimulation::ResultUnit& unit = record.Unit;
    backgroundSprite->SetColor(Color::Hex(unit.Team == 1 ? 0x97AEB9 : 0xB9979B));
    nameLabel->SetText(FormatText(
        "{0} ({1}, {2})", LanguageManager::GetTypeText(LanguageManager::LanguageType::UnitName, unit.ClassId),
        unit.Position, unit.ClassId));
    infoLabel->SetText(FormatText("{0}레벨     {1}★     {2}티어", unit.Level, unit.Rank, unit.Tier));
    // Label, Counts entry and CountedPlays entry share the index i, so all three must keep one
    // order; there are as many labels as CountedPlays has entries.
    for (int i = 0; i < countLabels.Count(); i++) {
        uint64_t sum = record.Counts[size_t(i)];
        countLabels[i].SetText(FormatText("{0}: [7cffb6]{1:0.##}[-] ({2})", CountedPlays[i].Name,
                                          simulation.PerMatch(sum), sum));
    }
}

}  // namespace vyr
