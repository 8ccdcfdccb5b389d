/*
 * Shows the season's players by category: an icon for the leader of each, and a list of the
 * players sorted by the chosen one. Init hooks up the icons and the rows, Set stores the ranking,
 * and UpdateTabType sorts it again for each choice.
 */
#include "lobby/onair/records/PopupOnAirSeasonRecordUnit.h"

#include "data/records/OnAirInstances.h"
#include "lobby/onair/records/PopupOnAirSeasonRecordUnitIcon.h"
#include "lobby/onair/records/PopupOnAirSeasonRecordUnitObj.h"
#include "ui/pieces/RowList.h"

COMPONENT(vyr::PopupOnAirSeasonRecordUnit)

namespace vyr {

void PopupOnAirSeasonRecordUnit::Init() {
    for (int i = 0; i < unitIcons.Count(); i++)
        unitIcons[i].Init(static_cast<OnAirUnitCategory>(i), [this](int category) { UpdateTabType(category); });
    // The callback reads _recordList when a row is filled, so the list must be replaced before
    // SetCount is called.
    unitRows->dragPanel->Init<PopupOnAirSeasonRecordUnitObj>(
        nullptr, [this](int index, PopupOnAirSeasonRecordUnitObj& row) {
            row.Set(index + 1, *_recordList[static_cast<size_t>(index)], _ranking);
        });
}

void PopupOnAirSeasonRecordUnit::Set(const WebResponseOnAirGetSeasonUnitRecords* units,
                                     const WebResponseOnAirGetSeasonSchoolRecords* schools) {
    _ranking = {units, schools};
    for (int i = 0; i < unitIcons.Count(); i++) {
        auto order = _ranking.Sort(static_cast<OnAirUnitCategory>(i));
        // An empty order has no front, so the icon gets null and shows that there is no leader.
        unitIcons[i].Set(order.empty() ? nullptr : order.front().get(), _ranking);
    }
    UpdateTabType(0);
}

void PopupOnAirSeasonRecordUnit::UpdateTabType(int category) {
    for (int i = 0; i < unitIcons.Count(); i++) unitIcons[i].SetSelected(i == category);
    _recordList = _ranking.Sort(static_cast<OnAirUnitCategory>(category));
    unitRows->SetCount(static_cast<int>(_recordList.size()), true);
}

}  // namespace vyr
