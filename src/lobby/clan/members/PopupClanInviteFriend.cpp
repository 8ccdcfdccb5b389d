/*
 * Shows a player who was found and invites him to the clan. SetDetail keeps a copy of the values,
 * which the later clicks and the error handler read, so it has to run before them. ClickInviteBtn
 * first checks what is known locally and only then sends the order. Outcomes that concern just
 * this invitation end in Tell, a toast followed by Close; other errors go to the failed callback
 * that came with the values.
 */
#include "lobby/clan/members/PopupClanInviteFriend.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/ClanRules.h"
#include "client/rules/TextChecks.h"
#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/WebPacketResult.h"
#include "data/records/ClanInstances.h"
#include "data/records/FriendInstances.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "net/web/ClanMessages.h"
#include "ui/ShowProfile.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonLeaderIcon.h"

COMPONENT(vyr::PopupClanInviteFriend)

namespace vyr {

void PopupClanInviteFriend::InitDetail() {
    _leaderIcon = MakeIcon<CommonLeaderIcon>(leaderIconObj, 10, 0.7f);
    // The player is looked up in _values on the click, so the icon made once here follows each
    // SetDetail.
    _leaderIcon->SetClickAction([this] { ShowProfile(_values.found.Friend->PlayerId); });
}

void PopupClanInviteFriend::SetDetail(const Values& values) {
    _values = values;
    // Refers to the stored copy, not to the caller's values.
    const FriendInstance& player = *_values.found.Friend;
    _leaderIcon->Set(player.LeaderUnitClassId, player.Outline);
    nameLabel->SetText(TextChecks::GetPlainName(player.Name.OrEmpty()));
    TimeTexts::SetLastLoginTime(*dateLabel, _values.found.LatestLogout);
    levelLabel->SetText(std::to_string(PlayerInstance::GetLevelFromTotalExp(player.TotalExp)));
    atkLabel->SetText(FormatText("{0:n0}", player.DeckAtk));
    defLabel->SetText(FormatText("{0:n0}", player.DeckDef));
}

void PopupClanInviteFriend::Tell(const std::string& text) {
    FrontUiManager::ShowToast(text);
    Close();
}

void PopupClanInviteFriend::ClickInviteBtn() {
    const ClientPlayerInstance& me = *MyPlayer();
    if (!me.PlayerClan) return Close();
    const FriendInstance& player = *_values.found.Friend;
    // A full clan or too low a level is told at once, without a request. Room is checked first, so
    // if both apply, only the full clan is mentioned.
    if (me.ClanMemberList.Count() >= ClanRules::GetMaxClanMemberCount(*me.PlayerClan))
        return Tell(LanguageManager::GetText(LanguageKey::CannotInviteClanMemberFull));
    // A level equal to the needed one is enough: with 10 needed, 9 is refused and 10 goes through.
    if (PlayerInstance::GetLevelFromTotalExp(player.TotalExp) < ConstantInfo::Clan.ClanNeedPlayerLevel)
        return Tell(LanguageManager::GetText(LanguageKey::CannotInviteClanTargetNotEnoughLevel));
    WebRequestClanInviteRequest order;
    order.ClanId = me.PlayerClan->ClanId;
    order.PlayerId = player.PlayerId;
    Ask(this, order, &PopupClanInviteFriend::ResultClanInviteRequest,
        &PopupClanInviteFriend::ErrorClanInviteRequest);
}

void PopupClanInviteFriend::ResultClanInviteRequest() {
    Tell(LanguageManager::GetText(LanguageKey::ClanInviteFriendSuccess));
}

void PopupClanInviteFriend::ErrorClanInviteRequest(int32_t error) {
    switch (static_cast<WebPacketResult>(error)) {
        case WebPacketResult::ClanAlreadyJoined:
        case WebPacketResult::ClanMemberFull:
        case WebPacketResult::ClanNotEnoughPlayerLevel:
        case WebPacketResult::ClanAlreadyInvite:
        case WebPacketResult::ClanInviteFull:
        case WebPacketResult::ClanTargetNotEnoughLevel:
        case WebPacketResult::ClanTargetDenyInvite:
        // The server can still refuse for the reasons checked before the order, since the local
        // data may be out of date by then.
        case WebPacketResult::ClanTargetDeleted: return Tell(ClanRules::GetClanWebErrorText(error));
        // The popup doesn't close itself here; what happens next is up to the callback.
        default: _values.failed(error);
    }
}

}  // namespace vyr
