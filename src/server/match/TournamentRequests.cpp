// The tournament: rounds against schools that the seed of a run decides.
#include "core/common/CommonDataTypeExtension.h"
#include "core/common/QzRandom.h"
#include "data/load/InfoManager.h"
#include "data/tables/TournamentInfo.h"
#include "net/packets/TournamentPackets.h"
#include "server/LocalServer.h"
#include "server/match/MatchEnd.h"
#include "server/match/SquadCheck.h"
#include "server/match/StageGround.h"

namespace vyr {

namespace {

const TournamentInfo& InfoOf(uint8_t level) {
    int32_t classId = TournamentInstance::GetTournamentClassIdByTournamentLevel(level);
    const TournamentInfo* info = InfoManager::TournamentInfos().Find(classId);
    if (!info) throw Refusal{ResultCode::TournamentLevelError};
    return *info;
}

// A new run, also in the middle of one, but one a day.
void Reset(Peer& peer, const RequestTournamentReset& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    const TournamentInfo& info = InfoOf(order.TournamentLevel);
    // The date is that of the last reset. A run begun on an earlier day may be replaced at any
    // round; one begun today may not, even when it is finished.
    if (account.Tournament && CommonDataTypeExtension::IsSameDay(account.Tournament->MatchDate, now))
        throw Refusal{ResultCode::StateError};
    uint8_t cleared = account.Tournament ? account.Tournament->TournamentClear : 0;
    // One level beyond the highest cleared is allowed: with 2 cleared, up to 3. Without an earlier
    // run cleared is 0, so the limit is 1.
    if (order.TournamentLevel > cleared + 1) throw Refusal{ResultCode::TournamentLevelError};
    if (account.Player->Level() < info.NeedPlayerLevel) throw Refusal{ResultCode::TournamentPlayerLevelError};
    // A NeedStageClear of 0 asks for nothing. The account's own clears are looked at, not those of
    // events.
    if (info.NeedStageClear > 0 &&
        !StageClearInstance::IsClearedStage(account.StageClears, info.NeedStageClear))
        throw Refusal{ResultCode::TournamentNeedStageError};
    // A new object drops the round and all else of the old run, so the cleared level had to be
    // read above and is carried over below.
    account.Tournament = std::make_shared<TournamentInstance>();
    account.Tournament->TournamentLevel = order.TournamentLevel;
    account.Tournament->TournamentClear = cleared;
    account.Tournament->Seed = QzRandom::Next(1 << 30);
    account.Tournament->MatchDate = now;
    // Health is kept on the units, not in the run, so it is restored for each unit the account
    // has, in a squad or not.
    for (const auto& [id, unit] : account.Units) unit->SetHealthTournament(100);
    ResponseTournamentReset answer;
    answer.Tournament = account.Tournament;
    peer.Answer(answer);
}

void Start(Peer& peer, const RequestTournamentMatchStart& order) {
    // The least health to play with: 11 is enough, 10 is refused.
    constexpr uint8_t leastHealth = 11;
    PlayerAccount& account = peer.Account();
    const TournamentInstance* tournament = account.Tournament.get();
    // The game must name the round the account stands at, so a request for an earlier or later
    // round does not start a match.
    if (!tournament || tournament->IsAllClear() || tournament->Round != order.CurrentRound)
        throw Refusal{ResultCode::StateError};
    // One tired unit refuses the whole squad. Nothing is recorded until this loop is through, and
    // gaps find no unit and are passed over.
    for (uint64_t unitId : SquadCheck::ToPlay(account, order.DeckType).UnitIds) {
        const auto* unit = account.Units.Find(unitId);
        if (unit && (*unit)->HealthTournament < leastHealth) throw Refusal{ResultCode::TournamentUnitHealthZero};
    }
    // Clear leaves the match with this same type.
    account.EnteredMatch = BattleType::Tournament;
    account.Note(QuestInfo::QuestType::TryTournament);
    account.EnteredDeck = order.DeckType;
    peer.Answer(ResponseTournamentMatchStart());
}

void Clear(const LocalServer& server, Peer& peer, const RequestTournamentMatchClear& order) {
    PlayerAccount& account = peer.Account();
    account.LeaveMatch(BattleType::Tournament);
    // Relies on a run being there: Start enters a match only with one, and Reset replaces a run
    // without leaving the account empty-handed.
    TournamentInstance& tournament = *account.Tournament;
    Grant grant(account, server.Now());
    // A win reported for a finished run is settled as a loss, so Round does not go beyond the end.
    bool isWin = order.IsWin && !tournament.IsAllClear();
    if (isWin) {
        // Raised before the lookup, since rewards are found by the number of rounds won: a win at
        // Round 0 asks for the reward of round 1.
        tournament.Round++;
        const auto* reward = InfoOf(tournament.TournamentLevel).GetRoundReward(tournament.Round);
        StageGround ground(server, account, StageGround::Mode::Tournament, server.Now());
        // A round without an entry in the table loops over an empty list and gives nothing.
        for (int32_t group : reward ? reward->ClearRewardGroups : Array<int32_t>()) ground.Draw(grant, group);
        // Asked again after Round was raised, so it holds only for the win that ends the run. The
        // maximum keeps a lower level, played once more, from reducing what is cleared; Reset
        // opens levels by this value.
        if (tournament.IsAllClear())
            tournament.TournamentClear = std::max(tournament.TournamentClear, tournament.TournamentLevel);
    }
    // Runs for wins and losses alike, and hands on the health the units are left with, which Start
    // tests before the next round.
    SettleMatch(grant, account,
                {.Type = BattleType::Tournament,
                 .IsWin = isWin,
                 .UnitHealth = order.UnitHealth,
                 .UnitFans = order.AddUnitFanCoins});
    ResponseTournamentMatchClear answer;
    answer.Tournament = account.Tournament;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

}  // namespace

void AddTournamentRequests(LocalServer& server) {
    server.On([](Peer& peer, const RequestTournamentGetInfo&) {
        ResponseTournamentGetInfo answer;
        // Empty as long as the player has not begun a run.
        answer.Tournament = peer.Account().Tournament;
        peer.Answer(answer);
    });
    server.On(
        [&server](Peer& peer, const RequestTournamentReset& order) { Reset(peer, order, server.Now()); });
    server.On(Start);
    server.On([&server](Peer& peer, const RequestTournamentMatchClear& order) {
        Clear(server, peer, order);
    });
}

}  // namespace vyr
