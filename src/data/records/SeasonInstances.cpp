/*
 * Converts between moments and season numbers for the ranked contents, by counting whole spans of
 * a fixed number of days from a start date. Pvp and DailyMatch count from BasicDate and begin with
 * season 0; RealPvp takes its start and length from its table and begins with season 1.
 */
#include "data/records/SeasonInstances.h"

#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/tables/RealPvpInfo.h"

namespace vyr {

const DateTime SeasonBasicInstance::BasicDate(2023, 1, 1);

namespace {

int32_t SeasonsSince(DateTime start, DateTime now, int32_t days) {  // a device's clock may stand anywhere
    // Only whole seasons count: 60 days at 28 a season is 2.14, so 2. A moment before the start
    // gives 0, as does a length below one day.
    return days < 1 ? 0 : std::max(0, Truncate((now - start).TotalDays() / days));
}
DateTime StartAfter(DateTime start, int64_t seasons, int32_t days) {
    return start + TimeSpan(seasons * days, 0, 0, 0);
}

}  // namespace

uint32_t SeasonBasicInstance::GetPvpSeasonId(RankContentType contentType, DateTime now) {
    switch (contentType) {
        case RankContentType::Pvp:
            return static_cast<uint32_t>(SeasonsSince(BasicDate, now, PvPSeasonGapDay));
        case RankContentType::DailyMatch:
            return static_cast<uint32_t>(SeasonsSince(BasicDate, now, DailyMatchSeasonGapDay));
        case RankContentType::RealPvp: {
            const RealPvpInfo& info = InfoManager::RealPvpInfo();
            // Here 0 means that no season has begun yet, which is why the count below is raised by
            // one.
            if (now < info.SeasonBasicDate) return 0;
            return static_cast<uint32_t>(SeasonsSince(info.SeasonBasicDate, now, info.SeasonDay)) + 1;
        }
        default: return 0;
    }
}

DateTime SeasonBasicInstance::GetSeasonStartTime(RankContentType contentType, uint32_t seasonId) {
    switch (contentType) {
        case RankContentType::Pvp: return StartAfter(BasicDate, seasonId, PvPSeasonGapDay);
        case RankContentType::DailyMatch: return StartAfter(BasicDate, seasonId, DailyMatchSeasonGapDay);
        case RankContentType::RealPvp: {
            const RealPvpInfo& info = InfoManager::RealPvpInfo();
            // Undoes the + 1 of GetPvpSeasonId, so season 1 starts on SeasonBasicDate itself. The
            // id is widened before the subtraction; as an unsigned number, 0 - 1 would wrap to a
            // huge season.
            return StartAfter(info.SeasonBasicDate, static_cast<int64_t>(seasonId) - 1, info.SeasonDay);
        }
        default: return BasicDate;
    }
}

}  // namespace vyr
