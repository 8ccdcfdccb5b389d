// The show of what was gained. Several follow one another, each with its own end.
#pragma once
#include <deque>
#include <functional>
#include <vector>

#include "client/Gains.h"
#include "data/enums/PopupRewardType.h"
#include "ui/Rows.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Grid;
class Label;
class ScrollView;
}  // namespace engine

namespace vyr {

class CommonItemIcon;
class PopupRewardGood;

class PopupReward : public PopupBase {
  public:
    struct Values {
        Gains gains;
        // Decides nothing but the title.
        PopupRewardType type{};
        // Positions in gains.Goods, counted from 0. Rows of unit experience come after the goods
        // and are never marked as bonus.
        std::vector<int> bonusIndexes;
        // May be empty. Runs once, after the lobby is updated and the next set has been asked to
        // open.
        std::function<void()> closed;
    };
    static void Show(PopupGroup& group, Values values);
    // Only stores the values; ShowDetail turns them into rows.
    void SetDetail(const Values& values);
    void InitDetail() override;
    void ShowDetail() override;
    void AfterCloseDetail() override;

  private:
    // Needs grid->MaxPerLine to be set for the current width.
    void FitTo(int count);
    Routine CoShowGoods();

    void ShowNext(PopupGroup& group);
    void UpdateLobby() const;

    // The set on show, kept until the next SetDetail because closing still reads it.
    Values _values;
    // Sets that wait, oldest first; an entry leaves as soon as it is handed to the group.
    std::deque<Values> _next;
    Rows<PopupRewardGood> _goods;

    Child<Sprite> NAMED(band);
    Child<Sprite> NAMED(rays, Inside(band));
    Children<Sprite> NAMED(edges, 2, Inside(band));
    Child<Label> NAMED(titleLabel);
    Child<ScrollView> NAMED(scrollView);
    Child<Grid> NAMED(grid, Inside(scrollView));
    Template<PopupRewardGood> NAMED(goodPattern, Inside(grid));
    Click NAMED(okButton, &PopupReward::Close);
    Child<Label> NAMED(okLabel, Inside(okButton));
};

// One good with its name.
class PopupRewardGood : public Component {
  public:
    void Set(const RewardGoodShowData& good, bool isBonus);
    void SetUnitExp(uint64_t unitId, int32_t exp);
    void OnWake() override;

  private:
    Child<CommonItemIcon> NAMED(itemIcon);
    Child<Label> NAMED(nameLabel);
    Child<Sprite> NAMED(bonusSprite);
    Child<Label> NAMED(bonusLabel, Inside(bonusSprite));
    Child<Sprite> NAMED(mailSprite);
};

}  // namespace vyr
