// What leaves the match: the player's orders, and the ways out of it.
#include "app/GameManager.h"
#include "app/SignManager.h"
#include "client/Ask.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/Log.h"
#include "match/hud/BattleEmoticon.h"
#include "match/hud/BattleRealPvPWait.h"
#include "match/hud/BattleSkillContainer.h"
#include "match/play/BattleClearReport.h"
#include "match/play/BattleEntry.h"
#include "match/play/BattleManager.h"
#include "net/packets/BattlePackets.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiQuestProgress.h"

namespace vyr {

// ---- Orders ----

void BattleManager::SendOrder(const IVyrBattleOrder& order) {
    if (BattleEntry::Now().IsReplayMode || Match.IsGiveUp) return;
    if (GameManager::IsDebug()) Log::Info("SendOrder BattleManager " + order.ToString());
    if (_localBattlePlay) return _localBattlePlay->AddOrder(GameManager::MyPlayerId(), order);
    // On a new line the server knows nobody before the login, and then this match begins anew.
    if (!SignManager::IsLoginComplete()) return;
    RequestBattleOrder request;
    request.OrderData = order;
    Tell(request);
    if (order.To<VyrBattleOrderReady>() && !IsMeWatching()) realPvPWait->WaitForNextPlay();
}

void BattleManager::OrderChangeUnit(uint32_t courtUnitId, uint32_t nextUnitId) {
    _isChangingOrder = nextUnitId != 0;
    SendOrder(VyrBattleOrderChangeUnit{courtUnitId, nextUnitId});
}

void BattleManager::SendAssistSkillToServer(uint32_t unitId, int32_t skillClassId) {
    UseSpecialSkillReady.Add(unitId);
    SendOrder(VyrBattleOrderSelectAssist{unitId, skillClassId});
}

void BattleManager::SendSelectTargetStart() { SendOrder(VyrBattleOrderFindTarget{}); }
void BattleManager::SendEmoticon(int32_t classId) { SendOrder(VyrBattleOrderSendEmoticon{classId}); }

// The cover goes with the end of the match, or with the answer to who only watches. That end waits for no
// show, card or ball.
void BattleManager::GiveUpGame() {
    if (BattleEntry::Now().IsReplayMode) return ReplayEnd();
    if (!Match.IsPlaying) return;  // it has ended meanwhile
    FrontUiManager::ShowLoading();
    if (!IsMeWatching()) SendOrder(VyrBattleOrderGiveUp{});
    Match.IsGiveUp = true;
    if (IsMeWatching()) return Tell(RequestBattleLeave());
    skillContainer->Hide();
    SetPause(false);
    SkipToEnd();
}

// ---- Notices come in ----

void BattleManager::NoticeAction(const VyrBattleNotice& notice, uint32_t targetPlayerId) {
    if (BattleEntry::Now().IsOnlineMode)
        AddNotice(std::make_shared<VyrBattleNotice>(notice));
    else
        BattleBase::NoticeAction(notice, targetPlayerId);
}

// Emoticons don't wait for the rally.
void BattleManager::DirectNoticeAction(const IBattleActionResult& data) {
    const auto* sent = data.To<VyrBattleActionResultSendEmoticon>();
    if (!sent) return;
    const VyrBattlePlayerArg* sender = FindPlayer(sent->PlayerId);
    if (!sender) return;
    emoticon->PlaceBubbles(IsReverseCourt);
    emoticon->ShowBubble(sender->Team, sent->EmoticonId);
}

// ---- Ways out ----

// Nothing will come any more, not even the answer to who gives up.
void BattleManager::NoteBrokenOff() {
    FrontUiManager::CloseLoading();
    clearReport->LeaveWith(LanguageKey::BattleEnd);
}

void BattleManager::GotoLobbyHome() { GameManager::ChangeScene(SceneType::Lobby); }
void BattleManager::GotoLobbyRealPvp() {
    FrontUiManager::GetInstance()->questProgress->SetShowLock(false);
    GameManager::ChangeScene(SceneType::Lobby, SceneLobbyArg{.InitScene = SceneType::LobbyRealtimePvp});
}
void BattleManager::GotoLobbyOnAir() {
    FrontUiManager::GetInstance()->questProgress->SetShowLock(false);
    GameManager::ChangeScene(SceneType::Lobby, SceneLobbyArg{SceneType::LobbyOnAir, SceneLobbyOnAir{}});
}

}  // namespace vyr
