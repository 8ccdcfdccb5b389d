// The list of players, with its filters.
#pragma once
#include "client/rules/UnitOrder.h"
#include "lobby/character/inven/LobbyCharacterInvenList.h"

namespace vyr {

// Only named here, which keeps the filters' header out of this one; code that calls into them has
// to include UnitFilters.h itself.
class UnitFilters;

class LobbyCharacterInvenUnit : public LobbyCharacterInvenList {
  public:
    void Init(LobbyCharacterInvenManager* manager) override;
    void Refresh(bool isResetScroll) override;

  private:
    void ClickUnitIcon(const UnitInfo& info);

    UnitOrder::UnitRows _unitList;

    Beside<UnitFilters> NAMED(filters);
};

}  // namespace vyr
