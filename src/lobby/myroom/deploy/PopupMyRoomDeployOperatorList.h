// Those who have nothing to do in the rooms, the most useful first.
#pragma once
#include <memory>
#include <vector>

#include "client/rules/UnitOrder.h"
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class IUnit;
class ListOrder;
class PopupMyRoomDeploy;
class RowList;

class PopupMyRoomDeployOperatorList : public Component {
  public:
    void Init(PopupMyRoomDeploy& manager);
    void Refresh(bool isResetPos);

  private:
    bool IsListed(const IUnit& who) const;
    int32_t BonusOf(const IUnit& who) const;
    void Sort();
    void ShowFromStart() { Refresh(true); }
    void ShowAgain() { Refresh(false); }
    void ClickFilterBtn();

    Ref<PopupMyRoomDeploy> _manager;
    std::shared_ptr<UnitOrder::Filters> _filters;  // the popup changes them
    std::vector<IUnit*> _operatorList;             // until the next refresh

    Click NAMED(filterButton, &PopupMyRoomDeployOperatorList::ClickFilterBtn);
    Child<RowList> NAMED(list);
    Child<ListOrder> NAMED(order);  // its menu opens over the list
};

}  // namespace vyr
