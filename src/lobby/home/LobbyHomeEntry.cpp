/*
 * Runs the chain of things that open by themselves on the home screen. Start launches CoPlay,
 * which hands lists of steps to CoTake; that takes them one by one, waiting before each until the
 * home screen is the current one. A step gets a callback and has to call it on every path, since
 * the chain stands still until then. Steps reach the room, icons and menus through _home, and
 * popups carry the callback on until they close.
 */
#include "lobby/home/LobbyHomeEntry.h"

#include "app/FirebaseManager.h"
#include "app/GameManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/InterfaceMarks.h"
#include "data/load/InfoManager.h"
#include "data/records/QuestInstance.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/EventStageInfo.h"
#include "engine/Bound.h"
#include "lobby/daily/PopupLobbyHomeAttendance.h"
#include "lobby/home/LobbyHomeBottomMenu.h"
#include "lobby/home/LobbyHomeBtns.h"
#include "lobby/home/LobbyHomeManager.h"
#include "lobby/home/LobbyHomeTraining.h"
#include "lobby/home/offers/LobbyHomeOnAir.h"
#include "lobby/home/offers/LobbyHomeSlideBundlePackageIcon.h"
#include "lobby/home/offers/LobbyHomeSlideEventIcon.h"
#include "lobby/home/offers/LobbyHomeSlidePackagePopupIcon.h"
#include "lobby/notice/PopupEventStageBanner.h"
#include "lobby/notice/PopupNotice.h"
#include "lobby/notice/PopupNoticeBanner.h"
#include "lobby/quest/PopupGuideQuestRewardSelect.h"
#include "lobby/shell/LobbyManager.h"
#include "story/tutorial/TutoSceneManager.h"
#include "ui/Finished.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiQuestProgress.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyHomeEntry)

