// A place on the court, with the live figure of its player.
#pragma once
#include "lobby/squad/LobbySquadUnitSelect.h"

namespace vyr {

class CommonUnitObj;

class LobbySquadUnitObj : public LobbySquadUnitSelect {
  public:
    void Init(LobbySquadManager* manager, int deckIndex, ClickAction clickAction);
    void SetGrey(bool isGrey) override;
    // A finger that moves far enough turns a figure, and its release is then no click.
    bool IsFigure() const override { return true; }

  protected:
    void ShowUnit(int32_t schoolClassId) override;
    void ShowSelect(bool isSelected) override;
    void ShowSelectAble(bool isSelectable) override;
    void ShowMarks(bool isShown) override;
    // On the court each number comes with the name of its stat.
    bool HasStatNames() const override { return true; }
    Sprite& ConditionSprite() const override;
    Object& Body() const override;
    Effects GetEffects() const override;
    void DragDetail(glm::vec2 way) override;

  private:
    // Empty until the place is first selected, so it has to be tested before use.
    Ref<CommonEffect> _ring;

    Child<Sprite> NAMED(emptySprite, StartsOff);
    Child<CommonUnitObj> NAMED(unitObj);
};

}  // namespace vyr
