/*
 * Works out what clan records mean at a given moment: permissions, week rewards, the end of a
 * study, the price of finishing it and the state of help requests. The rules come from the loaded
 * tables, which must be in place before a call, and the present time is passed in by the caller.
 * Buffs and help requests share StudyEnd, so both reckon the end of a study alike.
 */
#include "data/records/ClanInstances.h"

#include "core/common/JsonFields.h"
#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"

namespace vyr {

namespace {

int32_t PermissionsOf(ClanMember memberType) {
    switch (memberType) {
        case ClanMember::Special: return static_cast<int32_t>(ClanPermission::Special);
        case ClanMember::SubMaster: return static_cast<int32_t>(ClanPermission::SubMaster);
        case ClanMember::Master: return static_cast<int32_t>(ClanPermission::MasterPermission);
        default: return 0;
    }
}

DateTime StudyEnd(DateTime start, int32_t buffClassId, uint8_t level) {
    // The time is that of the level being studied: a buff at level 3 waits the minutes given for
    // level 4.
    int32_t minutes =
        InfoManager::ClanBuffInfos().At(buffClassId)->GetLevelUpMinutes(static_cast<uint8_t>(level + 1));
    return start + TimeSpan(0, minutes, 0);
}

}  // namespace

bool ClanInstance::HasPermission(ClanMember memberType, ClanPermission permission) {
    // Bits asked for that the member type lacks survive the mask, so one missing bit refuses the
    // whole request: 0b110 asked of 0b010 leaves 0b100.
    return (static_cast<int32_t>(permission) & ~PermissionsOf(memberType)) == 0;
}

uint8_t ClanInstance::GetCurrentClanWeekReward(uint8_t weekLevel, int32_t weekExp) {
    if (weekLevel == 0) return 0;
    const auto& levels = InfoManager::ClanInfo().LevelDatas;
    if (weekLevel > levels.size()) ThrowIndex(weekLevel - 1, static_cast<int64_t>(levels.size()));
    const auto& rewards = levels[weekLevel - 1u].WeekRewards;
    // The index of the first step not yet reached equals the number reached, as long as
    // NeedWeekExp rises along the list: needs of 100, 200 and 300 with 250 exp give 2.
    auto next = std::find_if(rewards.begin(), rewards.end(),
                             [=](const auto& reward) { return reward.NeedWeekExp > weekExp; });
    return static_cast<uint8_t>(next - rewards.begin());
}

bool ClanMemberInstance::IsPossibleBuffManageLevelUp() const {
    return BuffManageLevel <
           InfoManager::ExpTableInfos().At(InfoManager::ClanInfo().PlayerExpTableId)->GetLevel(BuffTotalExp);
}

const DateTime ClanBuffInstance::BasicDate(1999, 1, 1);

void ClanBuffInstance::FinishLevelUp(uint8_t currentLevel) {
    Level = currentLevel;
    // IsStartedLevelUp asks for a date after BasicDate, so this ends the study.
    LevelUpStart = BasicDate;
}

DateTime ClanBuffInstance::GetEndDate() const { return StudyEnd(LevelUpStart, ClanBuffClassId, Level); }

int32_t ClanBuffInstance::GetUseRubyForFinishLevelUp(DateTime now) const {
    DateTime end = GetEndDate();
    // A minute that has begun is paid in full: 61 seconds left cost two minutes.
    return end <= now
               ? 0
               : Truncate(std::ceil((end - now).TotalMinutes())) * ConstantInfo::Clan.BuffFinishRubyForMinute;
}

bool ClanBuffSlotInstance::CanBuyMore(ClanBuffInfo::ClanBuffType buffType, DateTime buffExpireDate,
                                      DateTime now) {
    const ClanInfo& info = InfoManager::ClanInfo();
    double days = (buffExpireDate - now).TotalDays();
    switch (buffType) {
        case ClanBuffInfo::ClanBuffType::ClanMemberBuff: return days < info.ClanMemberBuffSlot.MaxActivateDay;
        case ClanBuffInfo::ClanBuffType::ClanBuff: return days < info.ClanBuffSlot.MaxActivateDay;
        default: return false;
    }
}

const ClanInfo::HelpBuffData& ClanHelpInstance::GetInfoData() const {
    return InfoManager::ClanInfo().HelpBuffClan;
}
const ClanInfo::HelpBuffData& ClanMemberHelpInstance::GetInfoData() const {
    return InfoManager::ClanInfo().HelpBuffMember;
}

bool ClanHelpInstance::IsPlayRequesting(DateTime now) const {
    // The call is virtual, so a member's request follows HelpBuffMember through this same code.
    const ClanInfo::HelpBuffData& rules = GetInfoData();
    if (BuffClassId == 0 || HelpCount >= rules.MaxReceiveHelpInOneRequest) return false;
    // With 10 minutes for a help, 3 helps end a study due at 12:00 at 11:30.
    TimeSpan shortened(0, static_cast<int64_t>(rules.BonusMinutesForOneHelp) * HelpCount, 0);
    return now < StudyEnd(LevelUpStart, BuffClassId, BuffLevel) - shortened;
}

int32_t ClanHelpInstance::GetLeftTimeForNewHelpRequest(DateTime now) const {
    DateTime next = RequestDate + TimeSpan(GetInfoData().RequestHelpTermHours, 0, 0);
    return next <= now ? 0 : Truncate((next - now).TotalSeconds());
}

std::unique_ptr<ClanMemoInstance::MemoBasic> ClanMemoInstance::GetMemoClass() const {
    if (Type == MemoType::None || !IsEnumMember(Type))
        throw ArgumentError("Type: there is no memo of the type " + EnumName(Type));
    if (Type != MemoType::Normal) {
        auto memo = std::make_unique<MemoBasic>();
        ReadJson(Memo.Get(), *memo);
        return memo;
    }
    auto memo = std::make_unique<MemoNormal>();
    ReadJson(Memo.Get(), *memo);
    return memo;
}

}  // namespace vyr
