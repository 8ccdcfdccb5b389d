// A place in the deploy popup, and who is there: a seat of a room, the place at an object, or, without a
// room, somebody who has nothing to do.
#pragma once
#include "data/records/IUnit.h"

namespace vyr {

struct DeployPlace {
    RewardInstanceType OperatorType{};
    uint64_t OperatorId = 0;  // 0: nobody
    uint8_t RoomId = 0;
    uint8_t RoomIndex = 0;   // of the seat, from 0
    uint64_t ObjectSeq = 0;  // 0: it is no object's

    bool IsFree() const { return RoomId == 0; }
    bool IsTaken() const { return OperatorId != 0; }
    bool IsSamePlace(const DeployPlace& other) const {
        return RoomId == other.RoomId && RoomIndex == other.RoomIndex && ObjectSeq == other.ObjectSeq;
    }
    bool Has(const IUnit& who) const { return OperatorType == who.Type() && OperatorId == who.Id(); }

    // The same place with somebody else.
    DeployPlace With(RewardInstanceType type, uint64_t id) const {
        DeployPlace place = *this;
        place.OperatorType = type;
        place.OperatorId = id;
        return place;
    }
    DeployPlace With(const DeployPlace& other) const { return With(other.OperatorType, other.OperatorId); }
    DeployPlace Emptied() const { return With(RewardInstanceType::None, 0); }
    friend bool operator==(const DeployPlace&, const DeployPlace&) = default;
};

}  // namespace vyr
