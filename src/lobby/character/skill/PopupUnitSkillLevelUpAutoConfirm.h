// Shows a plan for the skills of a unit before it is carried out: how far each rises, what that costs, and
// who else uses the same pieces.
#pragma once
#include <functional>
#include <memory>

#include "core/common/Collections.h"
#include "data/tables/UnitSkillInfo.h"
#include "ui/Rows.h"
#include "ui/popup/PopupBase.h"

namespace engine {
class Label;
class ScrollView;
}  // namespace engine

namespace vyr {

class CommonItemIcon;
class CommonSkillIcon;
class Price;
class UnitInfo;
class UnitInstance;

class PopupUnitSkillLevelUpAutoConfirmObj : public Component {
  public:
    void Set(const UnitInstance& unit, int32_t skillClassId, int32_t skillLevel, int32_t toLevel);

  private:
    void ClickIcon(const UnitSkillInfo::SkillData* skill);

    const UnitInfo* _unit = nullptr;
    Ref<CommonSkillIcon> _skillIcon;

    Child<Object> NAMED(iconObj);
    Child<Label> NAMED(currLevelLabel);
    Child<Label> NAMED(toLevelLabel);
};

class PopupUnitSkillLevelUpAutoConfirm : public PopupBase {
  public:
    using Plan = Dict<int32_t, uint8_t>;  // first form of a skill -> its new level
    struct Values {
        std::shared_ptr<const UnitInstance> unit;
        Plan plan{Present};
        std::function<void(uint64_t unitId, Plan plan)> ok;
    };
    void SetDetail(const Values& values);

  private:
    void ShowGroup();
    void ClickLevelUpBtn();

    Values _values;
    Rows<PopupUnitSkillLevelUpAutoConfirmObj> _skillObjs;
    std::vector<Ref<CommonItemIcon>> _groupUnitIcons;

    Click NAMED(closeButton, &PopupUnitSkillLevelUpAutoConfirm::Close);
    Child<ScrollView> NAMED(skillView);
    Child<Grid> NAMED(skillGrid, Inside(skillView));
    Template<PopupUnitSkillLevelUpAutoConfirmObj> NAMED(skillPattern, Inside(skillGrid));
    Child<Price> NAMED(price);
    Child<ScrollView> NAMED(groupView);
    Child<Grid> NAMED(groupGrid, Inside(groupView));
    Click NAMED(cancelButton, &PopupUnitSkillLevelUpAutoConfirm::Close);
    Click NAMED(levelUpButton, &PopupUnitSkillLevelUpAutoConfirm::ClickLevelUpBtn);
};

}  // namespace vyr
