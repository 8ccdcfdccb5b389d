// The personal room.
#pragma once
#include "data/records/MyRoomInstances.h"
#include "data/tables/RewardInstance.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"
#include "net/packets/MyRoomPackets.h"

namespace vyr {

// Who stands at a place of a room: a unit or a coach.
struct MyRoomSetData : SerializeData {
    // The target's type and id belong together, because TargetId alone doesn't say whether it
    // means a unit or a coach.
    uint8_t RoomId = 0;
    uint8_t RoomPosition = 0;
    As<uint8_t, RewardInstanceType> TargetType{};
    uint64_t TargetId = 0;
    // The order in FIELDS is the order in which the two ends of a connection exchange the members,
    // so reordering, adding or dropping one has to happen on both ends at once.
    FIELDS(RoomId, RoomPosition, TargetType, TargetId)
};
// Who uses an object; None and 0: nobody.
struct MyRoomObjectSetData : SerializeData {
    // This names one placed object by its own number, where the ObjectClassId of other packets
    // names a kind that several objects may share.
    uint64_t ObjectSeq = 0;
    As<uint8_t, RewardInstanceType> TargetType{};
    uint64_t TargetId = 0;
    FIELDS(ObjectSeq, TargetType, TargetId)
};

struct RequestMyRoomGetMyRooms : Request<PacketType::MyRoomGetMyRooms> {
    FIELDS()
};
struct ResponseMyRoomGetMyRooms : Response<PacketType::MyRoomGetMyRooms> {
    // The type is written with vyr:: because the member has the same name. Without it, the name
    // would change its meaning inside the struct, which C++ doesn't allow. The Rewards members
    // below need it for the same reason.
    std::shared_ptr<vyr::MyRoomProperty> MyRoomProperty;
    List<std::shared_ptr<MyRoomInstance>> MyRooms;
    FIELDS(MyRoomProperty, MyRooms)
};

struct RequestMyRoomTakeFirstReward : Request<PacketType::MyRoomTakeFirstReward> {
    FIELDS()
};
struct ResponseMyRoomTakeFirstReward : Response<PacketType::MyRoomTakeFirstReward> {
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Rewards)
};

struct RequestMyRoomGetMyInventory : Request<PacketType::MyRoomGetMyInventory> {
    FIELDS()
};
struct ResponseMyRoomGetMyInventory : Response<PacketType::MyRoomGetMyInventory> {
    // The inventory comes in pages. The flag starts out false, so the sender has to set it on the
    // last page, or a receiver that gathers pages would go on waiting.
    bool IsEndPage = false;
    Array<std::shared_ptr<MyRoomInvenInstance>> InventoryList{Present};
    FIELDS(IsEndPage, InventoryList)
};

struct RequestMyRoomGetMyObjects : Request<PacketType::MyRoomGetMyObjects> {
    FIELDS()
};
struct ResponseMyRoomGetMyObjects : Response<PacketType::MyRoomGetMyObjects> {
    // Paged like the inventory: a receiver adds up the lists until this flag is true, and a single
    // page may not hold the whole set.
    bool IsEndPage = false;
    Array<std::shared_ptr<MyRoomObjectInstance>> ObjectList{Present};
    FIELDS(IsEndPage, ObjectList)
};

// Opening a room takes two separate exchanges, this one and the finish below. Both name the room
// by RoomId, so a caller must pass the same id twice.
struct RequestMyRoomBuyOpen : Request<PacketType::MyRoomBuyOpen> {
    uint8_t RoomId = 0;
    FIELDS(RoomId)
};
struct ResponseMyRoomBuyOpen : Response<PacketType::MyRoomBuyOpen> {
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Rewards)
};

struct RequestMyRoomBuyOpenFinish : Request<PacketType::MyRoomBuyOpenFinish> {
    uint8_t RoomId = 0;
    // The price travels in the request itself, so the sender has to fill it in. Left alone it goes
    // out as 0.
    int32_t RubyPrice = 0;
    FIELDS(RoomId, RubyPrice)
};
struct ResponseMyRoomBuyOpenFinish : Response<PacketType::MyRoomBuyOpenFinish> {
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Rewards)
};

struct RequestMyRoomObjectRemove : Request<PacketType::MyRoomObjectRemove> {
    // Several objects can go in one request, named by their own numbers and not by class.
    Array<uint64_t> ObjectSeqs;
    FIELDS(ObjectSeqs)
};
// No record comes back, so a receiver that keeps its own list of objects has to drop the ones it
// asked to remove.
struct ResponseMyRoomObjectRemove : Response<PacketType::MyRoomObjectRemove> {
    FIELDS()
};

