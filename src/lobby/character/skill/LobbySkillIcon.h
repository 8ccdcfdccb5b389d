// A place for a skill of a unit: its card, whether it can be learned or raised now, and a frame when it is
// chosen.
//
//   icon.Init(0.66f, [this](LobbySkillIcon& icon) { Choose(icon); }, Bound(this, &Screen::ClearSelectIcon));
//   icon.Set(unit, skill);  // in the form that the unit has reached
#pragma once
#include <functional>
#include <memory>

#include "data/tables/UnitSkillInfo.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonEffect;
class CommonSkillIcon;
class UnitInstance;

class LobbySkillIcon : public Component {
  public:
    using SkillData = UnitSkillInfo::SkillData;

    void Init(float scale, std::function<void(LobbySkillIcon&)> clicked, std::function<void()> pressed);
    void Set(const std::shared_ptr<const UnitInstance>& unit, const SkillData* skill);
    void SetEmpty();
    void SetSelect(bool isSelected);
    void PlayOpenEffect();  // it was learned: the screen waits for that
    void PlayLevelUpFinishEffect();

    const SkillData* UnitSkill() const { return _unitSkill; }  // none for an empty place
    const SkillData* Learnable() const { return _learnable; }  // itself or its next form, when it is time
    const Ref<CommonSkillIcon>& Icon() const { return _icon; }

  private:
    void ShowOpenAble(bool isLearned);
    void RefreshNewIcon(const UnitInstance& unit);
    Routine CoPlayOpen();
    CommonEffect& Play(Ref<CommonEffect>& effect, int32_t effectId, Object* place);

    const SkillData* _unitSkill = nullptr;
    const SkillData* _learnable = nullptr;
    Ref<CommonSkillIcon> _icon;
    Ref<CommonEffect> _openAbleEffect, _openEffect, _levelUpEffect;  // made when they are first needed

    Child<Sprite> NAMED(selectSprite, StartsOff);
    Child<Object> NAMED(iconObj);
    Child<Sprite> NAMED(openAbleSprite, StartsOff);
    Child<Label> NAMED(openAbleLabel1, Inside(openAbleSprite));
    Child<Label> NAMED(openAbleLabel2, Inside(openAbleSprite));
    Child<Sprite> NAMED(newIcon, StartsOff);
    Child<Sprite> NAMED(bangIcon, StartsOff);  // only with master pieces
};

}  // namespace vyr
