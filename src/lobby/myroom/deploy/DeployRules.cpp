/*
 * Works out who should sit or work where, without carrying it out. Exchange answers two taps that
 * CanExchange has allowed; FillRooms and FillObjects sort the rested workers by worth and hand
 * them out place by place. All three return places that already carry their new occupant, or
 * nobody, for the caller to send on.
 */
#include "lobby/myroom/deploy/DeployRules.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/RoomRules.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/MyRoomInstances.h"
#include "data/records/UnitInstance.h"

namespace vyr {

// ---- by hand ----

bool DeployRules::CanExchange(const DeployPlace& first, const DeployPlace& second) {
    auto isOpen = [](const DeployPlace& place) {
        return !place.IsFree() && MyPlayer()->IsOpenMyRoom(place.RoomId);
    };
    // Somebody without a place can go to an open room only. Two without a place are refused here
    // as well, since isOpen is false without a room.
    if (first.IsFree()) return isOpen(second);
    if (second.IsFree()) return isOpen(first);
    // Who sits in a closed room can only leave it.
    if (!isOpen(first)) return first.IsTaken() && first.IsSamePlace(second);
    // Two empty places have nothing to swap. The same taken place twice is allowed, and Exchange
    // empties it.
    return isOpen(second) && (first.IsTaken() || second.IsTaken());
}

DeployRules::Places DeployRules::Exchange(const DeployPlace& first, const DeployPlace& second) {
    if (first.IsFree()) return {second.With(first)};
    if (second.IsFree()) return {first.With(second)};
    if (first.IsSamePlace(second)) return {first.Emptied()};
    // With A in seat 0 and B in seat 1 this gives seat 1 with A, then seat 0 with B. If seat 1 was
    // empty, the move of A is the one entry, and seat 0 is not listed.
    Places places = {second.With(first)};
    if (second.IsTaken()) places.push_back(first.With(second));
    return places;
}

// ---- by itself ----

// What somebody earns until he is tired counts; where nobody has a bonus, who is rested.
static std::pair<int32_t, int32_t> WorthOf(const IUnit& who, int32_t bonus) {
    // Pairs compare by their first number, then by the second. Bonus 20 with health 3 gives 60 and
    // beats bonus 5 with health 10, which gives 50; without a bonus both start with 0 and health
    // decides.
    return {bonus * who.MyRoomHealth(), who.MyRoomHealth()};
}

// The best one who can still do it leaves the others.
static IUnit* TakeRested(std::vector<IUnit*>& workers, int32_t health) {
    // The workers must be sorted, best first. With healths 3 and 10 in that order and 5 needed,
    // the second is taken, and the first stays for a place that needs less.
    auto found =
        std::ranges::find_if(workers, [health](const IUnit* who) { return who->MyRoomHealth() >= health; });
    if (found == workers.end()) return nullptr;
    IUnit* who = *found;
    workers.erase(found);
    return who;
}

static std::vector<IUnit*> WhoIsRested(bool (*isBusy)(const IUnit&)) {
    std::vector<IUnit*> workers = DeployRules::Everybody();
    std::erase_if(workers, [=](const IUnit* who) { return who->MyRoomHealth() == 0 || isBusy(*who); });
    return workers;
}

std::optional<DeployRules::Places> DeployRules::FillRooms() {
    // Those who work at an object are left out, so filling the rooms takes nobody away from there;
    // FillObjects leaves out those in rooms in the same way.
    std::vector<IUnit*> workers = WhoIsRested(&IsSpecialObjectExist);
    std::ranges::stable_sort(workers, std::greater(), [](const IUnit* who) {
        return WorthOf(*who, RoomRules::GetMyRoomOperatorBonus(*who));
    });
    Places changes;
    bool isSomebodyMissing = false;
    for (const auto& [roomId, room] : MyPlayer()->MyRoomList) {
        bool isOpen = MyPlayer()->IsOpenMyRoom(roomId);
        for (int32_t i = 0; i < room->SetOperatorIds.Count(); i++) {
            DeployPlace seat{room->SetOperatorTypes[i], room->SetOperatorIds[i], roomId, uint8_t(i)};
            if (!isOpen) {
                if (seat.IsTaken()) changes.push_back(seat.Emptied());
                continue;
            }
            IUnit* who = TakeRested(workers, InfoManager::MyRoomInfo().UseHealthForOneHour);
            // With nobody left the seat stays as it is, even if somebody tired sits in it.
            isSomebodyMissing |= !who;
            if (who && !seat.Has(*who)) changes.push_back(seat.With(who->Type(), who->Id()));
        }
    }
    // One change is enough for a list to be returned, even if other seats found nobody. An empty
    // list means that nothing needs to change.
    if (changes.empty() && isSomebodyMissing) return std::nullopt;
    return changes;
}

std::optional<DeployRules::Places> DeployRules::FillObjects() {
    std::vector<IUnit*> workers = WhoIsRested(&IsRoomExist);
    Places changes;
    bool isSomebodyMissing = false;
    for (const auto& [seq, object] : MyPlayer()->MyRoomObjectList) {
        const MyRoomObjectInfo* info = InfoManager::MyRoomObjectInfos().Find(object->ClassId);
        if (!info || !info->CoolTimeReward) continue;
        DeployPlace place{object->OperatorType, object->OperatorId, object->RoomId, 0, seq};
        if (!MyPlayer()->IsOpenMyRoom(object->RoomId)) {
            changes.push_back(place.Emptied());
            continue;
        }
        // The bonus depends on the object, so those who are left are sorted anew for each one;
        // objects earlier in the list choose first.
        std::ranges::stable_sort(workers, std::greater(), [info](const IUnit* who) {
            return WorthOf(*who, RoomRules::GetMyRoomObjectOperatorBonus(*who, info));
        });
        IUnit* who = TakeRested(workers, info->CoolTimeReward->UseHealthForOneReward);
        isSomebodyMissing |= !who;
        if (who && !place.Has(*who)) changes.push_back(place.With(who->Type(), who->Id()));
    }
    if (changes.empty() && isSomebodyMissing) return std::nullopt;
    return changes;
}

// ---- who is where ----

IUnit* DeployRules::Find(const DeployPlace& place) {
    return MyRoomInstance::FindIn(MyPlayer()->UnitList, MyPlayer()->CoachList)(place.OperatorType,
                                                                               place.OperatorId);
}

std::vector<IUnit*> DeployRules::Everybody() {
    std::vector<IUnit*> all;
    for (const auto& [id, coach] : MyPlayer()->CoachList) {
        if (coach->IsBorned()) all.push_back(coach.get());
    }
    for (const auto& [id, unit] : MyPlayer()->UnitList) {
        if (unit->IsBorned()) all.push_back(unit.get());
    }
    return all;
}

bool DeployRules::IsTired(const DeployPlace& place, const IUnit& who) {
    const auto* object = MyPlayer()->MyRoomObjectList.Find(place.ObjectSeq);
    // Without an object it is about the coins of a room. With one, the object's record gives the
    // answer and who is not read.
    if (!object) return !RoomRules::CanEarnCoins(who);
    return RoomRules::IsCoolTimeRewardLackHealth(**object, MyPlayer()->UnitList, MyPlayer()->CoachList);
}

bool DeployRules::IsRoomExist(const IUnit& who) {
    return MyPlayer()->GetMyRoomIdFromOperator(who.Id(), who.Type()) != 0;
}

bool DeployRules::IsSpecialObjectExist(const IUnit& who) {
    return MyPlayer()->GetSetUnitMyRoomObjectSeq(who.Id(), who.Type()) != 0;
}

bool DeployRules::IsExistObjectSaveCount(const Places& places) {
    return std::ranges::any_of(places, [](const DeployPlace& place) {
        const auto* object = MyPlayer()->MyRoomObjectList.Find(place.ObjectSeq);
        return object && (*object)->SaveCount > 0;
    });
}

}  // namespace vyr
