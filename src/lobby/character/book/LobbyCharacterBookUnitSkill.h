// All skills of the unit, owned or not, by their kinds. A tap shows one at any level.
#pragma once
#include "client/rules/SkillRules.h"
#include "ui/Rows.h"

namespace engine {
class Grid;
class Label;
class ScrollView;
class Widget;
}  // namespace engine

namespace vyr {

class CommonSkillIcon;

// The skills of one kind, four in a line.
class LobbyCharacterBookUnitSkillObj : public Component {
  public:
    void Set(const std::string& name, const UnitInfo& unit, const SkillRules::Skills& skills);
    void ShowSkillIconName(bool isShown);
    float Height() const;

  private:
    std::vector<Ref<CommonSkillIcon>> _icons;

    Beside<Widget> NAMED(_widget);
    Child<Label> NAMED(nameLabel);
    Child<Grid> NAMED(iconGrid);
};

class LobbyCharacterBookUnitSkill : public Component {
  public:
    void Set(const UnitInfo& unit);
    void ResetScroll();
    void ShowSkillIconName(bool isShown);

  private:
    Rows<LobbyCharacterBookUnitSkillObj> _groups;

    Child<ScrollView> NAMED(scrollView);
    Child<Object> NAMED(groupObj, Inside(scrollView));
    Template<LobbyCharacterBookUnitSkillObj> NAMED(groupPattern, Inside(groupObj));
};

}  // namespace vyr