namespace vyr {

// LobbyHomeManager calls this from TimeLineEndAction and again from DailyReset. Stopping first
// keeps a second chain from running beside one that is still under way; the new one begins at the
// first step.
void LobbyHomeEntry::Start() {
    _coPlay.Stop();
    StartRoutine(_coPlay, CoPlay());
}

Routine LobbyHomeEntry::CoPlay() {
    // Stands before any wait, so the drop mark is right even while the chain is held up.
    _home->RefreshDropEvent();
    // These two come ahead of the wait for the tutorial, so it doesn't hold up the squad's
    // training.
    co_await CoTake({&LobbyHomeEntry::StartTraining, &LobbyHomeEntry::RefreshOnAir});
    // The tutorial greets a new player first.
    co_await Until([this] { return TutoSceneManager::IsOver() && _home->IsFree(); });
    co_await CoTake({&LobbyHomeEntry::ShowAttendance, &LobbyHomeEntry::ShowEventStageBanner,
                     &LobbyHomeEntry::ShowNoticeBanners, &LobbyHomeEntry::ShowNotices,
                     &LobbyHomeEntry::AcceptInvitation, &LobbyHomeEntry::ShowNewContents,
                     &LobbyHomeEntry::ChooseGuideReward, &LobbyHomeEntry::RefreshBundles,
                     &LobbyHomeEntry::ShowOffers, &LobbyHomeEntry::ShowFirstHelp});
    // Reached after the last step has called back. A step that never did so would leave this lock
    // as it was.
    FrontUiManager::GetInstance()->questProgress->SetShowLock(false);
}

// The list is taken by value because a coroutine keeps its parameters in its own frame: the
// caller's temporary list could not be relied on across the waits.
Routine LobbyHomeEntry::CoTake(std::vector<Step> steps) {
    for (Step step : steps) {
        // Asked anew before each step, as a popup or a tap may have led the player elsewhere since
        // the last one. The chain then pauses and goes on with the same step once he is back.
        co_await Until([this] { return IsHomeOpen(); });
        co_await Finished([this, step](Action end) { (this->*step)(std::move(end)); });
    }
}

// The player may have gone to another screen meanwhile; there nothing opens by itself.
bool LobbyHomeEntry::IsHomeOpen() const {
    LobbyManager* lobby = LobbyManager::GetInstance();
    return lobby && lobby->GetCurrentLobbyScene() == _home.Get();
}

// ---- the steps ----

void LobbyHomeEntry::StartTraining(Action end) { _home->training->StartCheck(std::move(end)); }

void LobbyHomeEntry::RefreshOnAir(Action end) { _home->onAir->RefreshOnAirTimeCheck(std::move(end)); }

void LobbyHomeEntry::ShowAttendance(Action end) {
    // Has to come before IsAnythingWaiting, which should judge by the refreshed state.
    MyPlayer()->RefreshAttendanceEvent();
    if (!MyPlayer()->IsEndTutorial() || !PopupLobbyHomeAttendance::IsAnythingWaiting()) return end();
    // Comes after the early return on purpose: the room is brought back by the popup's closed
    // callback, so hiding it without opening the popup would leave it hidden. The chain itself
    // goes on with finished.
    _home->ObjOff();  // the popup has a figure of its own
    PopupManager::Show<PopupLobbyHomeAttendance>(
        {.closed = Bound(_home.Get(), &LobbyHomeManager::ObjOn), .finished = std::move(end)});
}

void LobbyHomeEntry::ShowEventStageBanner(Action end) {
    std::shared_ptr<EventStageScheduleInstance> schedule =
        MyPlayer()->GetEventStageSchedule(InfoManager::Now());
    // Without a stored choice the setting counts as true, so the banner is wanted until the
    // player's setting says otherwise.
    bool isWanted = GameManager::GetLocalBool(PlayerPrefKey::TodayPopupEventStageBanner, true) &&
                    !GameManager::IsFirstEventStageBannerShow();
    if (!schedule || !isWanted || !MyPlayer()->IsOpenedContent(OpenContentType::SpecialMission)) return end();
    const EventStageInfo* info = InfoManager::EventStageInfos().Find(schedule->EventStageClassId);
    if (!info || !info->UsePopupBanner) return end();
    // The schedule is moved away here, so its class id had to be read before this line.
    PopupManager::Show<PopupEventStageBanner>({.schedule = std::move(schedule), .closed = std::move(end)});
}

void LobbyHomeEntry::ShowNoticeBanners(Action end) {
    if (GameManager::IsFirstNoticeBannerShow()) return end();
    // Set before looking whether there is anything to show, so an empty first visit uses up the
    // turn too. When the chain starts again, the step passes straight on as long as the flag is
    // set.
    GameManager::SetIsFirstNoticeBannerShow(true);
    if (!PopupNoticeBanner::IsAnythingToShow()) return end();
    PopupManager::Show<PopupNoticeBanner>({.finished = std::move(end)});
}

void LobbyHomeEntry::ShowNotices(Action end) {
    if (GameManager::IsFirstNoticeShow()) return end();
    GameManager::SetIsFirstNoticeShow(true);
    if (GameManager::NoticeList().empty()) return end();
    PopupManager::Show<PopupNotice>({.closed = std::move(end)});
}

void LobbyHomeEntry::AcceptInvitation(Action end) { FirebaseManager::ProcessReceivedToken(std::move(end)); }

void LobbyHomeEntry::ShowNewContents(Action end) { StartRoutine(CoShowNewContents(std::move(end))); }

Routine LobbyHomeEntry::CoShowNewContents(Action end) {
    {
        // Held across the wait, since it lives in the coroutine's frame. The inner block ends its
        // life before end() is called; otherwise the next step would begin with the screen still
        // locked.
        ScreenLock lock;
        _home->slideEventIcon->IsShowUnlockEffectCheck();
        _home->onAir->IsShowUnlockEffectCheck();
        _home->btns->IsShowUnlockEffectCheck();
        _home->bottomMenu->IsShowUnlockEffectCheck();
        // All four checks were started above, so their effects run side by side and this waits for
        // the slowest. Leaving the home screen ends the wait as well.
        co_await Until([this] {
            if (!IsHomeOpen()) return true;  // covered, it shows nothing
            return !_home->slideEventIcon->IsShowUnlockEffectPlaying() &&
                   !_home->onAir->IsShowUnlockEffectPlaying() && !_home->btns->IsShowUnlockEffectPlaying() &&
                   !_home->bottomMenu->IsShowUnlockEffect();
        });
    }
    end();
}

void LobbyHomeEntry::ChooseGuideReward(Action end) {
    const std::shared_ptr<GuideQuestInstance>& guide = MyPlayer()->GuideQuest;
    // A SelectIndex of -1 means that no reward is chosen yet. The popup opens only for an existing
    // guide quest in that state, and not while IsFirstGuideQuestShow is set.
    if (!guide || guide->SelectIndex != -1 || MyPlayer()->IsFirstGuideQuestShow) return end();
    PopupManager::Show<PopupGuideQuestRewardSelect>({.closed = std::move(end)});
}

void LobbyHomeEntry::RefreshBundles(Action end) {
    _home->slideBundlePackageIcon->FetchRecords(std::move(end));
}

void LobbyHomeEntry::ShowOffers(Action end) {
    _home->slidePackagePopupIcon->AutoShowPackagePopup(std::move(end));
}

void LobbyHomeEntry::ShowFirstHelp(Action end) {
    if (!MyPlayer()->IsEndTutorial()) return end();
    InterfaceMarks::ShowFirstHelpCheck(HelpType::Home, 0, std::move(end));
}

}  // namespace vyr
