// The title of an episode, before its story begins.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "data/tables/StoryReplayInfo.h"
#include "engine/Component.h"

namespace engine {
class Panel;
}

namespace vyr {
using namespace engine;

class DialogueIntro : public Component {
  public:
    using EndAction = std::function<void(std::vector<int32_t> exScenes, int32_t startScene, int32_t startFrame)>;
    struct Values {
        int32_t seasonId = 0, num1 = 0, num2 = 0;  // of season, episode and scene
        std::string name1, name2;                  // of episode and scene
        std::optional<StoryReplayInfo::StartBgData> startBgData;
    };

    void Init(EndAction endAction);
    void Show(const Values& values, std::vector<int32_t> exScenes, int32_t startScene, int32_t startFrame);

  private:
    Beside<Panel> NAMED(_panel);
    EndAction _endAction;
};

}  // namespace vyr
