/*
 * Readies the serve stage first, then switches it to its target view.
 */
#include "tools/testscenes/TestMiniGameManager.h"

#include "minigame/ServeStage.h"

COMPONENT(vyr::TestMiniGameManager)

namespace vyr {

void TestMiniGameManager::OnReady() {
    stage->Init();
    stage->ShowTargetView();
}

}  // namespace vyr
