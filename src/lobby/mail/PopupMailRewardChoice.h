// One good out of several that a mail offers. The mail box opens again afterwards.
#pragma once
#include <vector>

#include "data/tables/RewardGood.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Grid;
class Label;
class ScrollView;
}  // namespace engine

namespace vyr {

class CommonItemIcon;
class MailInstance;

// One of the goods.
class PopupMailRewardChoiceObj : public Component {
  public:
    // Must run before Set, which uses the icon made here; both callbacks are called without a test
    // and must not be empty.
    void Init(std::function<void()> clicked, std::function<void()> clickedDetail);
    // Expects the good as the player will get it, already passed through GoodOf.
    void Set(const RewardGoodFixed& good);
    void SetSelected(bool isSelected);

  private:
    void Click();
    void ClickDetail();

    std::function<void()> _clicked, _clickedDetail;
    Ref<CommonItemIcon> _icon;
    Child<Sprite> NAMED(selectSprite, StartsOff);
    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(rewardName);
    // The namespace is needed because the method Click hides the type of that name inside this
    // class.
    engine::Click NAMED(cardButton, &PopupMailRewardChoiceObj::Click);
    engine::Click NAMED(detailButton, &PopupMailRewardChoiceObj::ClickDetail);
};

class PopupMailRewardChoice : public PopupBase {
  public:
    struct Values {
        std::shared_ptr<MailInstance> mail;
        // Gets the index into the goods of the choice, in table order. It is emptied before it is
        // called, and cancelling does not call it.
        std::function<void(const std::shared_ptr<MailInstance>& mail, int32_t index)> take;
    };
    void SetDetail(const Values& values);
    void AfterCloseDetail() override;

  private:
    void Select(int32_t index);
    void ShowSelected();
    void ShowDetailOf(int32_t index);
    void ClickSelect();
    RewardGoodFixed GoodOf(int32_t index) const;  // as this player gets it
    bool IsOwned(int32_t index) const;
    // The first good not owned, or 0 when there is none.
    int32_t FindNew() const;

    Values _values;
    // As the table lists them, before any change to pieces.
    std::vector<RewardGoodFixed> _goods;
    // Can be longer than _goods after a larger choice; the surplus cards are off.
    std::vector<Ref<PopupMailRewardChoiceObj>> _cards;
    // Index into _goods and _cards alike.
    int32_t _selected = 0;

    Child<Label> NAMED(titleLabel);
    Child<ScrollView> NAMED(scrollView);
    Child<Grid> NAMED(objGrid, Inside(scrollView));
    Template<PopupMailRewardChoiceObj> NAMED(cardPattern);
    Click NAMED(cancelButton, &PopupMailRewardChoice::Close);
    Click NAMED(selectButton, &PopupMailRewardChoice::ClickSelect);
};

}  // namespace vyr
