/*
 * Shows one person as a row, either a friend with profile and remove buttons or someone who asks,
 * with refuse and accept buttons. Init must run before Set, because it makes the leader icon that
 * Set fills. Set keeps a copy of the entry, and the clicks act on that copy later; whether it
 * holds a Request decides which pair of buttons is shown.
 */
#include "lobby/friends/LobbyFriendObj.h"

#include "client/rules/TextChecks.h"
#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/FriendInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/friends/FriendActions.h"
#include "ui/ShowProfile.h"
#include "ui/icon/CommonLeaderIcon.h"

COMPONENT(vyr::LobbyFriendObj)

namespace vyr {

// The list sorts by this and the row prints it, so the order and the visible number agree.
int32_t LobbyFriendObj::Entry::Overall() const { return Player->DeckAtk + Player->DeckDef; }

void LobbyFriendObj::Init(std::function<void(const Entry&)> removeAction) {
    _removeAction = std::move(removeAction);
    _leaderIcon = MakeIcon<CommonLeaderIcon>(leaderIconObj, 10, 0.45f);
    // The icon opens the profile for those who ask as well, whose profile button is hidden.
    _leaderIcon->SetClickAction([this] { ClickProfile(); });
}

void LobbyFriendObj::Set(const Entry& entry) {
    _entry = entry;
    const FriendInstance& player = *entry.Player;
    // Only a request passes its PlayerId on; a friend gives 0, since _person is consulted just
    // when a request is answered.
    _person.Set(entry.Request ? player.PlayerId : 0);
    _leaderIcon->Set(player.LeaderUnitClassId, player.Outline);
    friendName->SetText(TextChecks::GetPlainName(player.Name.OrEmpty()));
    squadLevel->SetText(std::to_string(PlayerInstance::GetLevelFromTotalExp(player.TotalExp)));
    squadOverall->SetText(FormatText("{0:n0}", entry.Overall()));
    SetState();
    bool isFriend = !entry.Request;
    profileButton->SetActive(isFriend);
    removeButton->SetActive(isFriend);
    refuseButton->SetActive(!isFriend);
    acceptButton->SetActive(!isFriend);
    // Has to follow the switching of the buttons, as the layout depends on which of them are
    // shown.
    LayOutAgain(*GetObject());
}

void LobbyFriendObj::SetState() {
    // Being online outranks the logout time. The year 1 must be caught before SetLastLoginTime, or
    // "not known" would be told as a real date.
    if (_entry.IsOnline)
        friendState->SetText(LanguageManager::GetText(LanguageKey::Online));
    else if (_entry.LatestLogout.Year() == 1)
        friendState->SetText(LanguageManager::GetText(LanguageKey::Unknown));
    else
        TimeTexts::SetLastLoginTime(*friendState, _entry.LatestLogout);
    Color color = Color::FromHex(_entry.IsOnline ? "68BF1B" : "BCD0F2");
    friendState->SetColor(color);
    stateSprite->SetColor(color);
}

void LobbyFriendObj::ClickProfile() { ShowProfile(_entry.Player->PlayerId); }

void LobbyFriendObj::Answer(bool isAccept) {
    // The request is dereferenced without a test, which holds because accept and refuse are hidden
    // for friends.
    if (!_person.IsNew()) FriendActions::Answer(*_entry.Request, isAccept);
}

}  // namespace vyr
