// The two kinds of clan bonuses: the clan's, which its leaders research with clan gold, and the player's own,
// for clan coins. Screens hold the kind, and look up what there is of it.
//
//   ClanBuffKind kind{.IsMine = true};
//   std::shared_ptr<ClanBuffInstance> buff = kind.Find(classId);   // none before its first research
//   kind.ShowPrice(*price, info.OneDayClanGoldPrice);
#pragma once
#include "client/player/ClanState.h"
#include "data/tables/ClanInfo.h"

namespace vyr {

class SalePrice;

struct ClanBuffKind {
    bool IsMine = false;

    ClanBuffInfo::ClanBuffType Type() const;
    bool May(ClanPermission permission) const;  // the player; his own he researches as he likes
    const ClanState::Buffs& Buffs() const;      // that were researched
    std::shared_ptr<ClanBuffInstance> Find(int32_t classId) const;
    int32_t LevelOf(int32_t classId) const;  // 0 before its first research

    const ClanInfo::BuffSlotData& SlotRules() const;
    std::shared_ptr<ClanBuffSlotInstance> FindSlot(uint8_t slotId) const;
    std::shared_ptr<ClanBuffSlotInstance> FindSlotOf(int32_t classId) const;  // it may have run out there
    bool IsActive(int32_t classId) const;

    RewardGoodFixed Price(int32_t count) const;
    int32_t ManagementPrice() const;  // of the next management level
    void ShowPrice(SalePrice& sale, int32_t count) const;
    bool CanPay(int32_t count) const;  // otherwise it says what is missing
};

}  // namespace vyr
