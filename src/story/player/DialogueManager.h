// Plays one story over whatever screen is open: pictures, people who speak, choices. It is made when a story
// begins and goes when that ends. Screens show one with FrontUiManager::ShowDialogue(id, finished).
//
// The data of a scene are played one after the other, each by its command: see commands/DialogueCommands.h.
// What commands change lies in the parts: the stage with its pictures and free texts, the colour over it, the
// movie, the chat box.
#pragma once
#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "core/common/Collections.h"
#include "engine/Component.h"
#include "story/script/DialogueInfo.h"
#include "story/script/DialogueTextInfo.h"

namespace engine {
class Camera;
class TouchBox;
}  // namespace engine

namespace vyr {
using namespace engine;

class DialogueChatBox;
class DialogueChatLogPanel;
class DialogueDownload;
class DialogueIntro;
class DialogueMenu;
class DialogueMovie;
class DialogueSelectBox;
class DialogueStage;
class ScreenFill;

class DialogueManager : public Component {
  public:
    using Action = std::function<void()>;
    using Script = std::shared_ptr<const DialogueInfo>;
    using Texts = std::shared_ptr<const DialogueTextInfo>;

    static DialogueManager* GetInstance() { return _instance; }  // none while no story plays
    // Ends the one that plays before. `finish` runs when the player has gone, however the story ends.
    static void Play(Script info, Texts textInfo, Action finish);

    // ---- what is played ----

    Script Info;
    Texts TextInfo;
    // Begins in the middle: the stage looks as after the scenes in `exScenes` and the first data of this one.
    void PlayAt(std::vector<int32_t> exScenes, int32_t startScene, int32_t startFrame);
    void GoToScene(int32_t sceneIndex);  // at once; the stage stays as it is
    void ChoiceText(const DialogueInfo::SelectSceneData& selectData, int index);
    void Restart();
    void Finish();

    // ---- how it is played ----

    bool IsSkipping() const { return _isSkipping; }  // five times as fast, until the next choice
    void SetSkipping(bool isSkipping);
    void SetHeld(bool isHeld);                              // it stands still behind a popup
    bool WasTouched() const;                                // tapped beside all buttons, in this frame
    int SleepTimeout() const { return _prevSleepTimeout; }  // of the device, when no story plays

    // Name and text of all that was said
    std::vector<std::pair<int32_t, int32_t>> TextLog;

    // ---- its parts, from the lowest to the topmost ----

    Child<Camera> NAMED(uiCamera);
    Child<ScreenFill> NAMED(blindImg);  // hides what was there before
    Child<TouchBox> NAMED(background, Inside(blindImg));
    Child<DialogueStage> NAMED(stage);
    Child<DialogueMovie> NAMED(movie);
    Child<ScreenFill> NAMED(screenImg, StartsOff);  // the colour over the stage
    Child<DialogueChatBox> NAMED(chatBox);
    Child<DialogueMenu> NAMED(menu);
    Child<DialogueDownload> NAMED(download);
    Child<DialogueSelectBox> NAMED(selectBox);
    Child<DialogueChatLogPanel> NAMED(chatLogPanel);
    Child<DialogueIntro> NAMED(intro);

    void OnWake() override;
    void OnReady() override;
    void OnDestroy() override;

  private:
    bool ShowIntro(const std::vector<int32_t>& exScenes, int32_t startScene, int32_t startFrame);
    void StartPlay(std::vector<int32_t> exScenes, int32_t startScene, int32_t startFrame);
    Routine CoPlay(std::vector<int32_t> exScenes, int32_t sceneIndex, int32_t startFrame);
    Routine CoPlayData(const DialogueInfo::Data* data);
    bool IsEndless(int32_t sceneIndex);
    void Press(bool isDown);
    bool PressBackKey();

    static Ref<DialogueManager> _instance;
    Action _finishAction;
    RoutineHandle _currentPlay;
    bool _isSkipping = false;
    int _prevSleepTimeout = 0;
    float _savedTimeScale = 1;
    uint64_t _touchedFrame = 0;
    uint64_t _jumpFrame = 0;
    HashSet<int32_t> _jumps{Present};  // scenes that were gone to in that frame
};

}  // namespace vyr
