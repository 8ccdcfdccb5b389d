#include "lobby/shell/LobbyManager.h"

#include "app/GameManager.h"
#include "client/scenes/SceneArgs.h"
#include "data/enums/CameraLayer.h"
#include "engine/Bound.h"
#include "engine/Scene.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "lobby/shell/LobbyScene.h"
#include "ui/InterfaceCamera.h"
#include "ui/front/BackKey.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiSceneChange.h"
#include "ui/timeline/UiQuestMoveSceneEffect.h"
#include "ui/timeline/UiTimelineDirector.h"

COMPONENT(vyr::LobbyManager)

namespace vyr {

constexpr float Dimmed = 0.01f;  // the top left container, while screens change

static FrontUiSceneChange& Cover() { return *FrontUiManager::GetInstance()->sceneChange; }

LobbyManager* LobbyManager::GetInstance() { return static_cast<LobbyManager*>(LobbyPort::GetInstance()); }
void LobbyManager::DefineScene() { Scenes::Define<LobbyManager>(EnumName(SceneType::Lobby)); }

void LobbyManager::OnWake() {
    GetObject()->KeepAcrossScenes();
    LobbyPort::Open();
    BackKey::Add(this, BackKeyOrder::Lobby, [this] { return ClickBackBtn(), true; });
    auto* arg = GetSceneArg<SceneLobbyArg>();
    arg ? ChangeLobbyScene(arg->InitScene, arg->InitSceneArg) : GoToLobbyHome();
}

void LobbyManager::Clear() {
    LobbyPort::Close();
    GetObject()->Destroy();
}

// ---- screens ----

// The lists change when the cover is up: until then the change may still be refused.

void LobbyManager::SetCurrentLobbyScene(LobbyScene* scene) { _currentLobbyScene = scene; }
LobbyScene* LobbyManager::GetCurrentLobbyScene() const { return _currentLobbyScene.Get(); }

void LobbyManager::LeaveCurrent(bool isClearEndAction) {
    UiQuestMoveSceneEffect::Clear();
    UiTimelineDirector::FinishCheck(isClearEndAction);
}

void LobbyManager::ChangeLobbyScene(SceneType scene, ISceneArg arg) {
    LeaveCurrent(true);
    topLeftContainer->SetAlpha(Dimmed);
    GameManager::ChangeScene(scene, std::move(arg));
}

void LobbyManager::AddLobbyScene(SceneType scene, ISceneArg arg, Action backRefresh) {
    LeaveCurrent(false);
    auto add = [this, scene, backRefresh = std::move(backRefresh)] {
        if (std::ranges::count(OpenScenes(), scene)) GameManager::ClearAddScene(scene);
        Cover().SetLock(false);
        topLeftContainer->SetAlpha(Dimmed);
        if (!_currentLobbyScene) return;  // it was the one that has just gone
        _currentLobbyScene->SetBackRefresh(backRefresh);
        _currentLobbyScene->SetRootObjOn(false);
        AddSceneDict.Set(scene, _currentLobbyScene);
    };
    GameManager::AddScene(scene, std::move(arg), Bound(this, add));
}

void LobbyManager::RemoveLobbyScene(SceneType scene) {
    Remove(scene, [] {});
}

void LobbyManager::Remove(SceneType scene, Action removed) {
    const Ref<LobbyScene>* below = AddSceneDict.Find(scene);
    if (!below || !*below) return;
    LeaveCurrent(true);
    auto remove = [this, scene, below = *below, removed = std::move(removed)] {
        AddSceneDict.Remove(scene);
        ForgetGone();
        below->SetRootObjOn(true);
        below->BackRefresh();
        removed();
    };
    GameManager::UnLoadScene(scene, (*below)->Type(), Bound(this, remove));
}

void LobbyManager::ReplaceLobbyScene(SceneType scene, ISceneArg arg) {
    if (!_currentLobbyScene) return;
    SceneType current = _currentLobbyScene->Type();
    const Ref<LobbyScene>* below = AddSceneDict.Find(current);
    if (!below || !*below) return;
    // The cover stays up between the two.
    Remove(current, [this, scene, arg, back = (*below)->GetBackRefreshAction()] {
        Cover().SetLock(true);
        AddLobbyScene(scene, arg, back);
    });
}

void LobbyManager::ForgetGone() {
    std::erase_if(TotalLobbySceneList, [](const Ref<LobbyScene>& scene) { return !scene; });
}

std::vector<SceneType> LobbyManager::OpenScenes() const {
    std::vector<SceneType> scenes;
    for (const Ref<LobbyScene>& scene : TotalLobbySceneList) {
        if (scene) scenes.push_back(scene->Type());
    }
    return scenes;
}

void LobbyManager::ForgetScenes() {
    TotalLobbySceneList.clear();
    AddSceneDict.Clear();
}

std::vector<SceneType> LobbyManager::TakeScenesUpTo(SceneType last) {
    std::vector<SceneType> taken;
    for (SceneType scene : OpenScenes()) {
        if (!taken.empty() && taken.back() == last) {
            AddSceneDict.Remove(scene);  // it is the lowest now
            break;
        }
        taken.push_back(scene);
        AddSceneDict.Remove(scene);
    }
    TotalLobbySceneList.erase(TotalLobbySceneList.begin(),
                              TotalLobbySceneList.begin() + static_cast<ptrdiff_t>(taken.size()));
    return taken;
}

void LobbyManager::RefuseChange() {
    Cover().SetLock(false);
    Cover().Hide();
    topLeftContainer->SetAlpha(1);
}

void LobbyManager::CurrentRefresh() {
    if (_currentLobbyScene) _currentLobbyScene->CurrentRefresh();
}

void LobbyManager::SetTopLeftAlpha(float alpha) { topLeftContainer->SetAlpha(alpha); }

// ---- the way back ----

void LobbyManager::SetBackAction(Action backAction, const std::string& mainText, const std::string& subText) {
    backButton->SetActive(backAction != nullptr);
    if (!backAction) return;
    _backAction = std::move(backAction);
    SetBackText(mainText, subText);
}

void LobbyManager::SetBackText(const std::string& mainText, const std::string& subText) {
    backMainLabel->SetText(mainText);
    backSubLabel->SetText(subText);
}

void LobbyManager::ClickBackBtn() {
    if (Action back = _backAction) back();
    RefreshNewIcons();
}

Object* LobbyManager::PopupParent() { return popupPanel1->GetObject(); }

}  // namespace vyr
