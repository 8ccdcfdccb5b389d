// A squad's number in the row of squads; locked until the player's level opens it.
#pragma once
#include "data/enums/GameEnums.h"
#include "ui/pieces/PickButton.h"

namespace vyr {

class LobbySquadDeckTypeObj : public PickButton {
  public:
    vyr::DeckType DeckType{};

    void Set(vyr::DeckType deckType, int32_t number, int32_t lockedUntil);  // 0: it is open

  protected:
    void ClickSelf() override;

  private:
    bool _isLocked = false;

    Child<Sprite> NAMED(lockSprite, StartsOff);
    Child<Label> NAMED(openLevelLabel, StartsOff);
};

}  // namespace vyr
