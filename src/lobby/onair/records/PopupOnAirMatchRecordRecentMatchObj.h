// One of a school's latest matches: against whom, and how it ended.
#pragma once
#include "data/records/OnAirInstances.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Picture;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class PopupOnAirMatchRecordRecentMatchObj : public Component {
  public:
    void Show(const OnAirGameSeasonMatchRecord::PastMatch& match);

  private:
    Beside<Widget> NAMED(_card);
    Child<Picture> NAMED(schoolTexture);
    Child<Label> NAMED(schoolNameLabel);
    Child<Object> NAMED(winObj);
    Child<Object> NAMED(loseObj);
    Child<Label> NAMED(scoreLabel);
};

}  // namespace vyr
