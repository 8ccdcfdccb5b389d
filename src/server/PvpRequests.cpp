// Matches against stored squads of other players, and the seasons for which they count.
#include "data/load/InfoManager.h"
#include "data/tables/ConstantInfo.h"
#include "net/packets/BattlePackets.h"
#include "net/packets/PvpPackets.h"
#include "server/LocalServer.h"
#include "server/StageRewards.h"

namespace vyr {

namespace {

constexpr int32_t BotSchools = 8, PvpWinGold = 500;

// RealPvp is answered with the season that the account holds already. DailyMatch has a record of
// its own, and every other kind is answered with PvpSeason.
void GetInfo(Peer& peer, const RequestPvpGetInfo& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    ResponsePvpGetInfo answer;
    answer.ContentType = order.ContentType;
    answer.SeasonPvp = account.Season;
    if (order.ContentType != RankContentType::RealPvp) {
        // Called for its effect on the account, as the result is dropped. It has to come before
        // the pointers are read below.
        account.SeasonOf(order.ContentType, now);
        answer.SeasonPvp =
            order.ContentType == RankContentType::DailyMatch ? account.DailyMatchSeason : account.PvpSeason;
    }
    answer.SeasonPvp->SeasonId = order.SeasonId;
    peer.Answer(answer);
}

// All refusals come before the first change to the account, so an order that is turned down here
// costs no try and leaves no match entered.
void Start(Peer& peer, const RequestPvpMatchStart& order, LocalServer& server) {
    PlayerAccount& account = peer.Account();
    PlayerDailyInstance& daily = *account.Player->DailyProperty;
    if (order.SeasonId != SeasonBasicInstance::GetPvpSeasonId(RankContentType::Pvp, server.Now()))
        throw Refusal{ResultCode::PvpSeasonNotCurrent};
    if (!account.FindDeck(order.DeckType)) throw Refusal{ResultCode::NotFoundDeck};
    if (daily.PvpTryCount >= ConstantInfo::Pvp.MaxPvpTryCount)
        throw Refusal{ResultCode::PvpCanNotMorePlayToday};
    // Gives a school from 1 to 8: the id 19 leaves 3 when divided by 8 and so becomes 4. Only a
    // bot is made from it.
    int32_t school = static_cast<int32_t>(order.TargetId % BotSchools) + 1;
    auto target = order.IsBot ? PlayerAccount::MakeBot(school, server.Now())
                              : server.Accounts().Get(order.TargetId, server.Now());
    // Besides a missing account this turns down a match against oneself.
    if (!target || target->Player->Id == account.Player->Id) throw Refusal{ResultCode::PvpCanNotFindTarget};
    const auto* deck = target->Decks.Find(static_cast<uint8_t>(DeckType::Normal_1));
    if (!deck) throw Refusal{ResultCode::PvpCanNotFindTarget};
    daily.PvpTryCount++;
    account.EnteredMatch = BattleType::Pvp;
    // Clear takes the squad from here, since its order is not asked for one when the fans are
    // handed out.
    account.EnteredDeck = order.DeckType;

    ResponsePvpMatchStart answer;
    answer.TargetPlayerName = target->Player->Name;
    answer.TargetPlayerTotalExp = target->Player->TotalExp;
    answer.TargetDeck = *deck;
    answer.TargetUnits.Make();
    for (uint64_t unitId : (*deck)->UnitIds) {
        // Ids without a unit are left out, so this list can be shorter than the squad's UnitIds.
        // Unlike in a profile, the position here doesn't tell the place.
        if (const auto* unit = target->Units.Find(unitId)) answer.TargetUnits.push_back(*unit);
    }
    const auto* coach = target->Coaches.Find((*deck)->CoachId);
    answer.TargetCoach = coach ? *coach : nullptr;
    answer.StreakFactor = 1;
    peer.Answer(answer);
}

// The result comes unasked: first what it means for the season, then the rewards.
void Clear(Peer& peer, const RequestPvpMatchClear& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    // Comes before the season is checked, so a result that is refused for its season has still
    // gone through this call.
    account.LeaveMatch(BattleType::Pvp);
    if (order.SeasonId != SeasonBasicInstance::GetPvpSeasonId(RankContentType::Pvp, now))
        throw Refusal{ResultCode::PvpSeasonNotCurrent};
    const auto& rule = ConstantInfo::Pvp;
    SeasonPvpInstance& season = account.SeasonOf(RankContentType::Pvp, now);
    PlayerDailyInstance& daily = *account.Player->DailyProperty;
    // Taken from the score before the match. A win that lifts the player to TopPoint still counts
    // by the ordinary rule.
    bool isTop = season.PvpPoint >= rule.TopPoint;
    // The sign of a loss is set here, whichever way the table writes it: 10 and -10 both take 10
    // points away.
    int32_t points = order.IsWin ? (isTop ? rule.TopWinPoint : rule.WinPoint)
                                 : -std::abs(isTop ? rule.TopLosePoint : rule.LosePoint);
    ResponsePvpResult result;
    // Must be read before SetPvpPoint, or the old score that the result carries would be lost.
    // HighestPoint in turn is compared after it, with the new score.
    result.ExPoint = season.PvpPoint;
    season.SetPvpPoint(season.PvpPoint + points);
    season.HighestPoint = std::max(season.HighestPoint, season.PvpPoint);
    if (order.IsWin) daily.PvpRewardPoint += rule.WinPoint;
    result.DailyPvpRewardPoint = daily.PvpRewardPoint;
    result.SeasonPvp = account.PvpSeason;
    peer.Push(result);

    Grant grant(account, now);
    if (order.IsWin)
        grant.Give({GoodType::Property, static_cast<int32_t>(PropertyType::Gold), 0, PvpWinGold});
    // Passes no experience, so units gain only fans from these matches, and they do so after a
    // loss too.
    GiveUnitGains(grant, account, account.EnteredDeck, 0, order.AddUnitFanCoins);
    ResponseBattleReward reward;
    reward.BattleType = BattleType::Pvp;
    reward.Rewards = grant.Result();
    reward.PlayerDaily = account.Player->DailyProperty;
    peer.Push(reward);
}

}  // namespace

void AddPvpRequests(LocalServer& server) {
    server.On([&server](Peer& peer, const RequestPvpGetInfo& order) { GetInfo(peer, order, server.Now()); });
    server.On([&server](Peer& peer, const RequestPvpMatchStart& order) { Start(peer, order, server); });
    server.On([&server](Peer& peer, const RequestPvpMatchClear& order) { Clear(peer, order, server.Now()); });
}

}  // namespace vyr
