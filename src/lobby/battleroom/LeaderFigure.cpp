#include "lobby/battleroom/LeaderFigure.h"

#include "data/load/InfoManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/widgets/Sprite.h"
#include "ui/figure/CommonUnitAnimator.h"

COMPONENT(vyr::LeaderFigure)

namespace vyr {

void LeaderFigure::OnReady() { figure->Init(nullptr); }

void LeaderFigure::Set(int32_t unitClassId, Uniform shirt) {
    if (!InfoManager::UnitInfos().Find(unitClassId)) unitClassId = 0;
    emptySprite->SetActive(unitClassId == 0);
    if (_unitClassId == unitClassId && _shirt == shirt) return;
    _unitClassId = unitClassId;
    _shirt = shirt;
    unitClassId ? figure->SetUnit(unitClassId, shirt.School, shirt.Costume) : figure->Clear();
}

}  // namespace vyr
