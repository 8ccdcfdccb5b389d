// Clans: their levels, the limits of their ranks, slots for buffs, and the help that members give each other.
#pragma once
#include "core/common/XmlDataExtension.h"
#include "data/enums/GameEnums.h"
#include "data/tables/RewardGood.h"

namespace vyr {

class ClanInfo {
  public:
    CLASS_ENUM(LevelCondition, int32_t, None, OverUseClanGold)

    struct ConditionData {
        LevelCondition ConditionType;
        int32_t ConditionValue;  // of OverUseClanGold: the clan gold spent in all

        explicit ConditionData(const XElement& e);
    };

    struct WeekRewardData {
        int32_t NeedWeekExp;
        RewardGoodFixed Reward;

        explicit WeekRewardData(const XElement& e);
    };

    struct LevelData {
        uint8_t Level;
        int32_t NeedTotalExp;
        int32_t NeedClanGold;
        int32_t MaxWeekExp;
        int32_t MaxMemberCount;
        Array<int32_t> WeeklyQuests;
        std::vector<ConditionData> Conditions;
        std::vector<WeekRewardData> WeekRewards;  // by rising experience

        explicit LevelData(const XElement& e);
    };

    struct BuffSlot {
        uint8_t SlotId = 0;
        uint8_t NeedBuffManageLevel = 0;
    };

    struct BuffSlotData {
        int32_t MaxActivateDay = 0;  // the most days that a buff can be activated for at once
        Dict<uint8_t, BuffSlot> Slots;

        BuffSlotData() = default;
        explicit BuffSlotData(const XElement& e);
    };

    struct HelpBuffData {
        uint8_t RequestHelpTermHours = 0;
        uint8_t MaxReceiveHelpInOneRequest = 0;
        uint8_t MaxPlayHelpInOneDay = 0;
        int32_t BonusMinutesForOneHelp = 0;
        int32_t SameBuffHelpCoolTime = 0;  // hours
        std::vector<RewardGoodFixed> HelpRewards;

        HelpBuffData() = default;
        explicit HelpBuffData(const XElement& e);
    };

    explicit ClanInfo(const XElement& category);

    int32_t PlayerExpTableId = 0;  // of a member's level in managing buffs
    int32_t PlayerMaxLevel = 0;
    int32_t MyBuffManagePriceBase = 0;  // to level 2; each further level costs the factor more
    int32_t MyBuffManagePriceFactor = 0;
    int32_t ClanBuffManagePriceBase = 0;
    int32_t ClanBuffManagePriceFactor = 0;
    HelpBuffData HelpBuffMember;
    HelpBuffData HelpBuffClan;
    Dict<ClanMember, uint8_t> MemberTypeLimitCounts{Present};
    std::vector<LevelData> LevelDatas;
    BuffSlotData ClanMemberBuffSlot;
    BuffSlotData ClanBuffSlot;
    int32_t PlayerMaxTotalExp = 0;
    uint8_t ClanMaxLevel = 0;

    const LevelData* GetClanLevelData(int32_t level) const;  // none beyond the table
    int32_t GetClanBuffManageLevelUpPrice(int32_t nextLevel) const;
    int32_t GetMyBuffManageLevelUpPrice(int32_t nextLevel) const;
};

}  // namespace vyr
