/*
 * Fills the school table of a season: it sorts the records, falls back to the league's own schools
 * when there are none, and shows one row for each.
 */
#include "lobby/onair/records/PopupOnAirSeasonRecordSchool.h"

#include "data/load/InfoManager.h"
#include "data/records/OnAirInstances.h"
#include "data/tables/VyrLeagueInfo.h"
#include "engine/widgets/ScrollView.h"
#include "lobby/onair/records/OnAirStandings.h"
#include "lobby/onair/records/PopupOnAirSeasonRecordSchoolObj.h"

COMPONENT(vyr::PopupOnAirSeasonRecordSchool)

namespace vyr {

void PopupOnAirSeasonRecordSchool::Set(const WebResponseOnAirGetSeasonSchoolRecords* records) {
    auto schools = OnAirStandings::Sort(records);
    // Without records the table lists the league's schools that have UseNewSeason set, in the
    // league's order. Each gets a fresh record in which just the School is filled in.
    if (schools.empty()) {
        const VyrLeagueInfo& league = *InfoManager::VyrLeagueInfos().At(VyrLeagueInfo::LeagueClassId);
        for (const VyrLeagueInfo::SchoolData& school : league.SchoolDatas) {
            if (!school.UseNewSeason) continue;
            schools.push_back(std::make_shared<OnAirGameSeasonSchoolRecord>());
            schools.back()->School = school.SchoolId;
        }
    }
    _objList.Show(*rowPattern, static_cast<int>(schools.size()),
                  [&](int i, PopupOnAirSeasonRecordSchoolObj& row) { row.Set(i + 1, *schools[size_t(i)]); });
    scrollView->ResetPosition();
}

}  // namespace vyr
