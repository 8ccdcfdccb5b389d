// The titles that are on show. The player's own places open with the team's level.
#pragma once
#include "engine/Component.h"
#include "ui/Rows.h"

namespace engine {
class Grid;
}

namespace vyr {

class PlayerTitleSlot;
class PopupPlayerProfile;

class PopupPlayerProfileMainPlayerTitle : public Component {
  public:
    void Init(PopupPlayerProfile& manager);
    void Set();

  private:
    void RefreshAlarm();
    void ClickTitleObj(int index);
    void PlayerTitleEquipRefresh();

    Ref<PopupPlayerProfile> _manager;
    Rows<PlayerTitleSlot> _slots;

    Child<Object> NAMED(titleObj);
    Child<Object> NAMED(headObj, Inside(titleObj));  // with the mark of titles that can be opened
    Child<Grid> NAMED(slotGrid, Inside(titleObj));
    Template<PlayerTitleSlot> NAMED(slotPattern, Inside(slotGrid));
    Child<Object> NAMED(contentOffObj, StartsOff);
};

}  // namespace vyr
