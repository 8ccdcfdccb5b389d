// Sells more tries of a day dungeon for today.
#pragma once
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class CountChooser;
class Price;

class PopupBuyTryCountConfirm : public PopupBase {
  public:
    using Values = int32_t;  // the day dungeon
    void InitDetail() override;
    void SetDetail(const Values& dayDungeonClassId);
    // Runs after a purchase has gone through and before the popup closes. It has to be set anew
    // for each opening, since CloseDetail drops it.
    void SetRefreshAction(std::function<void()> action) { _refreshAction = std::move(action); }
    void CloseDetail() override { _refreshAction = nullptr; }

  private:
    // Worked out afresh for the label, the check and the order, from the tries bought so far and
    // the chosen count.
    int32_t TotalPrice() const;  // each try costs more than the one before
    void ShowCost();
    void ClickBuyBtn();
    void ResultDayDungeonBuyExtraCnt();

    // Price, tries and order go by it, so SetDetail sets it before anything else.
    int32_t _dungeonId = 0;
    std::function<void()> _refreshAction;

    Child<Label> NAMED(textLabel);
    Child<Label> NAMED(leftCountLabel);
    Child<CountChooser> NAMED(countChooser);
    Child<Label> NAMED(priceCaptionLabel);
    Child<Label> NAMED(ownCaptionLabel);
    Child<Price> NAMED(price);
    Child<Label> NAMED(ownLabel);
    Click NAMED(closeButton, &PopupBuyTryCountConfirm::Close);
    Click NAMED(cancelButton, &PopupBuyTryCountConfirm::Close);
    Click NAMED(buyButton, &PopupBuyTryCountConfirm::ClickBuyBtn);
};

}  // namespace vyr
