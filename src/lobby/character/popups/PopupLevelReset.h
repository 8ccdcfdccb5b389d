// Asks whether a unit is to go back to level 1 for a ticket, and tells what comes back.
#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "data/tables/RewardGood.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class CommonItemIcon;
class GoodsRow;
class UnitInstance;
enum class LanguageKey : int32_t;

class PopupLevelReset : public PopupBase {
  public:
    struct Values {
        std::shared_ptr<const UnitInstance> unit;
        int32_t ticketId = 0;
        // Called while the popup closes, and just after a confirmed reset; may be empty.
        std::function<void()> ok;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void CloseDetail() override;

  protected:
    // The goods to list for this unit and ticket. A derived popup can override it to give back
    // something else, while the ticket check and the confirmation stay the same.
    virtual std::vector<RewardGoodFixed> FindRefund(const UnitInstance& unit, int32_t ticketId) const;
    // The text of the toast when the reset button is tapped without a ticket; a derived popup with
    // another ticket can name its own.
    virtual LanguageKey NoTicketText() const;

  private:
    void RefreshTicketCount();
    void ClickResetBtn();
    void ClickGetBtn();

    Values _values;
    // Set by the reset button, read and cleared by CloseDetail, so that a plain close can be told
    // from a yes.
    bool _isConfirmed = false;
    Ref<CommonItemIcon> _icon;

    Click NAMED(closeButton, &PopupLevelReset::Close);
    Click NAMED(cancelButton, &PopupLevelReset::Close);
    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(ticketNameLabel);
    Child<Label> NAMED(myPropertyLabel);
    Click NAMED(getButton, &PopupLevelReset::ClickGetBtn);
    Child<GoodsRow> NAMED(getItems);
    Click NAMED(resetButton, &PopupLevelReset::ClickResetBtn);
    Child<Label> NAMED(needPropertyLabel, Inside(resetButton));
};

}  // namespace vyr
