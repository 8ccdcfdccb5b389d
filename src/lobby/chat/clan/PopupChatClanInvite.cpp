/*
 * Lists the clans' invitations and opens the details of one on a tap. Show asks for the list, and
 * Refresh draws what MyPlayer holds, after the answer and at later news. A tap goes through
 * ClickInviteInfoBtn and RequestMembers to ShowClanInviteInfoPopup: two requests, one after the
 * other, whose results are kept in _clans so that the next tap on that clan needs neither. Errors
 * of both end in ErrorAction.
 */
#include "lobby/chat/clan/PopupChatClanInvite.h"

#include <algorithm>

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/ClanRules.h"
#include "client/rules/TextChecks.h"
#include "core/common/FormatText.h"
#include "data/enums/WebPacketResult.h"
#include "data/records/ClanInstances.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ScrollView.h"
#include "lobby/chat/MessageRows.h"
#include "lobby/chat/clan/PopupChatClan.h"
#include "lobby/clan/ClanMark.h"
#include "net/web/ClanMessages.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::PopupChatClanInvite)
COMPONENT(vyr::PopupChatClanInviteObj)

namespace vyr {

void PopupChatClanInvite::Init(PopupChatClan& tab) {
    _tab = &tab;
    PlayerNews::Listen(this, {PlayerPart::ClanCalls}, &PopupChatClanInvite::Refresh);
}

void PopupChatClanInvite::Show() {
    constexpr int32_t RefreshDelaySeconds = 30;
    On();
    MyPlayer()->RefreshClanInviteList(nullptr, Bound(_tab.Get(), &PopupChatClan::ShowError),
                                      Bound(this, &PopupChatClanInvite::Refresh), RefreshDelaySeconds);
}

void PopupChatClanInvite::Refresh() {
    // The news is listened to from Init on, so it also arrives while the list is hidden.
    if (!IsActive() || !MyPlayer()) return;
    std::vector<Invite> invites = MyPlayer()->ClanInviteList.Values();
    // The oldest comes first and the newest last; invitations of the same date keep their order.
    std::ranges::stable_sort(invites, {}, [](const Invite& invite) { return invite->InviteDate; });
    std::vector<Object*> rows;
    _clanInviteObjList.Show(
        *invitePattern, static_cast<int>(invites.size()), [&](int i, PopupChatClanInviteObj& row) {
            row.Set(invites[static_cast<size_t>(i)], Bound(this, &PopupChatClanInvite::ClickInviteInfoBtn));
            rows.push_back(row.GetObject());
        });
    StackUp(*scrollView, rows);
    emptyLabel->SetActive(rows.empty());
}

// ---- looking at one ----

void PopupChatClanInvite::ClickInviteInfoBtn(const Invite& invite) {
    // An entry means that both answers have come. Nothing here removes it, so the details stay as
    // they were at the first look.
    if (_clans.Contains(invite->ClanId)) return ShowClanInviteInfoPopup(invite);
    WebRequestClanGetInfo order;
    order.ClanId = invite->ClanId;
    // The answer holds its own share of the invitation, because the reference may lead to a row
    // that is set anew meanwhile.
    Ask(
        this, order,
        [this, invite](const WebResponseClanGetInfo& answer) { RequestMembers(invite, answer.Clan); },
        [seq = invite->Seq](int32_t error) { ErrorAction(seq, error); });
}

void PopupChatClanInvite::RequestMembers(const Invite& invite, const std::shared_ptr<ClanInstance>& clan) {
    // An answer without a clan is treated like the service's own code for it, so the invitation is
    // removed as well.
    if (!clan) return ErrorAction(invite->Seq, static_cast<int32_t>(WebPacketResult::ClanNotFound));
    WebRequestClanGetMemberList order;
    order.ClanId = invite->ClanId;
    Ask(
        this, order,
        [this, invite, clan](const WebResponseClanGetMemberList& answer) {
            // Stored only now, so a failed second request leaves no half entry and the next tap
            // asks for both again.
            _clans.Set(invite->ClanId,
                       {.clan = clan, .members = {answer.MemberList.begin(), answer.MemberList.end()}});
            ShowClanInviteInfoPopup(invite);
        },
        [seq = invite->Seq](int32_t error) { ErrorAction(seq, error); });
}

// The answer to it is given there, and this list hears of it.
void PopupChatClanInvite::ShowClanInviteInfoPopup(const Invite& invite) {
    // A copy, so the number of this invitation does not get into the entry kept for the clan.
    PopupClanInfo::Values values = _clans.At(invite->ClanId);
    values.inviteSeq = invite->Seq;
    PopupManager::ShowAddPopup<PopupClanInfo>(values);
}

// Only a clan that is gone takes its invitation with it.
void PopupChatClanInvite::ErrorAction(uint32_t seq, int32_t error) {
    // Negative codes are dealt with before the cast below and leave the invitation in the list.
    if (error < 0) return ShowRefusal(error);
    std::string text = ClanRules::GetClanWebErrorText(error);
    if (!text.empty()) FrontUiManager::ShowToast(text);
    WebPacketResult code = static_cast<WebPacketResult>(error);
    if (code == WebPacketResult::ClanRemoved || code == WebPacketResult::ClanNotFound)
        MyPlayer()->RemoveClanInviteInstance(seq);
}

// ---- an invitation ----

void PopupChatClanInviteObj::Set(const Invite& invite, std::function<void(const Invite&)> clicked) {
    _invite = invite;
    _clicked = std::move(clicked);
    clanMark->Set(invite->ClanMark);
    levelLabel->SetText(FormatText("Lv.{0}", invite->ClanLevel));
    nameLabel->SetText(TextChecks::GetPlainName(invite->ClanName.OrEmpty()));
    // Only after both labels have their texts, since their widths decide the layout.
    LayOutAgain(*nameObj);
}

// Hands over a copy, so the invitation stays alive even if the callback leads to this row being
// set again.
void PopupChatClanInviteObj::ClickInviteInfoBtn() { _clicked(Invite(_invite)); }

}  // namespace vyr
