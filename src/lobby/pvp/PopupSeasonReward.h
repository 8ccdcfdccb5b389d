// The end of a season: how many points, which rank, and one after the other what it has brought. The player
// has all of it already.
//
//   PopupSeasonReward::ShowWaiting(this, *MyPlayer()->PvP, Bound(this, &X::GoOn));
#pragma once
#include "client/Gains.h"
#include "net/packets/PvpPackets.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class ClientRankContentBase;
class RewardStrip;

class PopupSeasonReward : public PopupBase {
  public:
    struct Values {
        ResponsePvpGetReward answer;
        Gains gains;
        std::function<void()> closed;
    };
    // Takes the reward of a season that has ended, if one waits there, and shows it. Then, or at
    // once, `end` runs.
    static void ShowWaiting(Component* screen, const ClientRankContentBase& content, std::function<void()> end);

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
