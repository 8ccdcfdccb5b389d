// The units whose skills cost no more than usual in the stages of an act.
#pragma once
#include <vector>

#include "ui/popup/PopupBase.h"

namespace vyr {

class CommonUnitIcon;
class RowList;
class UnitInfo;

class PopupAvoidSkillCostUnit : public PopupBase {
  public:
    struct Values {
        std::vector<int32_t> stages;  // of the act
    };
    void InitDetail() override;
    void SetDetail(const Values& values);

  private:
    void SetIcon(const UnitInfo& unit, CommonUnitIcon& icon) const;

    std::vector<const UnitInfo*> _avoidUnits;

    Child<RowList> NAMED(unitList);
    Click NAMED(closeButton, &PopupAvoidSkillCostUnit::Close);
};

}  // namespace vyr
