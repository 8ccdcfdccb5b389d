/*
 * Levels up buffs and puts them to work in slots, with the same code for the buffs of a clan and
 * those of a member. The type given to the constructor chooses the side: whose buffs and slots are
 * used, whose manage level counts, and whether clan gold or the member's clan coins pay. Start,
 * Finish and Activate check first, then pay, and change what is stored last, so a Refusal on the
 * way leaves it as it was.
 */
#include "server/clan/ClanBuffs.h"

#include "server/clan/ClanHelps.h"
#include "server/clan/Clans.h"

namespace vyr {

using BuffType = ClanBuffInfo::ClanBuffType;

ClanBuffs::ClanBuffs(Clans& clans, ClanRecord& clan, PlayerAccount& account, BuffType type, DateTime now)
    : _clans(clans),
      _clan(clan),
      _account(account),
      _isClans(type == BuffType::ClanBuff),
      _now(now),
      Paid(account, now) {}

Dict<int32_t, std::shared_ptr<ClanBuffInstance>>& ClanBuffs::All() const {
    return _isClans ? _clan.Buffs : _account.Clan->Buffs;
}
Dict<uint8_t, std::shared_ptr<ClanBuffSlotInstance>>& ClanBuffs::Slots() const {
    return _isClans ? _clan.Slots : _account.Clan->Slots;
}
ClanHelps ClanBuffs::Helps() const { return _clans.HelpsOf(_clan); }
// Null for a member's buffs, whose prices don't touch the clan's gold.
std::shared_ptr<ClanInstance> ClanBuffs::Clan() const { return _isClans ? _clan.Info : nullptr; }

const ClanBuffInfo& ClanBuffs::Info(int32_t classId) const {
    const ClanBuffInfo* info = InfoManager::ClanBuffInfos().Find(classId);
    // A buff of the other side is refused as if it didn't exist.
    bool isMine = info && info->IsActivate && (info->ClanBuff == BuffType::ClanBuff) == _isClans;
    if (!isMine) throw Refusal{ResultCode::ClanBuffNotFound};
    return *info;
}

uint8_t ClanBuffs::ManageLevel() const {
    return _isClans ? _clan.Info->BuffManageLevel : _clans.MemberOf(_account).BuffManageLevel;
}

void ClanBuffs::Pay(int32_t price) {
    _isClans ? _clans.PayGold(_clan, price) : Paid.Pay(PropertyType::ClanCoin, price);
}

std::shared_ptr<ClanBuffInstance> ClanBuffs::Start(int32_t classId, uint8_t nextLevel) {
    const ClanBuffInfo& info = Info(classId);
    const auto* known = All().Find(classId);
    // A new buff joins the others only after the payment, so a refusal leaves no trace of it.
    auto buff = known ? *known : std::make_shared<ClanBuffInstance>();
    buff->ClanBuffClassId = classId;
    if (buff->IsStartedLevelUp()) throw Refusal{ResultCode::ClanBuffAlreadyStartLevelUp};
    // Only the very next level will do: at level 2 that is 3. A request repeated after the level
    // was reached is refused rather than paid again.
    if (nextLevel != buff->Level + 1 || nextLevel > info.MaxLevel)
        throw Refusal{ResultCode::ClanBuffLevelError};
    if (nextLevel > ManageLevel()) throw Refusal{ResultCode::ClanNotEnoughBuffManageLevel};
    Pay(info.GetLevelUpPrice(nextLevel));
    buff->StartLevelUp(_now);
    All().Set(classId, buff);
    return buff;
}

std::shared_ptr<ClanBuffInstance> ClanBuffs::Finish(int32_t classId, int32_t rubies) {
    const auto* buff = All().Find(classId);
    if (!buff || !(*buff)->IsStartedLevelUp()) throw Refusal{ResultCode::ClanBuffNotStartedLevelUp};
    int32_t price = (*buff)->GetUseRubyForFinishLevelUp(_now);
    // The rubies are the most the player offers, and only the price is taken. At a price of 8, an
    // offer of 10 pays 8, 5 is too little, and 0 means that he wanted to wait. Rubies come from
    // the player even for a clan's buff.
    if (price > 0 && rubies == 0) throw Refusal{ResultCode::ClanBuffCanNotFinishYet};
    if (rubies < price) throw Refusal{ResultCode::ClanBuffFinishUseRubyError};
    Paid.Pay(PropertyType::RubyCommon, price);
    (*buff)->FinishLevelUp(static_cast<uint8_t>((*buff)->Level + 1));
    return *buff;
}

// Class id 0 empties the slot and costs nothing. Naming the buff that already works there buys it
// another day.
std::shared_ptr<ClanBuffSlotInstance> ClanBuffs::Activate(uint8_t slotId, int32_t classId) {
    const ClanInfo::BuffSlotData& rules =
        _isClans ? InfoManager::ClanInfo().ClanBuffSlot : InfoManager::ClanInfo().ClanMemberBuffSlot;
    const ClanInfo::BuffSlot* place = rules.Slots.Find(slotId);
    if (!place) throw Refusal{ResultCode::ClanBuffSlotError};
    if (ManageLevel() < place->NeedBuffManageLevel) throw Refusal{ResultCode::ClanNotEnoughBuffManageLevel};
    if (classId != 0) CheckFree(slotId, classId);
    // What works there stays if the player can't pay.
    const auto* taken = Slots().Find(slotId);
    auto slot =
        taken ? std::make_shared<ClanBuffSlotInstance>(**taken) : std::make_shared<ClanBuffSlotInstance>();
    slot->SlotId = slotId;
    // Must come before the class id is overwritten. A buff still at work keeps its date, so 5
    // hours left become 29; otherwise the day counts from now.
    if (classId == 0 || slot->GetActivateBuffClassId(_now) != classId) slot->ExpireDate = _now;
    slot->BuffClassId = classId;
    if (classId != 0) Extend(*slot);
    Slots().Set(slotId, slot);
    return slot;
}

// Others may have been faster: what they have paid for stays, and nothing works twice.
void ClanBuffs::CheckFree(uint8_t slotId, int32_t classId) const {
    for (const auto& [id, slot] : Slots()) {
        int32_t active = slot->GetActivateBuffClassId(_now);
        // Refuses when just one of the two matches. If buff 7 works in slot 1, then 8 in slot 1
        // and 7 in slot 2 are refused, while 7 in slot 1 and 8 in slot 2 pass.
        if (active != 0 && (id == slotId) != (active == classId))
            throw Refusal{ResultCode::ClanBuffSlotError};
    }
}

void ClanBuffs::Extend(ClanBuffSlotInstance& slot) {
    const ClanBuffInfo& info = Info(slot.BuffClassId);
    const auto* buff = All().Find(slot.BuffClassId);
    // A buff whose first level-up is still running is known already, but can't work yet.
    if (!buff || (*buff)->Level == 0) throw Refusal{ResultCode::ClanBuffLevelIsZero};
    if (!ClanBuffSlotInstance::CanBuyMore(_isClans ? BuffType::ClanBuff : BuffType::ClanMemberBuff,
                                          slot.ExpireDate, _now))
        throw Refusal{ResultCode::ClanBuffCanNotBuyMore};
    // Paid after the last check; the date then moves only in the copy that Activate stores.
    Pay(info.OneDayClanGoldPrice);
    slot.ExpireDate = slot.ExpireDate.AddDays(1);
}

}  // namespace vyr
