/*
 * Holds together what surrounds the lobby's screens: back button and header, help, drop mark,
 * bars, menus and boards. OnWake opens the port through which GetInstance finds the lobby and
 * joins the back key and the alarms; OnReady then opens the first screen. Screens call in to set
 * their back action, title and surrounding parts, while the rest of the program reaches the bars
 * through the overridden methods. The object outlives scene changes, so it stays until Clear
 * closes the port and destroys it.
 */
#include "lobby/shell/LobbyManager.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/RewardDisplay.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/Numbers.h"
#include "data/enums/CameraLayer.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/Scene.h"
#include "engine/draw/Screen.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Placement.h"
#include "lobby/LobbyParts.h"
#include "lobby/alarm/NewAlarmManager.h"
#include "lobby/shell/LobbyDailyReset.h"
#include "lobby/shell/LobbyGetProperty.h"
#include "lobby/shell/LobbyMainMenu.h"
#include "lobby/shell/LobbyPlayerProfile.h"
#include "lobby/shell/LobbyPropertyBar.h"
#include "lobby/shell/LobbyQuestBoard.h"
#include "lobby/shell/PopupLobbyMenu.h"
#include "story/tutorial/TutoButton.h"
#include "ui/InterfaceCamera.h"
#include "ui/SoundManager.h"
#include "ui/front/BackKey.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"
#include "ui/ports/ChatPort.h"
#include "ui/timeline/UiTimelineDirector.h"

COMPONENT(vyr::LobbyManager)

