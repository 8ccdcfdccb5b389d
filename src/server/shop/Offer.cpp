/*
 * Reads the offers from the server's XML category and decides whether an account has come far
 * enough for one. ReadAll builds plain records; IsReached compares Value as the Trigger asks and
 * changes nothing.
 */
#include "server/shop/Offer.h"

#include "core/common/XmlDataExtension.h"
#include "data/load/InfoManager.h"
#include "data/tables/UnitInfo.h"
#include "server/account/PlayerAccount.h"

namespace vyr {

std::vector<Offer> Offer::ReadAll() {
    std::vector<Offer> offers;
    XCategory document = InfoManager::GetServerXmlCategory("offer");
    for (XElement e : document.Elements("Offer")) {
        // The values must stand in the order of the fields in Offer, which has no constructor.
        offers.push_back({GetInt(e, "PackageClassId"), GetEnum<PopupTriggerType>(e, "Trigger"),
                          GetInt(e, "Value"), GetInt(e, "Hours")});
    }
    return offers;
}

bool Offer::IsReached(const PlayerAccount& account, DateTime now) const {
    // Strictly less: with a Value of 100, holding 100 is not short, 99 is.
    auto isShort = [&](PropertyType type) { return account.Player->Property->GetProperty(type) < Value; };
    switch (Trigger) {
        case PopupTriggerType::PlayerLevelOver: return account.Player->Level() >= Value;
        case PopupTriggerType::StageClear: return account.StageClears.Contains(Value);
        case PopupTriggerType::DecreaseGold: return isShort(PropertyType::Gold);
        case PopupTriggerType::DecreaseSkipTicket: return isShort(PropertyType::SkipTicket);
        // Stamina is asked for at a given time, unlike the properties above.
        case PopupTriggerType::DecreaseStamina: return account.Player->GetStamina(now) < Value;
        case PopupTriggerType::GetUnitType:
            return std::ranges::any_of(account.Units, [this](const auto& unit) {
                return unit.second->IsKnown() && unit.second->IsBorned() &&
                       static_cast<int32_t>(unit.second->Info->Type) == Value;
            });
        case PopupTriggerType::PackageBuy: {
            const auto* bought = account.Packages->Bought.Find(Value);
            return bought && (*bought)->BuyCount > 0;
        }
        // An offer with another trigger is never reached and so never opens.
        default: return false;
    }
}

}  // namespace vyr
