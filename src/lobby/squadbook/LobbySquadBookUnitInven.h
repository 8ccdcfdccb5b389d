// Everybody who is not in the planned squad: those that the player has come first.
#pragma once
#include <memory>
#include <vector>

#include "client/rules/UnitOrder.h"
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class ListOrder;
class LobbySquadBookManager;
class LobbySquadBookUnitIcon;
class RowList;

class LobbySquadBookUnitInven : public Component {
  public:
    void Init(LobbySquadBookManager& manager);
    void Refresh(bool isResetPos);
    void SetScrollable(bool isScrollable);
    bool IsDragged() const;
    std::vector<LobbySquadBookUnitIcon*> Icons() const;

  private:
    void SetIcon(int index, LobbySquadBookUnitIcon& icon);
    void RefreshResetPos() { Refresh(true); }
    void ClickFilterBtn();

    Ref<LobbySquadBookManager> _manager;
    std::shared_ptr<UnitOrder::Filters> _filters;  // the popup changes them
    UnitOrder::UnitRows _unitList;                 // none for the free places after them

    Click NAMED(filterButton, &LobbySquadBookUnitInven::ClickFilterBtn);
    Child<RowList> NAMED(list);
    Child<ListOrder> NAMED(order);  // its menu opens over the list
};

}  // namespace vyr
