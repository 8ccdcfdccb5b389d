// Sells gold or rubies wherever the player runs short of them.
//
//   PopupManager::ShowAddPopup<PopupBuyProperty>(StoreTabType::Gold);
#pragma once
#include <vector>

#include "data/enums/GameEnums.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class Countdown;
class RowList;
class StoreInfo;

class PopupBuyProperty : public PopupBase {
  public:
    using Values = StoreTabType;  // Gold or Ruby
    void InitDetail() override;
    // Fetches the rows before it sets the list's count, because the cards read them by index.
    void SetDetail(const Values& tab);

  private:
    // Does nothing while the popup is hidden or there is no player.
    void Refresh();
    void RefreshStoreEvent();
    void RefreshCount();
    void ClickProduct(const StoreInfo& store);

    StoreTabType _currentTabType{};
    // Plain pointers to rows that live elsewhere; the list's count has to match its size.
    std::vector<const StoreInfo*> _storeInfoList;

    // Shown only if StoreEvent::Find gives an event for the rows.
    Child<Object> NAMED(eventObj);
    Child<Label> NAMED(eventLabel, Inside(eventObj));
    Child<Countdown> NAMED(eventTime);
    Child<Label> NAMED(rubyLabel);
    Child<Label> NAMED(goldLabel);
    Child<RowList> NAMED(productList);
    Click NAMED(closeButton, &PopupBuyProperty::Close);
};

}  // namespace vyr
