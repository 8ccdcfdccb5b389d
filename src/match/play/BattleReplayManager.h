// The replays of the player's own matches, kept on this device.
#pragma once
#include "app/ports/BattlePort.h"
#include "match/play/BattleEntry.h"

namespace vyr {

class BattleReplayManager : public BattleReplayPort {
  public:
    static void SaveReplay(BattleType battleType, int32_t stageClassId, const BattleEntry::Notices& notices) {
    }
};

}  // namespace vyr
