// A player as an icon: on the bench, in the list, or carried by a finger.
#pragma once
#include "lobby/squad/LobbySquadUnitSelect.h"

namespace vyr {

class CommonUnitIcon;

class LobbySquadUnitIcon : public LobbySquadUnitSelect {
  public:
    // Dragging one with a list around it scrolls that list.
    void Init(LobbySquadManager* manager, int deckIndex, ClickAction clickAction, int depth, float scale,
              std::function<bool()> isListDragged = {});
    void SetGrey(bool isGrey) override;
    void SetTouchable(bool isTouchable);
    void ShowFree();  // a place of the list with nobody

  protected:
    void ShowUnit(int32_t schoolClassId) override;
    void ShowSelect(bool isSelected) override;
    void ShowSelectAble(bool isSelectable) override;
    void ShowMarks(bool isShown) override;
    Sprite& ConditionSprite() const override;
    Object& Body() const override;
    Effects GetEffects() const override;

  private:
    Child<CommonUnitIcon> NAMED(unitIcon);
};

}  // namespace vyr
