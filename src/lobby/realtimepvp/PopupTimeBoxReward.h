// A box opens, and one thing after the other comes out. A touch goes on to the next.
#pragma once
#include "client/Gains.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class CommonItemIcon;
class RewardStrip;

// The caller hands over the box and its gains, which are already settled; the popup just shows
// them and calls closed when it has gone.
class PopupTimeBoxReward : public PopupBase {
  public:
    struct Values {
        int32_t boxClassId = 0;
        Gains gains;
        // May be empty. It is taken out before it is called, so it runs once for each SetDetail.
        std::function<void()> closed;
    };
    void InitDetail() override;
    void SetDetail(const Values& values) { _values = values; }
    void ShowDetail() override;
    void AfterCloseDetail() override;
    // The back key works like a touch: on to the next good, and out once the show is over.
    void PressBackKey() override { ClickGround(); }

  private:
    Routine CoShow();
    Routine CoShowGood(RewardGoodFixed good);
    void OpenBox();
    void ShowEnd();
    void ClickGround();
    void ClickSkipBtn();

    Values _values;
    // Tells ClickGround whether the show still runs.
    RoutineHandle _coShow;
    bool _isTouched = false;
    // Where the box stands before ShowEnd lifts it.
    glm::vec3 _boxStart{0.0f};

    Click NAMED(groundButton, &PopupTimeBoxReward::ClickGround);
    Child<Sprite> NAMED(boxSprite);
    Child<Object> NAMED(showIconObj);
    Child<CommonItemIcon> NAMED(showIcon, Inside(showIconObj));
    Child<Label> NAMED(countLabel, Inside(showIconObj));
    Child<Object> NAMED(rewardObj);
    Child<RewardStrip> NAMED(rewards, Inside(rewardObj));
    Click NAMED(skipButton, &PopupTimeBoxReward::ClickSkipBtn);
    Click NAMED(okButton, &PopupTimeBoxReward::Close);
};

}  // namespace vyr
