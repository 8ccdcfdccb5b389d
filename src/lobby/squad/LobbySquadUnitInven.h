// The players who are not in the squad: searched, filtered and sorted, to be put into it.
#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "client/rules/UnitOrder.h"
#include "engine/Component.h"

namespace engine {
class Widget;
}

namespace vyr {
using namespace engine;

class ListOrder;
class LobbySquadManager;
class LobbySquadUnitIcon;
class LobbySquadUnitSelect;
class NameSearch;
class RowList;
class UnitInstance;

class LobbySquadUnitInven : public Component {
  public:
    void Init(LobbySquadManager* manager);
    void Refresh(bool isResetScroll);
    void SetScrollable(bool isScrollable);
    CharacterOrderType OrderType() const;
    std::vector<LobbySquadUnitSelect*> Icons() const;  // those with a player

    // Back to what the screen showed before the squad; none: there was nothing.
    void SetBackBtnAction(std::function<void()> action);
    bool HasBackBtn() const { return _back != nullptr; }
    void ClickBackBtn();

  private:
    void InitIcon(LobbySquadUnitIcon& icon);
    void SetIcon(int index, LobbySquadUnitIcon& icon);
    bool IsListed(const UnitInstance& unit) const;
    bool IsFirstOfStage(const UnitInstance& unit) const;
    size_t PlacesInSight() const;

    void ResetScroll() { Refresh(true); }
    void RefreshOrder();
    void RefreshFound();
    void ClickFilterBtn();

    Ref<LobbySquadManager> _manager;
    std::shared_ptr<UnitOrder::Filters> _filters;             // the popup changes them
    std::vector<std::shared_ptr<const UnitInstance>> _units;  // none for the free places after them
    std::function<void()> _back;

    Child<Widget> NAMED(toolRow);
    Click NAMED(backButton, &LobbySquadUnitInven::ClickBackBtn, Inside(toolRow), StartsOff);
    Click NAMED(filterButton, &LobbySquadUnitInven::ClickFilterBtn, Inside(toolRow));
    Child<NameSearch> NAMED(nameSearch, Inside(toolRow));
    Child<RowList> NAMED(list);
    Child<ListOrder> NAMED(order);  // its menu opens over the list
};

}  // namespace vyr
