#include "net/packets/MyRoomPackets.h"

namespace vyr {

void AddMyRoomPackets(Packet::Table& table) {
    table.Add<RequestMyRoomGetMyRooms, ResponseMyRoomGetMyRooms, RequestMyRoomTakeFirstReward,
              ResponseMyRoomTakeFirstReward, RequestMyRoomGetMyInventory, RequestMyRoomGetMyObjects,
              RequestMyRoomBuyOpen, ResponseMyRoomBuyOpen, RequestMyRoomBuyOpenFinish,
              ResponseMyRoomBuyOpenFinish, RequestMyRoomObjectRemove, ResponseMyRoomObjectRemove,
              RequestMyRoomObjectInstall, ResponseMyRoomObjectInstall, RequestMyRoomTakeCoin,
              ResponseMyRoomTakeCoin, ResponseMyRoomSetUnit, ResponseMyRoomSetObjectUnit,
              RequestMyRoomTakeObjectReward, ResponseMyRoomTakeObjectReward, RequestMyRoomSellInven,
              ResponseMyRoomSellInven, RequestMyRoomObjectMove, ResponseMyRoomObjectMove,
              RequestMyRoomInvenLevelUpStart, ResponseMyRoomInvenLevelUpStart,
              RequestMyRoomInvenLevelUpFinish, ResponseMyRoomInvenLevelUpFinish,
              RequestMyRoomTakeBeautyReward, ResponseMyRoomTakeBeautyReward, RequestMyRoomSetBackground,
              ResponseMyRoomSetBackground, RequestMyRoomUpdateObjects, ResponseMyRoomUpdateObjects,
              RequestMyRoomGiveLike, ResponseMyRoomGiveLike, RequestMyRoomGetRandomIds,
              ResponseMyRoomGetRandomIds, RequestMyRoomHelpSpecialObject, ResponseMyRoomHelpSpecialObject>();
}

}  // namespace vyr
