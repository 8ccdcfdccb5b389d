// What the whole game asks of the program around it.
#pragma once
#include "core/common/DateTime.h"
#include "data/enums/CameraLayer.h"
#include "engine/Engine.h"

namespace vyr {
using namespace engine;

class GameManager : public Service {
  public:
    static DateTime ServerTime();  // the device's local time, put right by the server's clock
    static void SetServerTime(DateTime now);
    static bool IsDebug();  // diagnoses are logged

    static uint32_t MyPlayerId();  // the account that has signed in; 0: none
    static void SetMyPlayerId(uint32_t playerId);

    static int GetLayer(CameraLayer layer) { return static_cast<int>(layer); }  // its number in the engine

  private:
    TimeSpan _serverTimeGap;  // from the server's clock to the device's
    uint32_t _myPlayerId = 0;
};

}  // namespace vyr
