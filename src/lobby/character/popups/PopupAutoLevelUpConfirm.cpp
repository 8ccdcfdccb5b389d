/*
 * Works out which drinks raise a unit or coach by a chosen number of levels, and previews the
 * result. The buttons all go through SetDiffLevel, which limits the wish, picks a plan and hands
 * the outcome to ShowPlan. Nothing is spent here: ClickOkBtn passes the current plan to the opener
 * and closes.
 */
#include "lobby/character/popups/PopupAutoLevelUpConfirm.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/StatLimits.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "lobby/character/popups/GoodsRow.h"
#include "lobby/character/popups/PopupAutoLevelUpConfirmCoach.h"
#include "lobby/character/popups/PopupAutoLevelUpConfirmUnit.h"
#include "story/tutorial/TutoButton.h"

COMPONENT(vyr::PopupAutoLevelUpConfirm)

namespace vyr {

static int32_t ExpOf(const PotionPlans::PotionCounts& plan) {
    // Summed in 64 bits, since power times count can exceed 32; the cap at half the range leaves
    // room to add the present experience to it.
    int64_t exp = 0;
    for (size_t i = 0; i < plan.size(); i++)
        exp += int64_t{PotionPlans::GetPotionPowerByPotionIdx(static_cast<int32_t>(i))} * plan[i];
    return static_cast<int32_t>(std::min<int64_t>(exp, INT32_MAX / 2));
}

static int32_t ExpOfAllPotions() {
    PotionPlans::PotionCounts all;
    for (size_t i = 0; i < all.size(); i++)
        all[i] = MyPlayer()->GetStackItemCount(StatLimits::Unit::ExpPotionClassIds[i]);
    return ExpOf(all);
}

void PopupAutoLevelUpConfirm::SetDetail(const Values& values) {
    _values = values;
    TutoButton::InitTutoButton(okButton->GetObject(), TutoButton::Type::PopupAutoLevelUpConfirm);
    if (!_values.who) return;
    // Shows no level yet, so the plan of an earlier opening is not mistaken for the current one by
    // the early return in SetDiffLevel.
    _diffLevel = 0;
    // The lower of the opener's limit and what all owned drinks could reach.
    _maxTotalExp = std::min(_values.maxTotalExp, _values.who.TotalExp() + ExpOfAllPotions());
    SetDiffLevel(1, false);
}

void PopupAutoLevelUpConfirm::SetDiffLevel(int32_t diffLevel, bool useSmall) {
    const ExpTableInfo& table = _values.who.ExpTable();
    int32_t level = table.GetLevel(_values.who.TotalExp());
    // At level 12 with experience for level 15 in reach, a wish for 11 becomes 3, and a wish for
    // -7 becomes 1. The upper limit is applied last, so it wins over the minimum of 1.
    diffLevel = std::min(std::max(diffLevel, 1), table.GetLevel(_maxTotalExp) - level);
    if (diffLevel == _diffLevel && useSmall == _useSmall) return;
    _diffLevel = diffLevel;
    _useSmall = useSmall;

    int32_t need = table.LevelToTotalExp(level + diffLevel) - _values.who.TotalExp();
    _plan = PotionPlans::GetUsePotionCount(need, useSmall);
    int32_t after = _values.who.TotalExp() + ExpOf(_plan);
    // Small drinks that would overshoot the limit are planned anew for the least waste; plans with
    // large ones are left as they are.
    if (useSmall && after > _maxTotalExp) {
        _plan = PotionPlans::GetUseSmallPotionCountLeastWaste(need);
        after = _values.who.TotalExp() + ExpOf(_plan);
    }
    // With a limit of 1000 and a plan that reaches 1200, the preview stops at 1000 and 200 is
    // shown as excess. Below the limit the second number is negative, which ShowPlan hides.
    ShowPlan(std::min(after, _maxTotalExp), after - _maxTotalExp);
}

void PopupAutoLevelUpConfirm::ShowPlan(int32_t finalExp, int32_t overExp) {
    const ExpTableInfo& table = _values.who.ExpTable();
    // False when the plan ends on another level than the one asked for; the label then turns
    // reddish.
    bool isMet = table.GetLevel(finalExp) == table.GetLevel(_values.who.TotalExp()) + _diffLevel;
    diffLevelLabel->SetText(LanguageManager::GetText(LanguageKey::AutoLevelUpPlusLevel, _diffLevel));
    diffLevelLabel->SetColor(isMet ? Color{1, 1, 1} : Color{1, 0.6f, 0.6f});
    useLargeCheck->SetActive(!_useSmall);
    useSmallCheck->SetActive(_useSmall);

    std::vector<RewardGoodFixed> goods;
    // Runs from the last kind to the first; the test comes before the decrement, so the unsigned
    // index stops after 0.
    for (size_t i = _plan.size(); i-- > 0;) {
        if (_plan[i] > 0)
            goods.emplace_back(GoodType::StackItem, StatLimits::Unit::ExpPotionClassIds[i], 0, _plan[i]);
    }
    useItems->Show(goods);
    overExpObj->SetActive(overExp > 0);
    overExpLabel->SetText(LanguageManager::GetText(LanguageKey::OverExpText, overExp));

    const Grower& who = _values.who;
    unitChange->SetActive(who.Unit != nullptr);
    coachChange->SetActive(who.Coach != nullptr);
    who.Unit ? unitChange->Show(who.Unit, finalExp) : coachChange->Show(who.Coach, table.GetLevel(finalExp));
}

void PopupAutoLevelUpConfirm::ClickOkBtn() {
    if (_values.ok) _values.ok(_plan);
    Close();
}

}  // namespace vyr
