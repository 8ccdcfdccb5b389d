// Buffs that a clan, or a member alone, activates in a slot.
#pragma once
#include "core/common/CommonBases.h"
#include "data/enums/GameEnums.h"
#include "data/tables/GrowableStat.h"

namespace vyr {

class ClanBuffInfo : public CommonInfo {
  public:
    CLASS_ENUM(ClanBuffType, int32_t, None, ClanBuff, ClanMemberBuff)

    ClanBuffType ClanBuff{};
    uint8_t MaxLevel = 0;
    vyr::PlayerBuffType PlayerBuffType{};
    int32_t BuffTypeValue = 0;
    GrowableStat BuffPower;  // by the buff's level, here and below
    GrowableStat LevelUpPrice;
    GrowableStat LevelUpMinutes;
    int32_t OneDayClanGoldPrice = 0;
    bool IsActivate = false;  // offered at all
    int32_t IconId = 0;

    int32_t GetLevelUpPrice(uint8_t nextLevel) const { return GetGrown(LevelUpPrice, nextLevel); }
    int32_t GetLevelUpMinutes(uint8_t nextLevel) const { return GetGrown(LevelUpMinutes, nextLevel); }

  protected:
    void SetData(const XElement& e) override;

  private:
    int32_t GetGrown(const GrowableStat& stat, uint8_t nextLevel) const;  // 0 for a level that there is not
};

}  // namespace vyr
