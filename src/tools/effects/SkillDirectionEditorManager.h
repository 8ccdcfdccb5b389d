// A tool that shows the skills of a unit without a match, each with any animation: ./play --scene "skill show"
#pragma once
#include <vector>

#include "data/enums/UnitAniType.h"
#include "ui/Rows.h"

namespace engine {
class Dropdown;
class ScrollView;
class TextInput;
}  // namespace engine

namespace vyr {

class BattleHudManager;
class BattleScreenManager;
class BattleUnit;
class CourtFloor;
class InterfaceCamera;
class SkillDirectionEditorAniTypeObj;
class SkillDirectionEditorBattle;
class SkillInfo;

class SkillDirectionEditorManager : public Component {
  public:
    void OnReady() override;

  private:
    void ShowUnit();
    void PlayAni(UnitAniType aniType);

    Child<SkillDirectionEditorBattle> NAMED(battle);
    Child<CourtFloor> NAMED(floor);
    Child<InterfaceCamera> NAMED(uiCamera);
    Child<Object> NAMED(rootObj);
    Child<BattleHudManager> NAMED(hudManager, Inside(rootObj));
    Child<BattleScreenManager> NAMED(screenManager, Inside(rootObj));
    Child<TextInput> NAMED(unitInput, Inside(rootObj));
    Child<Dropdown> NAMED(skillDropdown, Inside(rootObj));
    Child<ScrollView> NAMED(aniTypeView, Inside(rootObj));
    Child<Grid> NAMED(aniTypeGrid, Inside(aniTypeView));
    Template<SkillDirectionEditorAniTypeObj> NAMED(aniTypePattern, Inside(aniTypeGrid));

    Rows<SkillDirectionEditorAniTypeObj> _aniTypes;
    Ref<BattleUnit> _unit;
    std::vector<const SkillInfo*> _skills;  // as they stand in the list, behind "-"
};

}  // namespace vyr
