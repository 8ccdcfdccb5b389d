/*
 * Builds the clan rules from the category's Clan element: levels, rank limits, buff slots, help
 * settings and prices for buff management. The constructor also derives two caps, the total
 * experience at a member's top level and the highest clan level. The first is looked up in the
 * experience tables, so those have to be loaded before clans.
 */
#include "data/tables/ClanInfo.h"

#include "data/load/InfoManager.h"
#include "data/tables/ExpTableInfo.h"

namespace vyr {

namespace {

// Level 2 is the first that costs anything, namely base, and each later level adds factor. With
// base 100 and factor 50, level 2 costs 100 and level 4 costs 200; level 1 and below cost 0.
int32_t PriceOfLevel(int32_t nextLevel, int32_t base, int32_t factor) {
    return nextLevel < 2 ? 0 : base + (nextLevel - 2) * factor;
}

}  // namespace

ClanInfo::ConditionData::ConditionData(const XElement& e)
    : ConditionType(GetEnum<LevelCondition>(e, "ConditionType")),
      ConditionValue(GetInt(e, "ConditionValue")) {}

// The reward is read from the same element as NeedWeekExp, not from a child of it.
ClanInfo::WeekRewardData::WeekRewardData(const XElement& e)
    : NeedWeekExp(GetInt(e, "NeedWeekExp")), Reward(e) {}

ClanInfo::LevelData::LevelData(const XElement& e)
    : Level(GetByte(e, "Level")),
      NeedTotalExp(GetInt(e, "NeedTotalExp")),
      NeedClanGold(GetInt(e, "NeedClanGold")),
      MaxWeekExp(GetInt(e, "MaxWeekExp")),
      MaxMemberCount(GetInt(e, "MaxMemberCount")),
      WeeklyQuests(GetIntArray(e, "WeeklyQuests", true)),
      Conditions(ReadChildren<ConditionData>(e, "Condition")),
      WeekRewards(ReadChildren<WeekRewardData>(e, "WeekReward")) {}

ClanInfo::BuffSlotData::BuffSlotData(const XElement& e) {
    // A missing element leaves the defaults: 0 days and no slots.
    if (!e) return;
    MaxActivateDay = GetInt(e, "MaxActivateDay");
    Slots = Dict<uint8_t, BuffSlot>(Present);
    for (XElement child : e.Elements("Slot")) {
        BuffSlot slot{GetByte(child, "SlotId"), GetByte(child, "NeedBuffManageLevel")};
        Slots.Add(slot.SlotId, slot);
    }
}

ClanInfo::HelpBuffData::HelpBuffData(const XElement& e) {
    // A missing element leaves the limits and times at 0 and the rewards empty.
    if (!e) return;
    RequestHelpTermHours = GetByte(e, "RequestHelpTermHours");
    MaxReceiveHelpInOneRequest = GetByte(e, "MaxReceiveHelpInOneRequest");
    MaxPlayHelpInOneDay = GetByte(e, "MaxPlayHelpInOneDay");
    BonusMinutesForOneHelp = GetInt(e, "BonusMinutesForOneHelp");
    SameBuffHelpCoolTime = GetInt(e, "SameBuffHelpCoolTime");
    HelpRewards = ReadChildren<RewardGoodFixed>(e, "HelpReward");
}

ClanInfo::ClanInfo(const XElement& category) {
    XElement e = category.Element("Clan");
    PlayerExpTableId = GetInt(e, "PlayerExpTableId");
    PlayerMaxLevel = GetInt(e, "PlayerMaxLevel");
    MyBuffManagePriceBase = GetInt(e, "MyBuffManagePriceBase");
    MyBuffManagePriceFactor = GetInt(e, "MyBuffManagePriceFactor");
    ClanBuffManagePriceBase = GetInt(e, "ClanBuffManagePriceBase");
    ClanBuffManagePriceFactor = GetInt(e, "ClanBuffManagePriceFactor");
    HelpBuffMember = HelpBuffData(e.Element("HelpBuffMember"));
    HelpBuffClan = HelpBuffData(e.Element("HelpBuffClan"));
    for (XElement limit : e.Elements("ClanMemberLimit")) {
        MemberTypeLimitCounts.Add(GetEnum<ClanMember>(limit, "MemberType"), GetByte(limit, "LimitCount"));
    }
    LevelDatas = ReadChildren<LevelData>(e, "LevelData");
    // The top level is taken from the last entry below, and back() on an empty vector is
    // undefined, so an empty table stops the load here.
    if (LevelDatas.empty()) throw DataError("clans have no levels");
    ClanMemberBuffSlot = BuffSlotData(e.Element("ClanMemberBuffSlot"));
    ClanBuffSlot = BuffSlotData(e.Element("ClanBuffSlot"));
    // Needs PlayerExpTableId and PlayerMaxLevel, so it has to stay after both are read.
    PlayerMaxTotalExp = InfoManager::ExpTableInfos().At(PlayerExpTableId)->LevelToTotalExp(PlayerMaxLevel);
    // The last entry counts as the highest, so the table has to list its levels in rising order.
    ClanMaxLevel = LevelDatas.back().Level;
}

// Compares the Level field rather than using the position, so a level missing from the table gives
// nullptr and not its neighbour. The pointer leads into LevelDatas and is valid only while that
// vector is left unchanged.
const ClanInfo::LevelData* ClanInfo::GetClanLevelData(int32_t level) const {
    auto found = std::find_if(LevelDatas.begin(), LevelDatas.end(),
                              [level](const LevelData& data) { return data.Level == level; });
    return found == LevelDatas.end() ? nullptr : &*found;
}

int32_t ClanInfo::GetClanBuffManageLevelUpPrice(int32_t nextLevel) const {
    return PriceOfLevel(nextLevel, ClanBuffManagePriceBase, ClanBuffManagePriceFactor);
}

int32_t ClanInfo::GetMyBuffManageLevelUpPrice(int32_t nextLevel) const {
    return PriceOfLevel(nextLevel, MyBuffManagePriceBase, MyBuffManagePriceFactor);
}

}  // namespace vyr
