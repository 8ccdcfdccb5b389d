// Visits to the personal rooms of others, and who came to one's own.
#pragma once
#include "core/common/SerializeData.h"
#include "data/records/CoachInstance.h"
#include "data/records/MyRoomInstances.h"
#include "data/records/PlayerInstance.h"
#include "data/records/UnitInstance.h"
#include "net/WebPacketType.h"

namespace vyr {

struct WebRequestMyRoomGetFriendInfo {
    static constexpr WebPacketType DataType = WebPacketType::MyRoomGetFriendInfo;
    uint32_t TargetId = 0;
    NAMED_FIELDS(TargetId)
};
struct WebResponseMyRoomGetFriendInfo {
    Array<std::shared_ptr<MyRoomInstance>> MyRooms;
    int32_t MyRoomCoin = 0;
    // The type is written with its namespace because the member has the same name and would hide
    // it inside this struct.
    std::shared_ptr<vyr::MyRoomProperty> MyRoomProperty;
    Array<std::shared_ptr<MyRoomObjectInstance>> MyRoomObjects;
    Array<uint8_t> Buffer;  // the units: GetMyRoomUnitList
    Array<std::shared_ptr<CoachInstance>> MyRoomCoachs;
    std::shared_ptr<MyRoomGiveLikeInstance> MyRoomGiveLike;
    std::shared_ptr<PlayerSimpleInstance> TargetPlayer;

    // Decodes Buffer anew with each call and keeps nothing here, so a caller that needs the units
    // more than once does well to hold on to the list.
    List<std::shared_ptr<UnitInstance>> GetMyRoomUnitList() const {
        return UnitInstance::GetMyRoomUnitList(Buffer);
    }
    // Written out by hand because something has to happen after reading. The names in the string
    // and the members behind it are matched by position, so a new field goes into both at the same
    // place.
    void VisitFields(FieldVisitor& visitor) {
        VisitNamed(
            visitor,
            "MyRooms, MyRoomCoin, MyRoomProperty, MyRoomObjects, Buffer, MyRoomCoachs, MyRoomGiveLike, "
            "TargetPlayer",
            MyRooms, MyRoomCoin, MyRoomProperty, MyRoomObjects, Buffer, MyRoomCoachs, MyRoomGiveLike,
            TargetPlayer);
        // Runs only when reading, so writing leaves the array as it is. Null entries and coaches
        // that aren't known drop out: of a known one, a null and an unknown one, only the first
        // stays. Later code can follow these pointers without a check.
        if (visitor.IsReading() && !MyRoomCoachs.IsNullOrEmpty())
            std::erase_if(MyRoomCoachs.Make(), [](const auto& coach) { return !coach || !coach->IsKnown(); });
    }
};

struct WebRequestMyRoomGetLike {
    static constexpr WebPacketType DataType = WebPacketType::MyRoomGetLike;
    NAMED_FIELDS()
};
struct WebResponseMyRoomGetLike {
    Array<std::shared_ptr<MyRoomLikeInstance>> MyRoomLikes;
    // A number of its own, not counted from MyRoomLikes here.
    uint32_t SumLikeCnt = 0;
    NAMED_FIELDS(MyRoomLikes, SumLikeCnt)
};

struct WebRequestMyRoomGetHelp {
    static constexpr WebPacketType DataType = WebPacketType::MyRoomGetHelp;
    NAMED_FIELDS()
};
struct WebResponseMyRoomGetHelp {
    Array<std::shared_ptr<MyRoomHelpInstance>> MyRoomHelps;
    NAMED_FIELDS(MyRoomHelps)
};

}  // namespace vyr
