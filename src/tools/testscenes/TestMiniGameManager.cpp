#include "tools/testscenes/TestMiniGameManager.h"

#include "client/rules/ScreenStyles.h"
#include "engine/widgets/Sprite.h"
#include "ui/InterfaceCamera.h"

COMPONENT(vyr::TestMiniGameManager)

namespace vyr {

void TestMiniGameManager::OnReady() {
    ScreenStyles::SetScreenRateWidget(*bgTexture);
    ScreenStyles::SetScreenRateWidget(*netTexture);
    targetObj->GetObject()->SetLocalPosition(
        {bgTexture->Width() * -0.187f + 112, bgTexture->Height() * -0.288f + 297, 0});
}

}  // namespace vyr
