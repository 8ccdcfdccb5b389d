/*
 * Compares what the player has with a price and, if it falls short, shows a message and answers
 * false at once. Where the good is sold, the message is a popup whose confirmation runs a lead, by
 * default LeadTo; otherwise it is a toast. Nothing here resumes the caller's action after a
 * purchase.
 */
#include "ui/Supply.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StoreInfo.h"
#include "ui/StoreSale.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"
#include "ui/ports/LobbyPort.h"

namespace vyr {

// Where there is no lobby, after a match, the store comes to the player.
static void LeadTo(PropertyType type) {
    // Looked up when the popup is confirmed, not when it is shown, so the lobby of that moment
    // counts.
    if (LobbyPort* lobby = LobbyPort::GetInstance()) return lobby->SupplyProperty(type);
    if (type == PropertyType::StaminaFree) {
        const StoreInfo* stamina = InfoManager::StoreInfos().At(ConstantInfo::Player.StaminaStoreClassId);
        return PopupManager::Show(PopupType::BuyConfirm, StoreSale{.store = stamina, .isSingle = true});
    }
    PopupManager::Show(PopupType::BuyProperty,
                       type == PropertyType::Gold ? StoreTabType::Gold : StoreTabType::Ruby);
}

static std::function<void()> FindLead(const RewardGoodFixed& good) {
    auto type = good.Type == GoodType::Property ? PropertyType(good.TypeValue) : PropertyType::None;
    // Relies on the enum's order: whatever stands from Gold to RubyCommon counts as sold.
    bool isSold = type >= PropertyType::Gold && type <= PropertyType::RubyCommon;
    if (!isSold) return nullptr;
    // The type is copied, since the price may be gone by the time the player confirms.
    return [type] { LeadTo(type); };
}

bool Supply::HasGood(const RewardGoodFixed& price, std::function<void()> lead) {
    if (MyPlayer()->IsExistGood(price)) return true;
    std::string name = GameTexts::GetManyName(price);
    // A lead from the caller goes first, even for gold and rubies.
    if (!lead) lead = FindLead(price);
    if (lead) {
        FrontUiManager::ShowCommonPopup(LanguageManager::GetText(LanguageKey::BuyConfirmTitle),
                                        LanguageManager::GetText(LanguageKey::LackGoodsSupply, name),
                                        std::move(lead), nullptr);
    } else {
        FrontUiManager::ShowToast(LanguageManager::GetText(LanguageKey::LackGoods, name));
    }
    return false;
}

bool Supply::HasProperty(PropertyType type, int32_t count, std::function<void()> lead) {
    return HasGood({GoodType::Property, int32_t(type), 0, count}, std::move(lead));
}

bool Supply::HasStamina(int32_t count) {
    // Stamina is asked for at a given time, so it does not go through HasGood.
    if (MyPlayer()->GetStamina(InfoManager::Now()) >= count) return true;
    FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::LackStaminaSupply),
                                    [] { LeadTo(PropertyType::StaminaFree); }, nullptr);
    return false;
}

}  // namespace vyr
