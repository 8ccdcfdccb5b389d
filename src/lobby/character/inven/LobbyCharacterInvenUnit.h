// The list of players, with its filters: each chosen value stands above the list, and a tap takes it away.
#pragma once
#include "client/rules/UnitOrder.h"
#include "lobby/character/inven/LobbyCharacterInvenList.h"
#include "ui/Rows.h"

namespace engine {
class ScrollView;
}

namespace vyr {

class PickButton;

class LobbyCharacterInvenUnit : public LobbyCharacterInvenList {
  public:
    void Init(LobbyCharacterInvenManager* manager) override;
    void Refresh(bool isResetScroll) override;

  private:
    void ClickUnitIcon(const UnitInfo& info);

    void RefreshFilter();
    void ClickFilterBtn();
    void CloseFilterPopup();
    void ClickChip(int index);

    std::shared_ptr<UnitOrder::Filters> _filters;  // the popup changes them
    UnitOrder::UnitRows _unitList;
    std::vector<std::pair<CharacterFilterType, int32_t>> _chosen;  // by their chips
    Rows<PickButton> _chips;

    Click NAMED(filterButton, &LobbyCharacterInvenUnit::ClickFilterBtn);
    Child<ScrollView> NAMED(chipView);
    Child<Object> NAMED(chipRow, Inside(chipView));
    Template<PickButton> NAMED(chipPattern, Inside(chipRow));
};

}  // namespace vyr
