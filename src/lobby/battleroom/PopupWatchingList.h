// Those who watch the room's match, one row a seat. The room's master sends them away, and opens and closes
// their seats. Whoever changes the room calls Refresh.
#pragma once
#include <functional>

#include "data/enums/GameEnums.h"
#include "lobby/battleroom/BattleRoomPlayerObj.h"
#include "ui/popup/PopupBase.h"

namespace vyr {

class CommonLeaderIcon;
class RowList;

class PopupWatchingListObj : public BattleRoomPlayerObj {
  public:
    void Init(std::function<void(RoomPlayerType, int32_t)> kickAction);
    void Set(int32_t index);

  private:
    void ClickKickBtn() { _kickAction(RoomPlayerType::Watcher, _index); }
    void ClickStateChangeBtn();

    int32_t _index = 0;
    std::function<void(RoomPlayerType, int32_t)> _kickAction;
    Ref<CommonLeaderIcon> _leaderIcon;

    Child<Label> NAMED(numberLabel);
    Child<Object> NAMED(leaderIconObj, Inside(playerObj));
    Child<Label> NAMED(stateLabel);
    Click NAMED(kickButton, &PopupWatchingListObj::ClickKickBtn);
    Click NAMED(stateChangeButton, &PopupWatchingListObj::ClickStateChangeBtn);
};

class PopupWatchingList : public PopupBase {
  public:
    struct Values {
        std::function<void(RoomPlayerType, int32_t)> kick;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void Refresh() { Show(false); }

  private:
    void Show(bool isFromStart);

    Values _values;

    Child<RowList> NAMED(watcherList);
    Click NAMED(closeButton, &PopupWatchingList::Close);
};

}  // namespace vyr
