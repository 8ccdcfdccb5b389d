// The way through a won stage: its stars, its rewards, what the squad has gained, and on to the next stage.
#pragma once
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class BattleResultType;
class BattleResultTypeStageWinResult;
class BattleResultTypeStageWinStar;
class FallingPaper;

class BattleResultTypeStageWin : public Component {
  public:
    void Show(BattleResultType& manager);
    void Next();          // the next view, or the way out
    bool IsBusy() const;  // the back key would miss something

  private:
    void ShowNext(int step);

    Ref<BattleResultType> _manager;
    int _resultStep = 0;

    Child<FallingPaper> NAMED(paper);
    Child<BattleResultTypeStageWinStar> NAMED(stageWinStar, StartsOff);
    Child<BattleResultTypeStageWinResult> NAMED(stageWinResult, StartsOff);
};

}  // namespace vyr
