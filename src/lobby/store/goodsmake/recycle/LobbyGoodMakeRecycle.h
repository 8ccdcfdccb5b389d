// Turns pieces that nobody needs into rewards: at the left the rewards, at the right what fills the chosen
// one.
#pragma once
#include <functional>
#include <vector>

#include "ui/Rows.h"

namespace engine {
class Label;
class ProgressBar;
class ScrollView;
class Sprite;
}  // namespace engine

namespace vyr {

class CommonItemIcon;
class LobbyGoodMakeRecyclePoint;
class PieceRecycleInfo;

class LobbyGoodMakeRecycleRewardObj : public Component {
  public:
    static int32_t PointsFor(const PieceRecycleInfo& info);  // that the player has collected

    void Init(std::function<void(const PieceRecycleInfo&)> clickAction) {
        _clickAction = std::move(clickAction);
    }
    void Set(const PieceRecycleInfo& info);
    void SetSelected(bool isSelected);  // its frame pulses

  private:
    void ClickSelf() { _clickAction(*_info); }

    const PieceRecycleInfo* _info = nullptr;
    std::function<void(const PieceRecycleInfo&)> _clickAction;
    Ref<CommonItemIcon> _icon;

    Click NAMED(rewardButton, &LobbyGoodMakeRecycleRewardObj::ClickSelf);
    Child<Object> NAMED(iconObj, Inside(rewardButton));
    Child<Label> NAMED(nameLabel, Inside(rewardButton));
    Child<ProgressBar> NAMED(pointProgress, Inside(rewardButton));
    Child<Label> NAMED(pointLabel, Inside(rewardButton));
    Child<Sprite> NAMED(selectSprite, StartsOff);
};

class LobbyGoodMakeRecycle : public Component {
  public:
    void Init();
    void Show(bool isEntered);  // from the list of recipes: then the first reward is chosen

  private:
    void RefreshRewardList();
    void ClickRewardObj(const PieceRecycleInfo& info);

    std::vector<const PieceRecycleInfo*> _pieceRecycleList;  // in the order shown
    const PieceRecycleInfo* _currentRecycle = nullptr;
    Rows<LobbyGoodMakeRecycleRewardObj> _rewardObjList;

    Child<ScrollView> NAMED(rewardScrollView);
    Child<Object> NAMED(rewardObjGrid, Inside(rewardScrollView));
    Template<LobbyGoodMakeRecycleRewardObj> NAMED(rewardPattern, Inside(rewardObjGrid));
    Child<LobbyGoodMakeRecyclePoint> NAMED(recyclePoint);
};

}  // namespace vyr