struct RequestMyRoomObjectInstall : Request<PacketType::MyRoomObjectInstall> {
    // The number of an object already there, while ObjectClassId gives the kind of the new one.
    // The new object has no number yet; it is first seen in NewObject of the answer.
    uint64_t RemoveExSeq = 0;
    int32_t ObjectClassId = 0;
    uint8_t RoomId = 0;
    // Positions and height are signed 16-bit numbers, from -32768 to 32767, so wider coordinates
    // must be checked before they are stored here.
    int16_t PosX = 0;
    int16_t PosY = 0;
    int16_t Height = 0;
    bool IsFlip = false;
    FIELDS(RemoveExSeq, ObjectClassId, RoomId, PosX, PosY, Height, IsFlip)
};
struct ResponseMyRoomObjectInstall : Response<PacketType::MyRoomObjectInstall> {
    // Two inventory records can come back, since one install may touch two kinds of object: the
    // one taken away and the one put down.
    std::shared_ptr<MyRoomInvenInstance> ExInventory;
    std::shared_ptr<MyRoomInvenInstance> Inventory;
    std::shared_ptr<MyRoomObjectInstance> NewObject;
    std::shared_ptr<vyr::MyRoomProperty> MyRoomProperty;
    FIELDS(ExInventory, Inventory, NewObject, MyRoomProperty)
};

struct RequestMyRoomTakeCoin : Request<PacketType::MyRoomTakeCoin> {
    uint32_t LatestRewardTimeId = 0;
    FIELDS(LatestRewardTimeId)
};
struct ResponseMyRoomTakeCoin : Response<PacketType::MyRoomTakeCoin> {
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Rewards)
};

struct RequestMyRoomSetUnit : Request<PacketType::MyRoomSetUnit> {
    // One request can place several units or coaches, each entry with its own room and position.
    List<std::shared_ptr<MyRoomSetData>> SetDatas;
    FIELDS(SetDatas)
};
// Nothing is echoed, so the sender applies its own SetDatas once the answer has come.
struct ResponseMyRoomSetUnit : Response<PacketType::MyRoomSetUnit> {
    FIELDS()
};

struct RequestMyRoomSetObjectUnit : Request<PacketType::MyRoomSetObjectUnit> {
    // An entry with no target clears the object's user, so setting and clearing can share one
    // list.
    List<std::shared_ptr<MyRoomObjectSetData>> SetDatas;
    FIELDS(SetDatas)
};
struct ResponseMyRoomSetObjectUnit : Response<PacketType::MyRoomSetObjectUnit> {
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Rewards)
};

// What has changed in the rooms, in pages, unasked.
struct ResponseMyRoomRefresh : Response<PacketType::MyRoomRefresh> {
    // The entries are held through the base type RewardInstance, so one list can mix records of
    // different kinds.
    Array<std::shared_ptr<RewardInstance>> ChangeInstanceList{Present};
    bool IsEndPage = false;
    std::shared_ptr<vyr::MyRoomProperty> MyRoomProperty;  // only on the last page

    // Both directions are written by hand because the property is there just on the last page,
    // while a plain FIELDS list has the same members each time. The two methods must agree on when
    // it is present, or the reader would lose its place in the buffer.
    void Serialize(Bytes buffer, int32_t& index) const override;
    void Deserialize(ConstBytes buffer, int32_t& index) override;
    // NAMED_FIELDS stands in for FIELDS where a struct declares its own Serialize and Deserialize,
    // as ResponsePvpGetInfo does too.
    NAMED_FIELDS(ChangeInstanceList, IsEndPage, MyRoomProperty)
};

struct RequestMyRoomTakeObjectReward : Request<PacketType::MyRoomTakeObjectReward> {
    uint64_t ObjectSeq = 0;
    FIELDS(ObjectSeq)
};
struct ResponseMyRoomTakeObjectReward : Response<PacketType::MyRoomTakeObjectReward> {
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Rewards)
};

struct RequestMyRoomSellInven : Request<PacketType::MyRoomSellInven> {
    // Stock is sold by class and count, not by the number of a placed object.
    int32_t ObjectClassId = 0;
    int32_t SellCount = 0;
    FIELDS(ObjectClassId, SellCount)
};
struct ResponseMyRoomSellInven : Response<PacketType::MyRoomSellInven> {
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Rewards)
};

