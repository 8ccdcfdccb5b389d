/*
 * Runs the buttons shown during a match and the popup behind them. Clicks on speed, camera and
 * options pass through IsFree before they reach the setters, which Init also uses for the starting
 * state. Speed mode, pause and the manager's own scale meet in RefreshTimeScale, which writes one
 * global time scale. The back key opens the option popup directly, while the app going behind and
 * a restored connection go through Interrupt, which waits until the screen is free.
 */
#include "match/play/BattleOptions.h"

#include "app/GameManager.h"
#include "core/common/Collections.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/ClientConstantInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/Camera.h"
#include "match/court/BattleUnit.h"
#include "match/court/camera/BattleCamera.h"
#include "match/hud/BattleHudManager.h"
#include "match/hud/BattleSkillCardShow.h"
#include "match/hud/BattleSkillContainer.h"
#include "match/hud/PopupBattleSetting.h"
#include "match/play/BattleEntry.h"
#include "match/play/BattleManager.h"
#include "match/play/BattleStars.h"
#include "ui/InterfaceCamera.h"
#include "ui/front/BackKey.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiSleepMode.h"
#include "ui/popup/PopupManager.h"
#include "ui/ports/ChatPort.h"

COMPONENT(vyr::BattleOptions)

namespace vyr {

namespace {

constexpr float fastFactor = 1.4f, lockedAlpha = 0.5f;

// Seen from further above, and from nearer.
std::array<BattleCameraData, 3> MakePresets() {
    // The first preset keeps the defaults of BattleCameraData, and the second keeps the default
    // DefaultCameraFov, so changing those defaults shifts these views as well.
    std::array<BattleCameraData, 3> presets;
    presets[1].DefaultPos = {4, 11, -17};
    presets[1].DefaultRotation = {28, 0, 0};
    presets[1].BehindPos = {-26, 12.5f, -5.7f};
    presets[1].BehindPitch = 26;
    presets[1].BehindFov = 29;
    presets[2].DefaultPos = {6, 4.2f, -15};
    presets[2].DefaultRotation = {9, 0, 0};
    presets[2].DefaultCameraFov = 28;
    presets[2].BehindPos = {-18.5f, 4, -4};
    presets[2].BehindPitch = 10.5f;
    presets[2].BehindFov = 30;
    return presets;
}

}  // namespace

void BattleOptions::Init(BattleManager& manager) {
    _manager = &manager;
    // _manager has to be set by now, since these setters work on it. The match starts at normal
    // speed here, without reading the stored setting.
    SetFastMode(false);
    SetBattleCamera(0);
    SetChatShown(false);
    for (ButtonType button : EnumMembers<ButtonType>()) SetLock(button, false);
    BackKey::Add(this, BackKeyOrder::Battle, [this] {
        ShowBattleOptionPopup();
        return true;
    });
    Engine::Get<Input>().BackgroundChanged.Add(this, [this](bool isBehind) {
        _isBehind = isBehind;
        if (isBehind) Interrupt();
    });
}

void BattleOptions::Interrupt() {
    if (_manager->Match.IsGiveUp) return _manager->SetPause(false);  // it only comes to its end
    // A second call replaces the waiting coroutine, so that two interruptions don't both go on to
    // open the popup.
    _coInterrupt.Stop();
    StartRoutine(_coInterrupt, CoInterrupt());
}

// A show that holds the match comes to its end first, and a match that is still loading begins.
Routine BattleOptions::CoInterrupt() {
    // The wait for a match to begin holds only while the app is behind. Back in front, it ends
    // even if nothing is playing yet, and ShowBattleOptionPopup then returns without a popup.
    auto isToBegin = [this] { return _isBehind && !_manager->Match.IsPlaying && !_manager->IsEndGame(); };
    while (FrontUiManager::IsScreenLocked() || isToBegin()) co_await NextFrame();
    if (PopupManager::IsShowPopup()) co_return;  // that holds the match, and lets it go
    // Released first, because ShowBattleOptionPopup returns early when the match isn't playing and
    // would leave an earlier pause, such as that of a lost line, in force.
    _manager->SetPause(false);
    ShowBattleOptionPopup();
}

// The time scale is global and outlasts this component; without the reset, a pause or fast mode
// would carry over into what follows the match.
void BattleOptions::OnDestroy() { GameManager::SetTimeScale(1); }

// ---- Buttons ----

void BattleOptions::SetLock(ButtonType button, bool isLocked) {
    size_t index = static_cast<size_t>(button);
    // ButtonType's values index this array, _isLocked and lockSprites alike, so the order must
    // agree in all three.
    TouchBox* buttons[] = {speedButton, cameraButton, optionButton};
    _isLocked[index] = isLocked;
    if (auto* ground = buttons[index]->GetComponent<UiElement>())
        ground->SetAlpha(isLocked ? lockedAlpha : 1);
    lockSprites[static_cast<int>(index)].SetActive(isLocked);
}

bool BattleOptions::IsFree(ButtonType button) const {
    if (IsLocked(button)) FrontUiManager::ShowToast(LanguageManager::GetText(LanguageKey::BattleBtnLock));
    return !IsLocked(button);
}

void BattleOptions::SetShown(bool isShown) {
    for (TouchBox* button : std::initializer_list<TouchBox*>{speedButton, cameraButton, optionButton})
        button->SetActive(isShown);
    for (size_t i = 0; i < _isLocked.size(); i++)
        lockSprites[static_cast<int>(i)].SetActive(isShown && _isLocked[i]);
}
void BattleOptions::SetChatShown(bool isShown) { chatButton->SetActive(isShown); }

void BattleOptions::ClickSpeedChangeBtn() {
    if (!IsFree(ButtonType::Speed)) return;
    // Saved before the switch: SetFastMode changes IsFastMode, so the reverse order would store
    // the old mode.
    GameManager::SetLocalValue(PlayerPrefKey::BattleSettingSpeed, !_manager->IsFastMode);
    SetFastMode(!_manager->IsFastMode);
}

void BattleOptions::ClickBattleCamera() {
    if (IsFree(ButtonType::Camera))
        SetBattleCamera((_cameraIndex + 1) % static_cast<int32_t>(MakePresets().size()));
}

void BattleOptions::ClickOptionBtn() {
    if (IsFree(ButtonType::Option)) ShowBattleOptionPopup();
}

void BattleOptions::ClickChatBtn() {
    bool isBroadcast = BattleEntry::Now().BattleType == BattleType::OnAir;
    ChatPort::Get().ShowPopup(isBroadcast ? ChatChannelType::Global : ChatChannelType::FriendshipRoom, false,
                              _manager->popupPanel1->GetObject());
}

// ---- Speed ----

void BattleOptions::SetFastMode(bool isFastMode) {
    _manager->IsFastMode = isFastMode;
    speedSign->SetName(isFastMode ? "Button_PlaySpeed2" : "Button_PlaySpeed1");
    speedLabel->SetText(isFastMode ? "×1.4" : "×1");
    RefreshTimeScale();
}

float BattleOptions::GetSpeedModeTimeScale() const {
    if (!_manager->IsFastMode) return 1;
    return BattleEntry::Now().IsCheatBattle ? ClientConstantInfo::Battle.TestBattleFastSpeed : fastFactor;
}

// A broadcast keeps up with the clock by itself.
void BattleOptions::RefreshTimeScale() {
    if (BattleEntry::Now().BattleType == BattleType::OnAir) return;
    float speed = GetSpeedModeTimeScale();
    // The card show gets the mode's speed alone, untouched by pause or the manager's scale. The
    // game gets the product: a scale of 0.5 in ordinary fast mode gives 0.5 × 1.4 = 0.7, and a
    // pause gives 0.
    _manager->skillCardShow->SetTimeScale(speed);
    GameManager::SetTimeScale(_manager->IsPause ? 0 : _manager->TimeScale() * speed);
}

// ---- Cameras ----

void BattleOptions::SetBattleCamera(int32_t cameraIndex) {
    _cameraIndex = cameraIndex;
    cameraSign->SetName("Button_Cam" + std::to_string(cameraIndex + 1));
    cameraLabel->SetText("CAM " + std::to_string(cameraIndex + 1));
    // The index counts from 0 while the label counts from 1, so index 2 reads CAM 3. An index
    // outside 0 to 2 makes at() throw.
    _manager->battleCamera->SetBattleCamera(MakePresets().at(static_cast<size_t>(cameraIndex)));
}

void BattleOptions::SetBloom(bool isOn) { _manager->battleCamera->SetBloom(isOn); }

void BattleOptions::SetSleepMode() {
    FrontUiSleepMode& sleep = *FrontUiManager::GetInstance()->sleepMode;
    if (!sleep.IsShow()) return;
    // The list is rebuilt from scratch, so cameras from an earlier call don't linger in it.
    sleep.ClearOffCamera();
    for (Camera* camera : _manager->GetObject()->GetComponentsInChildren<Camera>(true))
        sleep.AddOffCamera(camera);
}

// ---- The popup ----

// A match of this device stands still meanwhile, the others go on.
void BattleOptions::ShowBattleOptionPopup() {
    const BattleEntry& entry = BattleEntry::Now();
    if (!_manager->Match.IsPlaying) return;
    // This can also lift a pause: a replay, an online match and a tutorial get false here. The
    // tutorial then gets no popup at all.
    _manager->SetPause(!entry.IsReplayMode && !entry.IsOnlineMode &&
                       entry.BattleType != BattleType::Tutorial);
    if (entry.BattleType == BattleType::Tutorial) return;
    bool isBroadcast = entry.BattleType == BattleType::OnAir;
    // Whoever only watches gets a plain question whether to leave instead of the settings, and
    // agreeing calls GiveUpGame.
    if (isBroadcast || _manager->IsMeWatching()) {
        return FrontUiManager::ShowCommonPopup(
            isBroadcast ? LanguageManager::GetText(LanguageKey::StopWatching) : "",
            LanguageManager::GetText(LanguageKey::OnAirGoOutConfirmText),
            Bound(_manager.Get(), &BattleManager::GiveUpGame), nullptr);
    }
    // In an online match freeBelow is the height from the y of viewport zero up to the top of the
    // cards: a top at -3 over an origin of -10 gives 7. The close callback undoes the pause set
    // above.
    PopupBattleSetting::Values values{
        .battle = entry,
        .enemySchoolId = _manager->Match.EnemyTeamSchoolId,
        .freeBelow = entry.IsOnlineMode ? _manager->skillContainer->CardsArea().Top() -
                                              _manager->uiCamera->FromViewport({0, 0, 0}).y
                                        : 0,
        .clearStarProgress = _manager->stars->Progress(),
        .clearStar = _manager->stars->Current(),
        .giveUp = Bound(_manager.Get(), &BattleManager::GiveUpGame),
        .close = Bound(this, std::function([this] { _manager->SetPause(false); })),
        .refreshShowDebugText = Bound(
            this, std::function([this](bool isShown) { _manager->hudManager->SetShowDebugText(isShown); }))};
    for (BattleUnit* unit : _manager->GetTeamUnits(_manager->Match.EnemyTeam))
        values.enemyUnits.push_back(unit);
    PopupManager::Show<PopupBattleSetting>(std::move(values));
}

}  // namespace vyr
