// One level on the track of rewards: what it brings, and the way to it from the level before.
#pragma once
#include <functional>
#include <memory>

#include "data/tables/PlayerExpRewardInfo.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Picture;
class ProgressBar;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonItemIcon;
class CommonUnitAnimatorIcon;

class LobbyLevelRewardObj : public Component {
  public:
    using StepReward = std::shared_ptr<const PlayerExpRewardInfo::StepReward>;

    void Init(StepReward stepReward, std::function<void(uint8_t level)> clickAction);
    void Set(float progress);               // of the way to it
    void SetLockDetailView(bool isLocked);  // its reward is the next one: a tap takes it
    int32_t Level() const { return _stepReward->Level; }
    const PlayerExpRewardInfo::StepRewardGood* Good() const;  // none for other kinds

    Child<ProgressBar> NAMED(progressBar);

  private:
    void InitGood(const RewardGoodFixed& good);
    void InitContent(const PlayerExpRewardInfo::StepRewardContent& content);
    const PlayerExpRewardInfo::StepRewardContent* Content() const;  // likewise
    bool IsTaken() const;
    bool ClickSelf();

    StepReward _stepReward;
    std::function<void(uint8_t)> _clickAction;
    bool _lockDetailView = false;
    Ref<CommonItemIcon> _rewardIcon;
    Ref<CommonUnitAnimatorIcon> _unitAnimatorIcon;

    Click NAMED(cardButton, [this] { ClickSelf(); });
    Child<Sprite> NAMED(nextSprite, Inside(cardButton), StartsOff);
    Child<Object> NAMED(rewardObj, Inside(cardButton));
    Child<Object> NAMED(unitModelObj, Inside(cardButton));
    Child<Sprite> NAMED(deckSprite, Inside(cardButton), StartsOff);
    Child<Picture> NAMED(contentTexture, Inside(cardButton), StartsOff);
    Child<Label> NAMED(rewardNameLabel, Inside(cardButton));
    Child<Sprite> NAMED(checkSprite, Inside(cardButton), StartsOff);
    Child<Sprite> NAMED(stateSprite);
    Child<Label> NAMED(levelLabel);
};

}  // namespace vyr
