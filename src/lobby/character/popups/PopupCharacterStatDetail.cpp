/*
 * Fills a popup with a unit's icon, facts, attack, defence and stat rows. SetDetail takes the
 * numbers from one StatSheet, so they all rest on the same calculation. The overall gauge is left
 * to ShowDetail, which needs the unit that SetDetail has kept.
 */
#include "lobby/character/popups/PopupCharacterStatDetail.h"

#include "data/records/UnitInstance.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "lobby/character/popups/StatSheet.h"
#include "lobby/character/popups/UnitFacts.h"
#include "ui/icon/CommonUnitIcon.h"
#include "ui/stat/CommonStatObj2.h"

COMPONENT(vyr::PopupCharacterStatDetail)

namespace vyr {

void PopupCharacterStatDetail::InitDetail() {
    _icon = MakeIcon<CommonUnitIcon>(iconObj, 20, 0.7f, false);
    _icon->nameLabel->Off();
    _overallGauge.Init(this, statOverallProgressSprite, statOverallLabel);
}

void PopupCharacterStatDetail::SetDetail(const Values& values) {
    // Values without a unit keep the one shown before and fill the popup from it again. If there
    // has been none yet, nothing is touched.
    if (values.unit) _unit = values.unit;
    if (!_unit) return;
    _icon->Set(_unit);
    _icon->SetShowPieceProgressObj(false);
    facts->Set(*_unit->Info, _unit->GetModelId());
    StatSheet sheet = StatSheet::Of(*_unit);
    atkLabel->SetText(sheet.Attack.ToText());
    defLabel->SetText(sheet.Defence.ToText());
    sheet.ShowStats(_stats, *statPattern, false);
}

void PopupCharacterStatDetail::ShowDetail() {
    if (_unit) _overallGauge.Set(0, _unit->GetOverall(), OverallGauge::Type::Unit);
}

}  // namespace vyr
