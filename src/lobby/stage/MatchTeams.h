// Both sides of the next match, in the popup before it: the opponent's school, players and strength, and the
// strength of one's own squad. The opponents count as a squad of its size, so that both can be compared.
//
//   teams->ShowSchool(schoolId, ownPlayers);
//   teams->AddRival(unit, {.Tier = 1, .Rank = 3, .Level = 20});      // in the next place
//   SquadRules::ShowPower(*teams->squadAtkLabel, LanguageKey::StatAttack, false, 3200, teams->Attack());
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonUnitIcon;
class UnitInfo;
struct UnitGrowth;

class MatchTeams : public Component {
  public:
    void ShowSchool(int32_t schoolId, int ownPlayers);              // without players
    void AddRival(const UnitInfo* unit, const UnitGrowth& growth);  // none: the place stays empty
    int32_t Attack() const { return AsOwnSquad(_attack); }
    int32_t Defence() const { return AsOwnSquad(_defence); }

    void OnWake() override;

    Child<Label> NAMED(squadAtkLabel);
    Child<Label> NAMED(squadDefLabel);

  private:
    void ShowPower();
    int32_t AsOwnSquad(int32_t power) const { return _rivals ? power * _ownPlayers / _rivals : 0; }

    int _places = 0, _rivals = 0, _ownPlayers = 0;
    int32_t _attack = 0, _defence = 0;

    Child<Picture> NAMED(schoolTexture);
    Child<Label> NAMED(schoolLabel);
    Children<CommonUnitIcon> NAMED(enemyUnitIcons, 6);
    Child<Label> NAMED(enemyAtkLabel);
    Child<Label> NAMED(enemyDefLabel);
};

}  // namespace vyr
