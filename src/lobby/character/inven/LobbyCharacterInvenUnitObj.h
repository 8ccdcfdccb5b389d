// A player's card in the list.
#pragma once
#include "data/enums/ListOrderTypes.h"
#include "lobby/character/inven/LobbyCharacterInvenObj.h"

namespace vyr {

class CommonUnitIcon;
class UnitInfo;

class LobbyCharacterInvenUnitObj : public LobbyCharacterInvenObj {
  public:
    void Init(bool isBook, std::function<void(const UnitInfo&)> clickAction);
    // May be called again for another player or order; the icon is kept and only refilled.
    void Set(const UnitInfo& info, CharacterOrderType order);

  protected:
    // Made in Init; the tap's action holds it too.
    Ref<CommonUnitIcon> _icon;

  private:
    void ShowSorted(const UnitInfo& info, CharacterOrderType order);
};

}  // namespace vyr
