// Placing, moving and storing the objects of the rooms, and selling what is stored.
#include <algorithm>

#include "data/load/InfoManager.h"
#include "data/records/RoomPlaces.h"
#include "server/room/RoomHelp.h"

namespace vyr {

namespace {

using namespace RoomHelp;

const MyRoomObjectInfo& InfoOf(int32_t objectClassId) {
    const MyRoomObjectInfo* info = InfoManager::MyRoomObjectInfos().Find(objectClassId);
    if (!info) throw Refusal{ResultCode::MyRoomNotFoundObject};
    return *info;
}

// Counts the objects of the same type in that room, without the one about to be replaced. With a
// limit of 10 and 10 standing there, a replacement counts 9 and passes, while one more object is
// refused. A replacedSeq of 0 means that none is replaced.
void CheckLimit(const Rooms& rooms, const MyRoomObjectInfo& info, uint8_t roomId, uint64_t replacedSeq) {
    auto count = std::ranges::count_if(rooms.Objects, [&](const auto& entry) {
        const MyRoomObjectInstance& object = *entry.second;
        return object.RoomId == roomId && object.Seq != replacedSeq &&
               InfoOf(object.ClassId).Type == info.Type;
    });
    if (count >= RoomData(roomId).GetInstallLimitCount(info.Type))
        throw Refusal{ResultCode::MyRoomCanNotInstallMore};
}

void CheckPlace(const Rooms& rooms, const MyRoomObjectInstance& object) {
    auto others = rooms.Objects.Values();
    if (!RoomPlaces::IsPossible(object, std::vector(others.begin(), others.end())))
        throw Refusal{ResultCode::MyRoomObjectSeqError};
}

// A template, since the orders to install and to move are different types with the same fields.
template <class Order>
void Place(MyRoomObjectInstance& object, const Order& order) {
    object.RoomId = order.RoomId;
    object.PosX = order.PosX;
    object.PosY = order.PosY;
    object.Height = order.Height;
    object.IsFlip = order.IsFlip;
}

// Only a floor or a wall makes room for the next one.
void CheckReplaced(const Rooms& rooms, const RequestMyRoomObjectInstall& order) {
    if (order.RemoveExSeq == 0) return;
    const MyRoomObjectInstance& replaced = *FindObject(rooms, order.RemoveExSeq);
    ObjectType type = InfoOf(replaced.ClassId).Type;
    if (replaced.RoomId != order.RoomId || type != InfoOf(order.ObjectClassId).Type ||
        !RoomPlaces::IsSurface(type))
        throw Refusal{ResultCode::MyRoomObjectSeqError};
}

// Every check comes before the first change, and the place is tried with a temporary object, so a
// refused order leaves storage and room as they were.
void Install(Peer& peer, const RequestMyRoomObjectInstall& order, DateTime now) {
    Rooms& rooms = OpenRooms(peer, now);
    OpenSpace(rooms, order.RoomId);
    const auto* item = rooms.Inventory.Find(order.ObjectClassId);
    if (!item || (*item)->StackCount == 0) throw Refusal{ResultCode::MyRoomObjectStackIsZero};
    const MyRoomObjectInfo& info = InfoOf(order.ObjectClassId);
    // A background doesn't stand in a room. SetBackground shows it through the property.
    if (info.Type == ObjectType::Background) throw Refusal{ResultCode::MyRoomNotFoundObject};
    CheckReplaced(rooms, order);
    CheckLimit(rooms, info, order.RoomId, order.RemoveExSeq);
    MyRoomObjectInstance wanted;
    wanted.ClassId = order.ObjectClassId;
    Place(wanted, order);
    CheckPlace(rooms, wanted);

    ResponseMyRoomObjectInstall answer;
    if (order.RemoveExSeq != 0) {
        // The class is read from the replaced object, so it goes to storage before it is removed
        // from the room.
        answer.ExInventory = rooms.Store(FindObject(rooms, order.RemoveExSeq)->ClassId, 1);
        rooms.Objects.Remove(static_cast<int64_t>(order.RemoveExSeq));
    }
    answer.Inventory = rooms.Store(order.ObjectClassId, -1);
    answer.NewObject = rooms.Install(order.ObjectClassId, order.RoomId, order.PosX, order.PosY);
    // Rooms::Install takes neither height nor flip, so the order is applied once more to the new
    // object.
    Place(*answer.NewObject, order);
    rooms.RefreshBeauty();
    answer.MyRoomProperty = rooms.Property;
    peer.Answer(answer);
}

// Only the room it goes to must be open, so an object can be brought out of a closed one.
void Move(Peer& peer, const RequestMyRoomObjectMove& order, DateTime now) {
    Rooms& rooms = OpenRooms(peer, now);
    OpenSpace(rooms, order.RoomId);
    const auto& object = FindObject(rooms, order.Seq);
    // Within the same room the number of objects stays as it is, so the limit matters only for a
    // change of room.
    if (object->RoomId != order.RoomId) CheckLimit(rooms, InfoOf(object->ClassId), order.RoomId, 0);
    // The new place is tried on a copy, and the object itself is untouched if that is refused.
    MyRoomObjectInstance moved = *object;
    Place(moved, order);
    CheckPlace(rooms, moved);
    // Nobody has worked in a closed room.
    if (rooms.Spaces.At(object->RoomId)->State != MyRoomInstance::OpenState::Open) object->OperateDate = now;
    // Not earlier: the check above needs the room the object comes from, and this overwrites it.
    Place(*object, order);
    rooms.RefreshBeauty();
    // The answer holds only the object, so the property with the new beauty goes ahead as a push.
    TellChanges(peer, {});
    ResponseMyRoomObjectMove answer;
    answer.Obj = object;
    peer.Answer(answer);
}

// What is stored leaves the room as an object and becomes a mere count, so goods not yet taken
// would be lost with it. They have to be collected first.
void CheckStorable(PlayerAccount& account, const MyRoomObjectInstance& object, DateTime now) {
    const auto* item = account.Home->Inventory.Find(object.ClassId);
    if (item && (*item)->IsPlayingLevelUp()) throw Refusal{ResultCode::MyRoomInvenAlreadyPlayingLevelUp};
    if (HasGoods(account, object, now)) throw Refusal{ResultCode::MyRoomObjectNotBeOperated};
}

void Remove(Peer& peer, const RequestMyRoomObjectRemove& order, DateTime now) {
    Rooms& rooms = OpenRooms(peer, now);
    // All are checked before the first is stored, so one bad entry refuses the whole order.
    for (uint64_t seq : order.ObjectSeqs) CheckStorable(peer.Account(), *FindObject(rooms, seq), now);
    std::vector<std::shared_ptr<RewardInstance>> changes;
    for (uint64_t seq : order.ObjectSeqs) {
        const auto* object = rooms.Objects.Find(static_cast<int64_t>(seq));
        if (!object) continue;  // named twice
        changes.push_back(rooms.Store((*object)->ClassId, 1));
        rooms.Objects.Remove(static_cast<int64_t>(seq));
    }
    TellChanges(peer, std::move(changes));
    peer.Answer(ResponseMyRoomObjectRemove());
}

void Sell(Peer& peer, const RequestMyRoomSellInven& order, DateTime now) {
    Rooms& rooms = OpenRooms(peer, now);
    const auto* item = rooms.Inventory.Find(order.ObjectClassId);
    if (!item) throw Refusal{ResultCode::MyRoomInvenCanNotFound};
    // The stack counts only what lies in storage, because Install takes one out for each object it
    // places. Objects that stand in a room can't be sold.
    if (order.SellCount < 1 || order.SellCount > (*item)->StackCount)
        throw Refusal{ResultCode::MyRoomSellCountError};
    const MyRoomObjectInfo& info = InfoOf(order.ObjectClassId);
    if (info.SellPropertyType == PropertyType::None) throw Refusal{ResultCode::MyRoomSellTypeError};
    Grant grant(peer.Account(), now);
    grant.Tell(rooms.Store(order.ObjectClassId, -order.SellCount));
    // The price is for one piece: 3 sold at 50 each give 150.
    grant.Give({GoodType::Property, static_cast<int32_t>(info.SellPropertyType), 0,
                info.SellPropertyCount * order.SellCount});
    AnswerGrant<ResponseMyRoomSellInven>(peer, grant);
}

// Class 0 is the one that is there from the start. Others come out of storage, and go back there.
void SetBackground(Peer& peer, const RequestMyRoomSetBackground& order, DateTime now) {
    Rooms& rooms = OpenRooms(peer, now);
    // The first is a reference into the property and the second a plain copy, so the assignment
    // below changes the background itself.
    int32_t &shown = rooms.Property->BackGround, wanted = order.ObjectClassId;
    if (wanted == shown) return peer.Answer(ResponseMyRoomSetBackground());
    if (wanted != 0) {
        const auto* item = rooms.Inventory.Find(wanted);
        if (!item || (*item)->StackCount == 0) throw Refusal{ResultCode::MyRoomInvenCanNotFound};
        if (InfoOf(wanted).Type != ObjectType::Background)
            throw Refusal{ResultCode::MyRoomObjectTypeNotBackground};
    }
    std::vector<std::shared_ptr<RewardInstance>> changes;
    // Both steps need the old value of shown, so it is replaced only after them. Class 0 has no
    // stock and is skipped on either side.
    if (shown != 0) changes.push_back(rooms.Store(shown, 1));
    if (wanted != 0) changes.push_back(rooms.Store(wanted, -1));
    shown = wanted;
    TellChanges(peer, std::move(changes));
    peer.Answer(ResponseMyRoomSetBackground());
}

}  // namespace

void AddRoomObjectRequests(LocalServer& server) {
    // The type of the request is deduced from the handler's signature, so a new handler needs only
    // one more line below. The time is read when a request arrives, not when it is registered.
    auto on = [&server]<class Order>(void (*handle)(Peer&, const Order&, DateTime)) {
        server.On([&server, handle](Peer& peer, const Order& order) { handle(peer, order, server.Now()); });
    };
    on(&Install);
    on(&Move);
    on(&Remove);
    on(&Sell);
    on(&SetBackground);
}

}  // namespace vyr