struct RequestMyRoomObjectMove : Request<PacketType::MyRoomObjectMove> {
    // The number of the placed object to move; its class isn't needed, because the object already
    // exists.
    uint64_t Seq = 0;
    uint8_t RoomId = 0;
    // A move sends the whole placement, not a difference. To flip an object where it stands, the
    // caller still fills in room, position and height, or they go out as 0.
    int16_t PosX = 0;
    int16_t PosY = 0;
    int16_t Height = 0;
    bool IsFlip = false;
    FIELDS(Seq, RoomId, PosX, PosY, Height, IsFlip)
};
struct ResponseMyRoomObjectMove : Response<PacketType::MyRoomObjectMove> {
    std::shared_ptr<MyRoomObjectInstance> Obj;
    FIELDS(Obj)
};

struct RequestMyRoomInvenLevelUpStart : Request<PacketType::MyRoomInvenLevelUpStart> {
    int32_t ObjectClassId = 0;
    // The start names the level as well as the class, while the finish below names just the class.
    // Two level-ups of the same class could therefore not be told apart when finishing.
    uint8_t NextLevel = 0;
    FIELDS(ObjectClassId, NextLevel)
};
struct ResponseMyRoomInvenLevelUpStart : Response<PacketType::MyRoomInvenLevelUpStart> {
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Rewards)
};

struct RequestMyRoomInvenLevelUpFinish : Request<PacketType::MyRoomInvenLevelUpFinish> {
    int32_t ObjectClassId = 0;
    FIELDS(ObjectClassId)
};
struct ResponseMyRoomInvenLevelUpFinish : Response<PacketType::MyRoomInvenLevelUpFinish> {
    // The finish returns the inventory record itself, so a receiver can replace its old copy
    // instead of working out the new level.
    std::shared_ptr<MyRoomInvenInstance> Inven;
    FIELDS(Inven)
};

struct RequestMyRoomTakeBeautyReward : Request<PacketType::MyRoomTakeBeautyReward> {
    // The request carries the next value and the answer carries MyRoomReward, which a receiver can
    // store as its new state.
    int32_t NextMyRoomReward = 0;
    FIELDS(NextMyRoomReward)
};
struct ResponseMyRoomTakeBeautyReward : Response<PacketType::MyRoomTakeBeautyReward> {
    int32_t MyRoomReward = 0;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(MyRoomReward, Rewards)
};

struct RequestMyRoomSetBackground : Request<PacketType::MyRoomSetBackground> {
    int32_t ObjectClassId = 0;
    FIELDS(ObjectClassId)
};
// The background isn't repeated in the answer, so the sender has to remember the class it asked
// for.
struct ResponseMyRoomSetBackground : Response<PacketType::MyRoomSetBackground> {
    FIELDS()
};

struct RequestMyRoomUpdateObjects : Request<PacketType::MyRoomUpdateObjects> {
    FIELDS()
};
struct ResponseMyRoomUpdateObjects : Response<PacketType::MyRoomUpdateObjects> {
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(Rewards)
};

struct RequestMyRoomGiveLike : Request<PacketType::MyRoomGiveLike> {
    uint32_t PlayerId = 0;
    FIELDS(PlayerId)
};
struct ResponseMyRoomGiveLike : Response<PacketType::MyRoomGiveLike> {
    std::shared_ptr<vyr::Rewards> Rewards;
    // The total belongs to the player who was liked, not to the sender.
    uint32_t TargetSumLikeCnt = 0;
    FIELDS(Rewards, TargetSumLikeCnt)
};

struct RequestMyRoomGetRandomIds : Request<PacketType::MyRoomGetRandomIds> {
    FIELDS()
};
struct ResponseMyRoomGetRandomIds : Response<PacketType::MyRoomGetRandomIds> {
    // These ids have the same type as PlayerId in RequestMyRoomGiveLike, so they can be passed on
    // without a conversion.
    Array<uint32_t> PlayerIds;
    FIELDS(PlayerIds)
};

struct RequestMyRoomHelpSpecialObject : Request<PacketType::MyRoomHelpSpecialObject> {
    uint64_t ObjectSeq = 0;
    FIELDS(ObjectSeq)
};
struct ResponseMyRoomHelpSpecialObject : Response<PacketType::MyRoomHelpSpecialObject> {
    // The count comes beside the object and the rewards, so it can be shown without looking into
    // either. It can hold at most 255.
    uint8_t HelpTryCnt = 0;
    std::shared_ptr<MyRoomObjectInstance> Obj;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(HelpTryCnt, Obj, Rewards)
};

}  // namespace vyr
