// The marks of the clan: who asks to join or invites, what can be given or taken, who needs help.
#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/ClanRules.h"
#include "data/load/InfoManager.h"
#include "data/records/ClanInstances.h"
#include "data/records/QuestInstance.h"
#include "data/tables/ClanDonationInfo.h"
#include "data/tables/ClanInfo.h"
#include "lobby/alarm/AlarmRules.h"

namespace vyr {

namespace {

using enum AlarmType;

// Clan and membership must both be there. The functions below dereference them once this holds, so
// it has to be asked before they are touched.
bool IsMember() {
    const ClientPlayerInstance& player = *MyPlayer();
    return player.IsUsableClan() && player.PlayerClan && player.PlayerClanMemberMine;
}

int CountJoinRequests() {
    const ClientPlayerInstance& player = *MyPlayer();
    // A member whose type lacks the permission gets 0, even while requests wait.
    bool mayAccept = IsMember() && ClanInstance::HasPermission(player.PlayerClanMemberMine->MemberType,
                                                               ClanPermission::AcceptJoin);
    return mayAccept ? static_cast<int>(player.ClanJoinRequestList.Count()) : 0;
}

// Something that costs nothing today.
int HasDonation() {
    // On the day of joining there is no mark, even if a free donation is unused.
    if (!IsMember() || ClanRules::HasJoinedToday()) return 0;
    return std::ranges::any_of(InfoManager::ClanDonationInfos(), [](const auto& donation) {
        return donation.second->UseFree && ClanRules::GetDonationUseCount(donation.first) == 0;
    });
}

int CountMissions() {
    if (!IsMember()) return 0;
    const ClientPlayerInstance& player = *MyPlayer();
    auto ready = std::ranges::count_if(player.ClanQuestList,
                                       [](const auto& quest) { return quest.second->CanTakeReward(); });
    // Finished quests give the number. When none is ready the week's rewards decide, and they add
    // up to 1 at most, however many steps are open.
    if (ready > 0) return static_cast<int>(ready);
    const ClanInfo::LevelData* level = InfoManager::ClanInfo().GetClanLevelData(player.PlayerClan->WeekLevel);
    // WeekRewardStep tells how many steps were taken, and the search starts behind them. With
    // thresholds 100 and 300, one step taken and a WeekExp of 250 the result is 0; at 300 it is 1.
    // A week level without data gives 0.
    return level &&
           AlarmRules::IsStepOpen(level->WeekRewards, player.PlayerClanMemberMine->WeekRewardStep,
                                  player.PlayerClan->WeekExp, &ClanInfo::WeekRewardData::NeedWeekExp);
}

int HasClan() { return CountJoinRequests() > 0 || HasDonation() || CountMissions() > 0; }

// ---- what others ask in the chat ----

bool IsInvited() {
    const ClientPlayerInstance& player = *MyPlayer();
    return player.IsUsableClan() && !player.PlayerClan && !player.ClanInviteList.empty();
}

bool CanHelp() {
    const ClientPlayerInstance& player = *MyPlayer();
    // With a limit of 3 and 3 members helped, no request lights the mark.
    if (!IsMember() || player.PlayerClanMemberMine->HelpMemberCnt >=
                           InfoManager::ClanInfo().HelpBuffMember.MaxPlayHelpInOneDay)
        return false;
    return std::ranges::any_of(player.ClanMemberHelpRequestList, [&](const auto& help) {
        return help->PlayerId != player.Id && help->IsPlayRequesting(InfoManager::Now()) &&
               !ClanRules::IsAlreadyHelpMember(*help);
    });
}

// The two exclude each other: an invitation counts without a clan, help needs a member.
int HasCall() { return IsInvited() || CanHelp(); }

}  // namespace

// Parts must name what a count reads, or a change there leaves the mark as it was. LobbyClan
// therefore joins the parts of its three sources. A rule ending in true shows its number; the
// others show a dot, whether the count is 1 or 3.
std::vector<AlarmRules::Rule> Alarms::OfClan() {
    using enum PlayerPart;
    return {
        {LobbyClan, HasClan, {Clan, ClanCalls, ClanDonations, Quests}},
        {LobbyChat, HasCall, {Clan, ClanCalls}},
        {ChatClanTab, HasCall, {Clan, ClanCalls}},
        {ClanManagement, CountJoinRequests, {Clan, ClanCalls}, true},
        {ClanManagementMember, CountJoinRequests, {Clan, ClanCalls}, true},
        {ClanJoinRequestTab, CountJoinRequests, {Clan, ClanCalls}, true},
        {ClanDonationTab, HasDonation, {Clan, ClanDonations}},
        {ClanDonationButton, HasDonation, {Clan, ClanDonations}},
        {ClanMissionTab, CountMissions, {Clan, Quests}, true},
        {ClanMissionButton, CountMissions, {Clan, Quests}, true},
    };
}

}  // namespace vyr
