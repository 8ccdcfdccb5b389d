// The player's personal rooms, and the boxes won in real-time matches. What the server tells of them is taken
// in RoomRecords.cpp.
#pragma once
#include <functional>
#include <vector>

#include "core/common/Collections.h"
#include "core/common/DateTime.h"
#include "data/records/RecordNames.h"
#include "data/tables/MyRoomInfo.h"
#include "data/tables/MyRoomObjectInfo.h"

namespace vyr {

class RoomState {
  public:
    Dict<uint8_t, std::shared_ptr<MyRoomInstance>> MyRoomList{Present};
    Dict<uint64_t, std::shared_ptr<MyRoomObjectInstance>> MyRoomObjectList{Present};   // by Seq
    Dict<int32_t, std::shared_ptr<MyRoomInvenInstance>> MyRoomInventoryList{Present};  // by object class
    std::shared_ptr<vyr::MyRoomProperty> MyRoomProperty;

    void UpdateMyRoom(std::shared_ptr<MyRoomInstance> room);
    void UpdateMyRoomObject(std::shared_ptr<MyRoomObjectInstance> object);
    void UpdateMyRoomInventory(std::shared_ptr<MyRoomInvenInstance> item);
    // An older one changes only what does not count hours.
    void SetMyRoomProperty(std::shared_ptr<vyr::MyRoomProperty> property);

    // ---- rooms ----

    void RefreshMyRoomOpenState() const;
    bool IsOpenMyRoom(uint8_t roomId) const;
    bool IsExistOpenRoom() const;
    bool IsMyRoomOpenAble(uint8_t roomId) const;  // all conditions for opening it are met
    bool IsMyRoomOpenGoodCondition(const MyRoomInfo::RoomOpenCondition& condition) const;
    int32_t GetRoomBeautyPoint(uint8_t roomId) const;
    int32_t GetRoomBeautyPointMax(uint8_t roomId) const;  // 0 unless it is open
    int32_t GetMyRoomTotalBeautyPoint() const;
    int32_t GetMyRoomTotalBeautyPointMax() const;
    int32_t GetMyRoomCoinPerHour() const;

    // ---- objects, and who works at them ----

    uint8_t GetMyRoomIdFromOperator(uint64_t id, RewardInstanceType type) const;     // 0: none
    uint64_t GetSetUnitMyRoomObjectSeq(uint64_t id, RewardInstanceType type) const;  // 0: none
    int32_t GetRoomObjectCount(int32_t objectClassId) const;  // placed, stored, and as background
    int32_t GetRoomObjectTypeCount(uint8_t roomId, MyRoomObjectInfo::ObjectType type) const;
    bool IsActivatedObject(uint64_t objectSeq) const;  // it stands in an open room
    bool IsRefreshMyRoomObjectSaveCount() const;       // some object has made a reward since

    // ---- requests ----

    void RefreshMyRoomUpdateObjects(std::function<void(bool)> end, bool isHideLoading);
    // Once a second: asks only when an object has made something, one request at a time.
    void KeepObjectsUpToDate(std::function<void()> updated);
    void GetRandomRoomPlayerId(std::function<void(uint32_t playerId)> end);  // 0: there is none

  private:
    bool _isUpdatingObjects = false;
    DateTime _lastRefusedUpdate;  // of the objects; after one it waits
};

}  // namespace vyr
