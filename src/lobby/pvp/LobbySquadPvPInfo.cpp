/*
 * Runs the season view: fetches its data step by step, draws it, then brings up the popups that
 * wait. Show draws what is already stored and starts CoRefresh, which draws again once every step
 * has succeeded. The panels for rewards and opponents are filled from the player's stored data, so
 * a fetch has to finish before its result can be drawn. The Next event hands control to the
 * listener that shows the own squad.
 */
#include "lobby/pvp/LobbySquadPvPInfo.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/Gains.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/records/ClientRankContents.h"
#include "client/rules/TimeTexts.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/SeasonInstances.h"
#include "data/tables/ClientConstantInfo.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "lobby/pvp/LobbySquadPvPCoolTimeReward.h"
#include "lobby/pvp/LobbySquadPvPDailyReward.h"
#include "lobby/pvp/LobbySquadPvPInfoTargetContainer.h"
#include "lobby/pvp/PopupPvPDefRecords.h"
#include "lobby/pvp/PopupPvPSeasonRanking.h"
#include "lobby/pvp/PopupPvPSeasonReward.h"
#include "lobby/pvp/PopupSeasonReward.h"
#include "lobby/shell/LobbyManager.h"
#include "net/packets/PvpPackets.h"
#include "net/web/RankMessages.h"
#include "ui/Finished.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/Countdown.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbySquadPvPInfo)

