// The broadcast league: when its games and bets are, and the hot times of real-time matches.
#pragma once
#include "core/common/DateTime.h"
#include "data/records/RecordNames.h"

namespace vyr {
using namespace engine;

struct ResponseOnAirGetInfo;

class OnAirTimes {
  public:
    // What the server told last about the league; none before. Then season 0 counts, without a bet.
    static const ResponseOnAirGetInfo* CurrentOnAirInfo();
    static void SetCurrentOnAirInfo(std::shared_ptr<ResponseOnAirGetInfo> info);

    static DateTime GetCurrentStartGameDate(const ResponseOnAirGetInfo& info);
    static float GetLongestPlayTime(const ResponseOnAirGetInfo& info);
    static DateTime GetBettingStartTime(const ResponseOnAirGetInfo& info);
    static DateTime GetBettingEndTime(const ResponseOnAirGetInfo& info);
    static bool IsBettingTime(const ResponseOnAirGetInfo& info, DateTime now);
    static bool IsSelectBettingTeam(const ResponseOnAirGetInfo& info, DateTime now);
    static bool IsGetReward(const ResponseOnAirGetInfo* info);
    static void SetBetting(ResponseOnAirGetInfo& info, const OnAirBettingInstance& betting);
    static void SetBetting(const OnAirBettingInstance& betting);  // of what the server told last
    static uint32_t GetCurrentSeasonId(const ResponseOnAirGetInfo* info, DateTime now);
    // Whose standings count: until a season's first betting those of the one before.
    static uint32_t GetRecordSeasonId(const ResponseOnAirGetInfo& info, DateTime now);

    static bool IsRealPvpHotTime();
};

}  // namespace vyr
