// A stage to choose from. A tap writes its id into the tool's input.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class StageInfo;
class StageSimulationManager;

class StageSimulationStageObj : public Component {
  public:
    // Its number in the act, from 1; 0: the hidden one.
    void Set(const StageInfo& stageInfo, int32_t actNum, int stageNum, bool isHard);
    void RefreshChosen(int32_t stageClassId);

  private:
    void ClickSelf();

    int32_t _stageClassId = 0;

    Link<StageSimulationManager> NAMED(_manager);
    Click NAMED(stageButton, &StageSimulationStageObj::ClickSelf);
    Child<Sprite> NAMED(chosenSprite, StartsOff);
    Child<Label> NAMED(stageNumLabel);
    Child<Label> NAMED(stageNameLabel);
    Child<Label> NAMED(stageClassIdLabel);
};

}  // namespace vyr
