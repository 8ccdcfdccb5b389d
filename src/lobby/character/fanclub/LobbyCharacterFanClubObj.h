// A player's card in the fan club: with its fans, and the fan coins that it can spend on its stats.
#pragma once
#include "lobby/character/inven/LobbyCharacterInvenUnitObj.h"

namespace vyr {

class LobbyCharacterFanClubObj : public LobbyCharacterInvenUnitObj {
  public:
    void Init(std::function<void(const UnitInfo&)> clickAction);
    void Set(const UnitInfo& info, CharacterOrderType order);
};

}  // namespace vyr
