// What the tutorial shows over every screen: a dark ground, the control that is to be pressed above it, and
// who speaks. Screens and matches let it say something inside of their own routines:
//
//   co_await TutoChat::GetInstance()->Play(action.ChatData.get());
//   TutoChat::GetInstance()->Hide();
#pragma once
#include <functional>
#include <optional>
#include <string>

#include "data/tables/TutorialInfo.h"
#include "engine/Component.h"
#include "engine/draw/Color.h"

namespace engine {
class Camera;
class Label;
class Panel;
class Picture;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class TutoBlind;
class TutoChatDialogue;
class TutoChatNormal;

class TutoChat : public Component {
  public:
    static constexpr int LiftLayer = 18;  // of controls above the ground

    static TutoChat* GetInstance();  // made at its first use; it goes with the director of the tutorial
    static TutoChat* Find() { return _instance; }  // none before

    // One talk; what it shows stays. The last text is not waited for when something is to be pressed after
    // it. A clear rectangle of the caller comes before the talk's own. The balloon leaves that much free at
    // the top.
    Routine Play(const TutorialInfo::TutoChatData* data, bool isBeforeButton = false,
                 std::optional<Rect> clear = {}, float freeTop = 0);
    void Hide();
    void SetBlindAlpha(float alpha);
    void SetBlindEndAble(bool isEnabled);
    void SetClearRect(std::optional<Rect> area);  // and a frame around it
    void ShowFrame(std::optional<Rect> area);     // around what is meant
    void LetTouchesThrough();                     // what lies below can be pressed now

    // Asks before a mail of the tutorial is used.
    static void ShowCommonPopup(const std::string& text, std::function<void()> ok);

    // ---- for those who speak ----

    // Letter by letter, until a finger comes down.
    Routine CoType(Ref<Label> label, std::string text);
    Routine CoWaitForTouch(Ref<Object> nextArrow);
    static void ShowPerson(Picture& picture, const std::string& fileName);  // as in stories
    static void PlayTutoVoice(const TutorialInfo::TutoChatData& data, size_t index);

    Beside<Panel> NAMED(_panel);
    Child<Camera> NAMED(blindCamera);
    Child<Camera> NAMED(liftCamera);
    Child<Camera> NAMED(chatCamera);
    Child<TutoBlind> NAMED(blind);
    Child<Object> NAMED(pictureObj);             // pictures of the running steps
    Child<Object> NAMED(touchArrow, StartsOff);  // a touch leads on from them
    Child<Sprite> NAMED(frameSprite, StartsOff);
    Child<TutoChatNormal> NAMED(chatNormal);
    Child<TutoChatDialogue> NAMED(chatDialogue);

    void OnWake() override;

  private:
    void SetShown(bool isShown);
    static Ref<TutoChat> _instance;
};

}  // namespace vyr
