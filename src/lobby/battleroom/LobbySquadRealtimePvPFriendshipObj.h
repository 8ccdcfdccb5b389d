// A seat of those who play: who sits there, and whether he is ready.
#pragma once
#include <functional>

#include "data/enums/GameEnums.h"
#include "lobby/battleroom/BattleRoomPlayerObj.h"

namespace vyr {

class LeaderFigure;
enum class LanguageKey : int32_t;

class LobbySquadRealtimePvPFriendshipObj : public BattleRoomPlayerObj {
  public:
    // Must come before any click: until then both callbacks are empty, and calling an empty
    // std::function throws.
    void Init(int32_t index, std::function<void(RoomPlayerType, int32_t)> kickAction,
              std::function<void(int32_t)> joinAction);
    void Refresh();

  private:
    void ShowState(const char* ground, LanguageKey text);
    void ShowEmpty();
    // The type is fixed because the callback is shared with the seats of the watchers.
    void ClickKickBtn() { _kickAction(RoomPlayerType::Player, _index); }
    void ClickJoinBtn() { _joinAction(_index); }

    // Position among the player seats, counted from 0; both callbacks hand it back.
    int32_t _index = 0;
    std::function<void(RoomPlayerType, int32_t)> _kickAction;
    std::function<void(int32_t)> _joinAction;

    Child<LeaderFigure> NAMED(leader);
    Child<Sprite> NAMED(stateSprite);
    Child<Label> NAMED(stateLabel, Inside(stateSprite));
    Click NAMED(joinButton, &LobbySquadRealtimePvPFriendshipObj::ClickJoinBtn);
    Click NAMED(kickButton, &LobbySquadRealtimePvPFriendshipObj::ClickKickBtn);
};

}  // namespace vyr
