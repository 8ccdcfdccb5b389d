/*
 * Lets the player try a coach's level and rank. SetDetail copies the caller's values into _values
 * and sets the choosers; each change is read back into _values, from which the stars, the text and
 * the gauge are drawn. CloseDetail passes the last choice to the caller's callback.
 */
#include "lobby/character/book/PopupCoachCustomStat.h"

#include "data/records/CoachInstance.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/ConstantInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/squad/CoachBuffText.h"
#include "ui/pieces/CountChooser.h"

COMPONENT(vyr::PopupCoachCustomStat)

namespace vyr {

void PopupCoachCustomStat::InitDetail() {
    _overallGauge.Init(this, overallProgressSprite, overallLabel);
    levelChooser->Changed.Add(this, &PopupCoachCustomStat::ChooseValues);
    rankChooser->Changed.Add(this, &PopupCoachCustomStat::ChooseValues);
}

void PopupCoachCustomStat::SetDetail(const Values& values) {
    _values = values;
    if (!_values.coach) return;
    levelChooser->Set(_values.level, ConstantInfo::Coach.MaxLevel, 1);
    rankChooser->Set(_values.rank, ConstantInfo::Coach.MaxRank, 1);
    RefreshStat();
}

void PopupCoachCustomStat::ShowDetail() { ShowOverall(); }

void PopupCoachCustomStat::CloseDetail() {
    // The callback is emptied before it is called, so a second close, even from within it, reports
    // nothing.
    if (auto closed = std::exchange(_values.closed, nullptr)) closed(_values.level, _values.rank);
}

void PopupCoachCustomStat::ChooseValues() {
    _values.level = levelChooser->Count();
    _values.rank = rankChooser->Count();
    RefreshStat();
    ShowOverall();
}

// Reads the coach without a check, so values with a coach must have been set before. At rank 3 the
// sprites 0, 1 and 2 are on and the rest are off.
void PopupCoachCustomStat::RefreshStat() {
    for (int i = 0; i < rankSprites.Count(); i++) rankSprites[i].SetActive(i < _values.rank);
    LayOutAgain(*rankStarObj);
    detailLabel->SetText(CoachBuffLines(*_values.coach, _values.level, _values.rank));
}

void PopupCoachCustomStat::ShowOverall() {
    if (!_values.coach) return;
    int32_t overall = CoachInstance::GetOverall(_values.coach->ClassId, _values.level, _values.rank);
    // The gauge starts from the overall shown last, which SetDetail doesn't reset.
    _overallGauge.Set(std::exchange(_shownOverall, overall), overall, OverallGauge::Type::Coach);
}

}  // namespace vyr
