/*
 * Shows the player a search has found and lets the user ask them to be friends. InitDetail makes
 * the leader icon, which SetDetail then fills along with the texts and the lock for someone
 * already asked. ClickInviteBtn tests the lock and the friend list before it hands the request to
 * FriendActions, with Close as the function to call at the end.
 */
#include "lobby/friends/PopupAddFriend.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientFriendInstance.h"
#include "client/rules/TextChecks.h"
#include "client/rules/TimeTexts.h"
#include "client/rules/StatLimits.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "lobby/friends/FriendActions.h"
#include "ui/ShowProfile.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonLeaderIcon.h"

COMPONENT(vyr::PopupAddFriend)

namespace vyr {

void PopupAddFriend::InitDetail() {
    _leaderIcon = MakeIcon<CommonLeaderIcon>(leaderIconObj, 10, 0.7f);
    _leaderIcon->SetClickAction([this] { ClickProfileBtn(); });
}

void PopupAddFriend::SetDetail(const Values& values) {
    // Must not be null, which the search result is tested for before the popup opens. It is kept
    // for the clicks that come later.
    _player = values.Friend;
    _leaderIcon->Set(_player->LeaderUnitClassId, _player->Outline);
    friendName->SetText(TextChecks::GetPlainName(_player->Name.OrEmpty()));
    TimeTexts::SetLastLoginTime(*stateLabel, values.LatestLogout);
    friendSquadLevel->SetText(std::to_string(PlayerInstance::GetLevelFromTotalExp(_player->TotalExp)));
    friendSquadOverall->SetText(FormatText("{0:n0}", _player->DeckAtk + _player->DeckDef));
    // People are compared by PlayerId, since the record in the list and the one from the search
    // may be different objects.
    _lock = std::ranges::any_of(MyPlayer()->FriendRequestList, [this](const auto& asked) {
        return asked->PlayerId == _player->PlayerId;
    });
    // The lock changes just the look and the text. The button still takes taps, so ClickInviteBtn
    // has to test _lock itself.
    inviteButton->GetComponent<Sprite>()->SetName(_lock ? "kit/button:grey:big" : "kit/button:sun:big");
    inviteButtonLabel->SetText(
        LanguageManager::GetText(_lock ? LanguageKey::CompleteRequest : LanguageKey::FriendInvite));
}

void PopupAddFriend::ClickProfileBtn() { ShowProfile(_player->PlayerId); }

void PopupAddFriend::ClickInviteBtn() {
    if (_lock) return;
    const auto& friends = MyPlayer()->FriendList;
    // Tested at the tap and not in SetDetail, because the friend list can change while the popup
    // is open. It comes before the test for a full list, so that a friend is reported as such even
    // then.
    bool isFriend = std::ranges::any_of(
        friends, [this](const auto& one) { return one->Friend->PlayerId == _player->PlayerId; });
    if (isFriend) return FrontUiManager::ShowToast(LanguageKey::FriendAlready);
    // A full list is refused too: with a limit of 50, a player with 49 friends may ask and one
    // with 50 may not.
    if (friends.size() >= StatLimits::Game::MaxFriendCount)
        return FrontUiManager::ShowToast(LanguageKey::FriendMaxCountOver);
    FriendActions::Request(_player, Bound(this, &PopupAddFriend::Close));
}

}  // namespace vyr
