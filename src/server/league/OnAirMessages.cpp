// What games are told of the broadcast league. How a game ends is no secret from its beginning on.
#include "net/web/OnAirMessages.h"
#include "net/packets/OnAirPackets.h"
#include "server/LocalServer.h"
#include "server/league/OnAirLeague.h"
#include "server/WebService.h"

namespace vyr {

namespace {

// Day 0 is the last one of the season before.
OnAirLeague::Day FindDay(const OnAirLeague& league, uint32_t seasonId, int32_t day) {
    // The season is taken as it is given: for day 0 the caller must already name the earlier one.
    // Season 2 with day 0 means the last day of season 2.
    return {seasonId, day == 0 ? league.GetSeasonDays() : day};
}

// Of today; a WebRefusal tells why not.
const OnAirLeague::Game& FindGame(OnAirLeague& league, uint32_t seasonId, uint32_t gameId, DateTime now) {
    // As soon as all games of an evening are over, GetToday moves on to the next ones. The ids of
    // the evening before are then not found, or their season no longer fits.
    OnAirLeague::Day today = league.GetToday(now);
    if (seasonId != today.SeasonId) throw WebRefusal{WebPacketResult::OnAirSeasonNotSame};
    for (const OnAirLeague::Game& game : league.GetGames(today)) {
        if (game.Info.GameId == gameId) return game;
    }
    throw WebRefusal{WebPacketResult::OnAirGameNotFound};
}

ResponseOnAirGetInfo GetInfo(OnAirLeague& league, const PlayerAccount& account, DateTime now) {
    OnAirLeague::Day today = league.GetToday(now);
    ResponseOnAirGetInfo answer;
    answer.Season = std::make_shared<OnAirGameSeasonInstance>(league.GetSeason(today.SeasonId));
    // The first season has none before it, and GetSeason cannot reckon with id 0.
    if (today.SeasonId > 1)
        answer.ExSeason = std::make_shared<OnAirGameSeasonInstance>(league.GetSeason(today.SeasonId - 1));
    answer.CurrentDayId = today.Id;
    answer.Games.Make();
    for (const OnAirLeague::Game& game : league.GetGames(today))
        answer.Games.push_back(std::make_shared<OnAirGameLeagueInstance>(game.Info));
    answer.Betting = account.Cheers->Bet;
    return answer;
}

WebResponseOnAirGetPlayData GetPlayData(OnAirLeague& league, const WebRequestOnAirGetPlayData& message,
                                        DateTime now) {
    const OnAirLeague::Game& game = FindGame(league, message.CurrentSeasonId, message.GameId, now);
    OnAirLeague::Day today = league.GetToday(now);
    DateTime start = league.GetSeason(today.SeasonId).GetGameStartDateTime(today.Id);
    if (!message.ForTest && now < start) throw WebRefusal{WebPacketResult::OnAirGameIsNotStartedYet};
    // Games of one evening differ in length, so this one may be over while a longer one still
    // keeps the day from moving on. The last second itself is still allowed. ForTest lifts both
    // limits.
    if (!message.ForTest && start.AddSeconds(game.Info.PlayTime) < now)
        throw WebRefusal{WebPacketResult::OnAirGameIsEnded};
    WebResponseOnAirGetPlayData answer;
    answer.Data.Make().assign(game.Notices.begin(), game.Notices.end());
    return answer;
}

// The last day of this season that is over; 0: none.
OnAirLeague::Day GetLastDay(OnAirLeague& league, uint32_t seasonId, DateTime now) {
    OnAirLeague::Day today = league.GetToday(now);
    if (seasonId > today.SeasonId) throw WebRefusal{WebPacketResult::OnAirGameNoRecord};
    // On day 5 the records reach to day 4, even if some of today's games are over already. On day
    // 1 this gives day 0, and the records are empty. For an earlier season all its days count.
    return {seasonId, seasonId < today.SeasonId ? league.GetSeasonDays() : today.Id - 1};
}

template <class Record>
List<std::shared_ptr<Record>> Share(const std::vector<Record>& records) {
    List<std::shared_ptr<Record>> shared(Present);
    // Each record is copied, so the answer does not point into the kept games.
    for (const Record& record : records) shared.push_back(std::make_shared<Record>(record));
    return shared;
}

WebResponseOnAirGetDayResult GetDayResult(OnAirLeague& league, const WebRequestOnAirGetDayResult& message,
                                          DateTime now) {
    OnAirLeague::Day day = FindDay(league, message.SeasonId, message.DayId);
    if (now < league.GetSeason(day.SeasonId).GetGameStartDateTime(day.Id))
        throw WebRefusal{WebPacketResult::OnAirGameIsNotStartedYet};
    WebResponseOnAirGetDayResult answer;
    answer.GameResults.Make();
    for (const OnAirLeague::Game& game : league.GetGames(day))
        answer.GameResults.push_back(std::make_shared<OnAirGameResult>(game.Result));
    // The time check above lets a day past the season's end through once its hour has come, but
    // such a day has no games.
    if (answer.GameResults.empty()) throw WebRefusal{WebPacketResult::OnAirGameNotFound};
    return answer;
}

// How a school has done against the other one in this season and the last, and its latest matches.
std::shared_ptr<OnAirGameSeasonMatchRecord> GetMatchRecord(OnAirLeague& league, const OnAirLeague::Day& last,
                                                           int32_t school, int32_t rival) {
    constexpr size_t shownMatches = 5;
    auto record = std::make_shared<OnAirGameSeasonMatchRecord>();
    record->School = school;
    auto add = [&](const OnAirLeague::Game& game, bool isThisSeason) {
        const OnAirGameResult& result = game.Result;
        bool isFirst = result.School_1 == school;
        // Each game of a day comes through here, and most of them are played by other schools.
        if (!isFirst && result.School_2 != school) return;
        int32_t other = isFirst ? result.School_2 : result.School_1;
        int32_t sets = isFirst ? result.SetScore_1 : result.SetScore_2,
                lostSets = isFirst ? result.SetScore_2 : result.SetScore_1;
        if (isThisSeason) {
            record->TotalScore += game.TotalScores[isFirst ? 0 : 1];
            record->TotalSet += sets + lostSets;
            // Days are walked forwards, so dropping the front beyond five leaves the latest
            // matches, the oldest of them first. Sets are turned to the school's view: a guest
            // that loses 2 to 1 is listed with 1 and 2.
            record->LatestMatchList.push_back({result.GameId, other, sets, lostSets});
            if (record->LatestMatchList.size() > shownMatches)
                record->LatestMatchList.erase(record->LatestMatchList.begin());
        }
        // The comparison adds 1 for a win and 0 otherwise, to the counter of the season at hand.
        if (other == rival) (isThisSeason ? record->CurrentSeasonWin : record->LastSeasonWin) += sets > lostSets;
    };
    // In season 1 this starts with season 0, for which GetGames returns no games, so the wins of
    // the last season stay 0.
    for (uint32_t season = last.SeasonId - 1; season <= last.SeasonId; season++) {
        bool isThisSeason = season == last.SeasonId;
        // The last season counts in full, this one up to the last finished day. With 14 days and
        // season 2 at day 3, that is 14 days and then 3. Days not yet kept are simulated on the
        // way.
        for (int32_t day = 1; day <= (isThisSeason ? last.Id : league.GetSeasonDays()); day++) {
            for (const OnAirLeague::Game& game : league.GetGames({season, day})) add(game, isThisSeason);
        }
    }
    return record;
}

}  // namespace

void AddOnAirMessages(LocalServer& server, WebService& web) {
    // The handlers outlive this function. What they capture by reference is the server and its
    // league, not the local name, so both must live as long as requests are answered.
    OnAirLeague& league = server.League();
    server.On([&](Peer& peer, const RequestOnAirGetInfo&) {
        peer.Answer(GetInfo(league, peer.Account(), server.Now()));
    });
    web.On([&](uint32_t, const WebRequestOnAirGetPlayData& message) {
        return GetPlayData(league, message, server.Now());
    });
    web.On([&](uint32_t, const WebRequestOnAirGetSeasonUnitRecords& message) {
        OnAirLeague::Day last = GetLastDay(league, message.SeasonId, server.Now());
        // The day goes along with the records, so that the game knows how far they reach. It has
        // to fit into a uint8_t.
        return WebResponseOnAirGetSeasonUnitRecords{static_cast<uint8_t>(last.Id),
                                                    Share(league.GetUnitRecords(last))};
    });
    web.On([&](uint32_t, const WebRequestOnAirGetSeasonSchoolRecords& message) {
        OnAirLeague::Day last = GetLastDay(league, message.SeasonId, server.Now());
        return WebResponseOnAirGetSeasonSchoolRecords{static_cast<uint8_t>(last.Id),
                                                      Share(league.GetSchoolRecords(last))};
    });
    web.On([&](uint32_t, const WebRequestOnAirGetSeasonMatchRecords& message) {
        OnAirLeague::Day last = GetLastDay(league, message.CurrentSeasonId, server.Now());
        // The same matches twice, once from the side of each school: the wins, scores and latest
        // matches differ.
        return WebResponseOnAirGetSeasonMatchRecords{
            GetMatchRecord(league, last, message.School_1, message.School_2),
            GetMatchRecord(league, last, message.School_2, message.School_1)};
    });
    web.On([&](uint32_t, const WebRequestOnAirGetDayResult& message) {
        return GetDayResult(league, message, server.Now());
    });
    web.On([&](uint32_t, const WebRequestOnAirGetDayMatchUnits& message) {
        // FindGame knows only today's games, so the line-ups of earlier days are refused, though
        // their results can still be had through GetDayResult.
        const OnAirLeague::Game& game = FindGame(league, message.SeasonId, message.GameId, server.Now());
        return WebResponseOnAirGetDayMatchUnits{Share(game.Units), Share(game.Coaches)};
    });
}

}  // namespace vyr
