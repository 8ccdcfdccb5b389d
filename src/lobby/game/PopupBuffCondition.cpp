/*
 * Lists the player's born units whose condition for a match reaches the top, beside the percent
 * each condition is worth. InitDetail writes the percents and gives the list two callbacks: one
 * prepares an icon, the other fills it by index from _unitList. SetDetail rebuilds and sorts
 * _unitList and sets the count last, since the callbacks read the vector by that index.
 */
#include "lobby/game/PopupBuffCondition.h"

#include <algorithm>
#include <cmath>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/BattleForm.h"
#include "client/rules/UnitOrder.h"
#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/BattleBalanceInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/widgets/Label.h"
#include "ui/icon/CommonUnitIcon.h"
#include "ui/pieces/RowList.h"

COMPONENT(vyr::PopupBuffCondition)

namespace vyr {

// Conditions count from 0, so this is also the index of the last of the five bonus labels.
constexpr int32_t TopCondition = 4;

// How much stronger or weaker players are in a match, by their condition.
static std::string BonusText(int32_t condition) {
    using enum BattleBalanceInfo::BattleProbabilityType;
    const auto* attacks = InfoManager::BattleBalanceInfo().BalanceDatas.Find(AttackDig);
    // The count is checked before the index is used; a missing table or factor shows as "0%".
    bool isKnown = attacks && attacks->UnitConditionFactors.Count() > condition;
    // Rounded, as cutting off a product just under a whole number would lose one percent. A factor
    // of 0.1 gives "+10%"; for -0.1 the number brings its own sign, "-10%".
    auto percent = isKnown ? std::lround(attacks->UnitConditionFactors[condition] * 100) : 0;
    return FormatText(percent > 0 ? "+{0}%" : "{0}%", int32_t(percent));
}

void PopupBuffCondition::InitDetail() {
    for (int i = 0; i < bonusLabels.Count(); i++) bonusLabels[i].SetText(BonusText(i));
    constexpr float IconScale = 0.7f;
    unitList->dragPanel->Init<CommonUnitIcon>(
        [](int, CommonUnitIcon& icon) {
            icon.Init(1, IconScale, true);
            icon.SetShowPieceProgressObj(false);
            icon.healthProgressObj->Off();
        },
        [this](int index, CommonUnitIcon& icon) {
            icon.Set(_unitList[size_t(index)]);
            // Set outright, as each unit in the list has already passed the test for this
            // condition.
            icon.SetCondition(TopCondition);
            icon.SetShowPieceProgressObj(false);
        });
    unitList->SetCount(0, true);
}

// The rarest kinds come first.
void PopupBuffCondition::SetDetail(const Values& values) {
    _unitList.clear();
    for (const auto& [id, unit] : MyPlayer()->UnitList) {
        if (unit->IsBorned() &&
            BattleForm::GetCondition(values.battleType, id, values.schoolClassId) >= TopCondition)
            _unitList.push_back(unit);
    }
    // Stable, so units of the same order type keep the order they had in UnitList.
    std::ranges::stable_sort(_unitList, std::greater(),
                             [](const auto& unit) { return UnitOrder::UnitOrderType(*unit->Info); });
    unitList->SetCount(int(_unitList.size()), true);
}

}  // namespace vyr
