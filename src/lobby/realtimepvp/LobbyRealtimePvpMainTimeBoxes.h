// The row of places for boxes: open ones first. New boxes fly in, and places are opened here.
#pragma once
#include <functional>
#include <vector>

#include "client/Gains.h"
#include "data/tables/RealPvpInfo.h"
#include "engine/Component.h"
#include "ui/Rows.h"

namespace engine {
class Panel;
class Sprite;
}  // namespace engine

namespace vyr {

class LobbyRealtimePvpMain;
class LobbyRealtimePvpMainTimeBoxObj;

class LobbyRealtimePvpMainTimeBoxes : public Component {
  public:
    using GetReward = std::function<void(int32_t boxClassId, const Gains& gains)>;
    void Init(LobbyRealtimePvpMain* main, GetReward getReward);
    void TimeBoxRefresh();
    Routine CoShowNewBox(uint8_t slotId);

  private:
    void Sort();
    void OpenReached();
    int PlaceOf(uint8_t slotId) const;  // in the row
    void ClickTimeBoxObj(LobbyRealtimePvpMainTimeBoxObj& obj);
    void ClickLocked(const RealPvpInfo::TimeBoxSlot& slot);
    void RequestRealPvpBuyNewBoxSlot(uint8_t slotId);
    Routine CoPlayBuyNewBoxSlot(uint8_t slotId);

    Ref<LobbyRealtimePvpMain> _main;
    GetReward _getReward;
    std::vector<const RealPvpInfo::TimeBoxSlot*> _timeBoxOrderList;
    Rows<LobbyRealtimePvpMainTimeBoxObj> _timeBoxObjList;

    Child<Grid> NAMED(timeBoxGrid);
    Template<LobbyRealtimePvpMainTimeBoxObj> NAMED(timeBoxPattern, Inside(timeBoxGrid));
    Child<Panel> NAMED(newBoxObj, StartsOff);  // over the ranking
    Child<Sprite> NAMED(newBoxSprite, Inside(newBoxObj));
};

}  // namespace vyr
