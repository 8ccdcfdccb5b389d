// Level, overall strength and stats of the unit, in numbers and as a graph. When the strength of the same
// unit has risen, that is celebrated.
//
//   stat->Set(unit, unit->TotalExp);         // as it is
//   stat->Set(unit, unit->TotalExp + 500);   // as its level and stats would be
//   stat->UpdateGraph(true);
#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "data/enums/GameEnums.h"
#include "engine/Component.h"

namespace engine {
class Grid;
class Label;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonStatObj;
class CommonUnitIcon;
class LobbyCharacterStatGraph;
class OverallRise;
class UnitInstance;

class LobbyCharacterBaseStat : public Component {
  public:
    void Init(CommonUnitIcon* icon);
    // prevOverall: from where its strength has risen; without it, from what the last record had.
    void Set(std::shared_ptr<const UnitInstance> unit, int32_t exp, std::optional<int32_t> prevOverall = {});
    void UpdateGraph(bool isUseTween);

  private:
    void ShowPowers();
    void RefreshIcon();

    std::shared_ptr<const UnitInstance> _unit;
    std::shared_ptr<const UnitInstance> _grown;  // a copy with the experience that shows
    std::vector<Ref<CommonStatObj>> _statObjs;
    Ref<CommonUnitIcon> _icon;

    Child<Label> NAMED(levelLabel);
    Child<Label> NAMED(overallLabel);
    Child<Label> NAMED(powerLabel);
    Child<Grid> NAMED(statGrid);
    Child<LobbyCharacterStatGraph> NAMED(graph);
    Children<Label> NAMED(graphStatLabels, 6);

  public:
    Child<OverallRise> NAMED(overallRise);  // over the figure
};

}  // namespace vyr
