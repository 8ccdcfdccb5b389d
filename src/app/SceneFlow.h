// From scene to scene. Each change first fetches what the next screen needs (SceneSteps), then shows the
// cover, and only then loads and unloads. Lobby screens take the cover away themselves when they stand.
#pragma once
#include <functional>

#include "client/scenes/ISceneArg.h"
#include "data/enums/DailyResetType.h"

namespace vyr {

class SceneFlow {
  public:
    using Action = std::function<void()>;

    static SceneType CurrentScene();
    static SceneType LastScene();
    static int CurrentSceneDepth();  // how many screens lie on the first one: each has popups of its own

    static void ChangeScene(SceneType scene, ISceneArg sceneArg = {});  // in place of all that are open
    static void AddScene(SceneType scene, ISceneArg sceneArg, Action endAction);  // on top of them
    // Takes the top one away; `endAction` readies the one below, while the cover is still up.
    static void UnLoadScene(SceneType scene, SceneType prevScene, Action endAction);
    // Without steps, cover or arguments; time runs at its usual speed again.
    static void ChangeSceneAsync(SceneType scene, bool isAdditive);
    static void NoteStart();  // the title stands: at the program's start, and after each restart
    // From below up to the first of this type: those screens go, and the next one is the lowest.
    static void ClearAddScene(SceneType lastSceneType);

    static bool IsLobbyScene(SceneType scene) {
        return scene >= SceneType::Lobby && scene <= SceneType::LobbyQuestMissionEvent;
    }
    static bool IsDailyResetScene(SceneType scene, DailyResetType type);  // it can't go on after that reset

    // ---- nobody uses these so far ----

    static bool CheckFirstScene() { return false; }
};

}  // namespace vyr
