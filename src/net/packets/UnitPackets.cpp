/*
 * Registers the unit packets in the packet table, both sides of each exchange. Every request in
 * the list stands right before the response of the same name. Declaring a new struct in the header
 * doesn't register it; its name has to be added to this list, too.
 */
#include "net/packets/UnitPackets.h"

namespace vyr {

void AddUnitPackets(Packet::Table& table) {
    table.Add<RequestUnitGetBuffCondition, ResponseUnitGetBuffCondition, RequestUnitTierUp,
              ResponseUnitTierUp, RequestUnitUseExpPotion, ResponseUnitUseExpPotion, RequestUnitSkillLevelUp,
              ResponseUnitSkillLevelUp, RequestUnitSkillLevelUpAuto, ResponseUnitSkillLevelUpAuto,
              RequestUnitRankUp, ResponseUnitRankUp, RequestUnitSelectWildSkill, ResponseUnitSelectWildSkill,
              RequestUnitBuyPiece, ResponseUnitBuyPiece, RequestUnitSkillBuy, ResponseUnitSkillBuy,
              RequestUnitLock, ResponseUnitLock, RequestUnitCharmEquip, ResponseUnitCharmEquip,
              RequestUnitCharmLevelUp, ResponseUnitCharmLevelUp, RequestUnitFavorite, ResponseUnitFavorite,
              RequestUnitFanCoinStatUp, ResponseUnitFanCoinStatUp, RequestUnitChangeModelId,
              ResponseUnitChangeModelId, RequestUnitReset, ResponseUnitReset>();
}

}  // namespace vyr
