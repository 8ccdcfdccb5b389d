// The coach, who leads through the tutorial, in a corner of the screen. Whoever has finished it once on this
// device is asked by him whether to skip it.
#pragma once
#include <functional>

#include "data/tables/TutorialInfo.h"
#include "engine/Component.h"
#include "engine/draw/Color.h"

namespace engine {
class Label;
class Panel;
class Picture;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class TutoChatNormal : public Component {
  public:
    using Action = std::function<void()>;
    void SetSkipAction(Action action) { _skipAction = std::move(action); }
    bool IsDue(const TutorialInfo::TutoChatNormal& data) const;  // not everybody is asked
    Routine Play(const TutorialInfo::TutoChatNormal* data, bool isBeforeButton, float freeTop);
    bool IsAsking() const { return _isSkipCheck; }
    void MakeRoomFor(Rect button);  // he goes to the other edge of the screen when he stands over it

    void OnReady() override;
    void OnDisable() override { _isSkipCheck = false; }

  private:
    void Place(std::string text, TutorialInfo::ChatPositionType position, bool hasQuestion);
    Routine CoAskForSkip();
    void ClickSkipOkBtn();
    void ClickSkipCancelBtn();
    void ConfirmSkipOk();
    void ConfirmSkipCancel() { _isSkipCheck = false; }

    Action _skipAction;
    std::string _text;
    TutorialInfo::ChatPositionType _position{};
    float _freeTop = 0;
    bool _isSkipCheck = false;  // the question waits for its answer

    Beside<Panel> NAMED(_panel);
    Child<Picture> NAMED(coachTexture);
    Child<Sprite> NAMED(textSprite);
    Child<Sprite> NAMED(nameSprite, Inside(textSprite));
    Child<Label> NAMED(nameLabel, Inside(nameSprite));
    Child<Label> NAMED(chatLabel, Inside(textSprite));
    Child<Object> NAMED(nextArrow, Inside(textSprite));
    Child<Object> NAMED(skipObj, Inside(textSprite), StartsOff);
    Click NAMED(skipOkButton, &TutoChatNormal::ClickSkipOkBtn, Inside(skipObj));
    Click NAMED(skipCancelButton, &TutoChatNormal::ClickSkipCancelBtn, Inside(skipObj));
};

}  // namespace vyr
