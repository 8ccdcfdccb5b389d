/*
 * Keeps the list of running draws and the memory of what was looked at. Ids of seen draws go to
 * PlayerPrefs and are read back for each question, while opened screens are held in members. The
 * setters for screens store first and refresh their marks after, so the rules already count with
 * the new state; the methods for draws refresh no mark themselves.
 */
#include "lobby/alarm/AlarmChecks.h"

#include <algorithm>
#include <functional>

#include "app/PlayerPrefs.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/TimeTexts.h"
#include "data/load/InfoManager.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/ClientConstantInfo.h"

namespace vyr {

void AlarmChecks::RefreshGachaScheduleList() {
    _gachaScheduleList.clear();
    for (const auto& [id, schedule] : MyPlayer()->GachaScheduleList) {
        if (TimeTexts::IsRunning(*schedule)) _gachaScheduleList.push_back(schedule);
    }
    // The highest Priority comes first and equal ones keep the player's order: 1, 3, 3 becomes
    // both 3s as they stood, then 1.
    std::ranges::stable_sort(_gachaScheduleList, std::greater(),
                             [](const auto& schedule) { return schedule->Priority; });
}

void AlarmChecks::AddNewGachaCheck(uint32_t gachaScheduleId) {
    PlayerPrefs::AddLocalValueToList(PlayerPrefKey::GachaCheckList, gachaScheduleId);
}

bool AlarmChecks::IsNewGacha(const GachaScheduleInstance& schedule) const {
    if (schedule.OneDayFree || schedule.ClassId == ClientConstantInfo::Gacha.FanGachaClassId ||
        !TimeTexts::IsRunning(schedule))
        return false;
    std::vector<uint32_t> seen = PlayerPrefs::GetLocalValueListUInt32(PlayerPrefKey::GachaCheckList);
    return std::ranges::find(seen, schedule.Id) == seen.end();
}

// ---- screens that were opened ----

void AlarmChecks::SetFriendCheckTrue() {
    // The old flag comes back from exchange, so later calls end here and the mark is worked out
    // once.
    if (std::exchange(_newFriendCheck, true)) return;
    RefreshAlarmType(AlarmType::Friend);
}

void AlarmChecks::SetBettingCheck(bool isChecked) {
    // Storing the day instead of a flag lets the check lapse at the next date without a reset.
    _bettingCheckDay = isChecked ? InfoManager::Now().Date() : DateTime();
    RefreshAlarmType(AlarmType::Betting);
    RefreshAlarmType(AlarmType::Betting2);
}

// There is another game to bet on every day.
bool AlarmChecks::IsBettingChecked() const { return _bettingCheckDay == InfoManager::Now().Date(); }

void AlarmChecks::SetEnterSpecialEventCheckTrue() {
    if (std::exchange(_enterSpecialEventCheck, true)) return;
    RefreshAlarmType(AlarmType::SpecialEvent);
    RefreshAlarmType(AlarmType::LobbyGame);
}

}  // namespace vyr
