// What the cards of all stages have in common: a ground for each state, what can be won, the stars, a lock,
// and a closed cover that fades away when the stage opens before the player's eyes.
//
//   class LobbyGameStoryStageObj : public StageCard { … };    // its layout: base="StageCard"
#pragma once
#include <functional>

#include "engine/Component.h"

namespace engine {
class Label;
class Picture;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class StageInfo;

class StageCard : public Component {
  public:
    bool IsOpen() const { return _isOpen; }
    const vyr::StageInfo* StageInfo() const { return _stage; }  // none before the first one

    // The closed card opens: with an effect, a sound and at last the fading cover. `faded` hears how far it
    // is.
    Routine CoOpen(std::function<void(float)> faded);
    void ShowCover();  // looks closed until then

    Child<Sprite> NAMED(bgSprite);
    Child<Label> NAMED(stageNumLabel);
    Child<Label> NAMED(nameLabel);
    Child<Sprite> NAMED(decoBallSprite);
    Child<Picture> NAMED(rewardTexture);
    Child<Object> NAMED(clearStarObj);
    Children<Sprite> NAMED(clearStars, 3, Inside(clearStarObj));
    Child<Label> NAMED(clearLabel, StartsOff);
    Child<Sprite> NAMED(lockSprite);
    Child<Widget> NAMED(openEffectWidget, StartsOff);
    Child<Sprite> NAMED(openEffectContainerLockSprite, Inside(openEffectWidget));
    Child<Label> NAMED(openEffectStageNumLabel, Inside(openEffectWidget));
    Child<Label> NAMED(openEffectNameLabel, Inside(openEffectWidget));
    Child<Object> NAMED(unitObj);  // where the leader stands when the stage is chosen
    engine::Click NAMED(cardButton, &StageCard::ClickSelf);

  protected:
    enum class Look { Closed = 1, Open, Selected, Hidden };  // the numbers of their pictures

    virtual void ClickSelf() {}
    void SetStage(const vyr::StageInfo& stage, const std::string& number, const std::string& name);
    void SetLook(Look look);
    void ShowOpen(bool isOpen);
    void ShowStars(int32_t stars);  // the bits of StageClearInstance::Star

  private:
    const vyr::StageInfo* _stage = nullptr;
    bool _isOpen = false;
};

}  // namespace vyr
