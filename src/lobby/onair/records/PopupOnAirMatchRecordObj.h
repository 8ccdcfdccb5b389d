// Something that is compared between two schools: both numbers, and a bar that is shared between them.
#pragma once
#include <string>

#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class PopupOnAirMatchRecordObj : public Component {
  public:
    void Set(int32_t a, int32_t b);
    void Set(float a, float b, bool isPercent);

  private:
    void SetProgress(float a, float b);

    Child<Label> NAMED(aLabel);
    Child<Label> NAMED(bLabel);
    Child<Sprite> NAMED(aBar);  // as wide as both together
    Child<Sprite> NAMED(bBar);
};

}  // namespace vyr
