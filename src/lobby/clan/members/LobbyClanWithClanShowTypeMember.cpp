/*
 * Runs the members page as a row of tabs over three panels. InitDetail hands the manager to each
 * panel and subscribes to tab choices and clan news; ShowDetail builds the tabs the player's role
 * allows and opens the first. UpdateTab switches the chosen panel on and the others off. A tab's
 * position is read as a SubTabType value, so the names have to be added in the order of that enum.
 */
#include "lobby/clan/members/LobbyClanWithClanShowTypeMember.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "data/enums/LanguageKey.h"
#include "data/records/ClanInstances.h"
#include "data/tables/LanguageManager.h"
#include "lobby/alarm/AlarmRules.h"
#include "lobby/clan/LobbyClanManager.h"
#include "lobby/clan/members/LobbyClanWithClanShowTypeMemberInvite.h"
#include "lobby/clan/members/LobbyClanWithClanShowTypeMemberList.h"
#include "lobby/clan/members/LobbyClanWithClanShowTypeMemberRequests.h"
#include "ui/pieces/TabRow.h"

COMPONENT(vyr::LobbyClanWithClanShowTypeMember)

namespace vyr {

void LobbyClanWithClanShowTypeMember::InitDetail() {
    tabs->Chosen.Add(this, &LobbyClanWithClanShowTypeMember::UpdateTab);
    memberList->Init(Manager());
    memberRequests->Init(Manager());
    memberInvite->Init(Manager());
    // The badge can change while the page is open and nobody taps a tab.
    PlayerNews::Listen(this, {PlayerPart::Clan, PlayerPart::ClanCalls},
                       &LobbyClanWithClanShowTypeMember::RefreshTabNewIcons);
}

// Whoever may accept members may also invite them: the tabs keep their places.
void LobbyClanWithClanShowTypeMember::ShowDetail() {
    const auto& mine = MyPlayer()->PlayerClanMemberMine;
    // Without the player's own member record there is no role to ask about, so no tabs are built.
    if (!mine) return Manager().TellError(ResultCode::ClanNotMember);
    auto may = [&](ClanPermission permission) {
        return ClanInstance::HasPermission(mine->MemberType, permission);
    };
    std::vector<std::string> names = {LanguageManager::GetText(LanguageKey::ClanMemberList)};
    // The three rights are required together. With the invite right alone, Invite would stand at
    // position 1 and open the panel for join requests.
    if (may(ClanPermission::AcceptJoin) && may(ClanPermission::DenyJoin) && may(ClanPermission::InviteJoin)) {
        names.push_back(LanguageManager::GetText(LanguageKey::GetJoinRequestList));
        names.push_back(LanguageManager::GetText(LanguageKey::Invite));
    }
    tabs->SetTabs(names);
    tabs->Select(0);
    // Called directly so that the panels are right whether or not Select reports a choice made by
    // code.
    UpdateTab(0);
    RefreshTabNewIcons();
}

void LobbyClanWithClanShowTypeMember::UpdateTab(int tab) {
    auto type = static_cast<SubTabType>(tab);
    memberList->SetActive(type == SubTabType::MemberList);
    memberRequests->SetActive(type == SubTabType::MemberJoinConfirm);
    memberInvite->SetActive(type == SubTabType::MemberInvite);
    // Comes after the panels are switched, because the list's Refresh returns at once while it is
    // inactive.
    if (type == SubTabType::MemberList) memberList->Show();
    if (type == SubTabType::MemberJoinConfirm) memberRequests->Show();
}

void LobbyClanWithClanShowTypeMember::RefreshTabNewIcons() {
    auto requests = static_cast<int>(SubTabType::MemberJoinConfirm);
    // A role without the rights has one tab, and 1 < 1 fails, so no badge is set on a tab that
    // does not exist.
    if (requests < tabs->Count()) tabs->SetBadge(requests, AlarmRules::Count(AlarmType::ClanJoinRequestTab));
}

}  // namespace vyr
