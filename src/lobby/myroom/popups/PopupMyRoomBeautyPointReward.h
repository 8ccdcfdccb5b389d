// The rewards for beautiful rooms, along a track: how beautiful they are now, and ever were.
#pragma once
#include <vector>

#include "ui/popup/PopupBase.h"

namespace engine {
class Grid;
class Label;
class ScrollView;
}  // namespace engine

namespace vyr {

class CommonEffect;
class PopupMyRoomBeautyPointRewardObj;
struct Gains;

class PopupMyRoomBeautyPointReward : public PopupBase {
  public:
    void InitDetail() override;
    void ShowDetail() override;
    void ShowCompleteDetail() override;
    void CloseDetail() override;

  private:
    void Refresh();
    void ShowBestPoint(int32_t best);
    void RefreshEffect();
    Routine CoDelayMoveScroll();
    int NextRewardIndex() const;      // of the mark whose reward comes next, and can be taken; 0: none
    int LastTakeRewardIndex() const;  // the highest one that is reached and not taken; 0: none
    void ClickTakeBtn() { RequestMyRoomTakeBeautyReward(LastTakeRewardIndex()); }
    void RequestMyRoomTakeBeautyReward(int32_t step);
    void ResultMyRoomTakeBeautyReward(const Gains& gains);

    std::vector<Ref<PopupMyRoomBeautyPointRewardObj>> _objList;  // the first one is the start
    Ref<CommonEffect> _fingerEffect;
    bool _isOpen = false;  // its opening animation is over

    Click NAMED(closeButton, &PopupMyRoomBeautyPointReward::Close);
    Child<Object> NAMED(currentPointObj);
    Child<Label> NAMED(currentPointLabel, Inside(currentPointObj));
    Child<ScrollView> NAMED(scrollView);
    Child<Grid> NAMED(objGrid, Inside(scrollView));
    Template<PopupMyRoomBeautyPointRewardObj> NAMED(objPattern, Inside(objGrid));
    Child<Object> NAMED(bestPointObj, Inside(scrollView));
    Child<Label> NAMED(bestPointLabel, Inside(bestPointObj));
    Click NAMED(takeButton, &PopupMyRoomBeautyPointReward::ClickTakeBtn);
};

}  // namespace vyr
