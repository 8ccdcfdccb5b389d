// The title of an episode, before its story begins.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "data/tables/StoryReplayInfo.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Panel;
class Picture;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

// The scene list, start scene and start frame only pass through here. DialogueManager::ShowIntro
// hands them to Show, and the action given to Init takes the same three, so the story can begin
// behind the title just where PlayAt was told to.
class DialogueIntro : public Component {
  public:
    using EndAction =
        std::function<void(std::vector<int32_t> exScenes, int32_t startScene, int32_t startFrame)>;
    // DialogueManager::ShowIntro fills num1 with the class id modulo 100 and num2 with the index
    // counted from 1: class id 1203 and its first episode give 3 and 1.
    struct Values {
        int32_t seasonId = 0, num1 = 0, num2 = 0;  // of season, episode and scene
        std::string name1, name2;                  // of episode and scene
        std::optional<StoryReplayInfo::StartBgData> startBgData;
    };

    void Init(EndAction endAction);
    void Show(const Values& values, std::vector<int32_t> exScenes, int32_t startScene, int32_t startFrame);

  private:
    void ShowBackground(const std::optional<StoryReplayInfo::StartBgData>& data);
    void Hide();  // all of it, before it comes in piece by piece
    Routine CoShow();

    Beside<Panel> NAMED(_panel);
    Child<Widget> NAMED(objWidget);
    Child<Sprite> NAMED(emptyBgSprite, Inside(objWidget));
    Child<Picture> NAMED(bgTexture, Inside(objWidget));
    Child<Sprite> NAMED(blindSprite, Inside(objWidget));
    Child<Widget> NAMED(frameSprite, Inside(objWidget));
    Child<Widget> NAMED(titleBgTexture, Inside(objWidget));
    Child<Label> NAMED(textLabel1, Inside(objWidget));
    Child<Label> NAMED(textLabel2, Inside(objWidget));
    Child<Sprite> NAMED(lineSprite, Inside(objWidget));
    Child<Label> NAMED(textLabel3, Inside(objWidget));

    // The manager binds StartPlay to this, which also turns the menu on again; until it runs, the
    // menu that PlayAt switched off stays off.
    EndAction _endAction;
    std::vector<int32_t> _exScenes;
    int32_t _startScene = 0, _startFrame = 0;
};

}  // namespace vyr
