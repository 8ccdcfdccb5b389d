// The end of a match: tells the server how it went, takes what it gives, and hands all to the result scene.
#pragma once
#include <functional>

#include "data/enums/ResultCode.h"
#include "engine/Component.h"
#include "net/Listener.h"

namespace vyr {
using namespace engine;

class BattleManager;
class Rewards;
struct Gains;
struct ResponseDailyStageClear;
struct ResponseDayDungeonStageClear;
struct ResponseStageClear;
struct ResponseTournamentMatchClear;

class BattleClearReport : public Component {
  public:
    void Init(BattleManager& manager) { _manager = &manager; }

    void Report();           // by the kind of match; those of the server report themselves
    void ReportForcedWin();  // of a tutorial: with all stars
    // To the result scene. The dialogue comes before its panel; 0: none.
    void ShowResult(const Gains& gains, int32_t showDialogId = 0);
    void RefusedReport(ResultCode code);  // tells why, and goes to the home screen

  private:
    Ref<BattleManager> _manager;
    bool _isForcedWin = false;
};

}  // namespace vyr
