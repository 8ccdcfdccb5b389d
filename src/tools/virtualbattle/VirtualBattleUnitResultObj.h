// What a unit did in the match.
#pragma once
#include "tools/CountedPlays.h"
#include "ui/Rows.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace vyr {

class VyrBattleUnitInstance;

class VirtualBattleUnitResultObj : public Component {
  public:
    void Set(const VyrBattleUnitInstance& unit);

    void OnWake() override;

  private:
    Child<Picture> NAMED(unitTexture);
    Child<Label> NAMED(nameLabel);
    Child<Label> NAMED(classIdLabel);
    // Both lists take their length from CountedPlays, so an entry added there asks for one more
    // child in each of them.
    Children<Label> NAMED(captionLabels, std::size(CountedPlays));
    Children<Label> NAMED(countLabels, std::size(CountedPlays));
};

}  // namespace vyr
