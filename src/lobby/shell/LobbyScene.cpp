/*
 * Takes a lobby screen through its entry and its return. OnReady lets the screen build itself,
 * sets the lobby up around it and starts its timeline; TimelineEnd then checks the first help,
 * runs the screen's own end action and plays the tutorial. TimelineEnd comes from the timeline's
 * callback, directly when nothing is played, or through FinishEntry after a cut. BackRefresh
 * repeats the setup without the entry when the screen above has gone.
 */
#include "lobby/shell/LobbyScene.h"

#include "app/GameManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/rules/InterfaceMarks.h"
#include "data/load/InfoManager.h"
#include "data/tables/HelpInfo.h"
#include "engine/Bound.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/ScrollView.h"
#include "lobby/shell/LobbyMainMenu.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/shell/LobbyPropertyBar.h"
#include "story/tutorial/TutoSceneManager.h"
#include "ui/InterfaceCamera.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiSceneChange.h"
#include "ui/popup/PopupGroup.h"
#include "ui/timeline/UiQuestMoveSceneEffect.h"
#include "ui/timeline/UiTimelineDirector.h"

namespace vyr {

static bool IsEndTutorial() { return GameManager::MyPlayer() && GameManager::MyPlayer()->IsEndTutorial(); }

void LobbyScene::OnReady() {
    TutoSceneManager::TutoLock(TutoSceneManager::SceneOf(Type()));
    // InitDetail may end with this screen being destroyed. The Ref turns empty then, while a plain
    // `this` could not tell.
    Ref<LobbyScene> self = this;
    InitDetail();
    if (!self) return;  // it had nothing to show, and the screen below is back already
    SetBase(IsHideSceneChangeAtInit());

    // After the tutorial, touches are locked if a first help is about to show; during it, the
    // screen itself decides.
    bool isLocked = IsEndTutorial() ? InterfaceMarks::IsShowFirstHelp(GetHelpTypeWithListCheck(),
                                                                      GetHelpIdWithListCheck())
                                    : IsLockTimeLineEnd();
    LobbyManager* lobby = LobbyManager::GetInstance();
    if (lobby) lobby->TotalLobbySceneList.push_back(this);
    UiQuestMoveSceneEffect::PlayEffect();
    // True means that the timeline runs and will call TimelineEnd. Otherwise it has to be called
    // here, or the screen would never count as entered.
    if (UiTimelineDirector::Play(Type(), GetTimelineId(), Bound(this, &LobbyScene::TimelineEnd), isLocked,
                                 IsPlayVoice()))
        return;
    TimelineEnd();
    // Changing or adding a screen dims the top left container; with no timeline to play, it is
    // brought back here.
    if (lobby) lobby->SetTopLeftAlpha(1);
}

void LobbyScene::BackDetail() { LobbyManager::GetInstance()->LeaveLobbyScene(Type()); }

// Works from the screen's own answers alone, so it can run again on return and overwrite what the
// screen above had set. Without a lobby manager, the cover and SetBaseDetail still get their turn.
void LobbyScene::SetBase(bool isSceneChangeHideCheck) {
    if (LobbyManager* lobby = LobbyManager::GetInstance()) {
        lobby->SetCurrentLobbyScene(this);
        lobby->ShowHall(!HasWorldBehind(), HasGround());
        lobby->ShowContainer(ShowLobbyMenuType());
        lobby->mainMenu->InitMenu(!IsHideBottomMenu());
        lobby->mainMenu->RefreshMenuBtnsFocus();
        lobby->propertyBar->ShowEtcProperty(GetShowEtcPropertyType());
        lobby->SetBackAction(Bound(this, &LobbyScene::BackDetail), BackMainText(), BackSubText());
        lobby->SetHelpType(GetHelpTypeWithListCheck(), GetHelpIdWithListCheck());
        lobby->ShowDropEvent(Type());
        lobby->RefreshTutoButtons();
    }
    FrontUiSceneChange& cover = *FrontUiManager::GetInstance()->sceneChange;
    if (isSceneChangeHideCheck && cover.IsShow()) cover.Hide();
    SetBaseDetail();
}

void LobbyScene::TimelineEnd() {
    // Set before the calls below, so that a FinishEntry that comes during them doesn't end the
    // entry twice.
    _isTimelineEnd = true;
    // During the tutorial this is skipped, and AfterHelpPopupCheck doesn't come from here either.
    if (IsEndTutorial()) {
        InterfaceMarks::ShowFirstHelpCheck(GetHelpTypeWithListCheck(), GetHelpIdWithListCheck(),
                                           Bound(this, &LobbyScene::AfterHelpPopupCheck));
    }
    TimeLineEndAction();
    PlayTutorial();
}

void LobbyScene::PlayTutorial() { TutoSceneManager::Play(TutoSceneManager::SceneOf(Type())); }

void LobbyScene::FinishEntry() {
    if (!_isTimelineEnd) TimelineEnd();
}

void LobbyScene::BackRefresh() {
    SetBase(true);
    CurrentRefresh();
    // Taken out before it runs, so it runs once, and an action set meanwhile is kept.
    if (Action back = std::exchange(_backRefreshAction, nullptr)) back();
    TutoSceneManager::TutoLock(TutoSceneManager::SceneOf(Type()));
    PlayTutorial();
}

// Lists roll under the mouse, and popups lie over the world.
float LobbyScene::WheelSpread() const {
    constexpr float OneTurn = 1.0f / 15;
    if (Input::Wheel() == 0) return 0;
    const TouchBox* box = Input::BoxAt(Input::MousePosition());
    // The turn counts only over a box that belongs to this screen and lies in no scroll view, or a
    // list and the world would both move. A wheel value of 3 gives 3 / 15 = 0.2.
    bool isOver = box && box->GetObject()->IsBelow(*rootObj) && !ScrollView::Around(*box->GetObject());
    return isOver ? Input::Wheel() * OneTurn : 0;
}

bool LobbyScene::IsFree() const {
    PopupGroup* popups = PopupGroup::Find();
    // The root is off while an added screen covers this one. A popup group that doesn't exist
    // counts as not busy.
    return rootObj->IsActive() && !(popups && popups->IsBusy()) &&
           !FrontUiManager::GetInstance()->popups->IsBusy();
}

void LobbyScene::SetRootObjOn(bool isOn) { rootObj->SetActive(isOn); }

// A type or id that the help table doesn't hold becomes None or 0, here and in the next method.
HelpType LobbyScene::GetHelpTypeWithListCheck() const {
    return InfoManager::HelpInfo().DataList.Contains(GetHelpType()) ? GetHelpType() : HelpType::None;
}
int32_t LobbyScene::GetHelpIdWithListCheck() const {
    return InfoManager::HelpInfo().GetHelpData(GetHelpType(), GetHelpId()) ? GetHelpId() : 0;
}

}  // namespace vyr
