// The second half of a won stage: below the stage's name and stars first the rewards, then the squad's gains.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class BattleResultType;
class BattleResultTypeRecord;
class BattleResultTypeStageWinResultReward;
class BattleResultTypeStageWinResultUnit;

class BattleResultTypeStageWinResult : public Component {
  public:
    void ShowReward(BattleResultType& manager, std::function<void()> nextAction);
    void ShowUnits();
    bool IsBusy() const;

  private:
    void SetStage();
    void ShowStatistics();
    void HideStatistics();

    Ref<BattleResultType> _manager;
    std::function<void()> _nextAction;

    Child<BattleResultTypeStageWinResultReward> NAMED(resultReward, StartsOff);
    Child<BattleResultTypeStageWinResultUnit> NAMED(resultUnit, StartsOff);
    Child<BattleResultTypeRecord> NAMED(resultRecord, StartsOff);
    Child<Object> NAMED(clearObj);
    Child<Sprite> NAMED(stageClearLabelSprite, Inside(clearObj));
    Child<Label> NAMED(stageNameLabel, Inside(clearObj));
    Child<Sprite> NAMED(cupSprite, Inside(clearObj));  // where there are no stars
    Child<Object> NAMED(starObj, Inside(clearObj));
    Children<Sprite> NAMED(clearStars, 3, Inside(starObj));
};

}  // namespace vyr
