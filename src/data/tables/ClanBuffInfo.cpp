/*
 * Reads a clan buff row and gives the price and duration of a level-up, each from its own growth
 * curve.
 */
#include "data/tables/ClanBuffInfo.h"

#include "core/common/Numbers.h"
#include "core/common/XmlDataExtension.h"

namespace vyr {

void ClanBuffInfo::SetData(const XElement& e) {
    ClanBuff = GetEnum<ClanBuffType>(e, "ClanBuff");
    MaxLevel = GetByte(e, "MaxLevel");
    PlayerBuffType = GetEnum<vyr::PlayerBuffType>(e, "PlayerBuffType");
    BuffTypeValue = GetInt(e, "BuffTypeValue");
    BuffPower = GrowableStat::Parse(e, "BuffPower");
    LevelUpPrice = GrowableStat::Parse(e, "LevelUpPrice");
    LevelUpMinutes = GrowableStat::Parse(e, "LevelUpMinutes");
    OneDayClanGoldPrice = GetInt(e, "OneDayClanGoldPrice");
    IsActivate = GetBool(e, "IsActivate");
    IconId = GetInt(e, "IconId");
}

// The curve is read at the level being reached, not the current one. With MaxLevel 10, levels 1 to
// 10 use the curve, while 0 and 11 give 0, so a 0 alone does not tell a free step from a level out
// of range.
int32_t ClanBuffInfo::GetGrown(const GrowableStat& stat, uint8_t nextLevel) const {
    return nextLevel == 0 || nextLevel > MaxLevel ? 0 : Truncate(stat.GetValue(nextLevel));
}

}  // namespace vyr
