// Substitutions: a player on the court and one on the bench are chosen, in any order, and change places
// before the next serve.
#pragma once
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Widget;
}  // namespace engine

namespace vyr {

class BattleManager;
class BattleUnit;
class ColorPlate;
class CommonCoachIcon;
class CommonUnitIcon;

ENUM(UnitShowStatType, int32_t, None, BattlePower, Serve, Receive, Spike, Block)

// One place on the court or on the bench.
class PopupBattleMemberChangeObj : public Component {
  public:
    void Init(float scale, std::function<void()> clicked);
    void Set(BattleUnit* unit);  // none: an empty place
    void SetState(bool isSelected, bool isChangeable, bool isPale);
    void SetReserved(bool isReserved) { reserveObj->SetActive(isReserved); }
    // What is lower than with the selected one is grey.
    void SetStatLabel(const BattleUnit* selected, UnitShowStatType type);

    Ref<BattleUnit> Unit;

  private:
    Ref<CommonUnitIcon> _icon;
    Child<Object> NAMED(iconObj);
    Child<Object> NAMED(overallObj);
    Child<Label> NAMED(atkLabel, Inside(overallObj));
    Child<Label> NAMED(defLabel, Inside(overallObj));
    Child<Object> NAMED(reserveObj);  // the change is ordered
};

class PopupBattleMemberChange : public PopupBase {
  public:
    struct Values {
        Ref<BattleManager> match;
        int32_t changeUnitCount = 0, changeLiberoCount = 0;  // so far
        std::function<void()> closed;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);
    void AfterCloseDetail() override;

  private:
    enum class Change { Possible, NotHere, NoneLeft, LiberoStays };
    // Of places: from 1 on the court, from 7 on the bench.
    Change CanChange(int place, int other) const;
    BattleUnit* UnitAt(int place) const;
    void ClickPlace(int place);
    void Select(int place);  // 0: none
    void OrderChange(int place, int other);
    void RefreshReserved();
    void ShowCoach();
    void ClickStatType();
    void ClickReset();

    Values _values;
    int _selected = 0;
    UnitShowStatType _statType{};
    Child<Label> NAMED(titleLabel);
    Child<Widget> NAMED(coachObj);
    Child<Widget> NAMED(coachIconObj, Inside(coachObj));
    Child<Label> NAMED(coachNameLabel, Inside(coachObj));
    Child<Label> NAMED(hintLabel);  // while nobody is selected
    Child<Label> NAMED(statTitleLabel);
    Click NAMED(statTypeBtn, &PopupBattleMemberChange::ClickStatType);
    Child<Label> NAMED(statTypeBtnLabel, Inside(statTypeBtn));
    Click NAMED(resetBtn, &PopupBattleMemberChange::ClickReset);
    Children<ColorPlate> NAMED(courtPlates, 2);  // front and back line
    Children<PopupBattleMemberChangeObj> NAMED(memberObjs, 12);
    Click NAMED(closeButton, &PopupBattleMemberChange::Close);
};

}  // namespace vyr
