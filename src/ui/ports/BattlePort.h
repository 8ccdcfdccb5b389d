// Matches, from their start to their result.
#pragma once
#include <functional>

#include "data/enums/GameEnums.h"
#include "ui/ports/Port.h"

namespace vyr {

// What a match is played for, and how.
struct BattleStart {
    vyr::BattleType BattleType{};
    int32_t StageClassId = 0;
    uint32_t ActEventId = 0;
    uint32_t EventStageId = 0;
    int32_t DayDungeonId = 0;
    bool IsOnlineMode = false;         // the server reckons
    bool IsBattleLogin = false;        // it runs already
    bool IsRecord = false;             // a replay is kept
    bool IsSetPacketListener = false;  // the server speaks in between
    bool IsCheatBattle = false;
};

// Open from the program's start on: it also begins matches.
class BattleStartPort : public Port<BattleStartPort> {
  public:
    virtual void StartBattle(const BattleStart& start) { LogMissing("The match"); }
    // The connection was lost in a match that waits for its player.
    virtual bool IsRequestBattleReconnect() const { return false; }
};

// The match that is on the court.
class BattlePort : public Port<BattlePort> {
  public:
    virtual void Clear() {}        // forgets it: its scene goes
    virtual void DestroySelf() {}  // removes it at once
};

class BattleResultPort : public Port<BattleResultPort> {
  public:
    virtual void Clear() {}
    virtual bool CanResultFinish() const { return false; }
};

// The popup of a run that plays a stage again and again. Results open it by PopupType::StageAutoStart with the
// match that was played (a BattleStart is its Values), and then let it count down to the next one.
class StageAutoStartPort : public Port<StageAutoStartPort> {
  public:
    virtual void StartTimer(std::function<void()> restart) { LogMissing("The run through a stage"); }
};

class BattleReplayPort : public Port<BattleReplayPort> {
  public:
    // The replays of this player, kept below that folder.
    virtual void Init(const std::string& folder, const std::string& playerId) {
        LogMissing("The list of replays");
    }
    virtual void DestroySelf() {}

    // Makes sure that the broadcast's schedule is that of today.
    virtual void CurrentOnAirCheck(std::function<void(bool isSuccess)> end) {
        LogMissing("The broadcast");
        end(true);
    }
    // And its records and results, too.
    CLASS_ENUM(OnAirState, int32_t, Ready, Failed, WrongTime)
    virtual void CheckOnAir(std::function<void(OnAirState)> end) {
        LogMissing("The broadcast");
        end(OnAirState::Ready);
    }
};

}  // namespace vyr
