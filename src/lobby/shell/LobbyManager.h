// The lobby around its screens. It lives from the first screen to the next match, and every change of screen
// goes through it:
//
//   LobbyManager::GetInstance()->ChangeLobbyScene(SceneType::LobbyStore);              // in place of all
//   LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyCharacter, arg, back);  // on top; later
//   LobbyManager::GetInstance()->RemoveLobbyScene(SceneType::LobbyCharacter);          // away again
#pragma once
#include "app/ports/LobbyPort.h"
#include "core/common/Collections.h"
#include "data/enums/HelpType.h"
#include "engine/Component.h"
#include "lobby/shell/ShowLobbyContainerType.h"

namespace engine {
class Label;
class Panel;
}  // namespace engine

namespace vyr {
using namespace engine;

class InterfaceCamera;
class LobbyScene;

class LobbyManager : public Component, public LobbyPort {
  public:
    using Action = std::function<void()>;
    static LobbyManager* GetInstance();  // none outside the lobby
    static void DefineScene();           // "Lobby"

    // ---- screens ----

    void ChangeLobbyScene(SceneType scene, ISceneArg arg = {}) override;
    // `backRefresh` runs when the new screen has gone again.
    void AddLobbyScene(SceneType scene, ISceneArg arg = {}, Action backRefresh = {}) override;
    void RemoveLobbyScene(SceneType scene) override;  // nothing when it was not added on another
    // Another screen on the same one below; nothing when the current screen lies on none.
    void ReplaceLobbyScene(SceneType scene, ISceneArg arg = {});
    void GoToLobbyHome() { ChangeLobbyScene(SceneType::LobbyHome); }
    void GoToLobbyGame() { ChangeLobbyScene(SceneType::LobbyGame); }

    void SetCurrentLobbyScene(LobbyScene* scene);
    LobbyScene* GetCurrentLobbyScene() const;
    std::vector<Ref<LobbyScene>> TotalLobbySceneList;  // the lowest first
    Dict<SceneType, Ref<LobbyScene>> AddSceneDict;     // what lies below each screen that was added

    // ---- the way back ----

    void SetBackAction(Action backAction, const std::string& mainText, const std::string& subText);
    void SetBackText(const std::string& mainText, const std::string& subText);
    void ClickBackBtn();

    // ---- what the shell of the program asks ----

    std::vector<SceneType> OpenScenes() const override;
    void ForgetScenes() override;
    std::vector<SceneType> TakeScenesUpTo(SceneType last) override;
    void RefuseChange() override;
    void CurrentRefresh() override;
    void SetTopLeftAlpha(float alpha) override;
    void Clear() override;
    Object* PopupParent() override;

    void OnWake() override;

  private:
    void LeaveCurrent(bool isClearEndAction);
    void Remove(SceneType scene, Action removed);
    void ForgetGone();

    Ref<LobbyScene> _currentLobbyScene;
    Action _backAction;

    Child<InterfaceCamera> NAMED(interfaceCamera);  // shows all screens of the lobby
    Child<Panel> NAMED(topLeftContainer);
    Click NAMED(backButton, &LobbyManager::ClickBackBtn, Inside(topLeftContainer));
    Child<Label> NAMED(backMainLabel, Inside(topLeftContainer));
    Child<Label> NAMED(backSubLabel, Inside(topLeftContainer));
    Child<Panel> NAMED(popupPanel1);
};

}  // namespace vyr
