// Squads, and the stages that a game plays itself and reports.
#include <algorithm>

#include "data/load/InfoManager.h"
#include "data/tables/StageInfo.h"
#include "net/packets/DeckPackets.h"
#include "net/packets/RewardPackets.h"
#include "net/packets/StagePackets.h"
#include "server/LocalServer.h"
#include "server/account/TutorialRequests.h"
#include "server/match/MatchEnd.h"
#include "server/match/SquadCheck.h"
#include "server/match/StageRewards.h"

namespace vyr {

namespace {

const StageInfo& FindStage(int32_t stageClassId) {
    const StageInfo* stage = InfoManager::StageInfos().Find(stageClassId);
    if (!stage) throw Refusal{ResultCode::StageNotFound};
    return *stage;
}

// Serves each request that carries these three ids. The caller picks the time: now for entering
// and skipping, the time of entry for a finished match.
template <class P>
StageGround GroundOf(const LocalServer& server, PlayerAccount& account, const P& order, DateTime time) {
    return {
        server, account, FindStage(order.StageClassId), order.ActEventScheduleId, order.EventStageScheduleId,
        time};
}

template <class P>
StagePlace PlaceOf(const P& order) {
    using Mode = StagePlace::Mode;
    // Same precedence as in StageGround's constructor, so the place that is recorded and the
    // ground that is built name the same event.
    if (order.ActEventScheduleId) return {Mode::ActEvent, order.ActEventScheduleId};
    if (order.EventStageScheduleId) return {Mode::EventStage, order.EventStageScheduleId};
    return {};
}

// The game makes up a squad that is missing, and fills the gaps of an old one, before the player sees it. One
// that is for a single stage is always made anew. That of the training keeps the gaps on its bench, and is
// begun anew by the player himself.
bool IsByPlayer(const DeckInstance* before, const DeckInstance& now) {
    // The first squad of a kind has nothing to be compared with, so it does not count as a change.
    if (!before || now.DeckType == DeckType::Temp) return false;
    auto gaps = [](const DeckInstance& deck) { return std::ranges::count(deck.UnitIds, uint64_t{0}); };
    // Filled up means fewer gaps with everybody from before still there. From 5, 0, 7 to 5, 9, 7
    // is a filling and does not count; 5, 9, 8 does, because 7 is gone.
    bool isFilledUp = gaps(now) < gaps(*before) && std::ranges::all_of(before->UnitIds, [&](uint64_t id) {
                          return now.UnitIds.Contains(id) || !id;
                      });
    return now.DeckType == DeckType::AutoTraining || !isFilledUp;
}

// 0: nobody or several.
uint64_t FindOnlyLeaver(const DeckInstance& before, const DeckInstance& now) {
    // From 1, 2, 3 to 1, 4, 3 only 2 is gone, so 2 is returned. Units that merely swap places are
    // not gone, and emptied gaps are skipped.
    std::vector<uint64_t> gone;
    std::ranges::copy_if(before.UnitIds, std::back_inserter(gone),
                         [&](uint64_t id) { return id && !now.UnitIds.Contains(id); });
    return gone.size() == 1 ? gone.front() : 0;
}

// Whoever is to leave the team is taken out of each of its squads: that is one change.
void CountChange(PlayerAccount& account, const DeckInstance* before, const DeckInstance& now) {
    if (!IsByPlayer(before, now)) return;
    uint64_t leaver = FindOnlyLeaver(*before, now);
    // The exchange stores the new leaver in either case. If unit 8 is taken out of three squads in
    // a row, the first edit counts and the next two return here. A change with no single leaver
    // stores 0, and 0 is not treated as a repeat, so such changes count each time.
    if (std::exchange(account.LastLeaver, leaver) == leaver && leaver) return;
    account.Note(QuestInfo::QuestType::TryDeckChange);
}

void EditDeck(Peer& peer, const RequestDeckEdit& order) {
    PlayerAccount& account = peer.Account();
    if (!order.Deck) throw Refusal{ResultCode::NotFoundDeck};
    SquadCheck::ToKeep(account, *order.Deck);
    // The stored squad must be compared before Set replaces it below. Both notes depend on the old
    // one, and a first squad counts as neither a school change nor a deck change.
    const DeckInstance* before = account.FindDeck(order.Deck->DeckType);
    if (before && before->School != order.Deck->School)
        account.Note(QuestInfo::QuestType::TryDeckSchoolChange);
    CountChange(account, before, *order.Deck);
    account.Decks.Set(static_cast<uint8_t>(order.Deck->DeckType.Get()), order.Deck);
    peer.Answer(ResponseDeckEdit());
}

// All refusals of this function come before the payment and before the stage is recorded as
// entered, so a refused request costs nothing.
void EnterStage(const LocalServer& server, Peer& peer, const RequestStageEnter& order) {
    PlayerAccount& account = peer.Account();
    const StageInfo& stage = FindStage(order.StageClassId);
    if (!GroundOf(server, account, order, server.Now()).IsOpen(stage))
        throw Refusal{ResultCode::StageNotClearExStage};
    // Called for its refusals only; the squad it returns is not needed.
    SquadCheck::ToPlay(account, order.DeckType, &stage);
    // The full price must be there although only the entering part is paid now, so that a player
    // does not start a stage whose win he could not pay for.
    if (account.Player->GetStamina(server.Now()) < stage.Stamina)  // a win takes the other half
        throw Refusal{ResultCode::NotEnoughProperty};
    Grant grant(account, server.Now());
    grant.PayStamina(stage.GetEnterStamina());
    // Stage, place and time are kept for ClearStage, which leaves with the same two and builds its
    // ground from the time.
    account.EnterStage(stage.ClassId, PlaceOf(order), server.Now());
    TutorialProgress::NoteButton(peer, TutorialInfo::TutoButtonType::LobbySquadStart, server.Now());
    ResponseStageEnter answer;
    answer.StageClassId = stage.ClassId;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

// Clears a stage that was mastered again, without playing it.
void SkipStage(const LocalServer& server, Peer& peer, const RequestStageSkipTicket& order) {
    const StageInfo& stage = FindStage(order.StageClassId);
    Grant grant(peer.Account(), server.Now());
    StageGround ground = GroundOf(server, peer.Account(), order, server.Now());
    // Must come before SkipMatches, whose goods are raised by the units of that squad.
    ground.PlayWithLastSquad();
    // The whole stamina is passed, since a skip has no separate entering and clearing parts. The
    // count is checked in there, so NoteClear below sees only an accepted one.
    SkipMatches(peer, grant, ground, stage, order.UseTicketCount, stage.Stamina);
    ground.NoteClear(stage, order.UseTicketCount);
    ResponseStageSkipTicket answer;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

void ClearStage(const LocalServer& server, Peer& peer, const RequestStageClear& order) {
    PlayerAccount& account = peer.Account();
    const StageInfo& stage = FindStage(order.StageClassId);
    // Comes before anything is given, so that the match is closed first and the rewards follow.
    account.LeaveStage(stage.ClassId, PlaceOf(order));
    ResponseStageClear answer;
    Grant grant(account, server.Now());
    answer.Rewards = grant.Result();
    StageClearInstance::Star stars = StarsOf(order.Star);
    // A report without a known star is a lost match: no stamina for clearing, no rewards and no
    // mission clear, but it is still settled below.
    bool isWon = stars != StageClearInstance::Star::None;
    if (isWon) {
        grant.PayStamina(stage.GetClearStamina());
        // Uses the time of entry, so an event that closes during the match still counts. With the
        // present time the constructor would refuse a match already played.
        StageGround ground = GroundOf(server, account, order, account.EnterDate);
        // Sets the gold percent that GiveStageRewards reads through the ground.
        ground.PlayWith(order.DeckType);
        answer.StageClear = GiveStageRewards(grant, ground, stage, stars);
        GiveUnitGains(grant, account, order.DeckType, stage.ClearUnitExp, order.MyMvpUnitId);
        ground.NoteClear(stage);
        TutorialProgress::NoteStage(peer, stage.ClassId, server.Now());
    }
    SettleMatch(grant, account,
                {.Type = BattleType::Story,
                 .IsWin = isWon,
                 .SkillCounters = order.TotalSkillCounter,
                 .UnitFans = order.AddUnitFanCoins});
    peer.Answer(answer);
}

}  // namespace

void AddStageRequests(LocalServer& server) {
    server.On(EditDeck);
    // The handlers that need the clock or the schedules hold the server by reference, so it must
    // outlive them; EditDeck needs only the peer.
    server.On([&server](Peer& peer, const RequestStageEnter& order) { EnterStage(server, peer, order); });
    server.On([&server](Peer& peer, const RequestStageClear& order) { ClearStage(server, peer, order); });
    server.On([&server](Peer& peer, const RequestStageSkipTicket& order) { SkipStage(server, peer, order); });
}

}  // namespace vyr
