/*
 * Tells the base popup what a skill reset gives back, and which text to show when there is no
 * ticket.
 */
#include "lobby/character/skill/PopupSkillReset.h"

#include "data/enums/LanguageKey.h"
#include "data/records/UnitInstance.h"
#include "data/tables/UnitInfo.h"

COMPONENT(vyr::PopupSkillReset)

namespace vyr {

std::vector<RewardGoodFixed> PopupSkillReset::FindRefund(const UnitInstance& unit, int32_t ticketId) const {
    std::vector<RewardGoodFixed> goods;
    int32_t gold = 0;
    // The call also fills in gold, before the first pass of the loop.
    for (const auto& [skillClassId, count] : unit.GetUnitSkillResetReward(ticketId, gold))
        goods.emplace_back(GoodType::SkillPiece, skillClassId, unit.Info->GroupId, count);
    // Gold goes in front of the pieces and is left out at 0.
    if (gold > 0)
        goods.insert(goods.begin(), {GoodType::Property, static_cast<int32_t>(PropertyType::Gold), 0, gold});
    return goods;
}

LanguageKey PopupSkillReset::NoTicketText() const { return LanguageKey::NotExistSkillResetTicket; }

}  // namespace vyr