namespace vyr {

// The cast is not checked at run time: it relies on the port holding a LobbyManager whenever it
// holds anything.
LobbyManager* LobbyManager::GetInstance() { return static_cast<LobbyManager*>(LobbyPort::GetInstance()); }
void LobbyManager::DefineScene() {
    Scenes::Define<LobbyManager>(EnumName(SceneType::Lobby));
    DefineLobbyScreens();
}

void LobbyManager::OnWake() {
    // Without this a change of scene would take the lobby with it; in return Clear has to destroy
    // it explicitly.
    GetObject()->KeepAcrossScenes();
    interfaceCamera->Background.reset();  // the hall covers what is there
    // Effects on these belong to the match behind the home screen.
    interfaceCamera->Layers &= ~(LayerBit(CameraLayer::Effect) | LayerBit(CameraLayer::FrontEffect));
    LobbyPort::Open();
    // The comma expression runs the click and then yields true, whatever the back action does, so
    // the key counts as handled here.
    BackKey::Add(this, BackKeyOrder::Lobby, [this] { return ClickBackBtn(), true; });
    UiTimelineDirector::Started().Add(this, [this] { SetTopLeftAlpha(1); });
    dropEventLabel->SetText(LanguageManager::GetText(LanguageKey::Reward));
    NewAlarmManager::GetInstance().Watch(AlarmType::Mail, *mailButton);
    NewAlarmManager::GetInstance().Watch(AlarmType::LobbyChat, *chatButton);
}

void LobbyManager::OnReady() {
    auto* arg = GetSceneArg<SceneLobbyArg>();
    // An argument left for the scene names the first screen and its own argument; without one the
    // lobby starts at home.
    arg ? ChangeLobbyScene(arg->InitScene, arg->InitSceneArg) : GoToLobbyHome();
}

void LobbyManager::Clear() {
    // The port is closed before the object goes, so that nobody is handed a lobby that is being
    // destroyed.
    LobbyPort::Close();
    GetObject()->Destroy();
}

// ---- the way back ----

void LobbyManager::SetBackAction(Action backAction, const std::string& mainText, const std::string& subText) {
    // An empty action only hides the button and returns: the former action and texts stay stored,
    // and ShowBackBtn would bring them back.
    if (!backAction) return HideBackBtn();
    _backAction = std::move(backAction);
    ShowBackBtn();
    SetBackText(mainText, subText);
}

void LobbyManager::SetBackText(const std::string& mainText, const std::string& subText) {
    // With only a sub text, that text moves up to be the title. The check below then finds that
    // the title starts with it and hides the second line.
    const std::string& title = mainText.empty() ? subText : mainText;
    backMainLabel->SetText(title);
    backSubLabel->SetText(subText);
    // A second line that repeats the first one tells nothing.
    backSubLabel->SetActive(!subText.empty() && !ToLower(title).starts_with(ToLower(subText)));
    // Comes last, because the widths of the texts and the visible parts must be settled before the
    // row is arranged.
    LayOutAgain(*backBtnObj);
}

void LobbyManager::ClickBackBtn() {
    SoundManager::PlaySfxFile("back");
    // Runs a copy, because the action may change the screen and so call SetBackAction, which would
    // replace the function while it is still running.
    if (Action back = _backAction) back();
    RefreshNewIcons();
}

void LobbyManager::HideBackBtn() {
    backBtnObj->Off();
    headerPanel->Off();
}
void LobbyManager::ShowBackBtn() {
    backBtnObj->On();
    headerPanel->On();
}

void LobbyManager::LeadHome(CommonPopupValues message) {
    // Whatever OK action the caller has put into the message is replaced; its other values are
    // kept, apart from the owner.
    message.ok = Bound(this, [this] { GoToLobbyHome(); });
    message.owner = this;
    FrontUiManager::ShowCommonPopup(std::move(message));
}

void LobbyManager::RefreshTutoButtons() {
    TutoButton::InitTutoButton(backButton->GetObject(), TutoButton::Type::LobbyBack);
    TutoButton::InitTutoButton(mailButton->GetObject(), TutoButton::Type::LobbyMail);
}

// ---- what stands around the screen ----

void LobbyManager::ShowContainer(ShowLobbyContainerType showType) {
    using enum ShowLobbyContainerType;
    // Kept for IsPropertyShown, which answers from this value and not from the state of the bar.
    _currentShowContainer = showType;
    propertyBar->SetActive(Contains(showType, Property));
    menuObj->SetActive(Contains(showType, Menu));
    mainMenu->SetActive(Contains(showType, Bottom));
    playerProfile->SetActive(Contains(showType, Profile));
    // One Quest flag serves two boards, and at most one of them shows. The choice is made from the
    // screen that is current at this call, so it does not follow a later change of screen by
    // itself.
    bool isAtHome = IsCurrent(SceneType::LobbyHome), hasBoard = Contains(showType, Quest);
    questBoard->SetActive(hasBoard && isAtHome);
    stageQuestBoard->SetActive(hasBoard && !isAtHome);
}

void LobbyManager::ShowHall(bool isShown, bool hasGround) {
    hallPanel->SetActive(isShown);
    _hasGround = hasGround;
    // Applies the clipping at once, so the new screen does not have to wait for the next step.
    OnStep();
}

// The window may have become wider than the widest grounds.
void LobbyManager::OnStep() {
    // Compares width / height with 2400 / 1080 by multiplying crosswise, without a division. At a
    // height of 1080 a width of 2400 is still clipped and 2401 is not; without a ground there is
    // no clipping at all.
    hallPanel->SetClipping(_hasGround && Screen::Width() * 1080 <= Screen::Height() * 2400);
}

void LobbyManager::SetHelpType(HelpType type, int32_t id) {
    _currentHelpType = type;
    _currentHelpId = id;
    helpButton->SetActive(type != HelpType::None);
    // The help button stands in the same row as the back button and its texts, so showing or
    // hiding it moves the others.
    LayOutAgain(*backBtnObj);
}
void LobbyManager::ClickHelpBtn() {
    if (_currentHelpType != HelpType::None) FrontUiManager::ShowHelpPopup(_currentHelpType, _currentHelpId);
}

// More of some goods is dropped in these.
static DropEventScheduleInstance::ModeType DropEventModeOf(SceneType scene) {
    using enum DropEventScheduleInstance::ModeType;
    switch (scene) {
        case SceneType::LobbyGameStory: return Stage;
        case SceneType::LobbyGameEvent: return ActEvent;
        case SceneType::LobbyGameDailyStage: return DailyStage;
        case SceneType::LobbyGameTournament: return Tournament;
        case SceneType::LobbyGameDayDungeon: return DayDungeon;
        // The world screen serves several modes, so its scene type is not enough: the entrance in
        // its argument decides, and a missing argument counts as no entrance.
        case SceneType::LobbyGameWorld: {
            auto* world = GetSceneArg<SceneLobbyGameWorldArg>();
            WorldEntranceType entrance = world ? world->EntranceType() : WorldEntranceType::None;
            if (entrance == WorldEntranceType::Story) return Stage;
            if (entrance == WorldEntranceType::SpecialEvent) return ActEvent;
            return entrance == WorldEntranceType::DayDungeon ? DayDungeon : None;
        }
        default: return None;
    }
}

void LobbyManager::ShowDropEvent(SceneType scene) {
    auto mode = DropEventModeOf(scene);
    // Taken once, so that all schedules are judged by the same moment.
    DateTime now = InfoManager::Now();
    bool isShown = std::ranges::any_of(MyPlayer()->DropEventScheduleList, [&](const auto& entry) {
        const DropEventScheduleInstance& schedule = *entry.second;
        // One schedule that fits is enough. It has to be of this screen's mode, running now and
        // open for display; a running one of another mode does not light the mark.
        return schedule.Mode == mode && schedule.IsOnSchedule(now) && RewardDisplay::IsOpenSchedule(schedule);
    });
    dropEventObj->SetActive(isShown);
    LayOutAgain(*backBtnObj);
}

void LobbyManager::RefreshNewIcons() {
    for (AlarmType type : {AlarmType::Mail, AlarmType::LobbyProfile, AlarmType::LobbyCharacter,
                           AlarmType::LobbyGacha, AlarmType::LobbyStore, AlarmType::LobbyGame})
        NewAlarmManager::GetInstance().RefreshAlarmType(type);
}

// ---- its popups ----

void LobbyManager::ClickChatBtn() { ShowChatPopup(ChatChannelType::Global, IsCurrent(SceneType::LobbyClan)); }
void LobbyManager::ShowChatPopup(ChatChannelType type, bool showClan) {
    ChatPort::Get().ShowPopup(type, showClan, nullptr);
}
void LobbyManager::ShowClanChat() { ShowChatPopup(ChatChannelType::Global, true); }
void LobbyManager::ClickMailBtn() { PopupManager::Show(PopupType::LobbyHomeMail); }
void LobbyManager::ClickSystemBtn() { PopupManager::Show<PopupLobbyMenu>(); }

// ---- what the shell of the program asks ----

void LobbyManager::RefreshBars() {
    // Hidden first, so that a gain still on display does not stay over bars that are about to show
    // the new state.
    getProperty->Hide();
    getProperty->UpdateExp();
    UpdatePlayerProperty();
    playerProfile->RefreshPlayerLevel();
}
void LobbyManager::UpdatePlayerProperty() { propertyBar->UpdatePlayerProperty(); }
void LobbyManager::SupplyProperty(PropertyType type) {
    if (type == PropertyType::Gold) return propertyBar->ClickGoldSupplyBtn();
    bool isStamina = type == PropertyType::StaminaFree || type == PropertyType::StaminaPaid;
    // Gold has returned above, and both kinds of stamina share one supply. Every other type ends
    // at the ruby supply, so a new property type would lead there too unless it gets its own case.
    isStamina ? propertyBar->ClickStaminaSupplyBtn() : propertyBar->ClickRubySupplyBtn();
}
bool LobbyManager::IsPropertyShown() const {
    return Contains(_currentShowContainer, ShowLobbyContainerType::Property);
}
void LobbyManager::ShowGetProperty(int32_t gold, int32_t ruby, int32_t playerExp) {
    getProperty->Show(gold, ruby, playerExp);
}
void LobbyManager::LockMainMenu() {
    // Takes the focus from all buttons and then reads their locks anew from the player's level;
    // the buttons can still be clicked.
    mainMenu->ClearFocus();
    mainMenu->LockRefreshMainMenu();
}
void LobbyManager::SetTopLeftAlpha(float alpha) { topLeftContainer->SetAlpha(alpha); }

}  // namespace vyr
