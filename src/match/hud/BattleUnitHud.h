// What floats above a unit: its name, health and buffs, and notices of new buffs.
#pragma once
#include <deque>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/Component.h"

namespace engine {
class Label;
class Picture;
class ProgressBar;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class BattleHudManager;
class BattleUnit;
class BuffInfo;
class CommonEffect;

class BattleUnitHud : public Component {
  public:
    void Set(BattleHudManager& manager, BattleUnit& unit);
    void SetShown(bool isShown);          // never on the bench
    void SetBrief(bool isBrief);          // only its attribute: more would cover the play
    void ShowReceivePower(bool isShown);  // in place of an opponent's name
    void AlarmBuff(const BuffInfo& buff);

    const Ref<BattleUnit>& Unit() const { return _unit; }
    bool IsSeen() const;
    void StandAt(glm::vec3 place, float lift);  // so much higher, as others stand there: it gets there soon
    void GiveWay(bool isBehind);  // to the play, and to a name that counts more
    glm::vec2 Size() const { return _isBrief ? glm::vec2(42, 42) : glm::vec2(212, 66); }
    float Height() const { return _isBrief ? 0.62f : 0.9f; }  // above the head, in metres
    bool IsAt(glm::vec2 screenPoint) const;

    void OnStep() override;

  private:
    void RefreshBuffs();
    Routine CoPlayAlarms();
    Routine CoPlayAlarm(int index, const BuffInfo* buff);

    Child<Widget> NAMED(detailObj, StartsOff);
    Child<Label> NAMED(nameLabel, Inside(detailObj));
    Child<Sprite> NAMED(attributeIcon, Inside(detailObj));
    Child<ProgressBar> NAMED(healthProgress, Inside(detailObj));
    Children<Picture> NAMED(buffPictures, 8, Inside(detailObj));
    Children<Widget> NAMED(alarms, 3, StartsOff);
    Children<Sprite> NAMED(alarmGrounds, 3, Inside(alarms));
    Children<Picture> NAMED(alarmPictures, 3, Inside(alarms));
    Children<Label> NAMED(alarmLabels, 3, Inside(alarms));
    Ref<BattleHudManager> _manager;
    Ref<BattleUnit> _unit;
    glm::vec3 _iconPlace{0.0f};  // beside the name
    Ref<CommonEffect> _targetEffect;  // made when it is first needed
    std::deque<const BuffInfo*> _newBuffs;
    RoutineHandle _coAlarms;
    int32_t _buffVersion = -1;
    float _lift = 0, _liftSpeed = 0;
    float _clear = 1, _clearSpeed = 0;  // how much of it is left where it gives way
    bool _isBrief = false;
};

}  // namespace vyr
