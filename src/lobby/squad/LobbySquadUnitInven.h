// The players who are not in the squad: searched, filtered and sorted, to be put into it.
#pragma once
#include <memory>
#include <vector>

#include "client/rules/UnitOrder.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
class TextInput;
}  // namespace engine

namespace vyr {
using namespace engine;

class LobbyCharacterInvenOrderType;
class LobbySquadManager;
class LobbySquadUnitIcon;
class LobbySquadUnitSelect;
class RowList;
class UnitInstance;

class LobbySquadUnitInven : public Component {
  public:
    void Init(LobbySquadManager* manager);
    void Refresh(bool isResetScroll);
    void SetScrollable(bool isScrollable);
    CharacterOrderType OrderType() const { return _orderType; }
    std::vector<LobbySquadUnitSelect*> Icons() const;  // those with a player

  private:
    void InitIcon(LobbySquadUnitIcon& icon);
    void SetIcon(int index, LobbySquadUnitIcon& icon);
    bool IsListed(const UnitInstance& unit) const;

    void RefreshOrder();
    void ResetScroll() { Refresh(true); }
    void ClickFilterBtn();
    void ClickOrderTypeBtn();
    void RefreshOrderType(CharacterOrderType type);
    void ClickOrderDescendingBtn();
    void RefreshUnitByNameSearching();
    void ClickSearchResetBtn();

    Ref<LobbySquadManager> _manager;
    CharacterOrderType _orderType{};
    bool _isDescending = true;
    std::shared_ptr<UnitOrder::Filters> _filters;  // the popup changes them
    std::vector<std::shared_ptr<const UnitInstance>> _units;

    Click NAMED(filterButton, &LobbySquadUnitInven::ClickFilterBtn);
    Child<TextInput> NAMED(nameInput);
    Click NAMED(searchResetButton, &LobbySquadUnitInven::ClickSearchResetBtn, StartsOff);
    Click NAMED(orderTypeButton, &LobbySquadUnitInven::ClickOrderTypeBtn);
    Child<Label> NAMED(orderTypeLabel, Inside(orderTypeButton));
    Click NAMED(orderDescendingButton, &LobbySquadUnitInven::ClickOrderDescendingBtn);
    Child<Sprite> NAMED(orderDescendingSprite, Inside(orderDescendingButton));
    Child<Label> NAMED(orderDescendingLabel, Inside(orderDescendingButton));
    Child<RowList> NAMED(list);
    Child<LobbyCharacterInvenOrderType> NAMED(orderType, StartsOff);
};

}  // namespace vyr
