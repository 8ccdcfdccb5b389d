// A card of the unit that may play a skill: the skill, how full its points are, and how it does against the
// opponent's last one. Cards are made once and used again.
#pragma once
#include <functional>

#include "engine/Component.h"
#include "match/court/BattleUnit.h"

namespace engine {
class Label;
class ProgressBar;
class Sprite;
}  // namespace engine

namespace vyr {

class CommonEffect;
class CommonSkillIcon;

class BattleSkillButton : public Component {
  public:
    CLASS_ENUM(LockType, int32_t, None, Normal, NeedPoint, NeedOpen)
    struct Actions {
        std::function<void(BattleSkillButton&)> click, press;  // of cards that can be played
        std::function<void()> release;
    };
    static constexpr float Width = 220;  // with the gap to the next one

    void Init(int index, Actions actions);
    void Set(const BattleUnit& unit, const BattleUnit::BattleSkill& skill, AttributeResult counter);
    void SetLocked(LockType type);  // a tap then tells why
    void SetLackLevelOrRank();      // the unit has yet to learn it

    void StandAt(int place);  // 0: in the corner
    void Show();
    void Hide();        // at once
    void HideStart();   // slides down
    void HideSelect();  // it was chosen
    void MovePos(int places);
    void ShowCounter();  // its mark, if it has one
    void ShowTutoEffect();

    LockType CurrentLockType() const { return _lockType; }
    const BattleUnit::BattleSkill* Skill() const { return _skill; }  // none before the first match
    bool IsOf(const BattleUnit& unit, int32_t skillClassId) const;
    bool IsSpecial() const { return _skill && _skill->Data->Info->Type == SkillInfo::SkillType::Special; }
    Object* Card() const;  // its picture
    bool IsHidden() const { return !IsActive(); }
    bool IsLeaving() const { return _isLeaving || IsHidden(); }

  private:
    void ClickSelf();
    void ShowGauge();
    void StopShows();
    Routine CoSelectCard();
    Routine CoBlinkMark(std::string name);

    Child<Object> NAMED(iconObj);
    Child<Sprite> NAMED(coverSprite, StartsOff);
    Child<ProgressBar> NAMED(gaugeBar);
    Child<Label> NAMED(gaugeLabel);
    Child<Sprite> NAMED(counterSprite, StartsOff);
    Child<Sprite> NAMED(markSprite, StartsOff);
    Ref<CommonSkillIcon> _icon;
    Ref<CommonEffect> _selectEffect, _fullEffect, _tutoEffect,
        _glowEffect;  // made when they are first needed
    Actions _actions;
    const BattleUnit::BattleSkill* _skill = nullptr;
    uint32_t _unitId = 0;
    AttributeResult _counter{};
    LockType _lockType{};
    bool _isNotOpen = false, _isLeaving = false;
    int _index = 0;
};

}  // namespace vyr
