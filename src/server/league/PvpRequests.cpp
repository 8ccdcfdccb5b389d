// Matches against stored squads of other players.
#include "data/load/InfoManager.h"
#include "data/tables/ConstantInfo.h"
#include "match/rules/VyrBattleFunc.h"
#include "net/packets/PvpPackets.h"
#include "server/LocalServer.h"
#include "server/Overrides.h"
#include "server/league/Rankings.h"
#include "server/league/Rivals.h"
#include "server/match/MatchEnd.h"
#include "server/match/SquadCheck.h"

namespace vyr {

namespace {

// Runs a match against another player's stored squad in two steps, a start request and a result
// the client reports later. The start is held against the list of opponents that was offered to
// this account earlier, so that list has to be fetched first. What was entered (match type, deck,
// opponent) stays on the account between the two steps and is read again when the result comes.
// The result then moves season points and streak, leaves a record with the attacked player and
// pays the rewards.
void Start(Peer& peer, const RequestPvpMatchStart& order, LocalServer& server) {
    PlayerAccount& account = peer.Account();
    PlayerDailyInstance& daily = *account.Player->DailyProperty;
    if (order.SeasonId != SeasonBasicInstance::GetPvpSeasonId(RankContentType::Pvp, server.Now()))
        throw Refusal{ResultCode::PvpSeasonNotCurrent};
    SquadCheck::ToPlay(account, order.DeckType);
    if (daily.PvpTryCount >= server.Overrides().Get(OverrideConstType::MaxPvpTryCount, server.Now()))
        throw Refusal{ResultCode::PvpCanNotMorePlayToday};
    // Computer's players are listed under negative keys, so number 7 of the computer (-7) does not
    // pass for player 7.
    if (!std::ranges::count(account.Opponents, Rankings::KeyOf(order.TargetId, order.IsBot)))
        throw Refusal{ResultCode::PvpMatchTargetError};
    auto target = order.IsBot ? server.Rivals().Get(order.TargetId, server.Now())
                              : server.Accounts().FindOther(order.TargetId, server.Now());
    // Comparing with the player's own account keeps him from playing against himself.
    if (!target || target == server.Accounts().Get(account.Player->Id, server.Now()))
        throw Refusal{ResultCode::PvpCanNotFindTarget};
    const DeckInstance& deck = target->GetDefence();
    if (!VyrBattleFunc::HasFullCourt(deck)) throw Refusal{ResultCode::PvpCanNotFindTarget};
    // The refusals all stand above this line, so a start that is turned down costs no try.
    daily.PvpTryCount++;
    account.EnteredMatch = BattleType::Pvp;
    account.EnteredDeck = order.DeckType;
    // 0 stands for a computer's player, whose number would otherwise be looked up among the real
    // accounts in TellOpponent.
    account.EnteredOpponent = order.IsBot ? 0 : order.TargetId;
    account.Note(QuestInfo::QuestType::TryPvp);

    ResponsePvpMatchStart answer;
    answer.TargetPlayerName = target->Player->Name;
    answer.TargetPlayerTotalExp = target->Player->TotalExp;
    answer.TargetDeck = std::make_shared<DeckInstance>(deck);
    answer.TargetUnits.Make();
    for (uint64_t unitId : deck.UnitIds) {
        // Ids without a unit are skipped, so this list can be shorter than the deck's.
        if (const auto* unit = target->Units.Find(unitId)) answer.TargetUnits.push_back(*unit);
    }
    const auto* coach = target->Coaches.Find(deck.CoachId);
    answer.TargetCoach = coach ? *coach : nullptr;
    answer.StreakFactor = Rankings::GetStreakFactor(*account.Contests);
    peer.Answer(answer);
}

// Whoever was attacked hears of it.
void TellOpponent(LocalServer& server, const PlayerAccount& account, const RequestPvpMatchClear& order) {
    auto opponent = server.Accounts().FindOther(account.EnteredOpponent, server.Now());
    if (!opponent) return;
    auto record = std::make_shared<PvpRecordInstance>();
    record->AttackerName = account.Player->Name;
    if (const DeckInstance* squad = account.FindDeck(account.EnteredDeck))
        record->AttackerSchool = static_cast<uint8_t>(squad->School);
    // The record is kept from the defender's side: when the attacker wins 21 to 15, PlayerScore is
    // 15, AttackerScore 21 and WinTeam 1.
    record->PlayerScore = order.TargetTotalScore;
    record->AttackerScore = order.MyTotalScore;
    record->WinTeam = order.IsWin ? 1 : 2;
    opponent->Contests->NoteAttack(record);
}

// The result comes unasked: first what it means for the season, then the rewards.
void Clear(LocalServer& server, Peer& peer, const RequestPvpMatchClear& order) {
    PlayerAccount& account = peer.Account();
    DateTime now = server.Now();
    if (order.SeasonId != SeasonBasicInstance::GetPvpSeasonId(RankContentType::Pvp, now))
        throw Refusal{ResultCode::PvpSeasonNotCurrent};
    account.LeaveMatch(BattleType::Pvp);
    const auto& rule = ConstantInfo::Pvp;
    Rankings rankings(server);
    SeasonPvpInstance& season = *rankings.PvpSeason(account);
    // Sorts the division anew with each call, so the call before and the call after the change of
    // points can differ. 0 means no place.
    auto rankingOf = [&] {
        auto place = rankings.Find(RankContentType::Pvp, season.DivisionIndex, account.Player->Id, false);
        return place ? place->Ranking : 0;
    };
    // Taken from the points before this match, so a win that crosses TopPoint still counts by the
    // lower rule.
    bool isTop = season.PvpPoint >= rule.TopPoint;
    // The absolute value makes a defeat cost points whichever sign the table gives the number.
    int32_t points = order.IsWin ? (isTop ? rule.TopWinPoint : rule.WinPoint)
                                 : -std::abs(isTop ? rule.TopLosePoint : rule.LosePoint);
    ResponsePvpResult result;
    result.ExPoint = season.PvpPoint;
    result.ExRanking = rankingOf();
    season.SetPvpPoint(season.PvpPoint + points);
    season.HighestPoint = std::max(season.HighestPoint, season.PvpPoint);
    result.Ranking = rankingOf();
    int32_t& streak = account.Contests->Streak;
    // Wins count above 0 and defeats below. A win after three defeats goes from -3 to 1, and a
    // defeat after that to -1.
    streak = order.IsWin ? std::max(streak, 0) + 1 : std::min(streak, 0) - 1;
    result.DailyPvpRewardPoint =
        account.AddDailyPoints(RankContentType::Pvp, order.IsWin ? rule.WinPoint : 0, now);
    result.SeasonPvp = account.PvpSeason;
    peer.Push(result);
    TellOpponent(server, account, order);

    // SettleMatch fills the grant and PushReward sends it, so the two cannot change places.
    Grant grant(account, now);
    SettleMatch(grant, account,
                {.Type = BattleType::Pvp,
                 .IsWin = order.IsWin,
                 .SkillCounters = order.TotalSkillCounter,
                 .UnitFans = order.AddUnitFanCoins});
    PushReward(peer, BattleType::Pvp, grant);
}

}  // namespace

// The handlers keep a reference to the server, which therefore has to outlive them.
void AddPvpRequests(LocalServer& server) {
    server.On([&server](Peer& peer, const RequestPvpMatchStart& order) { Start(peer, order, server); });
    server.On([&server](Peer& peer, const RequestPvpMatchClear& order) { Clear(server, peer, order); });
}

}  // namespace vyr
