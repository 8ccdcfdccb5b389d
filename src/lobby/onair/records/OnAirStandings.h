// The schools of a season, the best first: by points, then by sets, then by the points of all sets.
//
//   label->SetText(OnAirStandings::GetRecordText(BattleReplayManager::Now().OnAirSchoolRecords(), schoolId));
#pragma once
#include <memory>
#include <string>
#include <vector>

namespace vyr {

struct OnAirGameSeasonSchoolRecord;
struct WebResponseOnAirGetSeasonSchoolRecords;

namespace OnAirStandings {

using Records = WebResponseOnAirGetSeasonSchoolRecords;

std::vector<std::shared_ptr<OnAirGameSeasonSchoolRecord>> Sort(const Records* records);  // none: nobody

// "#2 6W 2L", or that there is no record of this school yet.
std::string GetRecordText(const Records* records, int32_t schoolClassId);
const OnAirGameSeasonSchoolRecord* Find(const Records* records, int32_t schoolClassId);  // or none

}  // namespace OnAirStandings
}  // namespace vyr
