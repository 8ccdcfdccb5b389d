// Sells more tries of a day dungeon for today.
#pragma once
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class PopupBuyTryCountConfirm : public PopupBase {
  public:
    using Values = int32_t;  // the day dungeon
    void SetDetail(const Values& dayDungeonClassId);
    void SetRefreshAction(std::function<void()> action) { _refreshAction = std::move(action); }
    void CloseDetail() override { _refreshAction = nullptr; }

  private:
    int32_t Price() const;  // each try costs more than the one before
    int32_t MostCount() const;
    void SetBuyCount(int32_t count);
    void ClickCount(int index);
    void ClickBuyBtn();
    void ResultDayDungeonBuyExtraCnt();

    int32_t _dungeonId = 0, _buyCnt = 1;
    std::function<void()> _refreshAction;

    Child<Label> NAMED(textLabel);
    Child<Label> NAMED(leftCountLabel);
    Child<Label> NAMED(buyCountLabel);
    Clicks NAMED(countButtons, 4, &PopupBuyTryCountConfirm::ClickCount);  // -5, -1, +1, +5
    Child<Label> NAMED(priceCaptionLabel);
    Child<Label> NAMED(ownCaptionLabel);
    Child<Label> NAMED(priceLabel);
    Child<Label> NAMED(ownLabel);
    Click NAMED(closeButton, &PopupBuyTryCountConfirm::Close);
    Click NAMED(cancelButton, &PopupBuyTryCountConfirm::Close);
    Click NAMED(buyButton, &PopupBuyTryCountConfirm::ClickBuyBtn);
};

}  // namespace vyr
