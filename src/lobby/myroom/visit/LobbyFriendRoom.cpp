/*
 * Keeps what the web service told of a room in dictionaries by id, and lends it out through
 * Records. SetRecords has to come before Init, so that the room has something to show.
 * GreetVisitor works later, on the figures that then stand in the room.
 */
#include "lobby/myroom/visit/LobbyFriendRoom.h"

#include "core/common/QzRandom.h"
#include "lobby/myroom/RoomObjectNormal.h"
#include "lobby/myroom/RoomOperator.h"
#include "net/web/MyRoomMessages.h"

COMPONENT(vyr::LobbyFriendRoom)

namespace vyr {

void LobbyFriendRoom::SetRecords(const WebResponseMyRoomGetFriendInfo& room) {
    _myRoomCoin = room.MyRoomCoin;
    _property = room.MyRoomProperty;
    for (const auto& space : room.MyRooms) _rooms.Set(space->RoomId, space);
    for (const auto& object : room.MyRoomObjects) _objects.Set(object->Seq, object);
    for (const auto& unit : room.GetMyRoomUnitList()) _units.Set(unit->Id(), unit);
    for (const auto& coach : room.MyRoomCoachs) _coaches.Set(coach->Id(), coach);
}

RoomRecords LobbyFriendRoom::Records() const {
    // The property may be null, as an answer need not carry one.
    return {_property.get(), _rooms, _objects, nullptr, _units, _coaches};
}

void LobbyFriendRoom::GreetVisitor() {
    constexpr float secondsToRead = 5;
    std::vector<Ref<RoomOperator>> figures = OperatorList();
    std::erase_if(figures, [](const auto& figure) { return !figure->IsShow() || figure->TextId() == 0; });
    // The random pick below needs at least one figure to choose from.
    if (figures.empty()) return;
    RoomOperator& figure =
        *figures[static_cast<size_t>(QzRandom::Next(static_cast<int32_t>(figures.size())))];
    figure.SetEmoticonType(RoomOperator::EmoticonKind::Text);
    figure.PlayEmoticon(secondsToRead);
}

}  // namespace vyr
