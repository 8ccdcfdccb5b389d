// Which match is played, and how it was entered. Lobby screens start matches here; the loading screen, the
// match and its result read what stands here.
//
//   BattleEntry::Now().StartBattle({.BattleType = BattleType::Story, .StageClassId = 110101, .IsRecord =
//   true});
//
// From below the match's folder the same is asked of BattleStartPort (app/ports/BattlePort.h).
#pragma once
#include <memory>
#include <vector>

#include "core/common/DateTime.h"
#include "engine/Engine.h"
#include "ui/ports/BattlePort.h"

namespace vyr {

class VyrBattleNotice;

class BattleEntry : public engine::Service, public BattleStartPort, public BattleStart {
  public:
    using Notices = std::vector<std::shared_ptr<const VyrBattleNotice>>;

    BattleEntry() { Open(); }
    static BattleEntry& Now() { return engine::Engine::Get<BattleEntry>(); }

    // Goes to the loading screen; matches that count for a season ask for the present one first.
    void StartBattle(const BattleStart& start) override;
    // Plays these notices. A broadcast began at that time of the server, and is joined where it stands now.
    void StartReplay(DateTime startTime, vyr::BattleType battleType, int32_t stageClassId, Notices notices);
    void StartVirtualReplay(DateTime startTime, Notices notices);  // on top of the screen that is open

    uint32_t SeasonId = 0;      // of the ranking; 0: it counts for none
    uint32_t ConnectionId = 0;  // by which the server knows of it
    bool IsReplayMode = false;
    bool IsOnTop = false;  // its end leads back to the screen below
    DateTime ReplayStartTime;  // as the steady time counts it
    void CatchUpReplay();      // a broadcast went on while this device slept
    Notices ReplayNotices;

    // A lost connection is restored with the match in mind, from its start until the result shows.
    bool IsRequestBattleReconnect() const override { return _isRequestBattleReconnect; }
    void ResetRequestBattleReconnect() { _isRequestBattleReconnect = false; }

    // ---- The loading screen and the match tell each other how far they are ----

    float InitProgress = 0;              // of the match's set-up, up to 1
    bool IsShowLoadingStart = false;     // the loading screen is done: the match may show itself
    bool IsShowLoadingComplete = false;  // the match covers the screen: the loading screen may go
    void StartInit();
    void ShowLoadingStart();

  private:
    void SetReplay(DateTime startTime, vyr::BattleType battleType, int32_t stageClassId, Notices notices);

    DateTime _replayStartDate;  // by the clock
    bool _isRequestBattleReconnect = false;
};

}  // namespace vyr
