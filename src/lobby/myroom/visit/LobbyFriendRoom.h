// The room of another player, as the web service has told it. Nothing in it can be changed.
//
//   friendRoom->SetRecords(room);  friendRoom->Init();
//   friendRoom->SetStateType(RoomManager::ShowStateType::Normal);
#pragma once
#include "lobby/myroom/RoomManager.h"

namespace vyr {

struct WebResponseMyRoomGetFriendInfo;

class LobbyFriendRoom : public RoomManager {
  public:
    void SetRecords(const WebResponseMyRoomGetFriendInfo& room);
    RoomRecords Records() const override;
    int32_t GetMyRoomCoin() const override { return _myRoomCoin; }
    void GreetVisitor();  // one of those who live there says something

  private:
    int32_t _myRoomCoin = 0;
    std::shared_ptr<MyRoomProperty> _property;
    RoomRules::Rooms _rooms{Present};
    Dict<uint64_t, std::shared_ptr<MyRoomObjectInstance>> _objects{Present};
    RoomRules::Units _units{Present};
    RoomRules::Coaches _coaches{Present};
};

}  // namespace vyr
