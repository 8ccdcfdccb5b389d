// What a challenge has brought: its stars, then one good after the other. It leads back to the world.
#pragma once
#include "data/tables/RewardGood.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}  // namespace engine

namespace vyr {

class RewardShow;

class PopupMiniGachaGameReward : public PopupBase {
  public:
    struct Values {
        std::vector<RewardGoodFixed> rewards;
        int32_t starCount = 0;
    };
    void SetDetail(const Values& values);

    bool IsShowBlind() const override { return false; }
    void ShowDetail() override;
    void CloseDetail() override;
    void PressBackKey() override { ClickNextBtn(); }

  private:
    bool HasStar(int index) const { return index < _starCount; }
    Routine CoPlayShowStar();
    void PopStar(int index);
    void EndStars();
    Routine CoPlayShowReward();
    void ClickNextBtn();
    void ClickSkipResultEffect();

    int32_t _starCount = 0;
    RoutineHandle _coPlayStar, _coPlayShowReward, _coSkip;

    Children<Sprite> NAMED(clearStars, 3);
    Child<RewardShow> NAMED(rewards);
    Click NAMED(starSkipObj, &PopupMiniGachaGameReward::ClickSkipResultEffect, StartsOff);
    Click NAMED(nextButton, &PopupMiniGachaGameReward::ClickNextBtn);
};

}  // namespace vyr
