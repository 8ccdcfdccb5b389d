// The skills of one kind, side by side, with free places up to the length of the other rows.
#pragma once
#include <functional>
#include <memory>

#include "client/rules/SkillRules.h"
#include "ui/Rows.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class LobbySkillIcon;

class LobbySkillCategoryObj : public Component {
  public:
    void Init(SkillInfo::SkillType type, std::function<void(LobbySkillIcon&)> clicked,
              std::function<void()> pressed);
    SkillInfo::SkillType Type() const { return _type; }
    void Set(const std::shared_ptr<const UnitInstance>& unit, const SkillRules::Skills& skills, int count);
    void Refresh(const std::shared_ptr<const UnitInstance>& unit);
    void PlayLevelUpFinishEffect(const Dict<int32_t, uint8_t>& raised);  // by the first form

  private:
    SkillInfo::SkillType _type{};
    std::function<void(LobbySkillIcon&)> _clicked;
    std::function<void()> _pressed;
    Rows<LobbySkillIcon> _icons;

    Child<Sprite> NAMED(typeGround);
    Child<Sprite> NAMED(typeSprite, Inside(typeGround));
    Child<Label> NAMED(typeLabel, Inside(typeGround));
    Child<Grid> NAMED(iconGrid);
    Template<LobbySkillIcon> NAMED(iconPref, Inside(iconGrid));
};

}  // namespace vyr
