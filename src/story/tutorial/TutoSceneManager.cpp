#include "story/tutorial/TutoSceneManager.h"

#include <algorithm>

#include "app/GameManager.h"
#include "app/SignManager.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/BattleForm.h"
#include "client/rules/SquadRules.h"
#include "core/common/Log.h"
#include "data/load/InfoManager.h"
#include "data/tables/StageInfo.h"
#include "engine/Clock.h"
#include "engine/input/Input.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/shell/LobbyScene.h"
#include "net/packets/StagePackets.h"
#include "story/tutorial/TutoChat.h"
#include "story/tutorial/TutoChatNormal.h"
#include "story/tutorial/TutoScenePlayer.h"
#include "story/tutorial/TutoSkip.h"
#include "story/tutorial/TutoTouch.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiToast.h"
#include "ui/popup/PopupManager.h"
#include "ui/ports/BattlePort.h"
#include "ui/ports/ShowPorts.h"

COMPONENT(vyr::TutoSceneManager)

namespace vyr {

// ---- Its life ----

Ref<TutoSceneManager> TutoSceneManager::_instance;

TutoSceneManager* TutoSceneManager::GetInstance() {
    if (!_instance) {
        Object* object = Object::Create("_TutoSceneManager", FrontUiManager::GetInstance()->GetObject());
        _instance = object->AddComponent<TutoSceneManager>();
    }
    return _instance;
}

void TutoSceneManager::OnWake() { _instance = this; }

void TutoSceneManager::OnDestroy() {
    Input::BlockWidgets(false);
    if (TutoChat* chat = TutoChat::Find()) chat->GetObject()->Destroy();
}

// ---- Which step is due ----

TutoSceneManager::TutoSceneType TutoSceneManager::SceneOf(SceneType screen) {
    return TryParseEnum<TutoSceneType>(EnumName(screen)).value_or(TutoSceneType::None);
}

bool TutoSceneManager::IsOver() {
    return !MyPlayer() || MyPlayer()->IsEndTutorial() || !InfoManager::IsLoaded<TutorialInfo>();
}

const TutorialInfo::Tuto* TutoSceneManager::GetCurrentSceneTuto(TutoSceneType sceneType) {
    if (IsOver() || sceneType == TutoSceneType::None) return nullptr;
    for (const Tuto& tuto : InfoManager::TutorialInfo().Tutos) {
        const auto* scene = tuto.Data->To<TutorialInfo::TutoDataScene>();
        if (!scene || scene->TargetScene != sceneType || !tuto.ProgressRange.IsInRange(MyPlayer()->Tutorial))
            continue;
        bool isGivenUp = _instance && std::ranges::count(_instance->_givenUp, &tuto);
        return isGivenUp ? nullptr : &tuto;
    }
    return nullptr;
}

// ---- The lock ----

void TutoSceneManager::TutoLock(TutoSceneType sceneType) {
    if (_instance) {
        _instance->_givenUp.clear();
        if (_instance->_playingScene != sceneType) _instance->StopPlay();  // its screen has gone
        TutoLockRelease(_instance->_tutoLock);
    }
    if (!GetCurrentSceneTuto(sceneType)) return;
    GetInstance()->_tutoLock = sceneType;
    _instance->_held = 0;
    _instance->RefreshBlock();
}

void TutoSceneManager::TutoLockRelease(TutoSceneType sceneType) {
    if (!_instance || _instance->_tutoLock != sceneType) return;
    _instance->_tutoLock = TutoSceneType::None;
    _instance->RefreshBlock();
}

// Messages over everything, and the question whether to skip it all, are answered as ever. Refusals can be
// read.
void TutoSceneManager::RefreshBlock() {
    const Object* target = _player->Target();
    TutoChat* chat = TutoChat::Find();
    bool isMessage = TutoTouch::IsMessageOpen(target);
    bool isAsking = chat && chat->chatNormal->IsAsking();
    Input::BlockWidgets((_tutoLock != TutoSceneType::None || _skip->IsAsking()) && !isMessage && !isAsking);
    bool isToast = FrontUiManager::GetInstance()->toast->IsShown();
    FrontUiManager::RaiseOverTutorial(isMessage || isToast || !SignManager::IsLoginComplete());
}

// ---- A step ----

bool TutoSceneManager::IsPlaying() { return _instance && _instance->_isPlaying; }

bool TutoSceneManager::Play(TutoSceneType sceneType) {
    const Tuto* tuto = GetCurrentSceneTuto(sceneType);
    if (!tuto) {
        TutoLockRelease(sceneType);
        return false;
    }
    GetInstance()->PlaySceneTuto(*tuto, sceneType);
    return true;
}

void TutoSceneManager::PlaySceneTuto(const Tuto& tuto, TutoSceneType sceneType) {
    StopPlay();
    _isPlaying = true;
    _playingScene = sceneType;
    StartRoutine(_coPlay, CoPlaySceneTuto(&tuto, sceneType));
}

void TutoSceneManager::StopPlay() {
    _coPlay.Stop();
    if (!std::exchange(_isPlaying, false)) return;
    _player->Clear();
}

Routine TutoSceneManager::CoPlaySceneTuto(const Tuto* tuto, TutoSceneType sceneType) {
    const auto* scene = tuto->Data->To<TutorialInfo::TutoDataScene>();
    co_await CoWaitForScreen();
    co_await CoPlayDialogue(scene->StartDialogueId, sceneType);
    uint8_t before = MyPlayer()->Tutorial;
    if (tuto->NextProgressClient != 0) MyPlayer()->Tutorial = tuto->NextProgressClient;
    TutoChat::GetInstance()->chatNormal->SetSkipAction(Bound(this, &TutoSceneManager::Skip));
    co_await _player->Play(scene);

    bool hasGivenUp = _player->HasGivenUp();
    _player->Clear();
    _isPlaying = false;
    TutoLockRelease(sceneType);
    if (hasGivenUp) {
        constexpr int mostFailures = 2;
        Log::Warning("the tutorial has waited in vain for a button of " + EnumName(sceneType));
        _givenUp.push_back(tuto);
        if (++_failures >= mostFailures) Skip();  // rather than to begin it again and again
        co_return;
    }
    if (tuto->IsLastData) MyPlayer()->RealFinishTutorial = true;
    HandOver(*scene);
    bool isNext = tuto->NextProgressClient != 0 && tuto->NextProgressClient != before;
    if (!isNext || scene->NextScene == TutoSceneType::LobbyHome || _playingScene != sceneType) co_return;
    TutoLock(sceneType);
    Play(sceneType);
}

// It may begin with a show of its own: a stage that opens.
Routine TutoSceneManager::CoWaitForScreen() {
    constexpr int restFrames = 3;
    for (int rested = 0; rested < restFrames;) {
        co_await NextFrame();
        rested = TutoTouch::IsPossible() ? rested + 1 : 0;
    }
}

// The prologue. Each account sees it once: the download may have shown it already.
Routine TutoSceneManager::CoPlayDialogue(int32_t dialogueId, TutoSceneType sceneType) {
    if (dialogueId < 1 || GameManager::GetLocalBool(PlayerPrefKey::PrologueSeen, false)) co_return;
    TutoLockRelease(sceneType);  // it is read with taps
    if (FrontUiManager::ShowDialogue(dialogueId,
                                     [] { GameManager::SetLocalValue(PlayerPrefKey::PrologueSeen, true); }))
        while (DialoguePort::Get().IsPlaying()) co_await NextFrame();
    _tutoLock = sceneType;
}

void TutoSceneManager::HandOver(const TutorialInfo::TutoDataScene& scene) {
    LobbyManager* lobby = LobbyManager::GetInstance();
    if (scene.NextScene == TutoSceneType::LobbyHome && lobby) lobby->GoToLobbyHome();
    if (scene.NextScene == TutoSceneType::Battle) StartMatch(scene.SceneValue);
}

// ---- The practice match ----

void TutoSceneManager::StartMatch(int32_t stageClassId) {
    const StageInfo& stage = *InfoManager::StageInfos().At(stageClassId);
    DeckType squad = SquadRules::IsUseTempDeck(stage) ? DeckType::Temp : DeckType::Normal_1;
    if (squad == DeckType::Temp)
        MyPlayer()->ClearDeck(squad);
    else
        GameManager::SetLastDeckType(BattleType::Story, squad);
    MyPlayer()->DefaultDeckCheck({.BattleType = BattleType::Story, .DeckType = squad, .Stage = &stage},
                                 Bound(this, [this, stageClassId](bool isReady) {
                                     if (isReady) RequestStageEnter(stageClassId);
                                 }));
}

void TutoSceneManager::RequestStageEnter(int32_t stageClassId) {
    vyr::RequestStageEnter order;
    order.StageClassId = stageClassId;
    order.DeckType = SquadRules::IsUseTempDeck(*InfoManager::StageInfos().At(stageClassId))
                         ? DeckType::Temp
                         : GameManager::GetLastDeckType(BattleType::Story);
    Ask(
        this, order,
        [stageClassId] {
            BattleStartPort::Get().StartBattle(
                {.BattleType = BattleType::Tutorial, .StageClassId = stageClassId});
        },
        [](ResultCode code) { BattleForm::ErrorBattleStart(code); });
}

// ---- Skipping ----

void TutoSceneManager::Skip() {
    StopPlay();
    _skip->Ask();
}

// ---- Buttons ----

void TutoSceneManager::AddTutoButton(TutoButton button) {
    std::erase_if(_tutoButtonList, [](const TutoButton& known) { return !known.Control; });
    if (std::ranges::none_of(_tutoButtonList,
                             [&](const TutoButton& known) { return known.Control == button.Control; }))
        _tutoButtonList.push_back(std::move(button));
}

void TutoSceneManager::RemoveTutoButton(const Object& control) {
    std::erase_if(_tutoButtonList, [&](const TutoButton& known) { return known.Control.Get() == &control; });
}

TutoButton TutoSceneManager::FindTutoButton(TutoButton::Type type) const {
    for (const TutoButton& button : _tutoButtonList) {
        if (button.ButtonType == type && button.IsShown()) return button;
    }
    return {};
}

// ---- From step to step ----

void TutoSceneManager::OnStep() {
    if (IsOver() && _tutoLock == TutoSceneType::None && !_skip->IsAsking()) return;
    RefreshBlock();
    GoOnWhenQuiet();
}

bool TutoSceneManager::IsQuiet() const {
    LobbyManager* lobby = LobbyManager::GetInstance();
    LobbyScene* screen = lobby ? lobby->GetCurrentLobbyScene() : nullptr;
    return screen && screen->IsTimelineEnd() && !screen->IsScreenLock() && TutoTouch::IsPossible() &&
           !DialoguePort::Get().IsPlaying() && !GachaShowPort::Get().IsShow();
}

// The next step on the same screen, or the same one anew when it was refused; the popup in which that
// happened closes before. A screen that never opened keeps no lock.
void TutoSceneManager::GoOnWhenQuiet() {
    constexpr float quietSeconds = 1.2f, popupSeconds = 4, longestLock = 30;
    if (_isPlaying || _skip->IsAsking()) {
        _quiet = _held = 0;
        return;
    }
    if (_tutoLock != TutoSceneType::None) {
        if (SignManager::IsLoginComplete() && (_held += Clock::RealDelta()) > longestLock)
            TutoLockRelease(_tutoLock);
        return;
    }
    _quiet = IsQuiet() ? _quiet + Clock::RealDelta() : 0;
    bool isPopupOpen = PopupManager::IsShowPopup();
    if (_quiet < (isPopupOpen ? popupSeconds : quietSeconds)) return;
    _quiet = 0;
    TutoSceneType screen = SceneOf(LobbyManager::GetInstance()->GetCurrentLobbyScene()->Type());
    if (!GetCurrentSceneTuto(screen)) return;
    if (isPopupOpen) return PopupManager::CloseTop();
    _tutoLock = screen;
    Play(screen);
}

}  // namespace vyr
