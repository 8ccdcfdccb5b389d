// The goods of one tab of the main store. Some are drawn for the player every day, and again for rubies.
#pragma once
#include <functional>
#include <vector>

#include "data/enums/GameEnums.h"
#include "engine/Component.h"

namespace engine {
class Label;
}

namespace vyr {
using namespace engine;

class Countdown;
class Price;
class RowList;
class StoreInfo;

class LobbyStoreProduct : public Component {
  public:
    // The goods of a tab in the order shown; of an event above 0 only its own.
    static std::vector<const StoreInfo*> FindGoods(StoreTabType tab, int32_t actEventId);
    // Limits end at their time, and with a new day there are new goods: looks each second.
    static Routine CoFollowTime(std::function<void()> refreshCards);

    void Init();
    void Show(StoreTabType tab);
    void Hide() { Off(); }
    void OnEnable() override;

  private:
    void Refresh();
    void RefreshStoreEvent();
    void ClickProduct(const StoreInfo& store);

    bool IsExistRandom() const;
    int32_t ResetPrice() const;
    void ClickItemRefreshBtn();
    void RequestReset();

    StoreTabType _currentTabType{};
    std::vector<const StoreInfo*> _storeInfoList;  // in the order shown

    Child<Label> NAMED(dailyLabel);  // some of the goods change every day
    Child<Countdown> NAMED(eventTime);
    Click NAMED(resetButton, &LobbyStoreProduct::ClickItemRefreshBtn);
    Child<Price> NAMED(resetPrice, Inside(resetButton));
    Child<RowList> NAMED(productList);
};

}  // namespace vyr
