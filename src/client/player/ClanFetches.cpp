// What the web service tells of the clan: invitations, requests to join, helps and donations.
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/ClanRules.h"
#include "data/load/InfoManager.h"
#include "data/records/ClanInstances.h"
#include "net/web/ClanMessages.h"

namespace vyr {

namespace {

using Action = ClanState::Action;

// Callers may leave out an action; calling an empty std::function would throw.
void Run(const Action& action) {
    if (action) action();
}

// Without any answer there is no code that a screen could explain.
void TellError(const ClanState::WebErrorAction& error, int32_t code) {
    // With a handler, code 5 goes to it. Code 0 or -1 goes to ShowRefusal even then, as does every
    // code when no handler was given.
    if (error && code > 0)
        error(code);
    else
        ShowRefusal(code);
}

}  // namespace

// The level comes from the player's own member record or from the clan's, depending on the flag.
// If that record is absent, the call into ClanRules is made for its effect alone and its result is
// not used.
int32_t ClanState::GetClanBuffManagementLevel(bool isMemberBuff) {
    if (isMemberBuff && PlayerClanMemberMine) return PlayerClanMemberMine->BuffManageLevel;
    if (!isMemberBuff && PlayerClan) return PlayerClan->BuffManageLevel;
    ClanRules::IsForceClanErrorProcessing(ResultCode::ClanNotMember);
    return -1;
}

void ClanState::UpdateClanMemberHelpRequestList(
    const Sequence<std::shared_ptr<ClanMemberHelpInstance>>& requests) {
    // False keeps ClanLastHelpVer, which the fetch below has stored just before. With true it
    // would fall back to -1 and the next request would not name the version already read.
    ClearClanMemberHelpRequestList(false);
    // One moment is taken for the whole list, so all requests are judged by the same time.
    DateTime now = InfoManager::Now();
    std::ranges::copy_if(requests, std::back_inserter(ClanMemberHelpRequestList), [&](const auto& request) {
        // A request stays only if it names a buff, has time left and is still being asked for at
        // that moment.
        return request->BuffClassId != 0 && request->GetLeftTimeForNewHelpRequest(now) > 0 &&
               request->IsPlayRequesting(now);
    });
    PlayerNews::Note(PlayerPart::ClanCalls);
}

bool ClanState::IsDue(DateTime last, int32_t delaySeconds) { return InfoManager::IsOld(last, delaySeconds); }

void ClanState::RefreshClanInviteList(Action success, WebErrorAction error, Action end,
                                      int32_t delaySeconds) {
    // Invitations matter only outside a clan, so a player who has one asks for nothing. The end
    // action still runs, as callers may wait for it.
    if (PlayerClan || !IsUsableClan() || !IsDue(_lastClanInviteUpdateTime, delaySeconds)) return Run(end);
    // Noted before asking, so that a second call during the wait is not due. A failed request
    // therefore also uses up the delay.
    _lastClanInviteUpdateTime = InfoManager::Now();
    Ask(
        WebRequestClanGetInviteRequestList(),
        [=](const WebResponseClanGetInviteRequestList& answer) {
            // The player is looked up when the answer comes, not captured when asking. Invitations
            // are added to those held, and one whose Seq is already there is left alone.
            for (const auto& invite : answer.InviteList) MyPlayer()->AddClanInviteInstance(invite);
            Run(success);
            Run(end);
        },
        [=](int32_t code) {
            TellError(error, code);
            Run(end);
        });
}

void ClanState::RefreshClanJoinRequestList(Action success, WebErrorAction error, Action end,
                                           int32_t delaySeconds) {
    // The order of the tests matters: the member record is checked for null before its type is
    // read.
    bool isAllowed =
        PlayerClan && IsUsableClan() && PlayerClanMemberMine &&
        ClanInstance::HasPermission(PlayerClanMemberMine->MemberType, ClanPermission::AcceptJoin);
    // Done before the delay is looked at, so a player who loses the right to accept loses the list
    // at once.
    if (!isAllowed) ClearClanJoinRequestList();
    if (!isAllowed || !IsDue(_lastClanJoinRequestUpdateTime, delaySeconds)) return Run(end);
    _lastClanJoinRequestUpdateTime = InfoManager::Now();
    WebRequestClanGetJoinRequestList order;
    order.ClanId = PlayerClan->ClanId;
    Ask(
        order,
        [=](const WebResponseClanGetJoinRequestList& answer) {
            // Emptied first because adding skips a Seq that is there and would never drop requests
            // that are gone.
            MyPlayer()->ClearClanJoinRequestList();
            for (const auto& request : answer.RequestList) MyPlayer()->AddClanJoinRequestList(request);
            Run(success);
            Run(end);
        },
        [=](int32_t code) {
            TellError(error, code);
            Run(end);
        });
}

void ClanState::RefreshClanMemberGetHelpList(Action successRefresh, Action success, WebErrorAction error,
                                             Action end, bool isForce) {
    // Any one of three is enough: the caller forces it, the flag was set earlier, or
    // HelpUpdateDelaySeconds has passed.
    bool isDue =
        isForce || ForceUpdateClanHelp || IsDue(_lastClanGetMemberHelpUpdateTime, HelpUpdateDelaySeconds);
    if (!PlayerClan || !IsUsableClan() || !isDue) return Run(end);
    _lastClanGetMemberHelpUpdateTime = InfoManager::Now();
    WebRequestClanGetMemberHelpList order;
    order.ClanId = PlayerClan->ClanId;
    order.LastCheckVer = ClanLastHelpVer;
    Ask(
        order,
        [=](const WebResponseClanGetMemberHelpList& answer) {
            ClientPlayerInstance& player = *MyPlayer();
            // The end action runs before anything is stored, so it still sees the old lists. What
            // needs the new ones belongs in successRefresh.
            Run(end);
            // The flag is used up by one request, whether it is answered or fails.
            player.SetForceUpdateClanHelp(false);
            // Nothing at all: nothing has changed since the last version.
            if (answer.MemberHelpList.IsNull() && !answer.ClanHelp && answer.MemberHelpRecordList.IsNull())
                return Run(success);
            // From here on successRefresh runs in place of success; one answer never calls both.
            player.AddClanMemberMyHelpRecordList(answer.MemberHelpRecordList);
            player.UpdateClanHelp(answer.ClanHelp);
            player.ClanLastHelpVer = answer.LastCheckVer;
            player.UpdateClanMemberHelpRequestList(answer.MemberHelpList);
            Run(successRefresh);
        },
        [=](int32_t code) {
            Run(end);
            MyPlayer()->SetForceUpdateClanHelp(false);
            TellError(error, code);
        });
}

void ClanState::RefreshClanDonationList(Action success, WebErrorAction error, Action end,
                                        bool isIgnoreLastTime) {
    // The time of the last update is written in the answer below and not here, so a failed request
    // leaves the next one due.
    bool isDue = isIgnoreLastTime || IsDue(_lastClanDonationUpdateTime, RefreshClanDonationDelaySeconds);
    if (!PlayerClan || !IsUsableClan() || !isDue) return Run(end);
    WebRequestClanDonationGetDayLog order;
    order.ClanId = PlayerClan->ClanId;
    order.LastCheckVer = ClanDonationLastCheckVer;
    Ask(
        order,
        [=](const WebResponseClanDonationGetDayLog& answer) {
            ClientPlayerInstance& player = *MyPlayer();
            player._lastClanDonationUpdateTime = InfoManager::Now();
            // The list is read anew only for another version. Holding 7, an answer with 7 keeps
            // the list; one with 8 and a list clears it, stores 8 and fills it again.
            if (answer.LastCheckVer != player.ClanDonationLastCheckVer && !answer.DonationList.IsNull()) {
                player.ClearClanDonationList(answer.LastCheckVer);
                for (const auto& donation : answer.DonationList) {
                    // Entries with a count of 0 are left out of the list.
                    if (donation->Count != 0) player.AddClanDonationList(donation);
                }
            }
            Run(success);
            Run(end);
        },
        [=](int32_t code) {
            TellError(error, code);
            Run(end);
        });
}

}  // namespace vyr
