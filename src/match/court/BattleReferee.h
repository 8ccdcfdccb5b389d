// A referee beside the court: he keeps his eyes on the ball and signals.
#pragma once
#include <glm/ext/quaternion_float.hpp>
#include <glm/vec3.hpp>

#include "data/enums/VyrClientEnums.h"
#include "engine/Component.h"

namespace engine {
class Animator;
}

namespace vyr {
using namespace engine;

class BattleReferee : public Component {
  public:
    // The first one signals the serves, the others judge the lines of a team.
    CLASS_ENUM(RefereeType, int32_t, Main, Team_1, Team_2)

    static BattleReferee* MakeNew(int32_t refereeClassId, RefereeType refereeType);

    void Show();
    void Hide();
    void Follow(Object* target) { _target = target; }
    void Stop() { _target = nullptr; }  // looks straight on again
    void PlayAni(RefereeAniType aniType);

    // How far a head turns on its own body: within the range of 0, from 0 to 360 degrees.
    static float GetRangeValue(float val, float range);
    static glm::vec3 GetRangeVector(glm::vec3 val);

  private:
    void Init(Animator* animator);
    Routine CoTurnHead();
    glm::quat GetGoal() const;

    Ref<Animator> _animator;
    Ref<Object> _head, _target;
    RoutineHandle _coPlay;
};

}  // namespace vyr
