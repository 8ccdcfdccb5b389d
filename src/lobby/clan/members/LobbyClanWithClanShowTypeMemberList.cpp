/*
 * Keeps the sorted members of the clan and sends the orders to leave or to remove somebody. Init
 * gives the rows their callbacks and listens for clan news; Refresh takes the members from the
 * player, sorts them and updates the counts. Rows read _members by index, so the vector and the
 * row count have to change together. Leaving and kicking pass a confirm popup first, while a
 * change of role is handed to a popup of its own.
 */
#include "lobby/clan/members/LobbyClanWithClanShowTypeMemberList.h"

#include <algorithm>

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/ClanRules.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/ClanInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "lobby/clan/LobbyClanManager.h"
#include "lobby/clan/members/LobbyClanWithClanShowTypeMemberListObj.h"
#include "lobby/clan/members/PopupChangeClanMemberType.h"
#include "net/packets/ClanPackets.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/RowList.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyClanWithClanShowTypeMemberList)

namespace vyr {

void LobbyClanWithClanShowTypeMemberList::Init(LobbyClanManager& manager) {
    using Row = LobbyClanWithClanShowTypeMemberListObj;
    _manager = &manager;
    memberRows->dragPanel->Init<Row>(
        [this](int, Row& row) {
            // The callbacks take the player's id as an argument where they need one, so a row
            // bound to another member can keep them.
            row.Init(
                {.leave = Bound(this, &LobbyClanWithClanShowTypeMemberList::ClickLeftBtn),
                 .changeType = Bound(this, &LobbyClanWithClanShowTypeMemberList::ClickChangeMemberTypeBtn),
                 .kick = Bound(this, &LobbyClanWithClanShowTypeMemberList::ClickKickBtn)});
        },
        [this](int index, Row& row) { row.Set(*_members[static_cast<size_t>(index)]); });
    PlayerNews::Listen(this, {PlayerPart::Clan}, &LobbyClanWithClanShowTypeMemberList::Refresh);
}

void LobbyClanWithClanShowTypeMemberList::Show() {
    Refresh();
    // Sets the count again with true; an update from the news goes through Refresh alone, which
    // passes false.
    memberRows->SetCount(static_cast<int>(_members.size()), true);
}

void LobbyClanWithClanShowTypeMemberList::Refresh() {
    const ClientPlayerInstance& player = *MyPlayer();
    // News also arrives while another tab is shown. It is skipped then, and Show catches up when
    // this tab is opened. The clan is dereferenced below, so it has to exist.
    if (!IsActive() || !player.PlayerClan) return;
    // These are shared pointers, so a record stays valid for the rows until the next Refresh, even
    // if the player's own list drops it.
    _members = player.ClanMemberList.Values();
    // Sorts downwards by the tuple, from left to right. True is greater than false, so the player
    // himself comes first, then the higher role, then more ClanBuffTotalExp; TotalExp only breaks
    // ties. Within one role 900 stands before 400 whatever their TotalExp, and full ties keep
    // their order.
    std::ranges::stable_sort(_members, std::greater(), [&](const auto& member) {
        return std::tuple(member->PlayerId == player.Id, member->MemberType.Get(), member->ClanBuffTotalExp,
                          member->TotalExp);
    });
    countLabel->SetText(FormatText("[4C4C4C]{0} :[-] [7391C6]{1}/{2}[-]",
                                   LanguageManager::GetText(LanguageKey::ClanMemberList), _members.size(),
                                   ClanRules::GetMaxClanMemberCount(*player.PlayerClan)));
    memberRows->SetCount(static_cast<int>(_members.size()), false);
}

// ---- leaving ----

void LobbyClanWithClanShowTypeMemberList::ClickLeftBtn() {
    FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::ClanLeftConfirm),
                                    Bound(this, &LobbyClanWithClanShowTypeMemberList::Leave), nullptr);
}

void LobbyClanWithClanShowTypeMemberList::Leave() {
    // Tested at the time of sending, since the clan may be gone by the time the popup is
    // confirmed.
    if (!MyPlayer()->PlayerClan) return;
    RequestClanLeft order;
    order.ClanId = MyPlayer()->PlayerClan->ClanId;
    // Success is left without any action here; only a refusal is reported.
    Ask(
        this, order, [] {}, &LobbyClanWithClanShowTypeMemberList::ErrorAction);
}

void LobbyClanWithClanShowTypeMemberList::ErrorAction(ResultCode code) { _manager->TellError(code); }

// ---- others ----

void LobbyClanWithClanShowTypeMemberList::ClickChangeMemberTypeBtn(uint32_t playerId) {
    // A row can still show somebody who has just left, so the popup opens only for a present
    // member.
    if (MyPlayer()->GetClanMember(playerId))
        PopupManager::Show<PopupChangeClanMemberType>({.playerId = playerId});
}

void LobbyClanWithClanShowTypeMemberList::ClickKickBtn(uint32_t playerId) {
    // The id is copied at the tap, so a row bound to somebody else meanwhile cannot change who is
    // removed.
    FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(LanguageKey::ClanKickConfirm),
                                    Bound(this, [this, playerId] { Kick(playerId); }), nullptr);
}

void LobbyClanWithClanShowTypeMemberList::Kick(uint32_t playerId) {
    if (!MyPlayer()->PlayerClan) return;
    RequestClanKick order;
    order.ClanId = MyPlayer()->PlayerClan->ClanId;
    order.TargetPlayerId = playerId;
    // Nothing is taken out of _members by hand: Show reads the player's member list again.
    Ask(this, order, &LobbyClanWithClanShowTypeMemberList::Show,
        &LobbyClanWithClanShowTypeMemberList::ErrorAction);
}

}  // namespace vyr
