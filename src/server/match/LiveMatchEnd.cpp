/*
 * Settles a finished live battle for one player at a time. EndFor sums up the battle for a team,
 * and SettleLiveMatch books that summary to an account. For a RealPvp match the season moves
 * first, and its result keeps the standing before and after, since step rewards and box depend on
 * the standing before the match. The player may be gone by then: the peer is null, the pushes fall
 * away, and the account is changed all the same.
 */
#include "server/match/LiveMatchEnd.h"

#include "core/common/CommonDataTypeExtension.h"
#include "data/load/InfoManager.h"
#include "data/tables/RealPvpInfo.h"
#include "net/packets/RealPvpPackets.h"
#include "server/LocalServer.h"
#include "server/Schedules.h"
#include "server/account/Missions.h"
#include "server/league/Rankings.h"
#include "server/league/TimeBoxes.h"
#include "server/match/MatchEnd.h"

namespace vyr {

namespace {

// Each win is one point of the tier; above the last one there is the league, which also counts what is lost.
void CountMatch(SeasonRealPvpInstance& season, const RealPvpInfo& info, bool isWinner) {
    const RealPvpInfo::LeagueData& league = info.League;
    if (season.TierIndex > info.FinalTier->TierIndex) {
        // Judged by the points before this match, so the one that reaches TopPoint still counts by
        // the ordinary league values.
        bool isTop = season.PvpPoint >= league.TopPoint;
        int32_t won = isTop ? league.TopWinPoint : league.WinPoint;
        int32_t lost = isTop ? league.TopLosePoint : league.LosePoint;
        return season.SetPvpPoint(season.PvpPoint + (isWinner ? won : -std::abs(lost)));
    }
    // The order matters: a defeat returns before the increment and costs nothing in the tiers.
    // With a MaxPoint of 5, a win at 3 points makes 4 and ends here; a win at 4 makes 5 and goes
    // on to the next tier at 0.
    if (!isWinner || ++season.TierPoint < info.GetTierData(season.TierIndex).MaxPoint) return;
    season.TierPoint = 0;
    season.TierIndex++;
    // Stepping over the final tier opens the league, with its fixed first points.
    if (season.TierIndex > info.FinalTier->TierIndex) season.SetPvpPoint(info.LeagueFirstPoint);
}

ResponseRealPvpResult MoveInSeason(LocalServer& server, PlayerAccount& account, bool isWinner) {
    const RealPvpInfo& info = InfoManager::RealPvpInfo();
    Rankings rankings(server);
    SeasonRealPvpInstance& season = *rankings.RealSeason(account);
    // Called before and after the match is counted, so it has to search anew each time. Zero
    // stands for no ranking.
    auto rankingOf = [&] {
        auto place =
            rankings.Find(RankContentType::RealPvp, info.League.TierIndex, account.Player->Id, false);
        return place ? place->Ranking : 0;
    };
    ResponseRealPvpResult result;
    // The Ex values must be copied before CountMatch, which changes this same season in place.
    result.ExPoint = season.PvpPoint;
    result.ExRanking = rankingOf();
    result.ExTierIndex = season.TierIndex;
    result.ExTierPoint = season.TierPoint;
    CountMatch(season, info, isWinner);
    result.Point = season.PvpPoint;
    result.Ranking = rankingOf();
    result.TierIndex = season.TierIndex;
    result.TierPoint = season.TierPoint;
    return result;
}

// For the points that one more win has reached.
void GiveStepRewards(PlayerAccount& account, const ResponseRealPvpResult& before, DateTime now, Peer* peer) {
    const RealPvpInfo& info = InfoManager::RealPvpInfo();
    if (before.ExTierIndex > info.FinalTier->TierIndex) return;
    for (const RealPvpInfo::Step& step : info.GetTierData(before.ExTierIndex).Steps) {
        // Reckoned from the points before the match, as the season may already be in the next tier
        // at 0. With 2 points before, the win reached step 3.
        if (step.Point != before.ExTierPoint + 1) continue;
        // A grant for each step, so that each push lists that step's reward alone.
        Grant grant(account, now);
        grant.Give(step.Reward);
        ResponseRealPvpTierStepReward reward;
        reward.TierIndex = before.ExTierIndex;
        reward.TierPoint = step.Point;
        reward.Rewards = grant.Result();
        if (peer) peer->Push(reward);
    }
}

// If there is a place for one.
void GiveBox(PlayerAccount& account, const ResponseRealPvpResult& before, bool isHotTime, Peer* peer) {
    const RealPvpInfo& info = InfoManager::RealPvpInfo();
    const RealPvpInfo::WinBoxGroup* group = nullptr;
    // Tiers are numbered from 1 but stored from 0: tier 1 is Tiers[0]. In the league the grade
    // decides, by points and ranking before the match.
    if (before.ExTierIndex <= info.FinalTier->TierIndex)
        group = &info.Tiers[before.ExTierIndex - 1u].WinBoxGroup;
    else if (const auto* grade = info.League.GetGrade(before.ExPoint, before.ExRanking))
        group = &grade->WinBoxGroup;
    // Without a group the class is 0. A null slot means there is nothing to tell.
    auto slot = TimeBoxes(*account.Contests).Put(group ? group->GetRandomWinBoxClassId(isHotTime) : 0);
    if (!slot || !peer) return;
    ResponseRealPvpUpdateTimeBoxSlot push;
    push.TimeBoxSlot = slot;
    peer->Push(push);
}

}  // namespace

bool IsRealPvpHotTime(const LocalServer& server) {
    DateTime now = server.Now();
    TimeSpan time = now - now.Date();
    auto hours = server.Schedules().GetOpen<RealPvpHotTimeScheduleInstance>(now);
    // Compared as time of day, with both ends included.
    return std::ranges::any_of(
        hours, [=](const auto& hour) { return hour->StartTime <= time && time <= hour->EndTime; });
}

MatchEnd EndFor(const VyrBattlePlay& battle, uint8_t team) {
    MatchEnd end{.Type = battle.BattleType(),
                 .IsWin = battle.WinTeam() == team,
                 .SkillCounters = battle.GetTotalSkillCounter(team)};
    for (const VyrBattlePlay::Unit* unit : battle.GetTeamUnits(team)) {
        // Units with a DbId of 0 get no entry for fans.
        if (unit->DbId != 0) end.UnitFans.Set(unit->DbId, unit->AddFanCoinInThisBattle);
    }
    return end;
}

void SettleLiveMatch(LocalServer& server, PlayerAccount& account, const MatchEnd& end) {
    std::shared_ptr<Peer> peer = server.FindPeer(account.Player->Id);
    Grant grant(account, server.Now());
    if (end.Type == BattleType::RealPvp) {
        ResponseRealPvpResult result = MoveInSeason(server, account, end.IsWin);
        if (peer) peer->Push(result);
        if (end.IsWin) {
            GiveStepRewards(account, result, server.Now(), peer.get());
            GiveBox(account, result, IsRealPvpHotTime(server), peer.get());
        }
        account.Note(QuestInfo::QuestType::TryRealPvp);
        int32_t fans = SettleMatch(grant, account, end);
        // Fans join today's count only if the account was last reset today. Otherwise that count
        // still belongs to an earlier day, and they are handed to KeepForNewDay.
        if (CommonDataTypeExtension::IsSameDay(account.Player->ResetDate, server.Now()))
            account.Player->DailyProperty->DailyRealFan += fans;
        else
            account.KeepForNewDay(server.Now(), fans);
    }
    if (!peer) {  // no request of his may come before the server ends
        Missions(account, server.Now()).Count();
        return;
    }
    PushReward(*peer, end.Type, grant);
    server.TellNews(*peer);
}

}  // namespace vyr
