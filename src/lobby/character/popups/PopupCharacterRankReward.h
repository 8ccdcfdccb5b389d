// Rewards for the ranks of all players and coaches together, one after the other on a strip. A tap takes the
// next one, the button all that are reached.
#pragma once
#include "data/tables/SquadInfo.h"
#include "ui/Rows.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Grid;
class Label;
class ProgressBar;
class ScrollView;
class Sprite;
}  // namespace engine

namespace vyr {

class CommonEffect;
class CommonItemIcon;
struct Gains;

class PopupCharacterRankRewardObj : public Component {
  public:
    enum class State { Far, Waiting, Next, Taken };  // reached, but after others; the one to take now

    void Init(const SquadInfo::RewardData& reward, std::function<void()> takeAction);
    void SetProgress(float part);  // of the way from the step before
    void SetState(State state);
    bool IsGetAble() const { return _state == State::Waiting || _state == State::Next; }

    Child<Sprite> NAMED(getAbleSprite);

  private:
    bool ClickSelf();  // false: the good tells of itself

    State _state{};
    std::function<void()> _takeAction;
    Ref<CommonItemIcon> _itemIcon;

    Child<ProgressBar> NAMED(progressBar);
    Child<Object> NAMED(iconObj);
    Child<Sprite> NAMED(checkSprite);
    Child<Sprite> NAMED(pointSprite);
    Child<Label> NAMED(needRankLabel);
};

class PopupCharacterRankReward : public PopupBase {
  public:
    void SetDetail(const Values&);
    void ShowDetail() override { RefreshRewardObj(); }
    void CloseDetail() override;

  private:
    void RefreshRewardObj();
    void MoveToNext(int next);
    void ShowFinger(int next);
    Routine CoPlayGetAbleObjGlow();
    void ClickRewardObj(int index);
    void ClickGetAllRewardBtn();
    void ResultSquadTakeReward(const Gains& gains);

    int32_t _totalRank = 0;
    int _lastGetAbleIndex = -1;  // none
    Ref<CommonEffect> _selectAbleEffect;
    RoutineHandle _coPlayGetAbleObjGlow;
    Rows<PopupCharacterRankRewardObj> _objList;

    Click NAMED(closeButton, &PopupCharacterRankReward::Close);
    Child<Label> NAMED(totalRankLabel);
    Child<ScrollView> NAMED(scrollView);
    Child<Grid> NAMED(objGrid, Inside(scrollView));
    Template<PopupCharacterRankRewardObj> NAMED(objPattern, Inside(objGrid));
    Click NAMED(getAllRewardButton, &PopupCharacterRankReward::ClickGetAllRewardBtn);
};

}  // namespace vyr
