/*
 * Shows whose room it is and lets the player like it, visit another or hide the buttons. Init
 * reads the owner and the last like from the answer. FindLikeLock is the one place that decides
 * whether a like is possible: the button's look and the click both ask it, so they can't disagree.
 * Hiding and showing go through SetOnlyShow, which also has the lobby's menu and back button
 * follow, by way of the manager.
 */
#include "lobby/myroom/visit/LobbyFriendRoomUi.h"

#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/Gains.h"
#include "client/MyPlayer.h"
#include "client/rules/TextChecks.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/PlayerDailyInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/MyRoomInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "lobby/myroom/RoomTouch.h"
#include "lobby/myroom/visit/LobbyFriendRoomManager.h"
#include "lobby/shell/LobbyManager.h"
#include "net/packets/MyRoomPackets.h"
#include "net/web/MyRoomMessages.h"
#include "ui/ShowProfile.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonLeaderIcon.h"
#include "ui/pieces/PickButton.h"

COMPONENT(vyr::LobbyFriendRoomUi)

namespace vyr {

void LobbyFriendRoomUi::Init(LobbyFriendRoomManager& manager,
                             std::shared_ptr<const WebResponseMyRoomGetFriendInfo> room) {
    _manager = &manager;
    if (room->MyRoomGiveLike) _likeDate = room->MyRoomGiveLike->LikeDate;
    uint32_t likes = room->MyRoomProperty ? room->MyRoomProperty->SumLikeCnt : 0;
    totalLikeCountLabel->SetText(FormatText("{0:n0}", likes));
    if (const auto& owner = room->TargetPlayer) {
        _playerId = owner->Id;
        playerNameLabel->SetText(TextChecks::GetPlainName(owner->Name.OrEmpty()));
        MakeIcon<CommonLeaderIcon>(leaderIconObj, 5, 0.45f)->Set(owner->LeaderUnitClassId, 0);
    }
    // An id of 0 means the answer named no owner: the profile gives way to the note that the room
    // is closed.
    profileBtn->SetActive(_playerId != 0);
    closedObj->SetActive(_playerId == 0);
    likeBtn->Init(0, [this](int) { ClickLikeBtn(); });
    RefreshLikeBtn();
}

// ---- likes ----

LobbyFriendRoomUi::LockLikeType LobbyFriendRoomUi::FindLikeLock() const {
    // The order decides which reason is told when several hold. A player without an open room who
    // has also used up the likes hears about the room first.
    if (_playerId == 0) return LockLikeType::Nobody;
    if (!MyPlayer()->IsExistOpenRoom()) return LockLikeType::NotOpenRoom;
    // Whole days are compared, not hours: a like given at 23:50 no longer locks at 00:05 of the
    // next day.
    if (_likeDate.Date() >= InfoManager::Now().Date()) return LockLikeType::Already;
    // With a limit of 5, a player who has given 4 may give one more, and at 5 the answer is Count.
    bool hasLikes = MyPlayer()->DailyProperty->LikeTryCnt < InfoManager::MyRoomInfo().MaxLikeTryCnt;
    return hasLikes ? LockLikeType::None : LockLikeType::Count;
}

void LobbyFriendRoomUi::RefreshLikeBtn() {
    int32_t most = InfoManager::MyRoomInfo().MaxLikeTryCnt, given = MyPlayer()->DailyProperty->LikeTryCnt;
    // With 2 of 5 likes given it reads 3/5, what is left and not what is used. Without an open
    // room of one's own it reads -/5.
    todayLikeCountLabel->SetText(MyPlayer()->IsExistOpenRoom() ? FormatText("{0}/{1}", most - given, most)
                                                               : FormatText("-/{0}", most));
    bool isLocked = FindLikeLock() != LockLikeType::None;
    // A locked button only looks different. It still takes clicks, so that ClickLikeBtn can tell
    // the reason.
    likeBtn->SetStyle(isLocked ? "grey big button" : "main big button");
    likeBtn->Set(LanguageManager::GetText(LanguageKey::MyRoomLike),
                 isLocked ? "kit/icon lock/F33E" : "kit/icon heart/F2D1");
}

void LobbyFriendRoomUi::ClickLikeBtn() {
    // The lock is found anew at the click, as the day or the count may have changed since the
    // button was drawn.
    switch (FindLikeLock()) {
        case LockLikeType::Count: return FrontUiManager::ShowToast(LanguageKey::LikeCountLack);
        case LockLikeType::Already: return FrontUiManager::ShowToast(LanguageKey::LikeAlready);
        case LockLikeType::NotOpenRoom:
            return FrontUiManager::ShowToast(LanguageManager::GetText(
                LanguageKey::LikeNotOpenMyRoom, InfoManager::MyRoomInfo().NeedPlayerLevel));
        case LockLikeType::Nobody: return FrontUiManager::ShowToast(LanguageKey::RoomNotOpenPlayerLock);
        case LockLikeType::None: break;
    }
    RequestMyRoomGiveLike order;
    order.PlayerId = _playerId;
    Ask(this, order, &LobbyFriendRoomUi::ResultLike);
}

void LobbyFriendRoomUi::ResultLike(const ResponseMyRoomGiveLike& answer, const Gains& gains) {
    // The date has to be set before RefreshLikeBtn, which then finds Already and turns the button
    // grey.
    _likeDate = InfoManager::Now();
    totalLikeCountLabel->SetText(FormatText("{0:n0}", answer.TargetSumLikeCnt));
    RefreshLikeBtn();
    FrontUiManager::ShowCommonReward(gains);
}

void LobbyFriendRoomUi::ClickProfileBtn() { ShowProfile(_playerId); }

// ---- the room alone ----

void LobbyFriendRoomUi::SetOnlyShow(bool isOnlyShow) {
    // Set before ShowSurroundings, because the manager's ShowLobbyMenuType reads this flag to
    // choose the containers.
    _isOnlyShow = isOnlyShow;
    normalObj->SetActive(!isOnlyShow);
    ShowSurroundings();
}

void LobbyFriendRoomUi::ShowSurroundings() {
    LobbyManager& lobby = *LobbyManager::GetInstance();
    lobby.ShowContainer(_manager->ShowLobbyMenuType());
    _isOnlyShow ? lobby.HideBackBtn() : lobby.ShowBackBtn();
}

// A tap brings the buttons back.
void LobbyFriendRoomUi::TouchCheck(int touchId) {
    // A new touch ends the check of the one before, so that at most one runs. With the buttons in
    // view none is started.
    _coTouchCheck.Stop();
    if (_isOnlyShow) StartRoutine(_coTouchCheck, CoRoomTouch(touchId, [this] { ShowNormal(); }));
}

}  // namespace vyr
