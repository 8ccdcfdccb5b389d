/*
 * Fills one row of the player list with the place, the school emblem, the name and a value for
 * each category.
 */
#include "lobby/onair/records/PopupOnAirSeasonRecordUnitObj.h"

#include "data/records/OnAirInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "lobby/onair/OnAirTeam.h"

COMPONENT(vyr::PopupOnAirSeasonRecordUnitObj)

namespace vyr {

void PopupOnAirSeasonRecordUnitObj::Set(int ranking, const OnAirGameSeasonUnitRecord& record,
                                        const OnAirUnitRanking& records) {
    rankingLabel->SetText(std::to_string(ranking));
    OnAirTeam::ShowEmblem(record.School, *schoolTexture);
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageType::UnitName, record.UnitClassId));
    // The index is cast straight to the category. GetText is also what the leader's icon uses, so
    // both show the same text for the same player.
    for (int i = 0; i < valueLabels.Count(); i++)
        valueLabels[i].SetText(records.GetText(record, static_cast<OnAirUnitCategory>(i)));
}

}  // namespace vyr
