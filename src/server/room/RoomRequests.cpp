// The personal rooms: levels of objects, who lives there, what is made, and more rooms. Placing objects
// stands in RoomObjects.cpp.
#include <algorithm>

#include "data/records/RoomBonus.h"
#include "data/tables/MyRoomInfo.h"
#include "data/tables/MyRoomObjectInfo.h"
#include "server/room/RoomHelp.h"

namespace vyr {

namespace {

using namespace RoomHelp;

// ---- levels of objects: all of a kind have the same one ----

const std::shared_ptr<MyRoomInvenInstance>& FindItem(const Rooms& rooms, int32_t objectClassId) {
    const auto* item = rooms.Inventory.Find(objectClassId);
    if (!item) throw Refusal{ResultCode::MyRoomInvenCanNotFound};
    return *item;
}

// Checks everything, takes the price, and only then sets the start. The level itself doesn't rise
// until FinishLevelUp is asked for.
void StartLevelUp(Peer& peer, const RequestMyRoomInvenLevelUpStart& order, DateTime now) {
    const auto& item = FindItem(OpenRooms(peer, now), order.ObjectClassId);
    const MyRoomObjectInfo& info = *InfoManager::MyRoomObjectInfos().At(order.ObjectClassId);
    const MyRoomObjectInfo::LevelUpData* next = info.GetLevelUpData(item->Level + 1);
    if (!next) throw Refusal{ResultCode::MyRoomInvenMaxLevelError};
    // The player names the level he expects. At level 3 only 4 is accepted, so an order based on
    // an outdated level is refused instead of charged at another price.
    if (order.NextLevel != item->Level + 1) throw Refusal{ResultCode::MyRoomInvenNextLevelError};
    if (item->IsPlayingLevelUp()) throw Refusal{ResultCode::MyRoomInvenAlreadyPlayingLevelUp};
    Grant grant(peer.Account(), now);
    std::vector<RewardGoodFixed> price{
        {GoodType::Property, static_cast<int32_t>(PropertyType::MyRoomCoin), 0, next->PriceCount1}};
    // The second price is optional. Both go into one list and are taken in a single call.
    if (next->PriceType2 != PropertyType::None)
        price.emplace_back(GoodType::Property, static_cast<int32_t>(next->PriceType2), 0, next->PriceCount2);
    grant.Take(price);
    item->LevelUpStart = now;
    grant.Tell(item);
    AnswerGrant<ResponseMyRoomInvenLevelUpStart>(peer, grant);
}

// Nothing rises by itself when the time is over: the level changes here, on request. Whether a
// level-up runs is asked first, as the time left means something only then.
void FinishLevelUp(Peer& peer, const RequestMyRoomInvenLevelUpFinish& order, DateTime now) {
    const auto& item = FindItem(OpenRooms(peer, now), order.ObjectClassId);
    if (!item->IsPlayingLevelUp()) throw Refusal{ResultCode::MyRoomInvenIsNotPlayingLevelUp};
    if (item->GetLeftLevelUpTime(now) > 0) throw Refusal{ResultCode::MyRoomInvenCanNotFinishLevelUpYet};
    item->LevelUpStart = DateTime();
    item->Level++;
    ResponseMyRoomInvenLevelUpFinish answer;
    answer.Inven = item;
    peer.Answer(answer);
}

// ---- who lives and works there ----

void CheckOperator(const PlayerAccount& account, RewardInstanceType type, uint64_t id) {
    // A unit or coach must belong to the account and be born. Any other type is accepted only with
    // id 0, which is how a place is emptied.
    auto isHere = [id](const auto& members) {
        const auto* member = members.Find(id);
        return member && (*member)->IsBorned();
    };
    bool isPossible = type == RewardInstanceType::Unit
                          ? isHere(account.Units)
                          : (type == RewardInstanceType::Coach ? isHere(account.Coaches) : id == 0);
    if (!isPossible) throw Refusal{ResultCode::NotFoundUnit};
}

// Nobody is in two places.
bool IsAtObject(const Rooms& rooms, RewardInstanceType type, uint64_t id) {
    // Id 0 stands for nobody, and without this test it would match every empty object. The type is
    // compared too, since units and coaches are looked up in separate collections and an id alone
    // doesn't say which is meant.
    return id != 0 && std::ranges::any_of(rooms.Objects, [=](const auto& entry) {
               return entry.second->OperatorId == id && entry.second->OperatorType == type;
           });
}
// Empties each place he holds in any room. The lists count from 0 but SetOperator counts positions
// from 1, so entry 0 is position 1. Id 0 does nothing here.
void LeaveRoom(const Rooms& rooms, RewardInstanceType type, uint64_t id) {
    for (const auto& [roomId, room] : rooms.Spaces) {
        for (int32_t i = 0; id != 0 && i < room->SetOperatorIds.Count(); i++) {
            if (room->SetOperatorIds[i] == id && room->SetOperatorTypes[i] == type)
                room->SetOperator(i + 1, 0, RewardInstanceType::None);
        }
    }
}
// The counterpart of IsAtObject for the places in the rooms. SetWorkers uses it to refuse somebody
// who lives in one.
bool IsInRoom(const Rooms& rooms, RewardInstanceType type, uint64_t id) {
    return id != 0 && std::ranges::any_of(rooms.Spaces, [=](const auto& entry) {
               const MyRoomInstance& room = *entry.second;
               for (int32_t i = 0; i < room.SetOperatorIds.Count(); i++) {
                   if (room.SetOperatorIds[i] == id && room.SetOperatorTypes[i] == type) return true;
               }
               return false;
           });
}

// Goes through the order twice: first to check every place, then to fill them, so one bad place
// refuses everything. Somebody who lives in another room is moved, but somebody who works at an
// object is refused and has to leave it first.
void SetUnits(Peer& peer, const RequestMyRoomSetUnit& order, DateTime now) {
    Rooms& rooms = OpenRooms(peer, now);
    for (const auto& place : order.SetDatas) {
        // The null test must stay in front, as the others read the place. Positions run from 1 to
        // MaxUnitInOneRoom.
        if (!place || place->RoomPosition < 1 ||
            place->RoomPosition > InfoManager::MyRoomInfo().MaxUnitInOneRoom ||
            !rooms.Spaces.Contains(place->RoomId))
            throw Refusal{ResultCode::MyRoomNotFound};
        if (place->TargetId != 0) OpenSpace(rooms, place->RoomId);  // a closed room can be left
        CheckOperator(peer.Account(), place->TargetType, place->TargetId);
        if (IsAtObject(rooms, place->TargetType, place->TargetId))
            throw Refusal{ResultCode::MyRoomAlreadyOperateObject};
    }
    for (const auto& place : order.SetDatas) {
        // He leaves his old place before he gets the new one. If an order names him twice, the
        // later place therefore wins.
        LeaveRoom(rooms, place->TargetType, place->TargetId);
        rooms.Spaces.At(place->RoomId)->SetOperator(place->RoomPosition, place->TargetId, place->TargetType);
    }
    auto spaces = rooms.Spaces.Values();
    // All rooms are sent, because LeaveRoom may have changed some that the order doesn't name.
    TellChanges(peer, {spaces.begin(), spaces.end()});
    // An order that only empties places doesn't count for the quest.
    if (std::ranges::any_of(order.SetDatas, [](const auto& place) { return place->TargetId != 0; }))
        peer.Account().Note(QuestInfo::QuestType::MyRoomSetUnit);
    peer.Answer(ResponseMyRoomSetUnit());
}

// The game hears of all who work, and how tired they are.
void SaveRewards(PlayerAccount& account, Grant& grant, DateTime now) {
    // Brings every object with a worker up to now. The coins are a running balance that each
    // object may draw on in turn, and the sum is paid once at the end: from 500 down to 380 makes
    // one payment of 120.
    int32_t before = account.Player->Property->GetProperty(PropertyType::MyRoomCoin), coins = before;
    for (const auto& [seq, object] : account.Home->Objects) {
        auto who = FindWorker(account, object->OperatorType, object->OperatorId);
        // Without a worker the object is left alone, and what it has saved earlier stays in it.
        if (!who) continue;
        // The end of the lease goes into the date up to which goods are counted, so this has to
        // run before a new lease changes it.
        DateTime end = account.Home->Spaces.At(object->RoomId)->GetExpireDate();
        object->UpdateSaveCount(MyRoomObjectInstance::GetSaveCountDate(end, now),
                                FindOperator(account, *object), coins);
        grant.Tell(object);
        grant.Tell(std::move(who));
    }
    if (coins < before) grant.Pay(PropertyType::MyRoomCoin, before - coins);
}

// Checks the whole order, settles what has been made, and then changes the workers. Unlike
// SetUnits, it moves somebody who is already at another object, but refuses somebody who lives in
// a room.
void SetWorkers(Peer& peer, const RequestMyRoomSetObjectUnit& order, DateTime now) {
    Rooms& rooms = OpenRooms(peer, now);
    for (const auto& place : order.SetDatas) {
        if (!place) throw Refusal{ResultCode::MyRoomNotFoundObject};
        const auto& object = FindObject(rooms, place->ObjectSeq);
        // Only objects that make something over time can have a worker.
        if (!InfoManager::MyRoomObjectInfos().At(object->ClassId)->CoolTimeReward)
            throw Refusal{ResultCode::MyRoomObjectHasNotCoolTimeReward};
        if (place->TargetId != 0) OpenSpace(rooms, object->RoomId);  // a closed room can be left
        CheckOperator(peer.Account(), place->TargetType, place->TargetId);
        if (IsInRoom(rooms, place->TargetType, place->TargetId))
            throw Refusal{ResultCode::MyRoomAlreadyOperateRoom};
    }
    Grant grant(peer.Account(), now);
    // Must come before any change of worker: what was made until now is counted with the one who
    // made it, and SetOperator is then given the present time.
    SaveRewards(peer.Account(), grant, now);
    for (const auto& place : order.SetDatas) {
        for (const auto& [seq, object] : rooms.Objects) {  // where he has worked until now
            bool isThere = object->OperatorId == place->TargetId && object->OperatorType == place->TargetType;
            // With target 0 every empty object would match, so an order to clear a place skips
            // this search.
            if (place->TargetId == 0 || !isThere) continue;
            object->SetOperator(0, RewardInstanceType::None, now);
            grant.Tell(object);
        }
        // Set after the search, which would otherwise find him at his new object and take him away
        // again.
        const auto& object = FindObject(rooms, place->ObjectSeq);
        object->SetOperator(place->TargetId, place->TargetType, now);
        grant.Tell(object);
    }
    AnswerGrant<ResponseMyRoomSetObjectUnit>(peer, grant);
}

// ---- rewards ----

void TakeFirst(Peer& peer, DateTime now) {
    Rooms& rooms = OpenRooms(peer, now);
    if (rooms.Property->FirstReward) throw Refusal{ResultCode::MyRoomAlreadyTakeFirstReward};
    // Marked before the goods are given. A second request meets the flag and is refused.
    rooms.Property->FirstReward = true;
    Grant grant(peer.Account(), now);
    grant.GiveAll(InfoManager::MyRoomInfo().FirstReward->Goods);
    AnswerGrant<ResponseMyRoomTakeFirstReward>(peer, grant);
}

// Asking with nothing saved is no error: it gives 0 coins and is answered, but it doesn't count
// for the quest.
void TakeCoins(Peer& peer, DateTime now) {
    Rooms& rooms = OpenRooms(peer, now);
    int32_t coins = std::exchange(rooms.Property->SaveCoin, 0);
    Grant grant(peer.Account(), now);
    grant.Give({GoodType::Property, static_cast<int32_t>(PropertyType::MyRoomCoin), 0, coins});
    if (coins > 0) peer.Account().Note(QuestInfo::QuestType::MyRoomTakeCoin);
    // Sent after the saved coins were set to 0, so that the pushed property already shows it.
    TellChanges(peer, {});
    AnswerGrant<ResponseMyRoomTakeCoin>(peer, grant);
}

void TakeGoods(PlayerAccount& account, Grant& grant, const std::shared_ptr<MyRoomObjectInstance>& object,
               DateTime now) {
    const auto& reward = InfoManager::MyRoomObjectInfos().At(object->ClassId)->CoolTimeReward;
    // While it was full nothing was made.
    if (object->SaveCount >= reward->MaxSaveCount) object->OperateDate = now;
    // The level belongs to the class and is kept in storage, not in the object. Without an entry
    // there it counts as 1.
    const auto* item = account.Home->Inventory.Find(object->ClassId);
    // Emptied only now, because the test for a full object above still needs the count.
    int32_t times = std::exchange(object->SaveCount, 0);
    for (size_t i = 0; i < reward->Rewards.size(); i++) {
        RewardGoodFixed good = reward->Rewards[i];
        // The reward for one time, with its bonuses, is multiplied by the times saved: 3 times 40
        // gives 120.
        good.Count =
            times * RoomBonus::CountReward(*object, static_cast<int32_t>(i), FindOperator(account, *object),
                                           item ? (*item)->Level : 1);
        grant.Give(good);
    }
    grant.Tell(object);
}

// Of object 0: of all that have made something.
void TakeFromObject(Peer& peer, const RequestMyRoomTakeObjectReward& order, DateTime now) {
    Rooms& rooms = OpenRooms(peer, now);
    // The result isn't needed. The call is there to refuse an object that doesn't exist.
    if (order.ObjectSeq != 0) FindObject(rooms, order.ObjectSeq);
    // HasGoods only tries, so an order with nothing to take is refused before SaveRewards spends
    // coins and tires the workers.
    bool hasGoods = std::ranges::any_of(rooms.Objects, [&](const auto& entry) {
        bool isMeant = order.ObjectSeq == 0 || entry.second->Seq == order.ObjectSeq;
        return isMeant && HasGoods(peer.Account(), *entry.second, now);
    });
    if (!hasGoods) throw Refusal{ResultCode::MyRoomObjectCoolTimeRewardNotFound};
    Grant grant(peer.Account(), now);
    // Settles all objects, even if just one is meant, since they share the same coins.
    SaveRewards(peer.Account(), grant, now);
    bool hasTaken = false;
    for (const auto& [seq, object] : rooms.Objects) {
        bool isMeant = order.ObjectSeq == 0 || object->Seq == order.ObjectSeq;
        if (!isMeant || object->SaveCount < 1) continue;
        TakeGoods(peer.Account(), grant, object, now);
        hasTaken = true;
    }
    // The trial gave each object the full balance, but SaveRewards lets them draw on it one after
    // another. An object can thus come out empty although the trial found goods.
    if (!hasTaken) throw Refusal{ResultCode::MyRoomObjectCoolTimeRewardNotFound};
    AnswerGrant<ResponseMyRoomTakeObjectReward>(peer, grant);
}

// All up to the step that is named.
void TakeBeautyReward(Peer& peer, const RequestMyRoomTakeBeautyReward& order, DateTime now) {
    MyRoomProperty& property = *OpenRooms(peer, now).Property;
    const auto& steps = InfoManager::MyRoomInfo().BeautyRewardSteps;
    // The step must lie above the last one taken and within the table, so no reward is given
    // twice.
    if (order.NextMyRoomReward <= property.BeautyRewardStep ||
        order.NextMyRoomReward > static_cast<int32_t>(steps.size()))
        throw Refusal{ResultCode::MyRoomBeautyRewardStepError};
    // Steps count from 1, entries from 0. Only the last step's need is tested, so the table must
    // not ask for more beauty at an earlier step than at a later one.
    if (property.BestBeautyPoint < steps[static_cast<size_t>(order.NextMyRoomReward - 1)].NeedBestBeauty)
        throw Refusal{ResultCode::MyRoomNotEnoughBestBeautyPoint};
    Grant grant(peer.Account(), now);
    // From step 2 to an order for 5, this gives entries 2, 3 and 4 and leaves the property at 5.
    while (property.BeautyRewardStep < order.NextMyRoomReward)
        grant.Give(steps[static_cast<size_t>(property.BeautyRewardStep++)].Reward);
    ResponseMyRoomTakeBeautyReward answer;
    answer.MyRoomReward = property.BeautyRewardStep;
    answer.Rewards = grant.Result();
    peer.Answer(answer);
}

// ---- more rooms ----

// Some rooms are rented for a time. Their lease can be extended, or begun again after its end.
void CheckLease(const MyRoomInstance& space, DateTime now) {
    using State = MyRoomInstance::OpenState;
    if (space.State == State::Prepare) throw Refusal{ResultCode::MyRoomStateIsPrepare};
    // A room that is neither in preparation nor open has come to its end, and a new lease may
    // begin.
    if (space.State != State::Open) return;
    // Without hours there is no lease to extend, so an open room of this kind can't be bought
    // again.
    if (RoomData(space.RoomId).OpenHours == 0) throw Refusal{ResultCode::MyRoomStateNotClose};
    // Tests the present end, not the one after the extension. With a maximum of 30 days, a lease
    // with 29 left can still be extended, one with 31 can't.
    if (space.GetExpireDate() > now.AddDays(InfoManager::MyRoomInfo().MaxLeaseDate))
        throw Refusal{ResultCode::MyRoomIsMaximumDuration};
}

// What stands there since an earlier lease has made its goods until the end of that one.
void BeginLease(PlayerAccount& account, Grant& grant, MyRoomInstance& space, DateTime now) {
    // First of all, while the space still has the end of its old lease. After SetPrepare the goods
    // would be counted against other dates.
    SaveRewards(account, grant, now);
    space.ExtensionCnt = 0;
    space.SetPrepare(now);
    // The time between the leases must not count as work, so the objects in this room start again
    // from now.
    for (const auto& [seq, object] : account.Home->Objects) {
        if (object->RoomId == space.RoomId) object->OperateDate = now;
    }
}

// Serves for a first lease, an extension and a new lease after the end. The checks come first,
// then the price, and only then is a room added or changed.
void Rent(Peer& peer, const RequestMyRoomBuyOpen& order, DateTime now) {
    Rooms& rooms = OpenRooms(peer, now);
    const MyRoomInfo::RoomData& info = RoomData(order.RoomId);
    const auto* known = rooms.Spaces.Find(order.RoomId);
    if (known) CheckLease(**known, now);
    PlayerAccount& account = peer.Account();
    auto objects = rooms.Objects.Values();
    // Only the stage number matters here; the other two arguments of the callback are ignored.
    auto isCleared = [&](int32_t stage, uint32_t, uint32_t) { return account.StageClears.Contains(stage); };
    // All conditions must hold, also for an extension. A room without conditions passes.
    for (const auto& condition : info.OpenConditions) {
        bool holds = PlayerInstance::IsGoodCondition(
            condition, account.Player->TotalExp, account.Units.Values(), isCleared, objects, *rooms.Property);
        if (!holds) throw Refusal{ResultCode::MyRoomCanNotOpenCondition};
    }
    Grant grant(account, now);
    grant.Pay(info.OpenPriceType, info.OpenPriceValue);
    std::shared_ptr<MyRoomInstance> space = known ? *known : rooms.AddSpace(order.RoomId);
    // An extension only raises the count: the room stays open and its objects work on. A room just
    // added goes the other way, through preparation.
    if (space->State == MyRoomInstance::OpenState::Open)
        space->ExtensionCnt++;
    else
        BeginLease(account, grant, *space, now);
    rooms.RefreshBeauty();
    TellChanges(peer, {});
    grant.Tell(space);
    AnswerGrant<ResponseMyRoomBuyOpen>(peer, grant);
}

void FinishRoom(Peer& peer, const RequestMyRoomBuyOpenFinish& order, DateTime now) {
    Rooms& rooms = OpenRooms(peer, now);
    const auto* space = rooms.Spaces.Find(order.RoomId);
    // A negative time means that the room isn't being prepared. Exactly 0 still passes.
    if (!space || (*space)->GetLeftSecondsToFinishPrepare(now) < 0)
        throw Refusal{ResultCode::MyRoomIsNotPrepare};
    // The price in the order is the most the player agrees to. At a price of 30, an offer of 29 is
    // refused, and an offer of 35 still pays 30.
    if (order.RubyPrice < (*space)->GetImmediateFinishPrepareRubyPrice(now))
        throw Refusal{ResultCode::MyRoomPreparePriceError};
    Grant grant(peer.Account(), now);
    // Paid before the room is opened, since the price is worked out from the preparation that is
    // still running.
    grant.Pay(PropertyType::RubyCommon, (*space)->GetImmediateFinishPrepareRubyPrice(now));
    (*space)->SetOpen(now);
    grant.Tell(*space);
    AnswerGrant<ResponseMyRoomBuyOpenFinish>(peer, grant);
}

// Does the same as OpenRooms but without the check of the level, so the list is also answered for
// players who may not use the rooms yet.
void TellRooms(Peer& peer, DateTime now) {
    PlayerAccount& account = peer.Account();
    account.Home->Open(now);
    CountHours(peer, now);
    ResponseMyRoomGetMyRooms answer;
    answer.MyRoomProperty = account.Home->Property;
    answer.MyRooms.Make();
    for (const auto& room : account.Home->Spaces.Values()) answer.MyRooms.push_back(room);
    peer.Answer(answer);
}

}  // namespace

void AddRoomRequests(LocalServer& server) {
    // Registers the requests of RoomObjects.cpp as well, so the caller needs just this one
    // function.
    AddRoomObjectRequests(server);
    auto on = [&server]<class Order>(void (*handle)(Peer&, const Order&, DateTime)) {
        server.On([&server, handle](Peer& peer, const Order& order) { handle(peer, order, server.Now()); });
    };
    server.On([&server](Peer& peer, const RequestMyRoomGetMyRooms&) { TellRooms(peer, server.Now()); });
    // This list and the next are sent in pages, the last one marked. Neither opens the rooms or
    // counts hours first, so they show what was last counted.
    server.On([](Peer& peer, const RequestMyRoomGetMyInventory&) {
        peer.PushPages(peer.Account().Home->Inventory.Values(), [](auto page, bool isLast) {
            ResponseMyRoomGetMyInventory list;
            list.IsEndPage = isLast;
            list.InventoryList = std::move(page);
            return list;
        });
    });
    server.On([](Peer& peer, const RequestMyRoomGetMyObjects&) {
        peer.PushPages(peer.Account().Home->Objects.Values(), [](auto page, bool isLast) {
            ResponseMyRoomGetMyObjects list;
            list.IsEndPage = isLast;
            list.ObjectList = std::move(page);
            return list;
        });
    });
    server.On([&server](Peer& peer, const RequestMyRoomTakeFirstReward&) { TakeFirst(peer, server.Now()); });
    server.On([&server](Peer& peer, const RequestMyRoomTakeCoin&) { TakeCoins(peer, server.Now()); });
    // Settles the work of all objects and tells the result, but takes nothing out: the goods stay
    // saved until TakeFromObject.
    server.On([&server](Peer& peer, const RequestMyRoomUpdateObjects&) {
        OpenRooms(peer, server.Now());
        Grant grant(peer.Account(), server.Now());
        SaveRewards(peer.Account(), grant, server.Now());
        AnswerGrant<ResponseMyRoomUpdateObjects>(peer, grant);
    });
    on(&StartLevelUp);
    on(&FinishLevelUp);
    on(&SetUnits);
    on(&SetWorkers);
    on(&TakeFromObject);
    on(&TakeBeautyReward);
    on(&Rent);
    on(&FinishRoom);
}

}  // namespace vyr
