// When the league's games are and when bets are taken. What the server told last stands in OnAirTimes.cpp.
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/OnAirTimes.h"
#include "data/load/InfoManager.h"
#include "data/records/OnAirInstances.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/ClientConstantInfo.h"
#include "net/packets/OnAirPackets.h"

namespace vyr {

// Without a season this is a default DateTime, so test Season before relying on it, as
// IsBettingTime does.
DateTime OnAirTimes::GetCurrentStartGameDate(const ResponseOnAirGetInfo& info) {
    return info.Season ? info.Season->GetGameStartDateTime(info.CurrentDayId) : DateTime();
}

float OnAirTimes::GetLongestPlayTime(const ResponseOnAirGetInfo& info) {
    // Stays 0 when there are no games.
    int32_t longest = 0;
    for (const auto& game : info.Games) longest = std::max(longest, game->PlayTime);
    return static_cast<float>(longest);
}

// Counted back from the day's first game: with a start at 20:00 and constants of 60 and 5 minutes,
// bets would run from 19:00 to 19:55.
DateTime OnAirTimes::GetBettingStartTime(const ResponseOnAirGetInfo& info) {
    return GetCurrentStartGameDate(info).AddMinutes(-ClientConstantInfo::OnAir.OnAirBettingMinutes);
}
DateTime OnAirTimes::GetBettingEndTime(const ResponseOnAirGetInfo& info) {
    return GetCurrentStartGameDate(info).AddMinutes(-ClientConstantInfo::OnAir.OnAirBettingLockMinutes);
}

bool OnAirTimes::IsBettingTime(const ResponseOnAirGetInfo& info, DateTime now) {
    // Both ends are excluded.
    return info.Season && GetBettingStartTime(info) < now && now < GetBettingEndTime(info);
}

bool OnAirTimes::IsSelectBettingTeam(const ResponseOnAirGetInfo& info, DateTime now) {
    // One bet is all there is: a count other than 0 closes the choice.
    bool hasBet = info.Betting && info.Betting->BettingCount != 0;
    return !hasBet && IsBettingTime(info, now);
}

// A bet on a game that is over.
bool OnAirTimes::IsGetReward(const ResponseOnAirGetInfo* info) {
    if (!info || !info->Betting || !info->Season) return false;
    const OnAirBettingInstance& bet = *info->Betting;
    // A zero in one of the three fields means that no bet was placed.
    bool isPlaced = bet.SeasonId != 0 && bet.DayId != 0 && bet.BettingCount != 0;
    // A bet on day 3 pays once the current day is 4, or once another season runs.
    return isPlaced && (bet.SeasonId != info->Season->SeasonId || bet.DayId != info->CurrentDayId);
}

void OnAirTimes::SetBetting(ResponseOnAirGetInfo& info, const OnAirBettingInstance& betting) {
    // Puts a new copy in place, so holders of the earlier bet keep theirs unchanged.
    info.Betting = std::make_shared<OnAirBettingInstance>(betting);
}

// Between two seasons the old one counts until a day before the first bets of the new one.
uint32_t OnAirTimes::GetRecordSeasonId(const ResponseOnAirGetInfo& info, DateTime now) {
    // Needs a season; the caller has to test for it.
    uint32_t season = info.Season->SeasonId;
    bool isAhead = info.CurrentDayId == 1 && now <= GetBettingStartTime(info);
    // On day 1 of season 5, up to the start of betting, this gives 4. Season 1 has none before it
    // and stays.
    return isAhead && season > 1 ? season - 1 : season;
}

uint32_t OnAirTimes::GetCurrentSeasonId(const ResponseOnAirGetInfo* info, DateTime now) {
    if (!info || !info->Season) return 0;
    const OnAirGameSeasonInstance& season = *info->Season;
    // With first bets at 19:00 on Friday, the new season counts from 19:00 on Thursday.
    bool isBefore = season.GetDayId(now) == 0 && now < GetBettingStartTime(*info).AddHours(-24);
    return season.SeasonId > 1 && isBefore ? season.SeasonId - 1 : season.SeasonId;
}

bool OnAirTimes::IsRealPvpHotTime() {
    const ClientPlayerInstance& player = *MyPlayer();
    bool isOpen = player.ContentOpen && player.ContentOpen->IsOpenContent(SystemContent::RealPvp) &&
                  player.IsOpenedContent(OpenContentType::RealPvp);
    if (!isOpen) return false;
    DateTime now = InfoManager::Now();
    // The schedule's dates bound the whole period and its times a window within each day, so the
    // time of day is compared apart. All ends are included.
    TimeSpan time(now.Hour(), now.Minute(), now.Second());
    return std::ranges::any_of(player.RealPvpHotTimeScheduleList, [&](const auto& schedule) {
        return schedule->StartDate <= now && now <= schedule->EndDate && schedule->StartTime <= time &&
               time <= schedule->EndTime;
    });
}

}  // namespace vyr
