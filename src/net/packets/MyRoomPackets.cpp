/*
 * Registers the room packets and holds the hand-written format of the refresh, which comes in
 * pages. A page is the changed instances and an end flag, with the room property after them on the
 * last page alone.
 */
#include "net/packets/MyRoomPackets.h"

namespace vyr {

void ResponseMyRoomRefresh::Serialize(Bytes buffer, int32_t& index) const {
    WriteFields(buffer, index, ChangeInstanceList, IsEndPage);
    // A property set on an earlier page is not written, since the reader takes one only after a
    // true flag.
    if (IsEndPage) WriteFields(buffer, index, MyRoomProperty);
}

void ResponseMyRoomRefresh::Deserialize(ConstBytes buffer, int32_t& index) {
    ReadFields(buffer, index, ChangeInstanceList, IsEndPage);
    // Runs after the whole list is read, so the index has already passed the dropped entries: of
    // three instances with one unknown, two stay.
    std::erase_if(ChangeInstanceList.Make(), [](const auto& instance) { return !instance->IsKnown(); });
    // Clears what a reused packet still holds from before; otherwise a middle page would seem to
    // bring a property.
    MyRoomProperty = nullptr;
    if (IsEndPage) ReadFields(buffer, index, MyRoomProperty);
}

void AddMyRoomPackets(Packet::Table& table) {
    table.Add<
        RequestMyRoomGetMyRooms, ResponseMyRoomGetMyRooms, RequestMyRoomTakeFirstReward,
        ResponseMyRoomTakeFirstReward, RequestMyRoomGetMyInventory, ResponseMyRoomGetMyInventory,
        RequestMyRoomGetMyObjects, ResponseMyRoomGetMyObjects, RequestMyRoomBuyOpen, ResponseMyRoomBuyOpen,
        RequestMyRoomBuyOpenFinish, ResponseMyRoomBuyOpenFinish, RequestMyRoomObjectRemove,
        ResponseMyRoomObjectRemove, RequestMyRoomObjectInstall, ResponseMyRoomObjectInstall,
        RequestMyRoomTakeCoin, ResponseMyRoomTakeCoin, RequestMyRoomSetUnit, ResponseMyRoomSetUnit,
        RequestMyRoomSetObjectUnit, ResponseMyRoomSetObjectUnit, ResponseMyRoomRefresh,
        RequestMyRoomTakeObjectReward, ResponseMyRoomTakeObjectReward, RequestMyRoomSellInven,
        ResponseMyRoomSellInven, RequestMyRoomObjectMove, ResponseMyRoomObjectMove,
        RequestMyRoomInvenLevelUpStart, ResponseMyRoomInvenLevelUpStart, RequestMyRoomInvenLevelUpFinish,
        ResponseMyRoomInvenLevelUpFinish, RequestMyRoomTakeBeautyReward, ResponseMyRoomTakeBeautyReward,
        RequestMyRoomSetBackground, ResponseMyRoomSetBackground, RequestMyRoomUpdateObjects,
        ResponseMyRoomUpdateObjects, RequestMyRoomGiveLike, ResponseMyRoomGiveLike, RequestMyRoomGetRandomIds,
        ResponseMyRoomGetRandomIds, RequestMyRoomHelpSpecialObject, ResponseMyRoomHelpSpecialObject>();
}

}  // namespace vyr
