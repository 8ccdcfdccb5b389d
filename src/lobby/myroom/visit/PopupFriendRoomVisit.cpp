/*
 * Lists friends or clan members and starts a visit to the one chosen. Each change of tab, order or
 * direction ends in Refresh, which collects the owners afresh, sorts them and then tells the list
 * their number; the rows read _owners by index. A chosen visit is not made at once: the id is
 * kept, the popup closes, and AfterCloseDetail goes to the room.
 */
#include "lobby/myroom/visit/PopupFriendRoomVisit.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientFriendInstance.h"
#include "client/rules/TextChecks.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/ClanInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Dropdown.h"
#include "engine/widgets/Label.h"
#include "lobby/myroom/visit/RoomVisits.h"
#include "ui/ShowProfile.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonLeaderIcon.h"
#include "ui/pieces/RowList.h"
#include "ui/pieces/TabRow.h"

COMPONENT(vyr::PopupFriendRoomVisitObj)
COMPONENT(vyr::PopupFriendRoomVisit)

namespace vyr {

// ---- a row ----

void PopupFriendRoomVisitObj::Init(std::function<void(uint32_t)> visit) {
    _visit = std::move(visit);
    visitBtn->Init(0, [this](int) { ClickVisit(); });
    // The icon is made here once and only filled in Set, so Init has to come first.
    _leaderIcon = MakeIcon<CommonLeaderIcon>(leaderIconObj, 5, 0.425f);
}

// Writes every part of the row, including the button's state, so nothing stays from an owner it
// showed before.
void PopupFriendRoomVisitObj::Set(const RoomOwner& owner, bool isVisited) {
    _playerId = owner.PlayerId;
    _isClosed = !owner.IsMyRoomOpen;
    _leaderIcon->Set(owner.LeaderUnitClassId, owner.Outline);
    playerNameLabel->SetText(TextChecks::GetPlainName(owner.Name));
    teamLevelLabel->SetText(FormatText("{0}", PlayerInstance::GetLevelFromTotalExp(owner.TotalExp)));
    teamOverallLabel->SetText(FormatText("{0:n0}", owner.Overall));
    // The room on show now gets no visit button. A closed one keeps a grey button, whose click
    // tells why.
    visitBtn->SetActive(!isVisited);
    visitBtn->SetStyle(_isClosed ? "grey button" : "sky button");
    visitBtn->Set(LanguageManager::GetText(LanguageKey::MyRoomVisitBtnLabel),
                  _isClosed ? "kit/icon lock/F33E" : "");
}

void PopupFriendRoomVisitObj::ClickVisit() {
    _isClosed ? FrontUiManager::ShowToast(LanguageKey::RoomNotOpenPlayerLock) : _visit(_playerId);
}
void PopupFriendRoomVisitObj::ClickProfile() { ShowProfile(_playerId); }

// ---- the list ----

void PopupFriendRoomVisit::InitDetail() {
    auto text = [](LanguageKey key) { return LanguageManager::GetText(key); };
    tabs->SetTabs({text(LanguageKey::LobbyHomeFriendBtn), text(LanguageKey::LobbyMainMenuLobbyClan)},
                  {"kit/glyph account-multiple/F00E", "kit/glyph flag/F23B"});
    tabs->Chosen.Add(this, [this](int) { Refresh(); });
    orderType->SetItems({text(LanguageKey::LastLogoutTitle), text(LanguageKey::PlayerLevel)});
    orderType->Changed.Add(this, &PopupFriendRoomVisit::ChangeOrder);
    // The first function prepares a row, the second fills it. The index is used unchecked, so the
    // count given to the list must match _owners.
    list->dragPanel->Init<PopupFriendRoomVisitObj>(
        [this](int, PopupFriendRoomVisitObj& row) {
            row.Init(Bound(this, &PopupFriendRoomVisit::ClickVisit));
        },
        [this](int i, PopupFriendRoomVisitObj& row) {
            const RoomOwner& owner = _owners[size_t(i)];
            row.Set(owner, owner.PlayerId == _values.playerId);
        });
}

void PopupFriendRoomVisit::SetDetail(const Values& values) {
    _values = values;
    // Each opening starts with friends, the one seen last on top, whatever was chosen before.
    _isDescending = true;
    tabs->Select(int(FriendRoomVisitTabType::Friend));
    orderType->SetIndex(int(FriendRoomVisitOrderType::Date));
    // Called outright, so the list is filled whether or not the two choices above report a change.
    Refresh();
}

PopupFriendRoomVisit::FriendRoomVisitTabType PopupFriendRoomVisit::Tab() const {
    return FriendRoomVisitTabType(tabs->Selected());
}

// Friend and member records share most field names. The name and the time last seen differ, so the
// caller passes them.
template <class Person>
static RoomOwner OwnerOf(const Person& person, const Text& name, DateTime lastSeen) {
    return {person.PlayerId,
            name.OrEmpty(),
            person.TotalExp,
            person.DeckAtk + person.DeckDef,
            person.LeaderUnitClassId,
            person.Outline,
            lastSeen,
            person.IsMyRoomOpen};
}

void PopupFriendRoomVisit::Collect() {
    const ClientPlayerInstance& player = *MyPlayer();
    _owners.clear();
    if (Tab() == FriendRoomVisitTabType::Friend) {
        for (const auto& one : player.FriendList)
            _owners.push_back(OwnerOf(*one->Friend, one->Friend->Name, one->OnlineState.LatestLogout));
    } else if (player.PlayerClan) {
        for (const auto& [playerId, member] : player.ClanMemberList) {
            // The player is left out of the clan's list, as this popup leads to the rooms of
            // others.
            if (playerId != player.Id)
                _owners.push_back(OwnerOf(*member, member->PlayerName, member->LatestLogin));
        }
    }
}

void PopupFriendRoomVisit::Sort() {
    bool isByLevel = orderType->Index() == int(FriendRoomVisitOrderType::Level);
    std::ranges::stable_sort(_owners, [&](const RoomOwner& a, const RoomOwner& b) {
        // Swapping the two sides turns the order round and keeps the comparison strict, as the
        // sort requires. Descending, with a at 300 and b at 100, it asks 100 < 300, so a comes
        // first. Equal owners keep the order they were collected in.
        const RoomOwner &first = _isDescending ? b : a, &second = _isDescending ? a : b;
        return isByLevel ? first.TotalExp < second.TotalExp : first.LastSeen < second.LastSeen;
    });
}

void PopupFriendRoomVisit::Refresh() {
    // Only for the label, as in 12 of 30; the list itself is not cut off there.
    constexpr int32_t mostFriends = 30;
    Collect();
    Sort();
    bool isFriends = Tab() == FriendRoomVisitTabType::Friend;
    friendCountLabel->SetActive(isFriends);
    friendCountLabel->SetText(
        LanguageManager::GetText(LanguageKey::FriendCount, int32_t(_owners.size()), mostFriends));
    // An empty clan tab has two causes: no other member, or no clan at all.
    LanguageKey nobody = MyPlayer()->PlayerClan ? LanguageKey::EmptyList : LanguageKey::ClanNotExistJoin;
    list->emptyLabel->SetText(LanguageManager::GetText(isFriends ? LanguageKey::FriendEmptyList : nobody));
    orderLabel->SetText(LanguageManager::GetText(_isDescending ? LanguageKey::FriendListSortDescending
                                                               : LanguageKey::FriendListSortAscending));
    // Comes last, since the rows it brings up read the sorted owners.
    list->SetCount(int(_owners.size()), true);
}

void PopupFriendRoomVisit::ChangeOrder() {
    // A change while the popup is not on show is passed over; SetDetail refreshes by itself.
    if (IsShow()) Refresh();
}
void PopupFriendRoomVisit::ClickOrder() {
    _isDescending = !_isDescending;
    Refresh();
}

// ---- a visit ----

void PopupFriendRoomVisit::ClickVisit(uint32_t playerId) {
    // Only noted here, so that the popup is gone before the scene changes.
    _visitId = playerId;
    Close();
}

void PopupFriendRoomVisit::AfterCloseDetail() {
    // The exchange empties the id as it reads it, so a later plain close visits nobody. 0 means
    // that no one was chosen.
    if (uint32_t playerId = std::exchange(_visitId, 0)) RoomVisits::Visit(playerId);
}

}  // namespace vyr
