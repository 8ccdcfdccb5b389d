// Squads, and the stages that a game plays itself and reports.
#include "data/load/InfoManager.h"
#include "data/tables/StageInfo.h"
#include "net/packets/DeckPackets.h"
#include "net/packets/RewardPackets.h"
#include "net/packets/StagePackets.h"
#include "server/LocalServer.h"
#include "server/StageRewards.h"

namespace vyr {

namespace {

// Returns the table's own entry. An unknown id ends the order with a refusal, so callers need no
// check.
const StageInfo& FindStage(int32_t stageClassId) {
    const StageInfo* stage = InfoManager::StageInfos().Find(stageClassId);
    if (!stage) throw Refusal{ResultCode::StageNotFound};
    return *stage;
}

// The squad is checked against the account's own units before it replaces the one stored under its
// type. A refusal leaves the old squad in place.
void EditDeck(Peer& peer, const RequestDeckEdit& order) {
    PlayerAccount& account = peer.Account();
    if (!order.Deck) throw Refusal{ResultCode::NotFoundDeck};
    ResultCode check = DeckInstance::IsPossibleDeck(order.Deck->UnitIds, account.Units);
    if (check != ResultCode::Success) throw Refusal{check};
    account.Decks.Set(static_cast<uint8_t>(order.Deck->DeckType.Get()), order.Deck);
    peer.Answer(ResponseDeckEdit());
}

void EnterStage(Peer& peer, const RequestStageEnter& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    const StageInfo& stage = FindStage(order.StageClassId);
    // A stage of the story names no schedule. Only such a stage has to be opened by earlier
    // clears.
    bool isStory = order.ActEventScheduleId == 0 && order.EventStageScheduleId == 0;
    if (isStory && !StageClearInstance::IsOpenStage(account.StageClears, stage.ClassId))
        throw Refusal{ResultCode::StageNotClearExStage};
    if (!account.FindDeck(order.DeckType)) throw Refusal{ResultCode::NotFoundDeck};
    Grant grant(account, now);
    grant.PayStamina(stage.GetEnterStamina());
    // Set after the checks and the payment, so whatever is thrown before leaves the earlier value.
    // ClearStage accepts a report only for this stage.
    account.EnteredStage = stage.ClassId;
    ResponseStageEnter answer;
    answer.StageClassId = stage.ClassId;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

// Clears a stage that was mastered again, without playing it.
void SkipStage(Peer& peer, const RequestStageSkipTicket& order, DateTime now) {
    // Doesn't touch EnteredStage, so a match that was entered before can still be reported
    // afterwards. The cost passed on is the stage's Stamina, not the separate parts for entering
    // and clearing.
    const StageInfo& stage = FindStage(order.StageClassId);
    Grant grant(peer.Account(), now);
    SkipMatches(peer, grant, stage, order.UseTicketCount, stage.Stamina);
    ResponseStageSkipTicket answer;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

void ClearStage(Peer& peer, const RequestStageClear& order, DateTime now) {
    PlayerAccount& account = peer.Account();
    const StageInfo& stage = FindStage(order.StageClassId);
    // The entry is used up by any report, even one that names another stage. After entering stage
    // 5, a report for 6 is refused, and so is one for 5 that follows it. One entry thus brings
    // rewards once at most.
    if (std::exchange(account.EnteredStage, 0) != stage.ClassId) throw Refusal{ResultCode::StageLastIdError};
    ResponseStageClear answer;
    Grant grant(account, now);
    answer.Rewards = grant.Result();
    // Without stars the match counts as lost: it costs no further stamina, gives nothing and is
    // not noted for quests, but still gets an answer.
    if (StageClearInstance::Star stars = StarsOf(order.Star); stars != StageClearInstance::Star::None) {
        grant.PayStamina(stage.GetClearStamina());
        answer.StageClear = GiveStageRewards(grant, account, stage, stars);
        GiveUnitGains(grant, account, order.DeckType, stage.ClearUnitExp, order.AddUnitFanCoins);
        account.Note(QuestInfo::QuestType::StageClear, stage.ClassId);
    }
    peer.Answer(answer);
}

}  // namespace

void AddStageRequests(LocalServer& server) {
    // The type of the order in each signature tells what it handles. Those that need the time take
    // it as a third parameter.
    server.On(EditDeck);
    server.On(EnterStage);
    server.On(ClearStage);
    server.On(SkipStage);
}

}  // namespace vyr
