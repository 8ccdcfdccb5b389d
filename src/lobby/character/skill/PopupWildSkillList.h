// The free skills of a unit: it learns and raises them, and plays one of them.
#pragma once
#include <functional>
#include <memory>

#include "data/tables/UnitSkillInfo.h"
#include "ui/Rows.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class ScrollView;
}  // namespace engine

namespace vyr {

class CommonSkillIcon;
class LobbySkillIcon;
class LobbySkillIconSelect;
class UnitInstance;

// One row of the list: a skill's icon with a button to equip it, or a mark when it is in play
// already.
class PopupWildSkillListObj : public Component {
  public:
    using EquipAction = std::function<void(const UnitSkillInfo::SkillData&)>;

    // Has to run before the button is used, because a click calls the stored action unchecked.
    void Init(EquipAction equip, std::function<void(LobbySkillIcon&)> clicked, std::function<void()> pressed);
    // Chooses between button and mark, and locks the button for a skill at level 0.
    void Set(const std::shared_ptr<const UnitInstance>& unit, const UnitSkillInfo::SkillData& skill);

  private:
    void ClickEquipBtn();

    EquipAction _equip;

    Child<LobbySkillIcon> NAMED(skillIcon);
    Click NAMED(equipButton, &PopupWildSkillListObj::ClickEquipBtn);
    Child<Object> NAMED(equipLockObj, Inside(equipButton));  // it has to be learned first
    Child<Object> NAMED(nowEquipObj);
};

class PopupWildSkillList : public PopupBase {
  public:
    struct Values {
        uint64_t unitId = 0;
    };
    void InitDetail() override;
    void SetDetail(const Values& values);

  private:
    void Refresh();
    // The listener for news; it does nothing while the popup is hidden.
    void RefreshWhenShown();
    void ClearSelectSkill();
    void ClickEquipBtn(const UnitSkillInfo::SkillData& skill);
    void ClickUnEquipBtn();

    // The id rather than the unit, so that a refresh reads the player's current state.
    uint64_t _unitId = 0;
    Rows<PopupWildSkillListObj> _objs;
    // The skill in play, shown apart from the rows; it is set to null when there is none.
    Ref<CommonSkillIcon> _currentWildSkillIcon;

    Click NAMED(closeButton, &PopupWildSkillList::Close);
    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(nameLabel);
    Click NAMED(unEquipButton, &PopupWildSkillList::ClickUnEquipBtn);
    Child<ScrollView> NAMED(scrollView);
    Child<Grid> NAMED(skillGrid, Inside(scrollView));
    Template<PopupWildSkillListObj> NAMED(skillPattern, Inside(skillGrid));
    // One select box serves all rows and lies inside the scroll view; it starts hidden.
    Child<LobbySkillIconSelect> NAMED(iconSelect, Inside(scrollView), StartsOff);
};

}  // namespace vyr
