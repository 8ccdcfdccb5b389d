// The room in which friends meet for a match, on the squad screen: two seats, those who watch, and the way to
// the own squad and back.
#pragma once
#include "data/enums/GameEnums.h"
#include "data/enums/ResultCode.h"
#include "lobby/squad/SquadPanel.h"
#include "net/Listener.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class LobbySquadRealtimePvPFriendshipObj;

// Begin runs first, and RoomInit makes the panel visible; room changes reach it only after that,
// through the callbacks set in Listen.
class LobbySquadRealtimePvPFriendship : public SquadPanel {
  public:
    void Begin() override;
    void OnDestroy() override;
    void Return() override;
    bool Leave() override;

  private:
    void FindChannel(bool isLoggedIn);
    void RoomInit();
    void Listen();
    void Refresh();
    void RefreshWatchers(RoomPlayerType mine);
    void RefreshButtons(RoomPlayerType mine);
    void RoomError(ResultCode code);

    void ClickReadyBtn();
    void ClickStartBtn();
    void ClickTeamSettingBtn();
    void ReadyCancelShowUnitInven();
    void ShowUnitInven();
    void ClickInvenBackBtn();
    void ShowFriendship();

    void ClickWatcherJoinBtn();
    void ClickPlayerJoinBtn(int32_t index);
    // Serves both kinds of seat: the player seats pass their own type, and so do the rows of
    // PopupWatchingList.
    void ClickKick(RoomPlayerType type, int32_t index);
    void ClickWatcherListBtn();
    void ClickChatBtn();

    void LeaveChat();
    void LeaveRoom();
    void BattleStart();

    // Set in Leave and not cleared again by this class. It tells a wish to go from being sent
    // away, which decides about the popup, the meaning of an error and the order in OnDestroy.
    bool _isSelfLeave = false;
    // Empty until RoomInit has run, which Return uses as its sign that the room was set up.
    ListenerHandle _errors;

    Click NAMED(chatButton, &LobbySquadRealtimePvPFriendship::ClickChatBtn);
    Child<Object> NAMED(codeObj);
    Children<Sprite> NAMED(codeObjs, 6, Inside(codeObj));
    // One label a character; of a code longer than six only the first six are shown.
    Children<Label> NAMED(roomCodeLabels, 6, Inside(codeObjs));
    // The position in this list is the seat's index in the orders.
    Children<LobbySquadRealtimePvPFriendshipObj> NAMED(friendObj, 2);

    Child<Sprite> NAMED(watcherObj);
    Child<Label> NAMED(watcherLabel, Inside(watcherObj));
    Click NAMED(watcherListButton, &LobbySquadRealtimePvPFriendship::ClickWatcherListBtn, Inside(watcherObj));
    Click NAMED(watcherJoinButton, &LobbySquadRealtimePvPFriendship::ClickWatcherJoinBtn, Inside(watcherObj));

    Child<Object> NAMED(buttonObj);
    Click NAMED(teamSettingButton, &LobbySquadRealtimePvPFriendship::ClickTeamSettingBtn, Inside(buttonObj));
    Click NAMED(readyButton, &LobbySquadRealtimePvPFriendship::ClickReadyBtn, Inside(buttonObj));
    Child<Label> NAMED(readyLabel, Inside(readyButton));
    Click NAMED(startButton, &LobbySquadRealtimePvPFriendship::ClickStartBtn, Inside(buttonObj));
    Child<Label> NAMED(startLabel, Inside(startButton));
};

}  // namespace vyr
