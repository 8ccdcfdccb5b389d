// What a unit did in a match on the average, and in all of them.
#pragma once
#include "tools/simulation/StageSimulation.h"
#include "ui/Rows.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {

class StageSimulationUnitObj : public Component {
  public:
    void Set(const StageSimulation& simulation, const StageSimulation::ResultRecord& record);

  private:
    Child<Sprite> NAMED(backgroundSprite);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(infoLabel);
    Children<Label> NAMED(countLabels, std::size(CountedPlays));
};

}  // namespace vyr
