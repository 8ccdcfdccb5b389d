// A referee beside the court: he keeps his eyes on the ball and signals.
#pragma once
#include "data/tables/VyrClientEnums.h"
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class BattleReferee : public Component {
  public:
    // The first one signals the serves, the others judge the lines of a team.
    CLASS_ENUM(RefereeType, int32_t, Main, Team_1, Team_2)

    static BattleReferee* MakeNew(int32_t refereeClassId, RefereeType refereeType);

    void Show();
    void Hide();
    void Follow(Object* target);
    void Stop();  // looks straight on again
    void PlayAni(RefereeAniType aniType);
};

}  // namespace vyr
