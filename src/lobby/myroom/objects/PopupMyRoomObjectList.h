// What the furniture store and the storage share: tabs in groups, a filter by themes, an order, and cards.
#pragma once
#include <algorithm>
#include <functional>
#include <memory>
#include <vector>

#include "client/rules/UnitOrder.h"
#include "lobby/myroom/objects/RoomObjectTabs.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class ListOrder;
class RowList;
class TabRow;

class PopupMyRoomObjectList : public PopupBase {
  public:
    MyRoomObjectTabType CurrentTabType() const { return _currentTabType; }
    void RefreshAll();  // what the player owns has changed

  protected:
    using Tab = MyRoomObjectTabType;

    void InitList(std::vector<MyRoomObjectOrderType> orders);
    // Without clearing, the themes and the direction stay as they were at the last opening.
    void OpenAt(Tab tab, bool isClearFilter);
    void UpdateTabType(Tab tab);

    virtual void ShowGoods(bool isResetPos) = 0;
    virtual std::vector<Tab> TabsFor(Tab tab) const = 0;
    virtual Tab BackTab() const = 0;  // None: there is no way back
    virtual std::string NameOf(Tab tab) const;

    bool IsOfTheme(const MyRoomObjectInfo& info) const;
    MyRoomObjectOrderType OrderType() const;
    template <class Row, class Key>
    void Sort(std::vector<Row>& rows, Key key) const {
        if (IsDescending())
            std::ranges::stable_sort(rows, std::greater(), key);
        else
            std::ranges::stable_sort(rows, {}, key);
    }

    Child<Label> NAMED(titleLabel);
    Child<RowList> NAMED(goodsList);

  private:
    bool IsDescending() const;
    std::vector<int32_t>& Themes() const;
    void ShowAgain() { ShowGoods(false); }
    void ShowFromStart() { ShowGoods(true); }
    void ClickTab(int index) { UpdateTabType(_tabTypes.at(size_t(index))); }
    void ClickBackBtn() { UpdateTabType(BackTab()); }
    void ClickFilterBtn();

    Tab _currentTabType{};
    std::vector<Tab> _tabTypes;                    // of the tabs that show
    std::shared_ptr<UnitOrder::Filters> _filters;  // the popup changes them

    Click NAMED(closeButton, &PopupMyRoomObjectList::Close);
    Child<Object> NAMED(tabObj);
    Click NAMED(backButton, &PopupMyRoomObjectList::ClickBackBtn, Inside(tabObj));
    Child<TabRow> NAMED(tabs, Inside(tabObj));
    Click NAMED(filterButton, &PopupMyRoomObjectList::ClickFilterBtn);
    Child<ListOrder> NAMED(order);  // its menu opens over the list
};

}  // namespace vyr
