// The power of a skill and the stats that it raises, at one level; beside them what another level adds.
//
//   Child<SkillStatList> NAMED(statList);
//   statList->Show(skill, level);
#pragma once
#include "data/tables/UnitSkillInfo.h"
#include "ui/Rows.h"

namespace engine {
class ScrollView;
}

namespace vyr {

class LobbyCharacterBookUnitStatObj;

class SkillStatList : public Component {
  public:
    void Show(const UnitSkillInfo::SkillData& skill, int32_t level) { Show(skill, level, level); }
    void Show(const UnitSkillInfo::SkillData& skill, int32_t level, int32_t nextLevel);
    void ResetValues();  // the next ones count up from 0
    void ResetPosition();

  private:
    Rows<LobbyCharacterBookUnitStatObj> _rows;

    Child<ScrollView> NAMED(scrollView);
    Child<Grid> NAMED(statGrid, Inside(scrollView));
    Template<LobbyCharacterBookUnitStatObj> NAMED(statPattern, Inside(statGrid));
};

}  // namespace vyr
