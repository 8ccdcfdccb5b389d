/*
 * Fills in one row of the stage picker and reports taps on it. Set keeps the stage's ClassId; a
 * tap hands that id to the manager, and RefreshChosen compares the same id with the chosen one to
 * show or hide the marker.
 */
#include "tools/simulation/StageSimulationStageObj.h"

#include "core/common/FormatText.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StageInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "tools/simulation/StageSimulationManager.h"

COMPONENT(vyr::StageSimulationStageObj)

namespace vyr {

void StageSimulationStageObj::Set(const StageInfo& stageInfo, int32_t actNum, int stageNum, bool isHard) {
    // Kept because ClickSelf and RefreshChosen both need it; it is 0 until Set has run.
    _stageClassId = stageInfo.ClassId;
    stageNumLabel->SetText(stageNum == 0 ? FormatText("Act {0} 히든", actNum)
                                         : FormatText("Stage {0}-{1}", actNum, stageNum));
    std::string name = LanguageManager::GetTypeText(LanguageManager::LanguageType::StageName, _stageClassId);
    stageNameLabel->SetText(isHard ? FormatText("(하드) {0}", name) : name);
    stageClassIdLabel->SetText(FormatText("ClassId: {0}", _stageClassId));
}

void StageSimulationStageObj::RefreshChosen(int32_t stageClassId) {
    chosenSprite->SetActive(stageClassId == _stageClassId);
}

void StageSimulationStageObj::ClickSelf() { _manager->ChooseStage(_stageClassId); }

}  // namespace vyr
