// Plans a level-up: by how many levels, with which drinks, and what the unit or coach gains by it. The opener
// carries the plan out.
//
//   PopupManager::Show<PopupAutoLevelUpConfirm>({.who = {.Unit = unit}, .maxTotalExp = cap, .ok = …});
#pragma once
#include <functional>

#include "client/rules/PotionPlans.h"
#include "lobby/character/detail/Grower.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
}

namespace vyr {

class GoodsRow;
class PopupAutoLevelUpConfirmCoach;
class PopupAutoLevelUpConfirmUnit;

class PopupAutoLevelUpConfirm : public PopupBase {
  public:
    struct Values {
        Grower who;
        int32_t maxTotalExp = 0;  // what is beyond it is lost
        std::function<void(PotionPlans::PotionCounts plan)> ok;
    };
    void SetDetail(const Values& values);

  private:
    void SetDiffLevel(int32_t diffLevel, bool useSmall);
    void ShowPlan(int32_t finalExp, int32_t overExp);

    void ClickPlus() { SetDiffLevel(_diffLevel + 1, _useSmall); }
    void ClickPlusTen() { SetDiffLevel(_diffLevel + 10, _useSmall); }
    void ClickMinus() { SetDiffLevel(_diffLevel - 1, _useSmall); }
    void ClickMinusTen() { SetDiffLevel(_diffLevel - 10, _useSmall); }
    void ClickLarge() { SetDiffLevel(_diffLevel, false); }
    void ClickSmall() { SetDiffLevel(_diffLevel, true); }
    void ClickOkBtn();

    Values _values;
    PotionPlans::PotionCounts _plan{};
    int32_t _maxTotalExp = 0;  // also no more than there are drinks for
    int32_t _diffLevel = 0;
    bool _useSmall = false;

    Click NAMED(closeButton, &PopupAutoLevelUpConfirm::Close);
    Click NAMED(cancelButton, &PopupAutoLevelUpConfirm::Close);
    Click NAMED(okButton, &PopupAutoLevelUpConfirm::ClickOkBtn);
    Child<Label> NAMED(diffLevelLabel);
    Click NAMED(minusTenButton, &PopupAutoLevelUpConfirm::ClickMinusTen);
    Click NAMED(minusButton, &PopupAutoLevelUpConfirm::ClickMinus);
    Click NAMED(plusButton, &PopupAutoLevelUpConfirm::ClickPlus);
    Click NAMED(plusTenButton, &PopupAutoLevelUpConfirm::ClickPlusTen);
    Click NAMED(useLargeButton, &PopupAutoLevelUpConfirm::ClickLarge);
    Child<Object> NAMED(useLargeCheck, Inside(useLargeButton));
    Click NAMED(useSmallButton, &PopupAutoLevelUpConfirm::ClickSmall);
    Child<Object> NAMED(useSmallCheck, Inside(useSmallButton));
    Child<GoodsRow> NAMED(useItems);
    Child<Object> NAMED(overExpObj);
    Child<Label> NAMED(overExpLabel, Inside(overExpObj));
    Child<PopupAutoLevelUpConfirmUnit> NAMED(unitChange);
    Child<PopupAutoLevelUpConfirmCoach> NAMED(coachChange);
};

}  // namespace vyr
