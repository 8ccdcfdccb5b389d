// Where friends find each other for a match: one opens a room, the others come with its code. Both lead to
// the squad screen, which shows the room.
#pragma once
#include <string>

#include "data/enums/ResultCode.h"
#include "engine/Component.h"
#include "net/Listener.h"
#include "net/Packet.h"

namespace vyr {
using namespace engine;

class LeaderFigure;

class LobbyRealtimePvpFriendship : public Component {
  public:
    void OnReady() override;

  private:
    void ClickRoomCreateBtn();
    void ClickRoomJoinBtn();
    void RoomJoin();
    template <class Order>
    void Send(Order order);
    void StopListening();
    void RoomPacket(const PacketPtr& packet);
    void RoomError(ResultCode code);
    void MoveServerSuccess();
    void MoveServerFail();

    std::string _roomCode;
    ListenerHandle _packets, _errors;

    Child<LeaderFigure> NAMED(hostFigure);
    Child<LeaderFigure> NAMED(friendFigure);
    Child<LeaderFigure> NAMED(guestFigure);
    Click NAMED(makeButton, &LobbyRealtimePvpFriendship::ClickRoomCreateBtn);
    Click NAMED(joinButton, &LobbyRealtimePvpFriendship::ClickRoomJoinBtn);
};

}  // namespace vyr
