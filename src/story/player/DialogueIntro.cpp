#include "story/player/DialogueIntro.h"

#include "engine/widgets/Panel.h"

COMPONENT(vyr::DialogueIntro)

namespace vyr {

void DialogueIntro::Init(EndAction endAction) {
    _endAction = std::move(endAction);
    Off();
}

void DialogueIntro::Show(const Values&, std::vector<int32_t> exScenes, int32_t startScene, int32_t startFrame) {
    _endAction(std::move(exScenes), startScene, startFrame);
}

}  // namespace vyr
