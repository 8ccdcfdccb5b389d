/*
 * Gathers the units that the given stages list in SkillCostFactorAvoidUnits and shows them as
 * icons in a scrolling list. InitDetail tells the list how to make and fill an icon. SetDetail
 * then collects and sorts the units and sets their count, and the list asks for them by index.
 */
#include "lobby/stage/PopupAvoidSkillCostUnit.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/UnitOrder.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/StageInfo.h"
#include "data/tables/UnitInfo.h"
#include "ui/icon/CommonUnitIcon.h"
#include "ui/pieces/RowList.h"

COMPONENT(vyr::PopupAvoidSkillCostUnit)

namespace vyr {

void PopupAvoidSkillCostUnit::InitDetail() {
    constexpr float IconScale = 0.7f;
    unitList->dragPanel->Init<CommonUnitIcon>(
        [](int, CommonUnitIcon& icon) { icon.Init(1, IconScale, true); },
        [this](int index, CommonUnitIcon& icon) { SetIcon(*_avoidUnits[size_t(index)], icon); });
    unitList->SetCount(0, true);
}

void PopupAvoidSkillCostUnit::SetIcon(const UnitInfo& unit, CommonUnitIcon& icon) const {
    std::shared_ptr<const UnitInstance> own = MyPlayer()->GetUnitByClassId(unit.ClassId);
    bool isOwned = own && own->IsBorned();
    // A unit the player does not have is shown from the table, without experience, and marked by
    // SetHave.
    isOwned ? icon.Set(own) : icon.Set(&unit, 0, 1, 1);
    icon.SetHave(isOwned);
    icon.SetShowPieceProgressObj(false);
    icon.healthProgressObj->Off();
}

// By character, and for each from the common to the rare kinds.
void PopupAvoidSkillCostUnit::SetDetail(const Values& values) {
    _avoidUnits.clear();
    for (int32_t stageClassId : values.stages) {
        const StageInfo* stage = InfoManager::StageInfos().Find(stageClassId);
        if (!stage) continue;
        for (int32_t id : stage->SkillCostFactorAvoidUnits) {
            const UnitInfo* unit = InfoManager::UnitInfos().Find(id);
            // A unit listed by several stages is taken once.
            if (unit && unit->IsShowBook() && !std::ranges::count(_avoidUnits, unit))
                _avoidUnits.push_back(unit);
        }
    }
    // Units equal in both keep the order in which the stages named them.
    std::ranges::stable_sort(_avoidUnits, {}, [](const UnitInfo* unit) {
        return std::pair(unit->GroupId, UnitOrder::UnitOrderType(*unit));
    });
    // Comes last, because an index of the list is used on _avoidUnits without a check.
    unitList->SetCount(int(_avoidUnits.size()), true);
}

}  // namespace vyr
