// The screens of the lobby: one, or several on top of each other. Each is a scene of its own, and every
// change between them goes through here (by LobbyManager, of which this is a part):
//
//   LobbyManager::GetInstance()->ChangeLobbyScene(SceneType::LobbyStore);              // in place of all
//   LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyCharacter, arg, back);  // on top; later
//   LobbyManager::GetInstance()->RemoveLobbyScene(SceneType::LobbyCharacter);          // away again
//
// The lists below change when the cover is up: until then the change may still be refused.
#pragma once
#include "core/common/Collections.h"
#include "engine/Component.h"
#include "ui/ports/LobbyPort.h"

namespace vyr {
using namespace engine;

class LobbyScene;

class LobbyScreens : public Component, public LobbyPort {
  public:
    using Action = std::function<void()>;

    void ChangeLobbyScene(SceneType scene, ISceneArg arg = {}) override;
    // `backRefresh` runs when the new screen has gone again. A screen that lies below is closed first, with
    // all that lies below it; the current one is replaced.
    void AddLobbyScene(SceneType scene, ISceneArg arg = {}, Action backRefresh = {}) override;
    void RemoveLobbyScene(SceneType scene) override;  // nothing when it was not added on another
    // Another screen on the same one below; nothing when the current screen lies on none.
    void ReplaceLobbyScene(SceneType scene, ISceneArg arg = {});
    void GoToLobbyHome() { ChangeLobbyScene(SceneType::LobbyHome); }
    void GoToLobbyGame() { ChangeLobbyScene(SceneType::LobbyGame); }
    // What the back button of most screens does: to the one below, or else home or to that screen.
    void LeaveLobbyScene(SceneType scene, SceneType otherwise = SceneType::LobbyHome);

    void SetCurrentLobbyScene(LobbyScene* scene);
    LobbyScene* GetCurrentLobbyScene() const;
    bool IsCurrent(SceneType scene) const;
    std::vector<Ref<LobbyScene>> TotalLobbySceneList;  // the lowest first
    Dict<SceneType, Ref<LobbyScene>> AddSceneDict;     // what lies below each screen that was added

    // ---- what the shell of the program asks ----

    std::vector<SceneType> OpenScenes() const override;
    void ForgetScenes() override;
    std::vector<SceneType> TakeScenesUpTo(SceneType last) override;
    void RefuseChange() override;
    void CurrentRefresh() override;

  private:
    void LeaveCurrent(bool isClearEndAction);
    void Remove(SceneType scene, Action next);
    void ForgetGone();

    Ref<LobbyScene> _currentLobbyScene;
};

}  // namespace vyr
