// The lobby around its screens: bars, menus and the stack of screens.
#pragma once
#include <functional>
#include <vector>

#include "client/scenes/ISceneArg.h"
#include "data/enums/GameEnums.h"
#include "ui/ports/Port.h"

namespace engine {
class Object;
}

namespace vyr {

class LobbyPort : public Port<LobbyPort> {
  public:
    // ---- screens ----
    virtual void ChangeLobbyScene(SceneType scene, ISceneArg arg) {}
    virtual void AddLobbyScene(SceneType scene, ISceneArg arg, std::function<void()> backRefresh) {}
    virtual void RemoveLobbyScene(SceneType scene) {}
    virtual std::vector<SceneType> OpenScenes() const { return {}; }  // TotalLobbySceneList, the lowest first
    virtual void ForgetScenes() {}  // forgets all screens: another one takes their place
    // Forgets the lowest screens up to the first of this type, and answers them. The next one is the lowest.
    virtual std::vector<SceneType> TakeScenesUpTo(SceneType last) { return {}; }
    virtual void RefuseChange() {}    // the screen that was asked for does not come
    virtual void CurrentRefresh() {}  // of the screen that is current
    virtual void ClickHelpBtn() {}
    virtual void ShowClanChat() {}
    virtual void Clear() {}  // the lobby ends

    // ---- bars and menus ----
    virtual void RefreshBars() {}  // after a change of scene: level, experience, currencies
    virtual void UpdatePlayerProperty() {}
    virtual void SupplyProperty(PropertyType type) {}       // leads to where gold, rubies or stamina are sold
    virtual bool IsPropertyShown() const { return false; }  // the bar of currencies
    virtual void ShowGetProperty(int32_t gold, int32_t ruby, int32_t playerExp) {}  // they fly into their bar
    virtual void LockMainMenu() {}  // locks and focus of its buttons anew
    virtual void RefreshNewIcons() {}
    virtual void SetTopLeftAlpha(float alpha) {}  // of what a change of screen dims
    virtual engine::Object* RootPanel() { return nullptr; }
    virtual engine::Object* PopupParent() { return nullptr; }  // for popups that belong to no screen
};

}  // namespace vyr
