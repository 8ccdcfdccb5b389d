/*
 * Answers questions about clan bonuses from a single flag: IsMine chooses the player's own lists,
 * slot rules, currency and prices, or the clan's. The struct holds nothing else, so each call
 * reads MyPlayer() and InfoManager afresh and a copied kind stays current when the player's data
 * changes. Find and FindSlot return null for what isn't there. LevelOf, FindSlotOf and IsActive
 * build on them, so callers may ask about a class that has no record yet.
 */
#include "lobby/clan/research/ClanBuffKind.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ClanInstances.h"
#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "lobby/store/SalePrice.h"
#include "ui/front/FrontUiManager.h"

namespace vyr {

using BuffType = ClanBuffInfo::ClanBuffType;

BuffType ClanBuffKind::Type() const { return IsMine ? BuffType::ClanMemberBuff : BuffType::ClanBuff; }

bool ClanBuffKind::May(ClanPermission permission) const {
    const auto& mine = MyPlayer()->PlayerClanMemberMine;
    // IsMine is tested first, so the player's own bonuses need no member record. For the clan's, a
    // missing record counts as no permission.
    return IsMine || (mine && ClanInstance::HasPermission(mine->MemberType, permission));
}

// ---- research ----

const ClanState::Buffs& ClanBuffKind::Buffs() const {
    return IsMine ? MyPlayer()->ClanMemberBuffList : MyPlayer()->ClanBuffList;
}

std::shared_ptr<ClanBuffInstance> ClanBuffKind::Find(int32_t classId) const {
    const auto* buff = Buffs().Find(classId);
    return buff ? *buff : nullptr;
}

int32_t ClanBuffKind::LevelOf(int32_t classId) const {
    auto buff = Find(classId);
    return buff ? buff->Level : 0;
}

// ---- slots ----

const ClanInfo::BuffSlotData& ClanBuffKind::SlotRules() const {
    const ClanInfo& info = InfoManager::ClanInfo();
    return IsMine ? info.ClanMemberBuffSlot : info.ClanBuffSlot;
}

std::shared_ptr<ClanBuffSlotInstance> ClanBuffKind::FindSlot(uint8_t slotId) const {
    const auto& slots = IsMine ? MyPlayer()->ClanMemberBuffSlotList : MyPlayer()->ClanBuffSlotList;
    const auto* slot = slots.Find(slotId);
    return slot ? *slot : nullptr;
}

std::shared_ptr<ClanBuffSlotInstance> ClanBuffKind::FindSlotOf(int32_t classId) const {
    // The search goes by the slot ids in the rules, not by the slots held. Expiry isn't looked at,
    // so a bonus that has run out is still found in its slot.
    for (const auto& [slotId, place] : SlotRules().Slots) {
        if (auto slot = FindSlot(slotId); slot && slot->BuffClassId == classId) return slot;
    }
    return nullptr;
}

bool ClanBuffKind::IsActive(int32_t classId) const {
    auto slot = FindSlotOf(classId);
    // A slot may still name the class after its time is over. Asking what it activates now is what
    // tells working from merely placed.
    return slot && slot->GetActivateBuffClassId(InfoManager::Now()) == classId;
}

// ---- prices ----

RewardGoodFixed ClanBuffKind::Price(int32_t count) const {
    if (IsMine) return {GoodType::Property, static_cast<int32_t>(PropertyType::ClanCoin), 0, count};
    return {GoodType::ClanProperty, static_cast<int32_t>(ClanPropertyType::ClanGold), 0, count};
}

int32_t ClanBuffKind::ManagementPrice() const {
    const ClanInfo& info = InfoManager::ClanInfo();
    const ClientPlayerInstance& player = *MyPlayer();
    if (IsMine) {
        const auto& mine = player.PlayerClanMemberMine;
        // The price is looked up by the level to be reached: at management level 3 it is the price
        // of 4. Without a member record, or without a clan below, it is 0.
        return mine ? info.GetMyBuffManageLevelUpPrice(mine->BuffManageLevel + 1) : 0;
    }
    const auto& clan = player.PlayerClan;
    return clan ? info.GetClanBuffManageLevelUpPrice(clan->BuffManageLevel + 1) : 0;
}

void ClanBuffKind::ShowPrice(SalePrice& sale, int32_t count) const {
    RewardGoodFixed price = Price(count);
    std::string name = GameTexts::GetGoodName(price);
    sale.Set(price, LanguageManager::GetText(LanguageKey::PricePropertyCountText, name),
             LanguageManager::GetText(LanguageKey::CurrentPropertyCountText, name));
}

bool ClanBuffKind::CanPay(int32_t count) const {
    RewardGoodFixed price = Price(count);
    // Having the goods is only checked here, nothing is taken. A false answer has already shown
    // its toast, so the caller needs no message of its own.
    if (MyPlayer()->IsExistGood(price)) return true;
    FrontUiManager::ShowToast(
        LanguageManager::GetText(LanguageKey::LackGoods, GameTexts::GetManyName(price)));
    return false;
}

}  // namespace vyr
