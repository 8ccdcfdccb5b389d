/*
 * Orders the school records of a season and answers questions about a single school from them.
 * GetRecordText takes a school's rank from its place in the sorted list, while Find reads the
 * records as they came. Null records are allowed throughout and count as an empty season.
 */
#include "lobby/onair/records/OnAirStandings.h"

#include <algorithm>
#include <limits>
#include <tuple>

#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "net/web/OnAirMessages.h"

namespace vyr {

// Who has lost none is before all others, who has not played at all behind them.
static float StandingRate(int32_t won, int32_t lost) {
    // The lowest real rate is 0, as for 0 won and 3 lost, so -1 puts a school without any sets
    // behind it.
    if (lost == 0) return won == 0 ? -1 : std::numeric_limits<float>::infinity();
    return static_cast<float>(won) / static_cast<float>(lost);
}

std::vector<std::shared_ptr<OnAirGameSeasonSchoolRecord>> OnAirStandings::Sort(const Records* records) {
    if (!records) return {};
    std::vector<std::shared_ptr<OnAirGameSeasonSchoolRecord>> schools(records->SchoolDataList.begin(),
                                                                      records->SchoolDataList.end());
    // Tuples compare from left to right, so a rate matters only when all before it is equal. Full
    // ties keep the order of the answer.
    std::ranges::stable_sort(schools, std::greater(), [](const auto& school) {
        return std::tuple(school->Point, StandingRate(school->WinSet, school->LoseSet),
                          StandingRate(school->TotalScore, school->TotalLoseScore));
    });
    return schools;
}

std::string OnAirStandings::GetRecordText(const Records* records, int32_t schoolClassId) {
    // Ranks are positions, so two schools that tie completely still get different ones, such as 1
    // and 2.
    int rank = 0;
    for (const auto& school : Sort(records)) {
        rank++;
        if (school->School == schoolClassId)
            return LanguageManager::GetText(LanguageKey::SeasonSchoolRecord, rank, school->Win, school->Lose);
    }
    return LanguageManager::GetText(LanguageKey::NoSeasonRecords);
}

const OnAirGameSeasonSchoolRecord* OnAirStandings::Find(const Records* records, int32_t schoolClassId) {
    if (!records) return nullptr;
    for (const auto& school : records->SchoolDataList) {
        if (school->School == schoolClassId) return school.get();
    }
    return nullptr;
}

}  // namespace vyr
