/*
 * Brings a player's rooms up to the present and finds things in them for the request handlers.
 * OpenRooms comes first in a handler, because it counts the hours and refreshes which rooms are
 * open, and OpenSpace relies on that state. Lookups of rooms and objects throw a Refusal when
 * nothing is found, while the lookup of a worker returns null. Changes that an answer can't carry
 * go out through TellChanges as pushes.
 */
#include "server/room/RoomHelp.h"

#include "data/load/InfoManager.h"

namespace vyr {

// The level is checked before anything is touched. CountHours may push to the player, so a push
// can precede the answer of any handler that begins here.
Rooms& RoomHelp::OpenRooms(Peer& peer, DateTime now) {
    PlayerAccount& account = peer.Account();
    if (account.Player->Level() < InfoManager::MyRoomInfo().NeedPlayerLevel)
        throw Refusal{ResultCode::MyRoomNotEnoughLevel};
    account.Home->Open(now);
    CountHours(peer, now);
    return *account.Home;
}

const MyRoomInfo::RoomData& RoomHelp::RoomData(uint8_t roomId) {
    const MyRoomInfo::RoomData* room = InfoManager::MyRoomInfo().RoomDatas.Find(roomId);
    if (!room) throw Refusal{ResultCode::MyRoomNotFound};
    return *room;
}

MyRoomInstance& RoomHelp::OpenSpace(const Rooms& rooms, uint8_t roomId) {
    const auto* room = rooms.Spaces.Find(roomId);
    if (!room || (*room)->State != MyRoomInstance::OpenState::Open)
        throw Refusal{ResultCode::MyRoomIsNotOpened};
    return **room;
}

const std::shared_ptr<MyRoomObjectInstance>& RoomHelp::FindObject(const Rooms& rooms, uint64_t seq) {
    const auto* object = rooms.Objects.Find(static_cast<int64_t>(seq));
    if (!object) throw Refusal{ResultCode::MyRoomNotFoundObject};
    return *object;
}

IUnit* RoomHelp::FindOperator(PlayerAccount& account, const MyRoomObjectInstance& object) {
    return MyRoomInstance::FindIn(account.Units, account.Coaches)(object.OperatorType, object.OperatorId);
}

// Null for any other type, as for the empty places, and for an id the account doesn't have.
std::shared_ptr<RewardInstance> RoomHelp::FindWorker(const PlayerAccount& account, RewardInstanceType type,
                                                     uint64_t id) {
    const auto* unit = type == RewardInstanceType::Unit ? account.Units.Find(id) : nullptr;
    if (unit) return *unit;
    const auto* coach = type == RewardInstanceType::Coach ? account.Coaches.Find(id) : nullptr;
    return coach ? *coach : nullptr;
}

// Counts on a copy of the object and of the coins. The worker himself is not copied, so his health
// is noted before and put back after; without that, asking would tire him.
bool RoomHelp::HasGoods(PlayerAccount& account, const MyRoomObjectInstance& object, DateTime now) {
    MyRoomObjectInstance trial = object;
    IUnit* worker = FindOperator(account, object);
    uint8_t health = worker ? worker->MyRoomHealth() : 0;
    int32_t coins = account.Player->Property->GetProperty(PropertyType::MyRoomCoin);
    DateTime end = account.Home->Spaces.At(object.RoomId)->GetExpireDate();
    trial.UpdateSaveCount(MyRoomObjectInstance::GetSaveCountDate(end, now), worker, coins);
    if (worker) worker->SetMyRoomHealth(health);
    return trial.SaveCount > 0;
}

// Coins are made before the open states are refreshed, or a room whose lease has just run out
// would be closed before its last hours count.
bool RoomHelp::MakeCoins(PlayerAccount& account, DateTime now) {
    Rooms& rooms = *account.Home;
    Dict<uint8_t, int32_t> beauty(Present);
    for (const auto& [roomId, room] : rooms.Spaces) beauty.Add(roomId, rooms.GetBeautyPoint(roomId));
    bool isNew = rooms.Property->RefreshMyRoomSaveCoins(rooms.Spaces.Values(), now, account.Units,
                                                        account.Coaches, beauty);
    for (const auto& [roomId, room] : rooms.Spaces) room->RefreshOpenState(now);
    return isNew;
}

// Pushes only when something new was counted, and then names those who live in the rooms, not
// those who work at objects.
void RoomHelp::CountHours(Peer& peer, DateTime now) {
    PlayerAccount& account = peer.Account();
    if (!MakeCoins(account, now)) return;
    std::vector<std::shared_ptr<RewardInstance>> workers;
    for (const auto& [roomId, room] : account.Home->Spaces) {
        for (int32_t i = 0; i < room->SetOperatorIds.Count(); i++) {
            if (auto who = FindWorker(account, room->SetOperatorTypes[i], room->SetOperatorIds[i]))
                workers.push_back(std::move(who));
        }
    }
    TellChanges(peer, std::move(workers));
}

// A page that is nearly full is sent and begun anew. The last one goes out even when there are no
// changes, so an empty list is the way to send just the property of the rooms.
void RoomHelp::TellChanges(Peer& peer, std::vector<std::shared_ptr<RewardInstance>> changes) {
    ResponseMyRoomRefresh push;
    for (auto& change : changes) {
        push.ChangeInstanceList.push_back(std::move(change));
        if (Peer::IsNearlyFull(push)) peer.Push(std::exchange(push, {}));
    }
    push.IsEndPage = true;
    push.MyRoomProperty = peer.Account().Home->Property;
    peer.Push(push);
}

}  // namespace vyr
