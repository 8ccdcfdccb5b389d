// The personal room: its measures, its objects, and what those who work there make.
#pragma once
#include <string>

#include "client/player/RoomState.h"
#include "data/enums/ListOrderTypes.h"
#include "data/records/RoomPlaces.h"

namespace vyr {

class IUnit;

class RoomRules {
  public:
    using Units = Dict<uint64_t, std::shared_ptr<UnitInstance>>;
    using Coaches = Dict<uint64_t, std::shared_ptr<CoachInstance>>;
    using Rooms = Dict<uint8_t, std::shared_ptr<MyRoomInstance>>;
    using ObjectType = MyRoomObjectInfo::ObjectType;

    struct MyRoom {
        static constexpr int32_t LineCount = RoomPlaces::LineCount;              // cells along a side
        static constexpr int32_t LineHeightCount = RoomPlaces::LineHeightCount;  // steps up a wall
        static constexpr int32_t WallHeight = 174;
        static constexpr int32_t FloorWidth = 720;
        static constexpr int32_t FloorHeight = 360;
        static bool IsUsable(ObjectType type);  // there are objects of that type
    };

    static ObjectType MyRoomObjectTypeOf(MyRoomObjectTabType tab);  // None for tabs of several types
    static MyRoomObjectTabType MyRoomObjectTabTypeOf(ObjectType type);
    static bool IsWallObject(ObjectType type) { return RoomPlaces::IsWallObject(type); }
    static std::string GetMyRoomObjectSize(const MyRoomObjectInfo& info);
    static std::string GetTextBuffValueMyRoomObject(const MyRoomObjectInfo& info, bool isNextLevel);
    static bool IsMyRoomTypeRent(uint8_t roomId);

    static bool IsMyRoomObjectBonusUnit(const MyRoomObjectInfo& info, RewardInstanceType type, uint64_t id);
    static int32_t GetMyRoomOperatorBonus(const IUnit& target);
    static bool CanEarnCoins(const IUnit& target);  // for one more hour
    static int32_t GetMyRoomObjectOperatorBonus(const IUnit& target, const MyRoomObjectInfo* info);

    // Why an object makes no more rewards.
    static bool IsCoolTimeRewardLackMyRoomCoin(const MyRoomObjectInstance& object, int32_t myRoomCoin);
    static bool IsCoolTimeRewardLackHealth(const MyRoomObjectInstance& object, const Units& units,
                                           const Coaches& coaches);
    static bool IsCoolTimeRewardRoomExpired(const MyRoomObjectInstance& object, const Rooms& rooms);
    static bool IsCoolTimeRewardMaxSaveCount(const MyRoomObjectInstance& object);
    static bool IsCoolTimeRewardStop(const MyRoomObjectInstance& object);
    static bool IsCoolTimeRewardStop(const MyRoomObjectInstance& object, int32_t myRoomCoin,
                                     const Units& units, const Coaches& coaches, const Rooms& rooms);
    static int32_t GetCoolTimeRewardCount(const MyRoomObjectInstance& object, int32_t index);

    // A place is empty, or whoever works there is tired.
    static bool NeedShowAlarmMyRoom(const MyRoomInstance& room);
    static bool NeedShowAlarmMyRoomObject(const MyRoomObjectInstance& object);

    // ---- nobody uses these so far ----

    static std::string GetMyRoomObjectCoolTimeRewardText(const MyRoomObjectInfo::CoolTimeRewardData& reward,
                                                         int32_t objectLevel, float operatorAddPer);
    static int32_t GetMyRoomInventoryObjectCount();
};

}  // namespace vyr
