// The charms of a unit: it wears one of them, and each can be raised.
#pragma once
#include <functional>
#include <memory>

#include "ui/Rows.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class Panel;
class ProgressBar;
class ScrollView;
}  // namespace engine

namespace vyr {

class CommonCharmIcon;
class Price;
class UnitInstance;

// One row of the list. Init makes the icon and must run before Set, which writes to it; the row
// itself sends no request.
class PopupCharmListObj : public Component {
  public:
    using Action = std::function<void(int32_t classId)>;

    void Init(Action equip, Action clicked, std::function<void()> pressed);
    void Set(const std::shared_ptr<const UnitInstance>& unit, int32_t classId);
    int32_t ClassId() const;
    // Lets the popup place its box beside this row's icon.
    Object* IconObj() const { return iconObj; }

  private:
    void ClickEquipBtn();

    Action _equip;
    // Also holds the row's class id, which is not stored a second time.
    Ref<CommonCharmIcon> _icon;

    Child<Object> NAMED(iconObj);
    Child<ProgressBar> NAMED(pieceBar);
    Child<Label> NAMED(pieceLabel);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(statLabel);
    Click NAMED(equipButton, &PopupCharmListObj::ClickEquipBtn);
    Child<Object> NAMED(nowEquipObj);
};

// Beside the chosen charm: what can be done with it.
class PopupCharmListSelect : public Component {
  public:
    using Action = std::function<void(int32_t classId)>;

    void Init(Action levelUp, Action getWay);
    void Show(const UnitInstance& unit, int32_t classId);

  private:
    // Passes the charm last given to Show, so the box must have been shown before its buttons mean
    // anything.
    void ClickLevelUpBtn() { _levelUp(_classId); }
    void ClickGetWayBtn() { _getWay(_classId); }

    Action _levelUp, _getWay;
    // 0 until the first Show.
    int32_t _classId = 0;

    Beside<Panel> NAMED(_panel);
    Child<Object> NAMED(bodyObj);
    Click NAMED(levelUpButton, &PopupCharmListSelect::ClickLevelUpBtn, Inside(bodyObj));
    // Lies inside the button and so vanishes with it; Show sets it only when the charm can rise.
    Child<Price> NAMED(levelUpPrice, Inside(levelUpButton));
    Click NAMED(getWayButton, &PopupCharmListSelect::ClickGetWayBtn, Inside(bodyObj));
};

// Ties the rows and the box together: a click on a row's icon opens the box for that charm, and
// each choice made there closes it again before anything else happens.
class PopupCharmList : public PopupBase {
  public:
    struct Values {
        uint64_t unitId = 0;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);

  private:
    void Refresh();
    // For news, which may come at any time; Refresh is for calls made while the popup is in use.
    void RefreshWhenShown();
    void ClearSelect();
    void SelectCharm(int32_t classId);
    void EquipCharm(int32_t classId);  // 0: none
    void ClickUnEquipBtn() { EquipCharm(0); }
    void ClickLevelUpBtn(int32_t classId);
    void ClickGetWayBtn(int32_t classId);

    // The id and not the unit, so that each refresh finds its present state. 0 until SetDetail.
    uint64_t _unitId = 0;
    Rows<PopupCharmListObj> _objs;
    Ref<CommonCharmIcon> _currentCharmIcon;

    Click NAMED(closeButton, &PopupCharmList::Close);
    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(nameLabel);
    Click NAMED(unEquipButton, &PopupCharmList::ClickUnEquipBtn);
    Child<ScrollView> NAMED(scrollView);
    Child<Grid> NAMED(charmGrid, Inside(scrollView));
    // The pattern that the rows are made from, one for each charm of the group.
    Template<PopupCharmListObj> NAMED(charmPattern, Inside(charmGrid));
    // Inside the scroll view but not the grid, so it is not counted or laid out as one of the
    // charms.
    Child<PopupCharmListSelect> NAMED(charmSelect, Inside(scrollView), StartsOff);
};

}  // namespace vyr
