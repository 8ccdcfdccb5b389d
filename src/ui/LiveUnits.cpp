/*
 * Runs two checks one after the other and then calls end; MyPlayer is looked up only once the
 * first has answered.
 */
#include "ui/LiveUnits.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientVyrTvUnitStatInstance.h"
#include "ui/ports/BattlePort.h"

namespace vyr {

void RefreshLiveUnits(std::function<void(bool isSignedIn)> end) {
    BattleReplayPort::Get().CurrentOnAirCheck([end = std::move(end)](bool) {
        MyPlayer() ? MyPlayer()->VyrTvUnitStat->RefreshCheck([end] { end(true); }) : end(false);
    });
}

}  // namespace vyr
