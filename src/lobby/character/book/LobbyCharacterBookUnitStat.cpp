/*
 * Shows a unit's facts and the strength it would have with the growth held in _preview. Init
 * starts that preview from the player's own unit, and the popup hands back a changed one through
 * CloseCustomPopup. Each change is drawn by StatRefresh, which restarts one routine: texts and
 * icon come first, the stat rows and the gauge once the manager's timeline has ended. Init must
 * run before StatRefresh, since the routine reads both the manager and the preview.
 */
#include "lobby/character/book/LobbyCharacterBookUnitStat.h"

#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "lobby/character/book/LobbyCharacterBookManager.h"
#include "lobby/character/book/PopupCustomStat.h"
#include "lobby/character/popups/StatSheet.h"
#include "lobby/character/popups/UnitFacts.h"
#include "ui/icon/CommonUnitIcon.h"
#include "ui/popup/PopupManager.h"
#include "ui/stat/CommonStatObj2.h"

COMPONENT(vyr::LobbyCharacterBookUnitStat)

namespace vyr {

void LobbyCharacterBookUnitStat::Init(LobbyCharacterBookManager* manager, const UnitInfo& unit) {
    constexpr float TweenSeconds = 0.25f;
    _manager = manager;
    _preview = UnitPreview::Of(unit);
    _icon = MakeIcon<CommonUnitIcon>(iconObj, 30, 0.72f, false);
    _icon->nameLabel->Off();
    facts->Set(unit, unit.ModelIds[0]);
    jpnNameLabel->SetText(unit.JpnName);
    // Needs facts->Set to have run, for it compares with the name shown there. The extra label
    // appears only in Japanese, and only if it would say something different.
    jpnNameLabel->SetActive(LanguageManager::Code() == LanguageCode::Jpn &&
                            unit.JpnName != facts->nameLabel->GetText());
    _overallGauge.Init(this, overallProgressSprite, overallLabel);
    _overallGauge.Set(0, 0, OverallGauge::Type::Unit);
    // An empty sheet makes the rows before there are values, so that the loop below has rows to
    // set up.
    StatSheet().ShowStats(_statObjs, *statPattern, false);
    for (int i = 0; i < _statObjs.Count(); i++) _statObjs[i].Init(30, TweenSeconds);
}

void LobbyCharacterBookUnitStat::StatRefresh() {
    // A routine still waiting for the timeline holds a sheet of the older preview, so it is
    // stopped before it can draw that over the new one.
    _coStatRefresh.Stop();
    StartRoutine(_coStatRefresh, CoStatRefresh());
}

void LobbyCharacterBookUnitStat::ShowGrowth() {
    const ExpTableInfo& levels = *InfoManager::ExpTableInfos().At(ConstantInfo::Unit.ExpTableId);
    // The icon takes experience, not a level, so the level is turned into the total that reaches
    // it. It also gets tier 1 for a preview at tier 0, while the text below shows "-".
    _icon->Set(_preview.Unit, levels.LevelToTotalExp(_preview.Level), _preview.Rank, _preview.IconTier());
    _icon->SetShowPieceProgressObj(false);
    std::string tier = _preview.Tier > 0 ? std::to_string(_preview.Tier) : "-";
    std::string text = LanguageManager::GetText(LanguageKey::CollectionLevelText, _preview.Level) + "  " +
                       LanguageManager::GetText(LanguageKey::CollectionEquipTierText, tier) + "  " +
                       LanguageManager::GetText(LanguageKey::CollectionRankText, _preview.Rank);
    // Live level 0 is still shown; only -1, a unit outside that league, leaves the text out.
    if (_preview.Live >= 0)
        text += "  " + LanguageManager::GetText(LanguageKey::CollectionLiveText, _preview.Live);
    currentStatLabel->SetText(text);
}

Routine LobbyCharacterBookUnitStat::CoStatRefresh() {
    ShowGrowth();
    StatSheet sheet = StatSheet::Of(*_preview.Unit, _preview.Growth());
    atkLabel->SetText(LanguageManager::GetText(LanguageKey::StatAttack) + " " + sheet.Attack.ToText());
    defLabel->SetText(LanguageManager::GetText(LanguageKey::StatDefence) + " " + sheet.Defence.ToText());
    while (!_manager->IsTimelineEnd()) co_await NextFrame();
    sheet.ShowStats(_statObjs, *statPattern, true);
    int32_t overall = _preview.Overall();
    // The exchange stores the new value and passes the old one as the start. With made-up numbers,
    // the first refresh goes from 0 to 500, and the next from 500 to 620.
    _overallGauge.Set(std::exchange(_shownOverall, overall), overall, OverallGauge::Type::Unit);
}

void LobbyCharacterBookUnitStat::ClickPreviewBtn() {
    PopupManager::Show<PopupCustomStat>(
        {.preview = _preview, .closed = Bound(this, &LobbyCharacterBookUnitStat::CloseCustomPopup)});
}

void LobbyCharacterBookUnitStat::CloseCustomPopup(const UnitPreview& preview) {
    // Copied, since the reference points into the popup's own values.
    _preview = preview;
    StatRefresh();
}

}  // namespace vyr
