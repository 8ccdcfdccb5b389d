// Those who have nothing to do in the rooms, the most useful first.
#pragma once
#include <memory>
#include <vector>

#include "client/rules/UnitOrder.h"
#include "engine/Component.h"
#include "lobby/myroom/deploy/DeployPlace.h"

namespace vyr {
using namespace engine;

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
    void Sort(std::vector<IUnit*>& all) const;
    void ShowFromStart() { Refresh(true); }
    void ShowAgain() { Refresh(false); }
    void ClickFilterBtn();

    Ref<PopupMyRoomDeploy> _manager;
    std::shared_ptr<UnitOrder::Filters> _filters;  // the popup changes them
    std::vector<DeployPlace> _operatorList;

    Click NAMED(filterButton, &PopupMyRoomDeployOperatorList::ClickFilterBtn);
    Child<RowList> NAMED(list);
    Child<ListOrder> NAMED(order);  // its menu opens over the list
};

}  // namespace vyr
