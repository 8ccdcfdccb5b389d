// A package that goes on giving: what comes at once, and the rewards of its steps, which are taken here.
// Other packages of its chain are a page further.
//
//   PopupManager::Show<PopupStepPackage>({.package = info, .rewarded = ...});
#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "client/Gains.h"
#include "data/enums/ResultCode.h"
#include "data/records/RecordNames.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace vyr {

class CommonEffect;
class CommonItemIcon;
class Price;
class QzDragPanel;
class StepPackageInfo;

class PopupStepPackageRewardObj : public Component {
  public:
    // What a tap does when the reward can be taken; otherwise the good shows its details.
    void Init(std::function<bool(int)> clickAction);
    void Set(int index, const std::string& step, const RewardGoodFixed& reward);
    void SetState(bool isComplete, bool isNext);
    void PlayGetEffect();
    void HideGetEffect();
    int Index() const { return _index; }
    bool IsComplete() const { return _isComplete; }

  private:
    int _index = 0;
    bool _isComplete = false;
    Ref<CommonItemIcon> _icon;
    Ref<CommonEffect> _getEffect;

    Child<Sprite> NAMED(bgSprite);
    Child<Label> NAMED(stepLabel);
    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(nameLabel);
    Child<Object> NAMED(countObj);
    Child<Label> NAMED(countLabel, Inside(countObj));
    Child<Sprite> NAMED(nextSprite, StartsOff);
    Child<Sprite> NAMED(completeSprite, StartsOff);
};

class PopupStepPackage : public PopupBase {
  public:
    struct Values {
        const StepPackageInfo* package = nullptr;
        std::function<void(const Gains&)> rewarded;  // the player has seen what came
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void ShowDetail() override { MoveScroll(); }

  private:
    const StepPackageInfo& Package() const { return *_chain[_page]; }
    std::shared_ptr<StepPackageInstance> Owned() const;  // none: the player hasn't bought it
    ResultCode CheckSale() const;                        // Success: it can be bought
    void Turn(int pages);
    void ClickPrevBtn() { Turn(-1); }
    void ClickNextBtn() { Turn(1); }
    void Refresh();
    void ShowReward(int index, PopupStepPackageRewardObj& obj) const;
    void MoveScroll();

    void ClickBuyBtn();
    bool ClickReward(int index);
    void ResultStepReward(const Gains& gains);
    Routine CoPlayGetEffect(Gains gains);

    Values _values;
    std::vector<const StepPackageInfo*> _chain;  // from the first package to the last
    size_t _page = 0;

    Child<Picture> NAMED(bgTexture);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(textLabel);
    Child<Object> NAMED(limitObj);
    Child<Label> NAMED(limitLabel, Inside(limitObj));
    Child<PopupStepPackageRewardObj> NAMED(directReward);
    Child<QzDragPanel> NAMED(rewardDragPanel);
    Child<Label> NAMED(needPrevLabel);
    Click NAMED(prevButton, &PopupStepPackage::ClickPrevBtn);
    Child<Label> NAMED(prevLabel, Inside(prevButton));
    Click NAMED(nextButton, &PopupStepPackage::ClickNextBtn);
    Child<Label> NAMED(nextLabel, Inside(nextButton));
    Click NAMED(buyButton, &PopupStepPackage::ClickBuyBtn);
    Child<Price> NAMED(price, Inside(buyButton));
    Click NAMED(closeButton, &PopupStepPackage::Close);
};

}  // namespace vyr
