// Bets on the league's main game, and the sale of its units.
#include "data/tables/ClientConstantInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/VyrLeagueBettingInfo.h"
#include "data/tables/VyrTvUnitSellPriceInfo.h"
#include "net/packets/OnAirPackets.h"
#include "server/LocalServer.h"
#include "server/league/Cheers.h"
#include "server/league/OnAirLeague.h"
#include "server/league/TvUnitGrowth.h"

namespace vyr {

namespace {

using Bet = OnAirBettingInstance;
using Day = OnAirLeague::Day;

// ---- bets ----

// Of the day's main game.
const OnAirLeague::Game& FindMainGame(OnAirLeague& league, uint32_t seasonId, uint8_t dayId) {
    // A day that nobody has asked for yet is played here first. Season 0 or a day past the
    // season's end has no games and is refused.
    Day day{seasonId, dayId == 0 ? league.GetSeasonDays() : dayId};  // 0: the last one of that season
    const OnAirLeague::Games& games = league.GetGames(day);
    if (games.empty()) throw Refusal{ResultCode::OnAirBettingDayIdError};
    return games.front();
}

// Those of others, who have a feeling for who wins, and the player's own.
std::array<int32_t, 2> CountBets(const OnAirLeague::Game& game, const Bet& bet, bool isOnIt) {
    // The product wraps at 32 bits and its upper half is the mood, the same for a game at each
    // request, so the ratio shown and the one paid rest on the same crowd. Game 10101 gives 49892,
    // hence 792 bets and a share of 66 per cent: 522 for the first team, 270 for the second.
    uint32_t mood = game.Info.GameId * 2654435761u >> 16;
    int32_t all = 400 + static_cast<int32_t>(mood % 500), share = 30 + static_cast<int32_t>(mood % 41);
    // The second team gets what is left, so that rounding loses no bet.
    std::array<int32_t, 2> counts{all * share / 100, all - all * share / 100};
    // Without bets SelectTeam may name no team, and the index would lie outside of the array.
    if (isOnIt && bet.BettingCount > 0) counts[bet.SelectTeam - 1u] += bet.BettingCount;
    return counts;
}

bool IsOn(const Bet& bet, uint32_t seasonId, uint8_t dayId) {
    return bet.BettingCount > 0 && bet.SeasonId == seasonId && bet.DayId == dayId;
}

// For each bet its prize, and goods for all of them.
void GiveGains(OnAirLeague& league, Grant& grant, const Bet& bet) {
    // Does not look whether the game is over: the callers see to that. They must also replace the
    // bet afterwards, or it would pay twice.
    const OnAirLeague::Game& game = FindMainGame(league, bet.SeasonId, bet.DayId);
    std::array<int32_t, 2> bets = CountBets(game, bet, true);
    // There is no draw here: equal sets count as a win of the second team.
    int32_t winner = game.Result.SetScore_1 > game.Result.SetScore_2 ? 1 : 2;
    bool isWon = bet.SelectTeam == winner;
    // In ten-thousandths, the player's own bets included. With 522 and 270 from others and 3 own
    // bets on the first team: 525 * 10000 / 795 = 6603. Others place at least 400, so the sum is
    // not zero.
    int32_t betRatio = bets[bet.SelectTeam - 1u] * 10000 / (bets[0] + bets[1]);

    const VyrLeagueBettingInfo& info = InfoManager::VyrLeagueBettingInfo();
    int32_t prize = VyrLeagueBettingInfo::GetPrize(isWon ? info.WinRates : info.LoseRates, betRatio);
    // The prize is a percentage, rounded down for one bet before it is multiplied. At a price of 5
    // and a prize of 150 one bet brings 7, and three bring 21, not 22.
    int32_t gold = info.BettingPrice * prize / 100 * bet.BettingCount;
    grant.Give({GoodType::Property, static_cast<int32_t>(PropertyType::BettingGold), 0, gold});
    const auto* goods = (isWon ? info.WinRewards : info.LoseRewards).Find(bet.BettingCount);
    if (goods) grant.GiveAll(goods->Rewards);
}

void AskForBet(OnAirLeague& league, Peer& peer, const RequestOnAirBettingAsk& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    Day today = league.GetToday(now);
    if (order.SeasonId != today.SeasonId) throw Refusal{ResultCode::OnAirBettingSeasonIdError};
    if (order.DayId != today.Id) throw Refusal{ResultCode::OnAirBettingDayIdError};
    const auto& times = ClientConstantInfo::OnAir;
    DateTime start = league.GetSeason(today.SeasonId).GetGameStartDateTime(today.Id);
    // Both ends are excluded. With 60 and 5 minutes and a start at 20:00, bets are taken after
    // 19:00 and before 19:55.
    if (now <= start.AddMinutes(-times.OnAirBettingMinutes) ||
        start.AddMinutes(-times.OnAirBettingLockMinutes) <= now)
        throw Refusal{ResultCode::OnAirNotBettingTime};
    if (order.GameId != FindMainGame(league, order.SeasonId, order.DayId).Info.GameId)
        throw Refusal{ResultCode::OnAirBettingNoData};

    Bet& bet = *account.Cheers->Bet;
    bool hasBet = IsOn(bet, order.SeasonId, order.DayId);
    // More bets may follow on the same team, but not on the other one. CountBets and GiveGains use
    // the team as an index, so its range has to be settled here.
    if (order.SelectTeam < 1 || order.SelectTeam > 2 || (hasBet && bet.SelectTeam != order.SelectTeam))
        throw Refusal{ResultCode::OnAirBettingTeamError};
    const VyrLeagueBettingInfo& info = InfoManager::VyrLeagueBettingInfo();
    // With 3 bets placed and 2 more ordered, 5 is held against the limit. The sum is stored in a
    // uint8_t below, so the table's limit must not exceed 255.
    int32_t count = order.AddBettingCount + (hasBet ? bet.BettingCount : 0);
    if (order.AddBettingCount < 1 || count > info.MaxBettingCount)
        throw Refusal{ResultCode::OnAirCanNotBettingMore};
    Grant grant(account, now);
    grant.Pay(PropertyType::BettingGold, info.BettingPrice * order.AddBettingCount);
    // An account keeps one bet, so an older one has to be settled before Set writes over it. Its
    // gains go into the same grant, and so into the answer to the new bet.
    if (!hasBet && bet.BettingCount > 0) GiveGains(league, grant, bet);  // nobody has fetched them
    bet.Set(order.SeasonId, order.DayId, order.SelectTeam, static_cast<uint8_t>(count));
    account.Note(QuestInfo::QuestType::TryVyrTvCheer);

    ResponseOnAirBettingAsk answer;
    answer.Betting = account.Cheers->Bet;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

void TakeGains(OnAirLeague& league, Peer& peer, const RequestOnAirBettingTakeReward& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    std::shared_ptr<Bet> bet = account.Cheers->Bet;
    if (!IsOn(*bet, order.SeasonId, order.DayId)) throw Refusal{ResultCode::OnAirBettingNoData};
    const OnAirLeague::Game& game = FindMainGame(league, order.SeasonId, order.DayId);
    DateTime start = league.GetSeason(order.SeasonId).GetGameStartDateTime(order.DayId);
    if (now < start.AddSeconds(game.Info.PlayTime)) throw Refusal{ResultCode::OnAirBettingGameNotFinish};

    ResponseOnAirBettingTakeReward answer;
    answer.School_1 = game.Result.School_1;
    answer.School_2 = game.Result.School_2;
    answer.SetScore_1 = static_cast<uint8_t>(game.Result.SetScore_1);
    answer.SetScore_2 = static_cast<uint8_t>(game.Result.SetScore_2);
    answer.FinalScore_1 = static_cast<uint8_t>(game.Result.FinalSetScore_1);
    answer.FinalScore_2 = static_cast<uint8_t>(game.Result.FinalSetScore_2);
    std::array<int32_t, 2> bets = CountBets(game, *bet, true);
    answer.Betting_1 = bets[0];
    answer.Betting_2 = bets[1];
    Grant grant(account, now);
    GiveGains(league, grant, *bet);
    answer.Rewards = grant.Result();
    // An empty bet takes the place of the paid one, so that a repeated order fails at IsOn and is
    // not paid again.
    answer.Betting = account.Cheers->Bet = std::make_shared<Bet>();
    peer.Answer(answer);
}

// ---- units ----

void SellUnit(OnAirLeague& league, Peer& peer, const RequestOnAirTvUnitSell& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    const auto* unit = account.Units.Find(order.UnitId);
    if (!unit || !(*unit)->IsKnown() || (*unit)->Info->Type != UnitType::VyrTV || !account.IsFree(**unit))
        throw Refusal{ResultCode::NotFoundUnit};
    int32_t classId = (*unit)->ClassId(), level = GetTvUnitLevel(league, classId, now);
    // The price depends on the level at this moment. An order that names another level is refused,
    // so nobody sells at a price that he did not expect.
    if (order.UnitTvLevel != level) throw Refusal{ResultCode::OnAirTvUnitLevelError};
    Grant grant(account, now);
    grant.Give(VyrTvUnitSellPriceInfo::GetVyrTvUnitSellPrice(classId, level));
    grant.Tell(account.MakeStranger(order.UnitId));
    ResponseOnAirTvUnitSell answer;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

}  // namespace

void AddCheerRequests(LocalServer& server) {
    OnAirLeague& league = server.League();
    server.On([&league](Peer& peer, const RequestOnAirBettingGetRate& order, DateTime now) {
        // Past seasons may be asked for, later ones not. Season 0 passes here, and FindMainGame
        // refuses it.
        if (order.SeasonId > league.GetToday(now).SeasonId)
            throw Refusal{ResultCode::OnAirBettingSeasonIdError};
        const OnAirLeague::Game& game = FindMainGame(league, order.SeasonId, order.DayId);
        const Bet& bet = *peer.Account().Cheers->Bet;
        std::array<int32_t, 2> counts = CountBets(game, bet, IsOn(bet, order.SeasonId, order.DayId));
        ResponseOnAirBettingGetRate answer;
        answer.BettingCnt_1 = counts[0];
        answer.BettingCnt_2 = counts[1];
        peer.Answer(answer);
    });
    server.On([&league](Peer& peer, const RequestOnAirBettingAsk& order, DateTime now) {
        AskForBet(league, peer, order, now);
    });
    server.On([&league](Peer& peer, const RequestOnAirBettingTakeReward& order, DateTime now) {
        TakeGains(league, peer, order, now);
    });
    server.On([&league](Peer& peer, const RequestOnAirGetTvUnitStats&, DateTime now) {
        peer.PushPages(GetTvUnitStats(league, now), [](auto page, bool isLast) {
            ResponseOnAirGetTvUnitStats stats;
            stats.IsEndPage = isLast;
            stats.TvUnitStats = std::move(page);
            return stats;
        });
    });
    server.On([&league](Peer& peer, const RequestOnAirTvUnitSell& order, DateTime now) {
        SellUnit(league, peer, order, now);
    });
}

}  // namespace vyr
