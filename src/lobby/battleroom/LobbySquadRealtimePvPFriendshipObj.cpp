/*
 * Draws one player seat of the friends' room from the state in BattleRoomOrders. Init stores the
 * seat's index and the two callbacks; after that Refresh looks the seat up anew and shows either
 * its player with the ready state or, through ShowEmpty, a free place. Clicks only go out through
 * the callbacks.
 */
#include "lobby/battleroom/LobbySquadRealtimePvPFriendshipObj.h"

#include "client/records/ClientBattleRoomInstance.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "lobby/battleroom/BattleRoomOrders.h"
#include "lobby/battleroom/LeaderFigure.h"

COMPONENT(vyr::LobbySquadRealtimePvPFriendshipObj)

namespace vyr {

void LobbySquadRealtimePvPFriendshipObj::Init(int32_t index,
                                              std::function<void(RoomPlayerType, int32_t)> kickAction,
                                              std::function<void(int32_t)> joinAction) {
    _index = index;
    _kickAction = std::move(kickAction);
    _joinAction = std::move(joinAction);
}

void LobbySquadRealtimePvPFriendshipObj::Refresh() {
    auto seat = BattleRoomOrders::SeatAt(RoomPlayerType::Player, _index);
    bool isTaken = seat && seat->Player;
    playerObj->SetActive(isTaken);
    // An empty seat passes 0 for both ids, so that the figure is set anew after a player has gone.
    leader->Set(isTaken ? seat->Player->LeaderUnitClassId : 0,
                TeamColors::ShirtOfLeader(isTaken ? seat->Player->Id : 0));
    // isTaken stands first because the seat may be null, and IsMe needs one.
    kickButton->SetActive(isTaken && !IsMe(*seat) && BattleRoomOrders::IsMaster());
    if (!isTaken) return ShowEmpty();
    joinButton->Off();
    ShowPlayer(*seat);
    seat->IsReady ? ShowState("kit/bar:mint", LanguageKey::ReadyComplete)
                  : ShowState("kit/bar:coral", LanguageKey::ReadyWait);
}

void LobbySquadRealtimePvPFriendshipObj::ShowState(const char* ground, LanguageKey text) {
    stateSprite->On();
    stateSprite->SetName(ground);
    stateLabel->SetText(LanguageManager::GetText(text));
}

// Who watches can take it.
void LobbySquadRealtimePvPFriendshipObj::ShowEmpty() {
    auto mine = BattleRoomOrders::MySeat();
    bool isWatching =
        mine && BattleRoomOrders::Room().GetPlayerType(mine->Player->Id) == RoomPlayerType::Watcher;
    _ground->SetName("kit/row");
    masterSprite->Off();
    joinButton->SetActive(isWatching);
    ShowState("kit/bar:grey", LanguageKey::Wait);
    stateLabel->SetText(LanguageManager::GetText(LanguageKey::Wait) + "...");
    // Must follow ShowState, which turns the sprite on; for a watcher the join button is shown
    // instead.
    if (isWatching) stateSprite->Off();
}

}  // namespace vyr
