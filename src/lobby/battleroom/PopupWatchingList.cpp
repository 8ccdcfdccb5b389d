/*
 * Lists the watcher seats of the room, one row each, and lets the master kick a watcher or open
 * and close a seat. InitDetail wires the rows, SetDetail stores the caller's kick callback and
 * fills the list from the start, and a later Refresh only sets the count again. A row reads its
 * seat from BattleRoomOrders whenever it is set, and keeps the index but not the seat.
 */
#include "lobby/battleroom/PopupWatchingList.h"

#include "client/records/ClientBattleRoomInstance.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/battleroom/BattleRoomOrders.h"
#include "ui/icon/CommonLeaderIcon.h"
#include "ui/pieces/RowList.h"

COMPONENT(vyr::PopupWatchingList)
COMPONENT(vyr::PopupWatchingListObj)

namespace vyr {

// ---- a seat ----

void PopupWatchingListObj::Init(std::function<void(RoomPlayerType, int32_t)> kickAction) {
    _kickAction = std::move(kickAction);
    _leaderIcon = MakeIcon<CommonLeaderIcon>(leaderIconObj, 10, 0.36f);
}

void PopupWatchingListObj::Set(int32_t index) {
    _index = index;
    // Seats count from 0, the label from 1: index 4 reads 5.
    numberLabel->SetText(std::to_string(index + 1));
    auto seat = BattleRoomOrders::SeatAt(RoomPlayerType::Watcher, index);
    if (!seat) return;
    bool isTaken = seat->Player != nullptr, isMaster = BattleRoomOrders::IsMaster(),
         isOpen = seat->IsOpenedSlot;
    playerObj->SetActive(isTaken);
    stateLabel->SetActive(!isTaken);
    kickButton->SetActive(isTaken && isMaster && !IsMe(*seat));
    // The master gets no lock button on a seat he sits on himself.
    stateChangeButton->SetActive(isMaster && !IsMe(*seat));
    stateChangeButton->GetComponent<Sprite>()->SetName(isOpen ? "kit/button:sky lock-open/F33F"
                                                              : "kit/button:grey lock/F33E");
    if (isTaken) {
        ShowPlayer(*seat);
        _leaderIcon->Set(seat->Player->LeaderUnitClassId, 0);
    } else {
        _ground->SetName(isOpen ? "kit/row" : "kit/row:off");
        masterSprite->Off();
        stateLabel->SetText(
            LanguageManager::GetText(isOpen ? LanguageKey::WatcherWait : LanguageKey::WatcherLock));
    }
    // Comes last, because which parts are shown changes with the seat.
    LayOutAgain(*GetObject());
}

void PopupWatchingListObj::ClickStateChangeBtn() {
    // Sends the opposite of what the seat is at the click; the row changes only when it is set
    // again.
    if (auto seat = BattleRoomOrders::SeatAt(RoomPlayerType::Watcher, _index))
        BattleRoomOrders::SetOpen(_index, !seat->IsOpenedSlot);
}

// ---- all of them ----

void PopupWatchingList::InitDetail() {
    watcherList->dragPanel->Init<PopupWatchingListObj>(
        [this](int, PopupWatchingListObj& row) {
            // Looks up _values at the click, so the callback of the latest SetDetail is the one
            // called.
            row.Init([this](RoomPlayerType type, int32_t index) { _values.kick(type, index); });
        },
        [](int index, PopupWatchingListObj& row) { row.Set(index); });
}

void PopupWatchingList::SetDetail(const Values& values) {
    _values = values;
    Show(true);
}

void PopupWatchingList::Show(bool isFromStart) {
    watcherList->SetCount(BattleRoomOrders::Room().WatcherPlayers.Count(), isFromStart);
}

}  // namespace vyr
