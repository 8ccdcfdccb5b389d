#include "match/play/BattleNetwork.h"

#include <algorithm>

#include "app/SignManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientRankContents.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/SeasonInstances.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/RealPvpInfo.h"
#include "engine/Bound.h"
#include "match/hud/BattleScoreBoard.h"
#include "match/play/BattleClearReport.h"
#include "match/play/BattleEntry.h"
#include "match/play/BattleManager.h"
#include "match/play/BattleOptions.h"
#include "match/result/BattleResultManager.h"
#include "net/NetworkManager.h"
#include "net/packets/BattlePackets.h"
#include "net/packets/PvpPackets.h"
#include "net/packets/RealPvpPackets.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::BattleNetwork)

namespace vyr {

void BattleNetwork::Init(BattleManager& manager) {
    _manager = &manager;
    const BattleEntry& entry = BattleEntry::Now();
    _seasonId = entry.SeasonId;
    NetworkManager* net = NetworkManager::GetInstance();
    if (!net) return;  // a replay needs none
    if (entry.IsOnlineMode)
        net->ForgetDisconnectAction();
    else
        _disconnect = net->SetDisconnectAction([this] { PauseAtDisconnect(); });
    _reconnectComplete = net->SetReconnectCompleteAction([this] { CheckAfterReconnect(); });
    if (!entry.IsReplayMode && (entry.IsOnlineMode || entry.IsSetPacketListener))
        _packets = net->SetListener([this](const PacketPtr& packet) { PacketReceive(packet); });
}

// ---- What comes ----

void BattleNetwork::OnStep() {
    NetworkManager* net = NetworkManager::GetInstance();
    if (!_manager || !net || !BattleEntry::Now().IsOnlineMode) return;
    // After a lost line this match has missed plays; the one that takes its place is told all anew.
    if (!SignManager::IsLoginComplete()) return;
    for (size_t left = net->BattleNoticeQueue.size(); left > 0; left--) {
        auto notice = net->BattleNoticeQueue.front();
        net->BattleNoticeQueue.pop_front();
        _manager->NoticeAction(notice->NoticeData, 0);
    }
}

void BattleNetwork::PacketReceive(const PacketPtr& packet) {
    if (auto reward = std::dynamic_pointer_cast<const ResponseBattleReward>(packet)) {
        ClientPlayerInstance& player = *MyPlayer();
        if (reward->PlayerDaily) player.SetDailyProperty(reward->PlayerDaily);
        Gains gains = reward->Rewards ? player.GetGains(reward->Rewards.get()) : Gains();
        player.SetReward(reward->Rewards);  // at once: the match may be left before it is shown
        StartRoutine(CoEndGameCheck(reward->BattleType, std::move(gains)));
    } else if (packet->DataType() == PacketType::BattleLeave) {
        FrontUiManager::CloseLoading();
        StartRoutine(CoWatcherEndGameCheck());
    } else if (auto pvp = std::dynamic_pointer_cast<const ResponsePvpResult>(packet)) {
        TakeResult(*pvp);
    } else if (auto realPvp = std::dynamic_pointer_cast<const ResponseRealPvpResult>(packet)) {
        TakeResult(*realPvp);
    }
}

void BattleNetwork::TakeResult(const ResponsePvpResult& push) {
    ClientPlayerInstance& player = *MyPlayer();
    int32_t point = push.SeasonPvp ? push.SeasonPvp->PvpPoint : push.ExPoint;
    BattleResultManager::SetSeasonResult(push.ExPoint, point, push.ExRanking, push.Ranking);
    player.DailyProperty->SetPvpRewardPoint(RankContentType::Pvp, push.DailyPvpRewardPoint);
    if (player.PvP->GetSeason() && push.SeasonPvp) player.PvP->SetSeason(push.SeasonPvp);
}

// Below the league the tier counts, there the points.
void BattleNetwork::TakeResult(const ResponseRealPvpResult& push) {
    auto& content = *MyPlayer()->RealPvP;
    std::shared_ptr<SeasonRealPvpInstance> season = content.Season();
    if (!season) return;
    uint8_t finalTier = InfoManager::RealPvpInfo().FinalTier->TierIndex;
    if (season->TierIndex > finalTier) {
        BattleResultManager::SetSeasonResult(push.ExPoint, push.Point, push.ExRanking, push.Ranking);
    } else {
        BattleResultManager::SetSeasonResult(push.ExTierPoint,
                                             push.TierIndex > finalTier ? push.Point : push.TierPoint,
                                             push.ExTierIndex, push.TierIndex);
    }
    content.SetLastCheckTier(season->TierIndex, season->TierPoint);
    season->TierIndex = push.TierIndex;
    season->TierPoint = push.TierPoint;
    season->SetPvpPoint(push.Point);
}

// ---- The end of a match that the server settles ----

Routine BattleNetwork::CoEndGameCheck(BattleType type, Gains gains) {
    while (!_manager->IsEndGame()) co_await NextFrame();
    while (_manager->scoreBoard->IsPlaying()) co_await NextFrame();
    while (_manager->Match.IsPlaying && !_manager->Match.IsGiveUp) co_await NextFrame();
    if (type != BattleType::Pvp && type != BattleType::RealPvp && type != BattleType::FriendPvp) co_return;
    _manager->clearReport->ShowResult(gains);
}

// Who watches sees the match to its end, unless he wants to go or that never comes.
Routine BattleNetwork::CoWatcherEndGameCheck() {
    while (!NetworkManager::GetInstance()->BattleNoticeQueue.empty()) co_await NextFrame();
    bool hasEnd = std::ranges::any_of(_manager->Notices(), [](const auto& notice) {
        return std::ranges::any_of(*notice, [](const IBattleActionResult& data) {
            return data.Type() == ActionResultType::EndGame;
        });
    });
    if (!hasEnd || _manager->Match.IsGiveUp) co_return _manager->GotoLobbyRealPvp();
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
    if (!_manager->IsRealPvp) return _manager->options->Interrupt();
    if (SignManager::IsRejoiningBattle()) return;  // it comes again, in place of this one
    LanguageKey text = _manager->IsMeWatching() ? LanguageKey::CheckNetwork : LanguageKey::BattleEnd;
    FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(text),
                                    Bound(_manager.Get(), &BattleManager::GotoLobbyRealPvp));
}

}  // namespace vyr
