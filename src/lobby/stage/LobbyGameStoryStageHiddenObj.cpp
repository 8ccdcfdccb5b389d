/*
 * Draws the card of an act's hidden stage, either closed or open, with the stars earned in the act
 * as progress. Set refreshes it all in a fixed order: the stage first, then the progress, then the
 * open state, which reads the stage back through StageInfo(). Selection and clicks afterwards
 * depend on whether the card is open.
 */
#include "lobby/stage/LobbyGameStoryStageHiddenObj.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/StageInstances.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StageInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "lobby/stage/StoryActs.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::LobbyGameStoryStageHiddenObj)

namespace vyr {

static int32_t StarsOf(int32_t stageClassId) {
    const auto* clear = MyPlayer()->StageClearList.Find(stageClassId);
    return clear ? static_cast<int32_t>((*clear)->ClearStar.Get()) : 0;
}

void LobbyGameStoryStageHiddenObj::Init(Action clickAction) { _clickAction = std::move(clickAction); }

void LobbyGameStoryStageHiddenObj::Set(const ActInfo& act) {
    const vyr::StageInfo* stage = StoryActs::HiddenStage(act);
    SetActive(stage != nullptr);
    // An act without a hidden stage leaves the card off and its old content untouched.
    if (!stage) return;
    SetStage(*stage, LanguageManager::GetText(LanguageKey::HiddenStage),
             LanguageManager::GetTypeText(LanguageType::StageName, stage->ClassId));
    ShowProgress(act);
    SetOpen(StageClearInstance::IsOpenedHiddenStage(MyPlayer()->StageClearList, act.ClassId));
}

void LobbyGameStoryStageHiddenObj::ShowProgress(const ActInfo& act) {
    int32_t earned = 0, possible = 0;
    for (const vyr::StageInfo* stage : StoryActs::StagesWithStars(act)) {
        // Each stage counts for three stars, cleared or not. Ten stages with 24 stars earned show
        // 24/30 and fill the bar to 0.8; with no stages the bar stays at 0 instead of dividing by
        // zero.
        possible += 3;
        if (const auto* clear = MyPlayer()->StageClearList.Find(stage->ClassId))
            earned += (*clear)->GetStartCount();
    }
    progressLabel->SetText(
        FormatText("{0} {1}/{2}", LanguageManager::GetText(LanguageKey::Progress), earned, possible));
    openProgress->SetValue(possible ? float(earned) / float(possible) : 0);
}

void LobbyGameStoryStageHiddenObj::SetOpen(bool isOpen) {
    ShowOpen(isOpen);
    ShowStars(StarsOf(StageInfo()->ClassId));
    SetLook(isOpen ? Look::Hidden : Look::Closed);
    ShowProgressPlace(isOpen);
    // Every refresh drops the leader and the selected look, so a selection must be made again
    // after Set, as the story screen does through SelectHidden.
    selectStageUnit->Off();
}

// Below the closed card; above the open one, where its leader stands, until it is cleared.
void LobbyGameStoryStageHiddenObj::ShowProgressPlace(bool isOpen) {
    constexpr float Above = 576;
    Object* progress = openProgressObj;
    // The height is remembered once, and the offset is always added to that. From -200 an open
    // card gives 376 however often this runs; adding to the current height would give 952 the
    // second time.
    if (!_progressHeight) _progressHeight = progress->LocalPosition().y;
    progress->SetActive(!isOpen || StarsOf(StageInfo()->ClassId) == 0);
    progress->SetLocalPosition({progress->LocalPosition().x, *_progressHeight + (isOpen ? Above : 0), 0});
}

void LobbyGameStoryStageHiddenObj::SetSelect(bool isSelect) {
    // A closed card ignores selection and keeps its closed look, so callers may pass any state
    // without checking first.
    if (!IsOpen()) return;
    SetLook(isSelect ? Look::Selected : Look::Hidden);
    selectStageUnit->SetActive(isSelect);
}

void LobbyGameStoryStageHiddenObj::ClickSelf() {
    if (!IsOpen()) return FrontUiManager::ShowToast(LanguageKey::HiddenStageNotOpen);
    if (_clickAction) _clickAction(*StageInfo());
}

}  // namespace vyr
