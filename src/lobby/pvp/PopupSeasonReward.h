// The end of a season: how many points, which rank, and one after the other what it has brought. The player
// has all of it already.
//
//   PopupManager::Show<PopupSeasonReward>({.answer = answer, .gains = gains, .closed = Bound(this, &X::GoOn)});
#pragma once
#include "client/Gains.h"
#include "net/packets/PvpPackets.h"
#include "ui/Rows.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class ScrollView;
}  // namespace engine

namespace vyr {

class PopupRewardGood;

class PopupSeasonReward : public PopupBase {
  public:
    struct Values {
        ResponsePvpGetReward answer;
        Gains gains;
        std::function<void()> closed;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void ShowDetail() override;
    void CloseDetail() override;
    void PressBackKey() override { ClickNextBtn(); }
    bool IsShowBlind() const override { return false; }

  private:
    void ShowTitle();
    void ShowGoods();
    Routine CoPlayShow();
    Routine CoSkipPlayShow();
    void ShowGood(int index);
    void ClickNextBtn();

    Values _values;
    Rows<PopupRewardGood> _goods;
    RoutineHandle _coPlayShow, _coSkipPlayShow;
    int _showContinueIdx = 0;     // the last one that has come in
    glm::vec3 _listStart{0.0f};

    Child<Label> NAMED(titleLabel);
    Child<Sprite> NAMED(pvpPointSprite);
    Child<Label> NAMED(seasonScoreValue);
    Child<Label> NAMED(seasonRankValue);
    Child<ScrollView> NAMED(scrollView);
    Child<Grid> NAMED(rewardGrid, Inside(scrollView));
    Template<PopupRewardGood> NAMED(goodPattern, Inside(rewardGrid));
    Click NAMED(nextButton, &PopupSeasonReward::ClickNextBtn);
};

}  // namespace vyr
