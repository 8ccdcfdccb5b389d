/*
 * Shows the open requests to join the player's clan and sends the answers to them. Show asks
 * MyPlayer for the list and hands it Refresh as one of the callbacks; Refresh also runs on
 * ClanCalls news, takes a sorted copy into _requests and sets the row count. A click in a row
 * passes the request's Seq up to the page, which keeps it in _askedSeq, sends the order and needs
 * that number again when the result arrives. Init has to come first, since it gives the rows their
 * callbacks and the page its manager.
 */
#include "lobby/clan/members/LobbyClanWithClanShowTypeMemberRequests.h"

#include <algorithm>

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/ClanRules.h"
#include "client/rules/TextChecks.h"
#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/WebPacketResult.h"
#include "data/records/ClanInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "lobby/clan/LobbyClanManager.h"
#include "net/web/ClanMessages.h"
#include "ui/ShowProfile.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonLeaderIcon.h"
#include "ui/pieces/RowList.h"

COMPONENT(vyr::LobbyClanWithClanShowTypeMemberRequests)
COMPONENT(vyr::LobbyClanWithClanShowTypeMemberRequestsObj)

namespace vyr {

void LobbyClanWithClanShowTypeMemberRequests::Init(LobbyClanManager& manager) {
    using Row = LobbyClanWithClanShowTypeMemberRequestsObj;
    _manager = &manager;
    // The first function wires a row's two buttons to this page, the second fills a row from
    // _requests by its index. Thus _requests has to be in place before SetCount is called.
    requestRows->dragPanel->Init<Row>(
        [this](int, Row& row) {
            row.Init({.accept = Bound(this, &LobbyClanWithClanShowTypeMemberRequests::ClickInviteAcceptBtn),
                      .deny = Bound(this, &LobbyClanWithClanShowTypeMemberRequests::ClickInviteCancelBtn)});
        },
        [this](int index, Row& row) { row.Set(*_requests[static_cast<size_t>(index)]); });
    PlayerNews::Listen(this, {PlayerPart::ClanCalls}, &LobbyClanWithClanShowTypeMemberRequests::Refresh);
}

// Those of another clan don't count.
void LobbyClanWithClanShowTypeMemberRequests::Show() {
    constexpr int32_t RefreshDelaySeconds = 60;
    uint32_t clanId = MyPlayer()->PlayerClan->ClanId;
    // At first _clanId is 0, so a player in clan 7 gets a delay of 0; once the callback has stored
    // 7, the next Show passes 60. After a move to clan 9 the numbers differ and the delay is 0
    // again.
    int32_t delay = clanId == _clanId ? RefreshDelaySeconds : 0;
    // clanId is captured by value: what gets stored is the clan that was asked about, even if the
    // player's clan is another one when the callback runs.
    MyPlayer()->RefreshClanJoinRequestList(
        Bound(this, [this, clanId] { _clanId = clanId; }),
        Bound(this, &LobbyClanWithClanShowTypeMemberRequests::ErrorGetList),
        Bound(this, &LobbyClanWithClanShowTypeMemberRequests::Refresh), delay);
}

void LobbyClanWithClanShowTypeMemberRequests::Refresh() {
    // News can arrive while the page is hidden; _requests then stays as it was until a Refresh
    // finds the page active.
    if (!IsActive()) return;
    _requests = MyPlayer()->ClanJoinRequestList.Values();
    // Requests with the same date keep the order in which Values gave them.
    std::ranges::stable_sort(_requests, {}, [](const auto& request) { return request->RequestDate; });
    countLabel->SetText(FormatText("[4C4C4C]{0} :[-] [7391C6]{1:n0}[-]",
                                   LanguageManager::GetText(LanguageKey::GetJoinRequestList),
                                   _requests.size()));
    requestRows->SetCount(static_cast<int>(_requests.size()), false);
}

// ---- answering them ----

void LobbyClanWithClanShowTypeMemberRequests::ClickInviteAcceptBtn(uint32_t seq) {
    _askedSeq = seq;
    WebRequestClanAcceptJoinRequest order;
    order.MyClanId = MyPlayer()->PlayerClan->ClanId;
    order.RequestSeq = seq;
    Ask(this, order, &LobbyClanWithClanShowTypeMemberRequests::ResultAccept,
        &LobbyClanWithClanShowTypeMemberRequests::ErrorAction);
}

// The result brings no data, so the request is taken out by the kept number, and the member list
// is fetched again to get the new member.
void LobbyClanWithClanShowTypeMemberRequests::ResultAccept() {
    MyPlayer()->RemoveClanJoinRequestListBySeq(_askedSeq);
    MyPlayer()->RefreshPlayerClanMemberList(nullptr, true);
}

void LobbyClanWithClanShowTypeMemberRequests::ClickInviteCancelBtn(uint32_t seq) {
    _askedSeq = seq;
    WebRequestClanDenyJoinRequest order;
    order.MyClanId = MyPlayer()->PlayerClan->ClanId;
    order.RequestSeq = seq;
    Ask(this, order, &LobbyClanWithClanShowTypeMemberRequests::ResultDeny, [this](int32_t error) {
        // An expired request is gone just as a denied one is, so it is removed without a message.
        // Other errors go the common way.
        bool isGone = error == static_cast<int32_t>(WebPacketResult::ClanJoinRequestExpired);
        isGone ? ResultDeny() : ErrorAction(error);
    });
}

void LobbyClanWithClanShowTypeMemberRequests::ResultDeny() {
    MyPlayer()->RemoveClanJoinRequestListBySeq(_askedSeq);
}

// After some errors there is nothing left to answer. Whoever finds no place keeps his application.
void LobbyClanWithClanShowTypeMemberRequests::ErrorAction(int32_t error) {
    switch (static_cast<WebPacketResult>(error)) {
        case WebPacketResult::ClanMemberFull:
            return FrontUiManager::ShowToast(ClanRules::GetClanWebErrorText(error));
        case WebPacketResult::ClanAlreadyJoined:
        // An expired request gets here only from an accept, as the deny handler has dealt with it
        // before.
        case WebPacketResult::ClanJoinRequestExpired:
        case WebPacketResult::ClanTargetDeleted:
            FrontUiManager::ShowToast(ClanRules::GetClanWebErrorText(error));
            return MyPlayer()->RemoveClanJoinRequestListBySeq(_askedSeq);
        default: _manager->TellError(error);
    }
}

void LobbyClanWithClanShowTypeMemberRequests::ErrorGetList(int32_t error) { _manager->TellError(error); }

// ---- a request ----

void LobbyClanWithClanShowTypeMemberRequestsObj::Init(Actions actions) {
    _actions = std::move(actions);
    _leaderIcon = MakeIcon<CommonLeaderIcon>(leaderIconObj, 10, 0.5f);
    // _playerId is read at the time of the click, so the action set once here follows each later
    // Set.
    _leaderIcon->SetClickAction([this] { ShowProfile(_playerId); });
}

void LobbyClanWithClanShowTypeMemberRequestsObj::Set(const ClanRequestInstance& request) {
    _seq = request.Seq;
    _playerId = request.PlayerId;
    _person.Set(_playerId);
    _leaderIcon->Set(request.LeaderUnitClassId, request.Outline);
    levelLabel->SetText(FormatText("Lv.{0}", PlayerInstance::GetLevelFromTotalExp(request.TotalExp)));
    nameLabel->SetText(TextChecks::GetPlainName(request.Name.OrEmpty()));
    TimeTexts::SetLastLoginTime(*dateLabel, request.RequestDate);
    joinTextLabel->SetText(request.Text.IsNullOrEmpty()
                               ? LanguageManager::GetText(LanguageKey::ClanJoinTextDefault)
                               : TextChecks::GetPlainText(request.Text.OrEmpty()));
    // Comes after the texts are set, so that the layout is worked out with the new ones.
    LayOutAgain(*GetObject());
}

// Both buttons come through here. The action gets the _seq of the last Set, and is left out while
// _person.IsNew() holds.
void LobbyClanWithClanShowTypeMemberRequestsObj::Answer(const std::function<void(uint32_t seq)>& action) {
    if (!_person.IsNew()) action(_seq);
}

}  // namespace vyr
