// The speech box of a story: who speaks, and what he says, letter by letter.
#pragma once
#include "engine/Component.h"
#include "story/script/DialogueInfo.h"

namespace engine {
class Label;
class Panel;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class DialogueManager;

class DialogueChatBox : public Component {
  public:
    CLASS_ENUM(TouchState, int32_t, None, Playing, FastPlaying, WaitingTouch, Touch)

    void Init(DialogueManager& manager);
    void Hide(bool isBoxHide);                         // without it, only what it says
    Routine Play(const DialogueInfo::ChatData* data);  // one line, until the reader goes on
    bool ClickTounch();                                // false when there is nothing to hurry or to end

    // Whether lines go on by themselves. The next story begins as this one was left.
    bool IsAuto() const { return _isAuto; }
    void SetAuto(bool isAuto);

  private:
    void Place(const DialogueInfo::ChatData& data);
    void ShowSpeaker(const DialogueInfo::ChatData& data);
    void ShowNextArrow();
    bool ShowLetters(const std::string& text, float count);
    Routine CoPlayTextLabel(std::string text, float speed);
    Routine CoPlayTextLabelAuto(std::string text, float seconds);
    Routine CoWaitForReader();
    Routine CoWaitForTime(float seconds);

    Beside<Panel> NAMED(_panel);
    Child<Sprite> NAMED(chatBg);
    Child<Sprite> NAMED(bgArrow, Inside(chatBg));
    Child<Sprite> NAMED(namePlate, Inside(chatBg));
    Child<Label> NAMED(nameLabel, Inside(namePlate));
    Child<Sprite> NAMED(audioSprite, Inside(chatBg));
    Child<Label> NAMED(textLabel, Inside(chatBg));
    Child<Object> NAMED(nextArrow, Inside(chatBg));

    Ref<DialogueManager> _manager;
    TouchState _touchState{};
    float _autoTimer = 0;   // seconds since the line began that ends by itself
    float _nextArrowY = 0;  // where it stands
    bool _isAuto = false;
};

}  // namespace vyr
