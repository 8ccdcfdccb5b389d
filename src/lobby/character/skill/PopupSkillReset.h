// Asks whether all skills of a unit are to go back to level 1 for a ticket, and tells what comes back.
#pragma once
#include "lobby/character/popups/PopupLevelReset.h"

namespace vyr {

class PopupSkillReset : public PopupLevelReset {
  private:
    std::vector<RewardGoodFixed> FindRefund(const UnitInstance& unit, int32_t ticketId) const override;
    LanguageKey NoTicketText() const override;
};

}  // namespace vyr
