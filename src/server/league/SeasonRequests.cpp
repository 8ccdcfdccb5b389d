// What the ranked contents bring beside their matches: seasons, rewards of the day, coins, and how the squad
// at home has done against others.
#include "data/tables/ConstantInfo.h"
#include "data/tables/DailyMatchInfo.h"
#include "data/tables/PvpGradeInfo.h"
#include "match/rules/VyrBattleFunc.h"
#include "match/rules/VyrBattlePlay.h"
#include "net/packets/PvpPackets.h"
#include "server/LocalServer.h"
#include "server/clan/Neighbours.h"
#include "server/league/Rankings.h"
#include "server/league/Rivals.h"

namespace vyr {

namespace {

using Deeds = QuestInfo::QuestType;

// ---- seasons ----

void GetInfo(LocalServer& server, Peer& peer, const RequestPvpGetInfo& order) {
    // Tells the current season and, if an ended one still has its reward waiting, the id of that
    // one. TakeSeasonReward accepts only this same id.
    PlayerAccount& account = peer.Account();
    ResponsePvpGetInfo answer;
    answer.ContentType = order.ContentType;
    answer.SeasonPvp = Rankings(server).SeasonOf(account, order.ContentType);
    const auto* ended = account.Contests->EndedSeasons.Find(static_cast<uint8_t>(order.ContentType.Get()));
    if (ended && !(*ended)->IsRewarded) answer.RewardSeasonId = (*ended)->SeasonId;
    peer.Answer(answer);
}

void TakeSeasonReward(Peer& peer, const RequestPvpGetReward& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    // One ended season is looked up for each content; none at all, or another id than the player
    // names, is refused alike.
    const auto* ended = account.Contests->EndedSeasons.Find(static_cast<uint8_t>(order.ContentType.Get()));
    if (!ended || (*ended)->SeasonId != order.RewardSeasonId) throw Refusal{ResultCode::PvpSeasonError};
    EndedSeason& season = **ended;
    if (season.IsRewarded) throw Refusal{ResultCode::PvpYetGetReward};
    // Set on the stored season itself, not on a copy, so that a second request ends at the check
    // above.
    season.IsRewarded = true;
    Grant grant(account, now);
    grant.GiveAll(Rankings::GetRewards(season, order.ContentType));
    ResponsePvpGetReward answer;
    answer.ContentType = order.ContentType;
    answer.RewardSeasonId = season.SeasonId;
    answer.RewardSeasonPoint = season.Point;
    answer.RewardSeasonRanking = season.Ranking;
    answer.RewardSeasonTierIndex = season.TierIndex;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

// ---- the day ----

// The daily match names the step that is next, the other content how many there will be.
void TakeDailyReward(LocalServer& server, Peer& peer, const RequestPvpTakeDailyReward& order) {
    PlayerAccount& account = peer.Account();
    bool isDailyMatch = order.ContentType == RankContentType::DailyMatch;
    // Other contents have no steps of the day here.
    if (!isDailyMatch && order.ContentType != RankContentType::Pvp) throw Refusal{ResultCode::PvpSeasonError};
    const SeasonBasicInstance& season = *Rankings(server).SeasonOf(account, order.ContentType);
    // Steps belong to a season. A request that was made before the change to a new one must not
    // take from the new one.
    if (order.SeasonId != season.SeasonId) throw Refusal{ResultCode::PvpSeasonNotCurrent};
    const PvpInfo& info = *InfoManager::PvpInfos().At(SeasonBasicInstance::GetPvpClassId(season.SeasonId));
    // The daily match has the same steps for everybody, the other content those of the player's
    // tier.
    const std::vector<PvpInfo::RewardStep>& steps =
        isDailyMatch ? InfoManager::DailyMatchInfo().RewardSteps
                     : info.GetTierData(season.TierIndex)->DailyReward.RewardSteps;

    PlayerDailyInstance& day = *account.Player->DailyProperty;
    // Steps are counted from 1 and 0 means none taken, so step n stands at index n - 1.
    size_t taken = day.GetPvpRewardStep(order.ContentType);
    size_t next = isDailyMatch ? order.NextPvpReward + 1u : order.NextPvpReward;
    // With 1 step taken, the daily match must send 1, which makes next 2. The other content may
    // send 3 and gets steps 2 and 3 together. A step that was taken before, or lies beyond the
    // end, is refused in both.
    bool isStep = next > taken && next <= steps.size() && (!isDailyMatch || next == taken + 1);
    if (!isStep)
        throw Refusal{isDailyMatch ? ResultCode::DailyMatchRewardStepError
                                   : ResultCode::PvpSeasonRewardStepError};
    // Only the highest step asked for is compared with the points. Those below it are paid along
    // with it, which relies on steps that rise in NeedPoint.
    if (day.GetPvpRewardPoint(order.ContentType) < steps[next - 1].NeedPoint)
        throw Refusal{isDailyMatch ? ResultCode::DailyMatchRewardPointError
                                   : ResultCode::PvpSeasonNotEnoughDailyPoint};
    // Has to come before the loop below, which raises taken up to next and would leave a
    // difference of 0.
    account.Note(isDailyMatch ? Deeds::TakeDailyMatchDailyReward : Deeds::TakePvpDailyReward, 0,
                 static_cast<int32_t>(next - taken));
    Grant grant(account, server.Now());
    for (; taken < next; taken++) grant.Give(steps[taken].Reward);
    // Stores the highest step paid, from which the next request starts.
    day.SetPvpRewardStep(order.ContentType, static_cast<uint8_t>(next));
    ResponsePvpTakeDailyReward answer;
    answer.PvpReward = static_cast<uint8_t>(next);
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

void TakeCoins(LocalServer& server, Peer& peer, const RequestPvpTakeCoolTimeReward&) {
    PlayerAccount& account = peer.Account();
    PropertyInstance& property = *account.Player->Property;
    // Comes before the count is read, so that the check and the payment both go by the state of
    // this moment.
    property.UpdatePvpCoolTimeDate(server.Now(), Rankings(server).PvpSeason(account)->PvpPoint);
    if (property.PvpCoinStackCount < 1) throw Refusal{ResultCode::PvpCoinNoStack};
    const PvpGradeInfo::CoolTimeRewardData& rule = *InfoManager::PvpGradeInfo().CoolTimeReward;
    Grant grant(account, server.Now());
    // The whole stack is paid in one go and set to 0 in the same expression, so that it can't be
    // paid twice.
    grant.Give(
        {rule.RewardType, rule.RewardValue, rule.RewardValue2, std::exchange(property.PvpCoinStackCount, 0)});
    account.Note(Deeds::TakePvpCoolTimeReward);
    // The answer carries only the rewards, so the date of the coins goes out in a packet of its
    // own before it.
    ResponsePvpStackCoinInfo stack;
    stack.PvpCoinCoolTimeDate = property.PvpCoinCoolTimeDate;
    peer.Push(stack);
    ResponsePvpTakeCoolTimeReward answer;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

// ---- the squad at home ----

VyrBattlePlay::Squad SquadOf(const PlayerAccount& account, const DeckInstance& deck) {
    return {*account.Player, account.Units, account.Coaches, deck, 0, nullptr};
}

std::shared_ptr<PvpRecordInstance> PlayAttack(const PlayerAccount& attacker, const PlayerAccount& defender,
                                              DateTime now) {
    // The number for the match comes from the attacker and the day: id 42 on day 100 gives 142. It
    // stays the same for this attacker all day.
    VyrBattlePlay match(static_cast<int32_t>(attacker.Player->Id) + now.DayOfYear());
    // Both sides play with their defence decks. The attacker is the first side, so score 0 is his
    // and score 1 the player's, and TellAttacks looks for team 2 as the winner.
    match.SetPvp(SquadOf(attacker, attacker.GetDefence()), nullptr, SquadOf(defender, defender.GetDefence()),
                 now);
    match.SimulateImmediately();
    auto record = std::make_shared<PvpRecordInstance>();
    record->AttackerName = attacker.Player->Name;
    record->AttackerSchool = static_cast<uint8_t>(attacker.GetDefence().School);
    record->AttackerScore = match.TotalScores()[0];
    record->PlayerScore = match.TotalScores()[1];
    record->WinTeam = match.WinTeam();
    return record;
}

// While a player is away, others try their luck; not before he was there for the first time.
void PlayAttacks(LocalServer& server, PlayerAccount& account) {
    constexpr double hoursBetween = 5;
    constexpr int32_t mostAtOnce = 3;
    Contests& contests = *account.Contests;
    DateTime now = server.Now(), last = contests.AttackDate;
    // The first call only starts the clock, so that nobody finds attacks from before he came.
    if (last == DateTime()) {
        contests.AttackDate = now;
        return;
    }
    // One attack for each full 5 hours, 3 at most: 12 hours give 2, and a month gives 3. The limit
    // is applied before the cast, so that a long absence still fits.
    auto count = static_cast<int32_t>(std::min<double>((now - last).TotalHours() / hoursBetween, mostAtOnce));
    // The date stays as it is here, so that short visits don't keep putting off the next attack.
    if (count < 1) return;
    // Hours left over are dropped: after 12 hours with 2 attacks the next 5 are counted from now.
    // The same goes for time in which the player had no full court.
    contests.AttackDate = now;
    auto canPlay = [](const PlayerAccount& one) { return VyrBattleFunc::HasFullCourt(one.GetDefence()); };
    if (!canPlay(account)) return;
    // The second argument changes from hour to hour: day 100 at 13 o'clock gives 2413.
    for (const auto& other : Rankings(server).FindOpponents(account, now.DayOfYear() * 24 + now.Hour())) {
        // Real players attack by themselves.
        if (!other->IsBot && !Neighbours::IsOne(server.Accounts(), other->PlayerId)) continue;
        // Bots live in Rivals, neighbours among the accounts, so each is looked up in his own
        // place.
        auto attacker = other->IsBot ? server.Rivals().Get(other->PlayerId, now)
                                     : server.Accounts().FindOther(other->PlayerId, now);
        // Who is skipped doesn't use up an attack; the next opponent gets his turn. If the
        // opponents run out, fewer attacks are played than were due.
        if (!attacker || !canPlay(*attacker)) continue;
        contests.NoteAttack(PlayAttack(*attacker, account, now));
        if (--count < 1) return;
    }
}

void TellAttacks(LocalServer& server, Peer& peer, const RequestPvpGetDefRecord&) {
    constexpr int32_t coinsOfDefence = 5;
    PlayerAccount& account = peer.Account();
    Rankings(server).PvpSeason(account);
    // Attacks are played only now, when the player asks, and then told together with those that
    // were already waiting.
    PlayAttacks(server, account);
    Contests& contests = *account.Contests;
    ResponsePvpGetDefRecord answer;
    if (contests.Attacks.empty()) return peer.Answer(answer);
    Grant grant(account, server.Now());
    for (const auto& record : contests.Attacks) {
        constexpr uint8_t defender = 2;
        // Lost defences, and those won beyond the daily limit, are still told but bring nothing.
        bool isPaid =
            record->WinTeam == defender && contests.PaidDefences < ConstantInfo::Pvp.MaxDailyDefRewardCount;
        if (!isPaid) continue;
        contests.PaidDefences++;
        auto give = [&](PropertyType type, int32_t sum) {
            grant.Give({GoodType::Property, static_cast<int32_t>(type), 0, sum});
        };
        give(PropertyType::Gold, ConstantInfo::Pvp.DefRewardGold);
        give(PropertyType::PvpCoin, coinsOfDefence);
    }
    // Hands the records over and leaves an empty list behind, so that each is told and paid once.
    answer.PvpRecords = std::exchange(contests.Attacks, List<std::shared_ptr<PvpRecordInstance>>(Present));
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

void ChangeOpponents(Peer& peer, const RequestPvpForceChangeTargets&, DateTime now) {
    // Picks no new opponents itself: it takes the rubies, then clears the date of the present
    // ones. The payment comes first, so that a refused one leaves them as they are.
    Grant grant(peer.Account(), now);
    grant.Pay(PropertyType::RubyCommon, ConstantInfo::Pvp.ChangeTargetRuby);
    peer.Account().Contests->OpponentDate = DateTime();
    ResponsePvpForceChangeTargets answer;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

}  // namespace

// Connects the requests of this area with their handlers. Those that need the server are wrapped
// by the lambda, which finds the type of the request from the handler's signature; the other two
// fit server.On as they are. The wrapper copies the handler's pointer, since the parameter is gone
// by the time a request comes.
void AddSeasonRequests(LocalServer& server) {
    auto on = [&server]<class Order>(void (*handle)(LocalServer&, Peer&, const Order&)) {
        server.On([&server, handle](Peer& peer, const Order& order) { handle(server, peer, order); });
    };
    on(&GetInfo);
    on(&TakeDailyReward);
    on(&TakeCoins);
    on(&TellAttacks);
    server.On(TakeSeasonReward);
    server.On(ChangeOpponents);
}

}  // namespace vyr
