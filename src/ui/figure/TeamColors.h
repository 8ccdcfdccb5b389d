// Whose shirt people wear: who plays for this player wears that of the player's school wherever he is seen,
// everybody else that of his own school, or of the team for which he plays.
//
//   picture->SetTexture(Portraits::OfUnit(*unit.Info, TeamColors::ShirtOf(unit)));
#pragma once
#include <cstdint>

namespace vyr {

class CoachInstance;
class UnitInstance;

struct Uniform {
    int32_t School = 0;  // 0: that of who wears it
    bool IsAway = false;
    int32_t Costume = 0;  // the model that was chosen for him; 0: his usual look

    friend bool operator==(const Uniform&, const Uniform&) = default;
};

namespace TeamColors {

int32_t MySchool();                    // of the squad that the player has chosen last
Uniform MyShirt(int32_t unitClassId);  // as the player has dressed him
Uniform ShirtOf(const UnitInstance& unit);
Uniform ShirtOf(const CoachInstance& coach);
Uniform ShirtOfLeader(uint32_t playerId);  // of who stands for that player

}  // namespace TeamColors
}  // namespace vyr
