/*
 * Shows a unit as a live figure on a ground that fits its type, or the empty sign if the id is not
 * in the table.
 */
#include "lobby/battleroom/LeaderFigure.h"

#include "data/load/InfoManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/widgets/Sprite.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/figure/GradeGround.h"

COMPONENT(vyr::LeaderFigure)

namespace vyr {

void LeaderFigure::OnReady() { figure->Init(nullptr); }

void LeaderFigure::Set(int32_t unitClassId, Uniform shirt) {
    const UnitInfo* unit = InfoManager::UnitInfos().Find(unitClassId);
    if (!unit) unitClassId = 0;
    emptySprite->SetActive(!unit);
    baseSprite->SetActive(unit != nullptr);
    if (unit) baseSprite->SetName(GradeGround::Below(unit->Type));
    // Spares the figure a rebuild at each refresh of the room. An unknown id was turned into 0
    // above, so it compares equal to an empty place.
    if (_unitClassId == unitClassId && _shirt == shirt) return;
    _unitClassId = unitClassId;
    _shirt = shirt;
    unitClassId ? figure->SetUnit(unitClassId, shirt.School, shirt.Costume) : figure->Clear();
}

}  // namespace vyr
