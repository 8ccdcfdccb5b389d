// What a player has done in a season.
#pragma once
#include "engine/Component.h"
#include "lobby/onair/records/OnAirUnitRanking.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace vyr {
using namespace engine;

class PopupOnAirSeasonRecordUnitObj : public Component {
  public:
    void Set(int ranking, const OnAirGameSeasonUnitRecord& record, const OnAirUnitRanking& records);

  private:
    Child<Label> NAMED(rankingLabel);
    Child<Picture> NAMED(schoolTexture);
    Child<Label> NAMED(nameLabel);
    Children<Label> NAMED(valueLabels, 6);  // in the order of OnAirUnitCategory
};

}  // namespace vyr
