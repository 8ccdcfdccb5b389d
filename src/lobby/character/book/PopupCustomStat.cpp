/*
 * Lets the player try out a unit's growth and see its stats change. SetDetail copies the caller's
 * preview and sets the choosers from it; ChooseValues writes them back into that copy and redraws.
 * The stats are drawn by RefreshStat and the gauge by ShowOverall, which is left to ShowDetail
 * when the popup opens. The caller's own preview stays as it was until CloseDetail hands over the
 * result.
 */
#include "lobby/character/book/PopupCustomStat.h"

#include "client/rules/EquipmentRules.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/character/popups/StatSheet.h"
#include "ui/pieces/CountChooser.h"
#include "ui/stat/CommonStatObj2.h"

COMPONENT(vyr::PopupCustomStat)

namespace vyr {

void PopupCustomStat::InitDetail() {
    constexpr float TweenSeconds = 0.25f;
    _overallGauge.Init(this, statOverallProgressSprite, statOverallLabel);
    for (CountChooser* chooser : {levelChooser.Get(), tierChooser.Get(), rankChooser.Get(), liveChooser.Get()})
        chooser->Changed.Add(this, &PopupCustomStat::ChooseValues);
    // The rows must exist before the loop can set them up, so an empty sheet makes them here.
    StatSheet().ShowStats(_statObjs, *statPattern, false);
    for (int i = 0; i < _statObjs.Count(); i++) _statObjs[i].Init(10, TweenSeconds);
}

void PopupCustomStat::SetDetail(const Values& values) {
    _values = values;
    const UnitPreview& preview = _values.preview;
    if (!preview.Unit) return;
    levelChooser->Set(preview.Level, UnitStats::HighestLevel(), 1);
    tierChooser->Set(preview.Tier, UnitPreview::MostTier(), 0);
    rankChooser->Set(preview.Rank, ConstantInfo::Unit.MaxRank, 1);
    // A unit outside the league has -1, which the chooser gets as 0. Its row is then hidden, and
    // the column is laid out again without it.
    liveChooser->Set(std::max(preview.Live, 0), preview.MostLive(), 0);
    liveObj->SetActive(preview.MostLive() > 0);
    LayOutAgain(*chooserColumn);
    RefreshStat();
}

void PopupCustomStat::ShowDetail() { ShowOverall(); }

void PopupCustomStat::CloseDetail() {
    // Taking the callback out first means that one SetDetail leads to one report at most.
    if (auto closed = std::exchange(_values.closed, nullptr)) closed(_values.preview);
}

void PopupCustomStat::ChooseValues() {
    UnitPreview& preview = _values.preview;
    preview.Level = levelChooser->Count();
    preview.Tier = tierChooser->Count();
    preview.Rank = rankChooser->Count();
    // Without this check the chooser's 0 would replace -1, and the album would show a live level
    // for a unit that has none.
    if (preview.MostLive() > 0) preview.Live = liveChooser->Count();
    RefreshStat();
    ShowOverall();
}

void PopupCustomStat::RefreshStat() {
    const UnitPreview& preview = _values.preview;
    tierZeroLabel->SetActive(preview.Tier == 0);
    tierStarGrid->SetActive(preview.Tier > 0);
    std::vector<Sprite*> stars;
    for (Sprite& star : tierStarSprites) stars.push_back(&star);
    // IconTier is at least 1, so at tier 0 the sprites are still set for tier 1, but their grid is
    // off and tierZeroLabel stands in its place.
    EquipmentRules::SetEquipmentTierStarSprites(preview.IconTier(), stars, *tierStarGrid, 1);
    for (int i = 0; i < rankSprites.Count(); i++) rankSprites[i].SetActive(i < preview.Rank);
    LayOutAgain(*rankStarObj);

    StatSheet sheet = StatSheet::Of(*preview.Unit, preview.Growth());
    atkPowerLabel->SetText(sheet.Attack.ToText());
    defPowerLabel->SetText(sheet.Defence.ToText());
    sheet.ShowStats(_statObjs, *statPattern, true);
}

void PopupCustomStat::ShowOverall() {
    // ShowDetail comes here even if SetDetail turned back for want of a unit.
    if (!_values.preview.Unit) return;
    int32_t overall = _values.preview.Overall();
    _overallGauge.Set(std::exchange(_shownOverall, overall), overall, OverallGauge::Type::Unit);
}

}  // namespace vyr
