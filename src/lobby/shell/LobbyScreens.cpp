/*
 * Moves between lobby screens: one can be changed for another, laid over the current one, or
 * removed to bring back the one below. AddSceneDict maps the type of an added screen to the screen
 * hidden beneath it, and so decides whether leaving means going back or changing.
 * TotalLobbySceneList keeps the screens in the order in which they got ready. The bookkeeping for
 * adding and removing sits in callbacks handed to GameManager, so it isn't done yet when those
 * methods return.
 */
#include "lobby/shell/LobbyScreens.h"

#include <algorithm>

#include "app/GameManager.h"
#include "engine/Bound.h"
#include "lobby/shell/LobbyScene.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiSceneChange.h"
#include "ui/timeline/UiQuestMoveSceneEffect.h"
#include "ui/timeline/UiTimelineDirector.h"

namespace vyr {

constexpr float Dimmed = 0.01f;  // the top left container, while screens change

static FrontUiSceneChange& Cover() { return *FrontUiManager::GetInstance()->sceneChange; }

void LobbyScreens::SetCurrentLobbyScene(LobbyScene* scene) { _currentLobbyScene = scene; }
LobbyScene* LobbyScreens::GetCurrentLobbyScene() const { return _currentLobbyScene.Get(); }
bool LobbyScreens::IsCurrent(SceneType scene) const {
    return _currentLobbyScene && _currentLobbyScene->Type() == scene;
}

// Changing and removing pass true, as the current screen goes; adding passes false, as it stays
// beneath.
void LobbyScreens::LeaveCurrent(bool isClearEndAction) {
    UiQuestMoveSceneEffect::Clear();
    UiTimelineDirector::FinishCheck(isClearEndAction);
    RefreshNewIcons();
}

void LobbyScreens::ChangeLobbyScene(SceneType scene, ISceneArg arg) {
    LeaveCurrent(true);
    SetTopLeftAlpha(Dimmed);
    GameManager::ChangeScene(scene, std::move(arg));
}

void LobbyScreens::AddLobbyScene(SceneType scene, ISceneArg arg, Action backRefresh) {
    // A screen isn't laid over itself. If it was added it is replaced, otherwise changed for a
    // fresh one; `backRefresh` is unused in both cases, and a replacement keeps the action that
    // the screen below already has.
    if (IsCurrent(scene)) {
        return AddSceneDict.Contains(scene) ? ReplaceLobbyScene(scene, std::move(arg))
                                            : ChangeLobbyScene(scene, std::move(arg));
    }
    LeaveCurrent(false);
    auto add = [this, scene, backRefresh = std::move(backRefresh)] {
        if (std::ranges::count(OpenScenes(), scene)) GameManager::ClearAddScene(scene);
        Cover().SetLock(false);
        SetTopLeftAlpha(Dimmed);
        // This must still be the screen that will lie beneath; the new one makes itself current
        // only in its SetBase. The screen beneath keeps the action and runs it when it is the top
        // one again.
        if (!_currentLobbyScene) return;
        _currentLobbyScene->SetBackRefresh(backRefresh);
        _currentLobbyScene->SetRootObjOn(false);
        AddSceneDict.Set(scene, _currentLobbyScene);
    };
    GameManager::AddScene(scene, std::move(arg), Bound(this, add));
}

void LobbyScreens::RemoveLobbyScene(SceneType scene) { Remove(scene, nullptr); }

// `next` follows while the cover is still up.
void LobbyScreens::Remove(SceneType scene, Action next) {
    const Ref<LobbyScene>* below = AddSceneDict.Find(scene);
    if (!below || !*below) return;
    LeaveCurrent(true);
    // `below` is copied because the pointer leads into the dictionary entry that the callback
    // removes.
    auto remove = [this, scene, below = *below, next = std::move(next)] {
        AddSceneDict.Remove(scene);
        ForgetGone();
        // BackRefresh hides the cover through SetBase(true), so the lock has to be set before it.
        // The callback in AddLobbyScene takes the lock off again.
        if (next) Cover().SetLock(true);
        below->SetRootObjOn(true);
        below->BackRefresh();
        if (next) next();
    };
    GameManager::UnLoadScene(scene, (*below)->Type(), Bound(this, remove));
}

void LobbyScreens::ReplaceLobbyScene(SceneType scene, ISceneArg arg) {
    if (!_currentLobbyScene) return;
    SceneType current = _currentLobbyScene->Type();
    const Ref<LobbyScene>* below = AddSceneDict.Find(current);
    if (!below || !*below) return;
    // The action is copied now, since BackRefresh empties it on the way. It therefore runs once
    // when the old screen goes and again when the replacement is left.
    Remove(current, [this, scene, arg = std::move(arg), back = (*below)->GetBackRefreshAction()] {
        AddLobbyScene(scene, arg, back);
    });
}

void LobbyScreens::LeaveLobbyScene(SceneType scene, SceneType otherwise) {
    AddSceneDict.Contains(scene) ? RemoveLobbyScene(scene) : ChangeLobbyScene(otherwise);
}

// ---- what the shell of the program asks ----

void LobbyScreens::ForgetGone() {
    std::erase_if(TotalLobbySceneList, [](const Ref<LobbyScene>& scene) { return !scene; });
}

std::vector<SceneType> LobbyScreens::OpenScenes() const {
    std::vector<SceneType> scenes;
    for (const Ref<LobbyScene>& scene : TotalLobbySceneList) {
        if (scene) scenes.push_back(scene->Type());
    }
    return scenes;
}

void LobbyScreens::ForgetScenes() {
    TotalLobbySceneList.clear();
    AddSceneDict.Clear();
}

// Takes the lowest screens up to and including `last`, and forgets them. With A, B and C open and
// `last` being B, it returns A and B, and C stays without an entry in AddSceneDict. If `last`
// isn't open, all are taken.
std::vector<SceneType> LobbyScreens::TakeScenesUpTo(SceneType last) {
    // Empty references must go first: OpenScenes skips them, while the erase below counts
    // positions in the list.
    ForgetGone();
    std::vector<SceneType> taken;
    for (SceneType scene : OpenScenes()) {
        AddSceneDict.Remove(scene);  // that of the first one which stays, too: it is the lowest now
        if (!taken.empty() && taken.back() == last) break;
        taken.push_back(scene);
    }
    TotalLobbySceneList.erase(TotalLobbySceneList.begin(),
                              TotalLobbySceneList.begin() + static_cast<ptrdiff_t>(taken.size()));
    return taken;
}

// Undoes what a started change did to the current screen. The lock comes off before Hide, as it is
// there to keep the cover up.
void LobbyScreens::RefuseChange() {
    Cover().SetLock(false);
    Cover().Hide();
    SetTopLeftAlpha(1);
    if (_currentLobbyScene) _currentLobbyScene->FinishEntry();  // it was cut short
}

void LobbyScreens::CurrentRefresh() {
    if (_currentLobbyScene) _currentLobbyScene->CurrentRefresh();
}

}  // namespace vyr
