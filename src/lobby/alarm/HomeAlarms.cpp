// The marks of the home screen, and of the mail and the player's badge above it.
#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/ContentRules.h"
#include "client/rules/InterfaceMarks.h"
#include "client/rules/OnAirTimes.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/EventInstances.h"
#include "data/records/ItemInstances.h"
#include "data/records/MailInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/AttendanceInfo.h"
#include "data/tables/PlayerExpRewardInfo.h"
#include "data/tables/SquadInfo.h"
#include "lobby/alarm/AlarmRules.h"
#include "lobby/alarm/NewAlarmManager.h"
#include "lobby/notice/PopupNotice.h"

namespace vyr {

namespace {

using enum AlarmType;

// Asks through AlarmRules::Count, so rules from other subjects can be included. A type without a
// rule counts as 0. A rule must not list its own type, or the one behind it that leads back here,
// since the calls would never end.
bool Any(std::initializer_list<AlarmType> types) {
    return std::ranges::any_of(types, [](AlarmType type) { return AlarmRules::Count(type) > 0; });
}

// Mail counts while its State is None and it has not expired. Expiry is a matter of the clock and
// announces no change, so the number drops when the mark is next worked out.
int CountMail() {
    return static_cast<int>(std::ranges::count_if(MyPlayer()->MailList, [](const auto& mail) {
        return mail.second->State == MailState::None && mail.second->ExpireDate > InfoManager::Now();
    }));
}

int HasPlayReward() {
    const PlayerDailyInstance& day = *MyPlayer()->DailyProperty;
    auto seconds = static_cast<int64_t>(day.GetPlayingSeconds(InfoManager::Now()));
    // The division rounds down to whole minutes: 3599 seconds are 59, so a step that needs 60
    // opens at 3600.
    return AlarmRules::IsStepOpen(InfoManager::AttendanceInfo().TimeRewards, day.PlayingReward, seconds / 60,
                                  &AttendanceInfo::TimeReward::NeedMinutes);
}

int HasAttendance() {
    const auto& record = MyPlayer()->Attendance;
    // The attendance record may be missing; the play reward is then what decides.
    return HasPlayReward() || (record && record->ContinueReward != 0);
}

int CountFriendRequests() {
    // Once the friend screen was opened this stays 0 until the program ends, even when new
    // requests arrive.
    return NewAlarmManager::GetInstance().IsFriendChecked()
               ? 0
               : static_cast<int>(MyPlayer()->FriendGetRequestList.size());
}

int HasStarReward() {
    const ClientPlayerInstance& player = *MyPlayer();
    // Without a squad no step counts as taken, so the search begins at the first threshold.
    size_t taken = player.Squad ? player.Squad->RewardProgress : 0;
    return AlarmRules::IsStepOpen(InfoManager::SquadInfo().RewardDatas, taken,
                                  SquadInfo::GetSumStar(player.UnitList.Values(), player.CoachList.Values()),
                                  &SquadInfo::RewardData::NeedStar);
}

int HasLevelReward() {
    const auto* next = InfoManager::PlayerExpRewardInfo().GetNextStepReward(MyPlayer()->RewardLevel);
    // No next step means that nothing is left to take, and gives 0.
    return next && MyPlayer()->Level() >= next->Level;
}

int HasBet() {
    const ResponseOnAirGetInfo* info = OnAirTimes::CurrentOnAirInfo();
    // The check holds for the current date, so a bet looked at yesterday can light the mark again
    // today.
    return info && OnAirTimes::IsSelectBettingTeam(*info, InfoManager::Now()) &&
           !NewAlarmManager::GetInstance().IsBettingChecked();
}

int HasBroadcast() { return MyPlayer()->IsOpenedContent(OpenContentType::VyrTv) && HasBet(); }

int HasTitle() {
    return ContentRules::IsExistOpenAblePlayerTitle() || InterfaceMarks::IsExistNewTitleItemChatBox() ||
           InterfaceMarks::IsExistNewTitleItemOutline();
}

int HasNotice() { return PopupNotice::HasNew(); }
int HasProfile() { return HasLevelReward() || HasTitle(); }

// These go through the rule list because some of them are not defined in this file.
int HasHome() {
    return Any({Attendance, Friend, SquadTeamMaker, AlarmType::VyrPass, VyrTv, AlarmType::GuideQuest});
}

}  // namespace

// PlayerPart is spelled out as Part because both enums have names such as Mail and Attendance. A
// local using enum would hide the AlarmType names that the rows begin with. Notice has no parts,
// so no change of the player's state refreshes it: it is worked out when it is watched or when
// RefreshAlarmType is called for it.
std::vector<AlarmRules::Rule> Alarms::OfHome() {
    using Part = PlayerPart;
    return {
        {LobbyHome,
         HasHome,
         {Part::Attendance, Part::Friends, Part::Units, Part::Quests, Part::Events, Part::Purse}},
        {Mail, CountMail, {Part::Mail}, true},
        {Attendance, HasAttendance, {Part::Attendance, Part::Purse}},
        {AttendanceTab, HasPlayReward, {Part::Attendance, Part::Purse}},
        {Friend, CountFriendRequests, {Part::Friends}, true},
        {SquadTeamMaker, HasStarReward, {Part::Units, Part::Purse}},
        {SquadLevel, HasLevelReward, {Part::Level, Part::Purse}},
        {PlayerTitle, HasTitle, {Part::Titles}},
        {LobbyProfile, HasProfile, {Part::Level, Part::Purse, Part::Titles}},
        {VyrTv, HasBroadcast, {Part::Level, Part::Events}},
        {Betting, HasBet, {Part::Events}},
        {Betting2, HasBet, {Part::Events}},
        {Notice, HasNotice, {}},
    };
}

}  // namespace vyr