namespace vyr {

static ClientRankContentPvPInstance& Pvp() { return *MyPlayer()->PvP; }

void LobbySquadPvPInfo::OnWake() {
    targetChangeBtnLabel->SetText(
        LanguageManager::GetText(LanguageKey::PvPChangeTargetRuby, ConstantInfo::Pvp.ChangeTargetRuby));
    // Has to follow SetText, because the price changes the length of the text in the button.
    LayOutAgain(*targetChangeButton->GetObject());
    targetChangeRemainTime->Write = [](TimeSpan left) {
        return LanguageManager::GetText(LanguageKey::PvPTargetChangeRemainTime, TimeTexts::GetTimeString(left));
    };
    PlayerNews::Listen(this, {PlayerPart::Level}, &LobbySquadPvPInfo::ShowMe);
}

const PlayerPvpTargetInstance* LobbySquadPvPInfo::GetFocusPlayer() const {
    return targetContainer->GetFocusPlayer();
}

// ---- what is fetched, one after the other ----

void LobbySquadPvPInfo::Show() {
    On();
    // What is stored shows at once while the fetch runs. Without a season this is left out, since
    // the reward panels read from it.
    if (Pvp().Season()) Refresh();
    StartRoutine(_coRefresh, CoRefresh());
}

static void TellLost() {
    // Without a lobby there is nowhere to lead the player, and nothing happens.
    if (LobbyManager* lobby = LobbyManager::GetInstance())
        lobby->LeadHome({.text = LanguageManager::GetText(LanguageKey::CheckNetwork)});
}

Routine LobbySquadPvPInfo::CoRefresh() {
    using End = ClientRankContentBase::End;
    auto pvp = MyPlayer()->PvP;
    // Read when a step runs, not when the list is built: the first step may bring a new season,
    // and the later ones must ask for that one.
    auto seasonId = [pvp] { return pvp->GetSeason()->SeasonId; };
    const std::function<void(End)> steps[] = {
        [=](End end) { pvp->RefreshCurrentSeason(end); },
        [=](End end) { pvp->RefreshPvPTargetData(seasonId(), end, false); },
        [=](End end) { pvp->RefreshMyRank(seasonId(), end); },
        [=](End end) { pvp->RefreshRankingListCheck(seasonId(), end); },
        [](End end) {
            MyPlayer()->DefaultDeckCheck({.BattleType = BattleType::Pvp, .DeckType = DeckType::PvpDef}, end);
        },
    };
    for (const auto& step : steps) {
        // Shared with the callback, so the flag still exists if an answer comes after the routine
        // has gone.
        auto isDone = std::make_shared<bool>(false);
        co_await Finished([&](Action end) {
            step([isDone, end](bool isSuccess) {
                *isDone = isSuccess;
                // The flag is set before this call, which lets the routine go on and read it.
                end();
            });
        });
        // The later steps build on the earlier ones, so the first failure ends the whole routine,
        // before the redraw and the popups.
        if (!*isDone) co_return TellLost();
    }
    Refresh();
    // The two popups come one after the other: the season reward waits until the defence records
    // have called their end.
    co_await Finished([this](Action end) { GetDefRecord(end); });
    co_await Finished([this](Action end) { PopupSeasonReward::ShowWaiting(this, Pvp(), end); });
}

// Every way out has to call end, or hand it to something that does, because CoRefresh waits for it
// before going on to the season reward.
void LobbySquadPvPInfo::GetDefRecord(Action end) {
    double seconds = 60.0 * ClientConstantInfo::PvP.PvPDefRecordCheckMin;
    // With PvPDefRecordCheckMin at 5, a check made less than 300 seconds ago is not repeated.
    if (!InfoManager::IsOld(Pvp().LastPvPGetDefRecordCheckTime, seconds)) return end();
    auto show = [end](const ResponsePvpGetDefRecord& answer, const Gains& gains) {
        // The time is noted only with an answer, so a failed request does not hold back the next
        // try. An empty answer counts as a check too.
        Pvp().SetLastPvpGetDefRecordCheckTime(InfoManager::Now());
        if (answer.PvpRecords.empty()) return end();
        PopupManager::Show<PopupPvPDefRecords>(
            {.records = {answer.PvpRecords.begin(), answer.PvpRecords.end()}, .gains = gains, .closed = end});
    };
    Ask(this, RequestPvpGetDefRecord(), show, [end](ResultCode code) { ShowRefusal(code, end); });
}

// ---- what shows ----

void LobbySquadPvPInfo::Refresh() {
    remainCountLabel->SetText(
        FormatText("{0}[BCD0F2]/{1}[-]", MyPlayer()->GetLeftPvpTryCountForToday(),
                   ConstantInfo::GetOverrideConstValue(OverrideConstType::MaxPvpTryCount)));
    ShowMe();
    dailyReward->Refresh();
    coolTimeReward->PlayTimeCheck();
    ShowTargets();
}

void LobbySquadPvPInfo::ShowMe() {
    // News of the level can arrive before there is a season to show a rank in.
    if (Pvp().Season()) myPlayerObj->Set(RankedPlayerObj::Me(BattleType::Pvp), RankContentType::Pvp);
}

// Where the server still offers those of before, it is asked again a little later.
void LobbySquadPvPInfo::ShowTargets() {
    const auto& data = Pvp().PvPTargetsData;
    LobbySquadPvPInfoTargetContainer::Targets targets;
    if (data) targets.assign(data->Targets.begin(), data->Targets.end());
    targetContainer->Refresh(targets);
    if (!data) return targetChangeRemainTime->Stop();
    // The countdown calls Show at its end, which fetches again. The minute's floor keeps a time
    // already past from causing one fetch right after another: at 12:00, a NextChangeTargetTime of
    // 11:58 becomes 12:01.
    DateTime soonest = InfoManager::Now().AddMinutes(1);
    targetChangeRemainTime->Start(std::max(data->NextChangeTargetTime, soonest),
                                  Bound(this, &LobbySquadPvPInfo::Show));
}

// ---- its buttons ----

void LobbySquadPvPInfo::ClickNextBtn() {
    if (MyPlayer()->GetLeftPvpTryCountForToday() < 1)
        return FrontUiManager::ShowToast(LanguageKey::PvPTryCountMax);
    Next.Run();
}

void LobbySquadPvPInfo::ClickTargetChangeBtn() {
    int32_t price = ConstantInfo::Pvp.ChangeTargetRuby;
    // A player short of rubies gets a toast and no question; otherwise ChangeTargets runs only
    // from the popup's ok.
    if (MyPlayer()->Ruby() < price) return FrontUiManager::ShowToast(LanguageKey::LackRuby);
    FrontUiManager::ShowCommonPopup(
        {.text = LanguageManager::GetText(LanguageKey::PvpChangeTargetConfirm, price),
         .ok = Bound(this, &LobbySquadPvPInfo::ChangeTargets),
         .hasCancel = true,
         .property = PropertyType::RubyCommon});
}

void LobbySquadPvPInfo::ChangeTargets() {
    Ask(this, RequestPvpForceChangeTargets(), [this] {
        // The new list is fetched only after the change has been granted. The result flag is
        // ignored: ShowTargets draws whatever is stored then, and the other panels stay as they
        // are.
        Pvp().RefreshPvPTargetData(Pvp().GetSeason()->SeasonId,
                                   Bound(this, [this](bool) { ShowTargets(); }), true);
    });
}

void LobbySquadPvPInfo::ClickRankingBtn() { PopupManager::Show<PopupPvPSeasonRanking>(BattleType::Pvp); }
void LobbySquadPvPInfo::ClickRewardBtn() { PopupManager::Show<PopupPvPSeasonReward>(RankContentType::Pvp); }

void LobbySquadPvPInfo::ClickStoreBtn() {
    // Show goes along as a callback, so that when it runs the season view is fetched and drawn
    // again.
    LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyStoreSpecial,
                                               SceneLobbyStoreSpecialArg{ModeStoreType::PvP},
                                               Bound(this, &LobbySquadPvPInfo::Show));
}

}  // namespace vyr
