// A player's card in the list.
#pragma once
#include "lobby/character/inven/LobbyCharacterInvenObj.h"

namespace vyr {

class CommonUnitIcon;
class UnitInfo;

class LobbyCharacterInvenUnitObj : public LobbyCharacterInvenObj {
  public:
    void Init(bool isBook, std::function<void(const UnitInfo&)> clickAction);
    void Set(const UnitInfo& info);

  private:
    Ref<CommonUnitIcon> _icon;
};

}  // namespace vyr
