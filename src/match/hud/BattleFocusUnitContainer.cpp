/*
 * Shows the unit whose card is being chosen and fades it away afterwards. Init makes the icon that
 * Set fills, then Set and Show bring a unit up. StartHide begins CoHide, which waits, fades and
 * lets go of the unit, unless Show stops it in the meantime. A null _unit means that there is
 * nothing to show, and Show, OnStep and RefreshHealth test for it.
 */
#include "match/hud/BattleFocusUnitContainer.h"

#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UiEtcInfo.h"
#include "engine/Clock.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "match/court/BattleUnit.h"
#include "match/hud/BuffIcons.h"
#include "match/play/BattleManager.h"
#include "ui/icon/CommonUnitIcon.h"

COMPONENT(vyr::BattleFocusUnitContainer)

namespace vyr {

void BattleFocusUnitContainer::Init(BattleManager& manager) {
    constexpr int iconDepth = 20;
    _manager = &manager;
    _icon = MakeIcon<CommonUnitIcon>(iconObj, iconDepth, 0.675f, false);
    _icon->SetShowPieceProgressObj(false);
    _icon->nameLabel->Off();
    Hide();
}

void BattleFocusUnitContainer::Set(BattleUnit& unit) {
    constexpr int32_t bestCondition = 4;
    _unit = &unit;
    // Makes the next OnStep rebuild the icons even if the new unit's BuffVersion equals the old
    // one's.
    _buffVersion = -1;
    // A fade that was cut off leaves the alpha low.
    _widget->SetAlpha(1);
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageManager::LanguageType::UnitName, unit.ClassId()));
    int32_t exp = InfoManager::ExpTableInfos().At(ConstantInfo::Unit.ExpTableId)->LevelToTotalExp(unit.Level);
    _icon->Shirt = unit.Shirt;
    _icon->Set(unit.UnitInfo, exp, unit.Rank, unit.Tier);
    // Conditions above 4 share its picture: 6 gives Icon_Condition_4.
    conditionSprite->SetName("Icon_Condition_" +
                             std::to_string(std::min<int32_t>(unit.BuffCondition, bestCondition)));
    RefreshHealth();
}

void BattleFocusUnitContainer::RefreshHealth() {
    if (!_unit) return;
    healthLabel->SetText(FormatText("{0:0}/100", _unit->Health));
    healthBar->SetValue(_unit->Health / 100);
}

void BattleFocusUnitContainer::OnStep() {
    if (_unit && _unit->BuffManager().BuffVersion != _buffVersion) RefreshBuffIcons();
}

void BattleFocusUnitContainer::RefreshBuffIcons() {
    _buffVersion = _unit->BuffManager().BuffVersion;
    PlaceBuffs(ShowBuffIcons(buffPictures, _unit->BuffManager()));
}

// Four are as large as the room beside the portrait allows, more stand in two rows.
void BattleFocusUnitContainer::PlaceBuffs(int count) {
    constexpr int inRow = 4;
    constexpr glm::vec2 first{-1, -50};
    float size = count > inRow ? 36 : 51, step = size + 6;
    for (int i = 0; i < count; i++) {
        buffPictures[i].SetSize(size, size);
        // Two rows lie evenly about y = -50: with five icons the step is 42, so the first row is
        // at -29 and the fifth icon at (-1, -71).
        buffPictures[i].GetObject()->SetLocalPosition(
            {first.x + step * static_cast<float>(i % inRow),
             first.y + (count > inRow ? step / 2 : 0) - step * static_cast<float>(i / inRow), 0});
    }
}

void BattleFocusUnitContainer::Show() {
    if (_manager->IsAuto() || !_unit) return;
    _coHide.Stop();
    On();
}

// For a while, unless the choice is over.
void BattleFocusUnitContainer::Hide() {
    // A running _coHide means that StartHide has ended the choice, so the unit goes; otherwise it
    // is kept and Show can bring it back.
    if (_coHide.IsRunning()) _unit = nullptr;
    Off();
}

void BattleFocusUnitContainer::StartHide() {
    // When already hidden there is nothing to fade, so the unit is dropped and no routine starts.
    if (!IsActive()) _unit = nullptr;
    _coHide.Stop();
    if (_unit) StartRoutine(_coHide, CoHide());
}

Routine BattleFocusUnitContainer::CoHide() {
    const auto& times = InfoManager::UiEtcInfo().BattleSkillFocusUnitHide;
    co_await RealSeconds(times.StartTime);
    // Linear: with a HideTime of 0.5 and 0.25 left the alpha is 0.5. A HideTime of 0 skips the
    // loop and with it the division.
    for (float left = times.HideTime; left > 0; left -= Clock::RealDelta()) {
        _widget->SetAlpha(left / times.HideTime);
        co_await NextFrame();
    }
    _unit = nullptr;
    Hide();
}

}  // namespace vyr
