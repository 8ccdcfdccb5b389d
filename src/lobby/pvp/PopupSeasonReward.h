// The end of a season: how many points, which rank, and one after the other what it has brought. The player
// has all of it already.
//
//   PopupManager::Show<PopupSeasonReward>({.answer = answer, .gains = gains, .closed = Bound(this, &X::GoOn)});
#pragma once
#include "client/Gains.h"
#include "net/packets/PvpPackets.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class RewardStrip;

class PopupSeasonReward : public PopupBase {
  public:
    struct Values {
        ResponsePvpGetReward answer;
        Gains gains;
        std::function<void()> closed;
    };
    void SetDetail(const Values& values);
    void ShowDetail() override;
    void CloseDetail() override;
    void PressBackKey() override { ClickNextBtn(); }
    bool IsShowBlind() const override { return false; }

  private:
    void ShowTitle();
    Routine CoPlayShow();
    Routine CoSkipPlayShow();
    void ShowGood(int index);
    void ClickNextBtn();

    Values _values;
    RoutineHandle _coPlayShow, _coSkipPlayShow;
    int _showContinueIdx = 0;  // the last one that has come in

    Child<Label> NAMED(titleLabel);
    Child<Sprite> NAMED(pvpPointSprite);
    Child<Label> NAMED(seasonScoreValue);
    Child<Label> NAMED(seasonRankValue);
    Child<RewardStrip> NAMED(rewards);
    Click NAMED(nextButton, &PopupSeasonReward::ClickNextBtn);
};

}  // namespace vyr
