/*
 * Sets up the home screen's parts, keeps them current and answers taps on the room and the guide
 * quest. InitDetail prepares the children and starts CoTimeCheck, which refreshes times, offers
 * and marks every second while the player is logged in. The training match is held by the
 * engine-wide HomeCourt, not by this screen, so ShowBattle can pick up a running one. ObjOn and
 * ObjOff switch room and match together. What opens by itself is left to LobbyHomeEntry, started
 * from TimeLineEndAction and DailyReset.
 */
#include "lobby/home/LobbyHomeManager.h"

#include <algorithm>

#include "app/SignManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/RewardDisplay.h"
#include "core/client/QzInputManager.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/QuestInstance.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/Bound.h"
#include "engine/Engine.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Widget.h"
#include "lobby/alarm/NewAlarmManager.h"
#include "lobby/home/HomeCourt.h"
#include "lobby/home/LobbyHomeBattle.h"
#include "lobby/home/LobbyHomeBottomMenu.h"
#include "lobby/home/LobbyHomeBtns.h"
#include "lobby/home/LobbyHomeCheat.h"
#include "lobby/home/LobbyHomeEntry.h"
#include "lobby/home/LobbyHomeTraining.h"
#include "lobby/home/LobbyHomeVyrPassBtn.h"
#include "lobby/home/idle/LobbyHomeCoolTimeReward.h"
#include "lobby/home/offers/LobbyHomeOnAir.h"
#include "lobby/home/offers/LobbyHomeScheduleIcon.h"
#include "lobby/home/offers/LobbyHomeSlideBanner.h"
#include "lobby/home/offers/LobbyHomeSlideBundlePackageIcon.h"
#include "lobby/home/offers/LobbyHomeSlideEventIcon.h"
#include "lobby/home/offers/LobbyHomeSlidePackagePopupIcon.h"
#include "lobby/home/room/MyHomeCamera.h"
#include "lobby/home/room/MyHomeManager.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/figure/TeamColors.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyHomeManager)

