/*
 * Applies what the server sends to the running match. Init hooks the connection callbacks and the
 * packet listener; OnStep then drains the queued notices of an online match. When a settlement of
 * the same battle type turns up in MyPlayer, a coroutine lets the match on screen finish and then
 * shows the result. A reconnection takes its own path: event list, season, then going on or
 * leaving. Notices must be read before the settlement, because _hasEnd decides how it is taken.
 */
#include "match/play/BattleNetwork.h"

#include "app/SignManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/SeasonInstances.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/Bound.h"
#include "match/hud/BattleScoreBoard.h"
#include "match/play/BattleClearReport.h"
#include "match/play/BattleEntry.h"
#include "match/play/BattleManager.h"
#include "match/play/BattleOptions.h"
#include "match/result/BattleResultManager.h"
#include "net/NetworkManager.h"
#include "net/packets/BattlePackets.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::BattleNetwork)

namespace vyr {

void BattleNetwork::Init(BattleManager& manager) {
    _manager = &manager;
    const BattleEntry& entry = BattleEntry::Now();
    _seasonId = entry.SeasonId;
    NetworkManager* net = NetworkManager::GetInstance();
    if (!net) return;  // a replay needs none
    // A lost line pauses only a match that this device runs itself; an online match drops the
    // registered disconnect action instead.
    if (entry.IsOnlineMode)
        net->ForgetDisconnectAction();
    else
        _disconnect = net->SetDisconnectAction([this] { PauseAtDisconnect(); });
    _reconnectComplete = net->SetReconnectCompleteAction([this] { CheckAfterReconnect(); });
    if (!entry.IsReplayMode && (entry.IsOnlineMode || entry.IsSetPacketListener))
        _packets = net->SetListener([this](const PacketPtr& packet) { PacketReceive(packet); });
    // A line replaced during loading may have come back before the callback above was set, so the
    // check is run by hand. With 4 noted at entry and 5 now, the line is new.
    bool isLineNew = entry.ConnectionId != net->ConnectionId();  // since the match began to load
    if (entry.IsOnlineMode && isLineNew && SignManager::IsLoginComplete()) CheckAfterReconnect();
}

// ---- What comes ----

void BattleNetwork::OnStep() {
    const BattleEntry& entry = BattleEntry::Now();
    NetworkManager* net = NetworkManager::GetInstance();
    // After a lost line this match has missed plays; the one that takes its place is told all anew.
    if (!_manager || !net || entry.IsReplayMode || !SignManager::IsLoginComplete()) return;
    if (entry.IsOnlineMode) {
        // The length is taken once, so a notice queued while these are handled waits for the next
        // frame.
        for (size_t left = net->BattleNoticeQueue.size(); left > 0; left--) {
            auto notice = net->BattleNoticeQueue.front();
            net->BattleNoticeQueue.pop_front();
            // Noted first, so that WhyEnded already knows the leavers and the silent player if
            // this very notice ends the match.
            NotePlayers(notice->NoticeData);
            _manager->NoticeAction(notice->NoticeData, 0);
        }
    }
    if (entry.BattleType != BattleType::None && MyPlayer()->Settlement.BattleType == entry.BattleType)
        TakeSettlement();
}

// The last warning comes after the end.
void BattleNetwork::NotePlayers(const VyrBattleNotice& notice) {
    for (const IBattleActionResult& data : notice) {
        // Once set, the flag stays. A warning counts only behind the end, in the same notice or a
        // later one; one that precedes EndGame leaves _silentPlayer alone.
        _hasEnd |= data.Type() == ActionResultType::EndGame;
        if (const auto* warned = data.To<VyrBattleActionResultWarning>(); warned && _hasEnd)
            _silentPlayer = warned->PlayerId;
        const auto* player = data.To<VyrBattleActionResultOnlinePlayer>();
        if (player && player->IsOnline) _awayPlayers.Remove(player->PlayerId);
        if (player && !player->IsOnline) _awayPlayers.Add(player->PlayerId);
    }
}

std::string BattleNetwork::WhyEnded() const {
    const BattleManager::Standing& match = _manager->Match;
    if (!BattleEntry::Now().IsOnlineMode || match.WinTeam == 0) return {};
    // WinTeam counts from 1, so team 2 reads SetResults[1]. With a FinalSetResult of 2, a winner
    // at 2 won by points and needs no explanation, while one at 1 goes on to the reasons.
    if (match.SetResults.at(match.WinTeam - 1u) >= match.FinalSetResult) return {};
    for (const VyrBattlePlayerArg& player : _manager->Players()) {
        if (player.Team == match.WinTeam) continue;
        // Only the first player outside the winning team is judged. Too few cards outranks having
        // left, so someone who is both gets OnlineBattleNoCards; giving up is what remains.
        LanguageKey why = player.Id == _silentPlayer         ? LanguageKey::OnlineBattleNoCards
                          : _awayPlayers.Contains(player.Id) ? LanguageKey::OnlineBattleLeft
                                                             : LanguageKey::OnlineBattleGaveUp;
        return LanguageManager::GetText(why, player.Name.OrEmpty());
    }
    return {};
}

void BattleNetwork::PacketReceive(const PacketPtr& packet) {
    if (packet->DataType() != PacketType::BattleLeave) return;
    FrontUiManager::CloseLoading();
    StartRoutine(CoWatcherEndGameCheck());
}

// ---- The end of a match that the server settles ----

void BattleNetwork::TakeSettlement() {
    MatchSettlement settlement = std::exchange(MyPlayer()->Settlement, {});
    // Who joins it again while it ends is not told how.
    if (BattleEntry::Now().IsOnlineMode && !_hasEnd) return LeaveEnded();
    const auto& season = settlement.Season;
    BattleResultManager::SetSeasonResult(season.PrevPoint, season.Point, season.PrevRank, season.Rank);
    StartRoutine(CoEndGameCheck(std::move(settlement.Gains)));
}

// Gains come by value because the coroutine outlives the settlement they were moved from. The
// result waits in turn for the end of the game, the score board, and the match to stop playing,
// which giving up cuts short.
Routine BattleNetwork::CoEndGameCheck(Gains gains) {
    while (!_manager->IsEndGame()) co_await NextFrame();
    if (_manager->Players().empty())
        co_return LeaveWith(LanguageManager::GetText(LanguageKey::OnlineBattleNotBegun));
    while (_manager->scoreBoard->IsPlaying()) co_await NextFrame();
    while (_manager->Match.IsPlaying && !_manager->Match.IsGiveUp) co_await NextFrame();
    _manager->clearReport->ShowResult(gains);
}

// Who watches sees the match to its end, unless he wants to go or that never comes.
Routine BattleNetwork::CoWatcherEndGameCheck() {
    while (!NetworkManager::GetInstance()->BattleNoticeQueue.empty()) co_await NextFrame();
    // With the queue drained, NotePlayers has seen what had come, so a missing end means there is
    // nothing left to wait for.
    if (!_hasEnd || _manager->Match.IsGiveUp) co_return _manager->GotoLobbyRealPvp();
    while (!_manager->IsEndGame()) co_await NextFrame();
    while (_manager->scoreBoard->IsPlaying()) co_await NextFrame();
    _manager->clearReport->ShowResult();
}

// ---- Lost connections ----

void BattleNetwork::PauseAtDisconnect() {
    if (BattleEntry::Now().IsReplayMode) return;
    _isLineLost = true;
    _manager->SetPause(true);
}

void BattleNetwork::CheckAfterReconnect() {
    uint32_t actEventId = BattleEntry::Now().ActEventId;
    if (actEventId == 0) return CheckSeason();
    MyPlayer()->RefreshActEventClearList(actEventId,
                                         Bound(this, std::function([this](bool) { CheckSeason(); })));
}

void BattleNetwork::CheckSeason() {
    static constexpr std::pair<BattleType, RankContentType> contents[] = {
        {BattleType::RealPvp, RankContentType::RealPvp},
        {BattleType::DailyMatch, RankContentType::DailyMatch},
        {BattleType::Pvp, RankContentType::Pvp}};
    for (auto [type, content] : contents) {
        // A _seasonId of 0 or a battle type outside the table passes unchecked. If the match was
        // entered in season 7 and it is now 8, the popup leads home and GoOnAfterReconnect isn't
        // reached, so _isLineLost keeps its value.
        if (_seasonId == 0 || type != BattleEntry::Now().BattleType) continue;
        if (SeasonBasicInstance::GetPvpSeasonId(content, InfoManager::Now()) == _seasonId) continue;
        return FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::SeasonChange),
                                               Bound(_manager.Get(), &BattleManager::GotoLobbyHome));
    }
    GoOnAfterReconnect();
}

void BattleNetwork::GoOnAfterReconnect() {
    if (_manager->clearReport->IsWaitingForPush())
        return _manager->clearReport->LeaveWith(LanguageKey::BattleEnd);
    _isLineLost = false;
    // Interrupt lifts the pause set by PauseAtDisconnect and then offers the options, which hold a
    // local match again until they are closed.
    if (!_manager->IsRealPvp) return _manager->options->Interrupt();
    if (!SignManager::IsRejoiningBattle()) LeaveEnded();  // else it comes again, in place of this one
}

void BattleNetwork::LeaveEnded() {
    LeaveWith(_manager->IsMeWatching()
                  ? LanguageManager::GetText(LanguageKey::CheckNetwork)
                  : LanguageManager::GetText(LanguageKey::OnlineBattleMissed,
                                             ConstantInfo::Pvp.RealPvpDisconnectLoseTime));
}

void BattleNetwork::LeaveWith(const std::string& text) {
    FrontUiManager::ShowCommonPopup("", text, Bound(_manager.Get(), &BattleManager::GotoLobbyRealPvp));
}

}  // namespace vyr
