// What units and coaches have in common.
#pragma once
#include "data/enums/GameEnums.h"

namespace vyr {

class IUnit {
  public:
    virtual ~IUnit() = default;
    virtual RewardInstanceType Type() const = 0;
    virtual uint64_t Id() const = 0;
    virtual int32_t ClassId() const = 0;
    virtual vyr::UnitType UnitType() const = 0;
    virtual int32_t Level() const = 0;
    virtual uint8_t Rank() const = 0;
    virtual uint8_t Tier() const = 0;
    virtual int32_t School() const = 0;
    virtual int32_t PieceBuyCount() const = 0;
    virtual uint8_t MyRoomHealth() const = 0;
    virtual bool IsBorned() const = 0;  // owned itself, not only pieces of it

    virtual void SetRank(uint8_t rank) = 0;
    virtual void SetPieceBuyCount(int32_t count) = 0;
    virtual void SetMyRoomHealth(uint8_t health) = 0;
    virtual void ResetMyRoomHealth() = 0;
};

}  // namespace vyr