namespace vyr {

constexpr int HomeRoom = 1;  // its row in the table

// It has a main menu of its own.
ShowLobbyContainerType LobbyHomeManager::ShowLobbyMenuType() const {
    using enum ShowLobbyContainerType;
    return Property | Menu | Profile | Quest;
}

// ---- set-up ----

void LobbyHomeManager::InitDetail() {
    HomeCourt& court = Engine::Get<HomeCourt>();
    court.Home = this;
    myHomeManager->Init();
    myHomeManager->Set(HomeRoom);
    btns->Init();
    training->Init();
    cheat->Init();
    bottomMenu->Init();
    // Takes the room's objTran by reference, so it follows the room's own set-up.
    coolTimeReward->Init(*myHomeManager->objTran);
    backTouch->Pressed.Add(this, &LobbyHomeManager::PressBackTouchContainer);
    vyrPassBtn->Refresh();
    onAir->Init();
    slideBanner->RefreshBanner();
    slideEventIcon->Init();
    slidePackagePopupIcon->Refresh();
    slideBundlePackageIcon->Refresh();
    // Done once here because the loop started below first waits for the login; the grids would
    // otherwise keep their initial look until then.
    RefreshOffers();
    NewAlarmManager::GetInstance().Watch(AlarmType::GuideQuest, *guideQuestButton);
    // Quest news refreshes the grid at once instead of with the next tick.
    PlayerNews::Listen(this, {PlayerPart::Quests}, &LobbyHomeManager::RefreshQuestGrid);
    StartRoutine(CoTimeCheck());
}

void LobbyHomeManager::SetBaseDetail() {
    LobbyManager::GetInstance()->HideBackBtn();
    ShowBattle();
}

// The match goes on from where it was when the player left the screen.
void LobbyHomeManager::ShowBattle() {
    HomeCourt& court = Engine::Get<HomeCourt>();
    // A match of another squad is dropped first. The next test makes a new one only if this leaves
    // CurrentLobbyHomeBattle empty. Without an AutoTraining deck there is no match, and the room
    // is shown alone.
    if (court.CurrentLobbyHomeBattle && !court.CurrentLobbyHomeBattle->IsOfCurrentSquad())
        court.LobbyHomeBattleDestroySelf();
    if (!court.CurrentLobbyHomeBattle && MyPlayer()->IsExistDeck(DeckType::AutoTraining)) {
        court.CurrentLobbyHomeBattle = LobbyHomeBattle::MakeNew();
        court.CurrentLobbyHomeBattle->Init();
    }
    // Done for a match that was kept as well as for a new one, so that it always points to the
    // present manager. ObjOn comes last, when the match it should show exists.
    if (court.CurrentLobbyHomeBattle) court.CurrentLobbyHomeBattle->SetManager(this);
    ObjOn();
}

void LobbyHomeManager::ObjOn() {
    myHomeManager->On();
    Engine::Get<HomeCourt>().LobbyHomeBattleShow(true);
}
// Whoever calls this owes an ObjOn later; the attendance popup does it through its closed
// callback.
void LobbyHomeManager::ObjOff() {
    myHomeManager->Off();
    Engine::Get<HomeCourt>().LobbyHomeBattleShow(false);
}

// ---- what goes on ----

void LobbyHomeManager::TimeLineEndAction() { _entry->Start(); }
void LobbyHomeManager::DailyReset() {
    slideBanner->RefreshBanner();
    slideBundlePackageIcon->Refresh();
    // Begins the chain from its first step again, even if one is still running.
    _entry->Start();
}
void LobbyHomeManager::CurrentRefresh() { vyrPassBtn->Refresh(); }

Routine LobbyHomeManager::CoTimeCheck() {
    while (true) {
        // Stands inside the loop, so the work pauses whenever the login isn't complete and resumes
        // afterwards. The calls below use MyPlayer() without testing it.
        co_await Until(SignManager::IsLoginComplete);
        vyrPassBtn->RefreshTime();
        coolTimeReward->TimerCheck();
        RefreshOffers();
        // Called for its effect; the returned value isn't needed.
        MyPlayer()->GetMyRoomCoinPerHour();  // counts those that were made since
        MyPlayer()->KeepObjectsUpToDate([] {});
        // What these marks tell also comes with the time alone.
        for (AlarmType type : {AlarmType::Attendance, AlarmType::LobbyGame, AlarmType::LobbyHomeMyRoomIcon,
                               AlarmType::Mail, AlarmType::VyrTv})
            NewAlarmManager::GetInstance().RefreshAlarmType(type);
        co_await Seconds(1);
    }
}

void LobbyHomeManager::RefreshOffers() {
    slideEventIcon->UpdateSchedule();
    slidePackagePopupIcon->PackagePopupRemainTimeCheck();
    slideBundlePackageIcon->RefreshRemainTime();
    billingGachaObj->Check();
    packageGachaObj->Check();
    miniGachaGameIcon->Check();
    missionEventQuestIcon->Check();
    // Follows the three gacha checks, whose icons lie in btnGrid, so the layout takes in what they
    // changed. missionEventQuestIcon lies in questGrid instead, which RefreshQuestGrid lays out,
    // and that is why it comes last.
    LayOutAgain(*btnGrid->GetObject());
    RefreshQuestGrid();
}

void LobbyHomeManager::RefreshDropEvent() {
    // One moment is used for the whole list. A single schedule that is running and open to this
    // player turns the mark on; an empty list turns it off.
    DateTime now = InfoManager::Now();
    dropEventObj->SetActive(std::ranges::any_of(MyPlayer()->DropEventScheduleList, [now](const auto& entry) {
        return entry.second->IsOnSchedule(now) && RewardDisplay::IsOpenSchedule(*entry.second);
    }));
}

void LobbyHomeManager::RefreshQuestGrid() {
    // Also called by PlayerNews, which may come when there is no player.
    if (!MyPlayer()) return;
    const std::shared_ptr<GuideQuestInstance>& guide = MyPlayer()->GuideQuest;
    guideQuestButton->SetActive(guide && !guide->IsFinish());
    LayOutAgain(*questGrid->GetObject());
}

// ---- taps ----

void LobbyHomeManager::ClickGuideQuest() {
    // Relies on RefreshQuestGrid, which turns the button off when there is no guide quest. With
    // DayProgress 0 the tap opens the choice of reward, with any other value the guide quest
    // screen.
    if (MyPlayer()->GuideQuest->DayProgress != 0)
        return LobbyManager::GetInstance()->ChangeLobbyScene(SceneType::LobbyGuideQuest);
    PopupManager::Show(PopupType::GuideQuestRewardSelect);
}

// Home has no screen to go back to, so Back asks whether to quit. The last argument is null:
// nothing follows a refusal.
void LobbyHomeManager::BackDetail() {
    FrontUiManager::ShowCommonPopup(
        "", LanguageManager::GetText(LanguageKey::QuitGame), [] { Engine::GetInstance()->Quit(); }, nullptr);
}

void LobbyHomeManager::PressBackTouchContainer(TouchBox&, bool isPressed) {
    // Only the press counts; from there the camera follows that touch by its id, and the release
    // needs no handling here.
    if (isPressed) myHomeManager->homeCamera->StartMoving(QzInputManager::GetTouchId());
}

void LobbyHomeManager::OnStep() { myHomeManager->homeCamera->Zoom(WheelSpread()); }

}  // namespace vyr
