// The goods of one kind in a grid, with the buttons that choose the kind, the filter and the order.
#pragma once
#include <memory>
#include <vector>

#include "engine/Component.h"
#include "lobby/inventory/InvenGoods.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class LobbyMyInvenListIcon;
class LobbyMyInvenManager;
class RowList;

class LobbyMyInvenList : public Component {
  public:
    void Init(LobbyMyInvenManager* manager);
    void ResetList();  // another kind: its own filters and order
    void RefreshList(bool isRefreshPosition);
    void SetSelectItemIndex(int index);

  private:
    void SetOrder(CharacterOrderType type);
    void SetIcon(int index, LobbyMyInvenListIcon& icon) const;
    void ShowButtons();
    bool IsFiltered() const;

    void ClickShowTypeBtn();
    void ClickFilterBtn();
    void FilterRefresh();
    void ClickOrderTypeBtn();
    void OrderTypeRefresh(CharacterOrderType type);
    void ClickDescendingOrderBtn();

    Ref<LobbyMyInvenManager> _manager;
    std::vector<RewardGoodFixed> _itemList;
    CharacterOrderType _currentOrderType{};
    bool _isDescendingOrder = true;
    std::shared_ptr<UnitOrder::Filters> _filterList;  // the popup changes them in place
    int _selectItemIndex = -1;                        // -1: an empty place

    Click NAMED(showTypeButton, &LobbyMyInvenList::ClickShowTypeBtn);
    Child<Label> NAMED(showTypeLabel, Inside(showTypeButton));
    Click NAMED(filterButton, &LobbyMyInvenList::ClickFilterBtn);
    Child<Label> NAMED(filterLabel, Inside(filterButton));
    Click NAMED(orderTypeButton, &LobbyMyInvenList::ClickOrderTypeBtn);
    Child<Label> NAMED(orderTypeLabel, Inside(orderTypeButton));
    Click NAMED(descendingOrderButton, &LobbyMyInvenList::ClickDescendingOrderBtn);
    Child<Label> NAMED(descendingOrderLabel, Inside(descendingOrderButton));
    Child<Sprite> NAMED(descendingOrderSprite, Inside(descendingOrderButton));
    Child<RowList> NAMED(grid);
};

}  // namespace vyr
