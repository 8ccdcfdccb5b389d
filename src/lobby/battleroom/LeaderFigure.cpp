#include "lobby/battleroom/LeaderFigure.h"

#include "data/load/InfoManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/widgets/Sprite.h"
#include "ui/figure/CommonUnitAnimator.h"

COMPONENT(vyr::LeaderFigure)

namespace vyr {

void LeaderFigure::OnReady() { figure->Init(nullptr); }

void LeaderFigure::Set(int32_t unitClassId) {
    if (!InfoManager::UnitInfos().Find(unitClassId)) unitClassId = 0;
    emptySprite->SetActive(unitClassId == 0);
    if (_unitClassId == unitClassId) return;
    _unitClassId = unitClassId;
    unitClassId ? figure->SetUnit(unitClassId, 0, 0) : figure->Clear();
}

}  // namespace vyr
