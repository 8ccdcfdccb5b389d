#include "net/packets/MyRoomPackets.h"

namespace vyr {

void AddMyRoomPackets(Packet::Table& table) {
    table.Add<RequestMyRoomGetMyRooms, RequestMyRoomTakeFirstReward, ResponseMyRoomTakeFirstReward,
              RequestMyRoomGetMyInventory, RequestMyRoomGetMyObjects, RequestMyRoomBuyOpen,
              ResponseMyRoomBuyOpen, RequestMyRoomBuyOpenFinish, ResponseMyRoomBuyOpenFinish,
              RequestMyRoomObjectRemove, ResponseMyRoomObjectRemove, RequestMyRoomObjectInstall,
              RequestMyRoomTakeCoin, ResponseMyRoomTakeCoin, ResponseMyRoomSetUnit,
              ResponseMyRoomSetObjectUnit, RequestMyRoomTakeObjectReward, ResponseMyRoomTakeObjectReward,
              RequestMyRoomSellInven, ResponseMyRoomSellInven, RequestMyRoomObjectMove,
              RequestMyRoomInvenLevelUpStart, ResponseMyRoomInvenLevelUpStart,
              RequestMyRoomInvenLevelUpFinish, RequestMyRoomTakeBeautyReward, ResponseMyRoomTakeBeautyReward,
              RequestMyRoomSetBackground, ResponseMyRoomSetBackground, RequestMyRoomUpdateObjects,
              ResponseMyRoomUpdateObjects, RequestMyRoomGiveLike, ResponseMyRoomGiveLike,
              RequestMyRoomGetRandomIds, ResponseMyRoomGetRandomIds, RequestMyRoomHelpSpecialObject>();
}

}  // namespace vyr
