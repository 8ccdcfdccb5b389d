// A box in any colour, such as that of a school's shirt.
//
//   <bgPlate radius="18" edge="4"/>      with a white edge
#pragma once
#include "engine/widgets/Widget.h"

namespace vyr {
using namespace engine;

class ColorPlate : public Widget {
  public:
    struct Colors {
        Color Ground, Text;
    };
    // Of its own shirt, or of the one that it wears against another team of that school.
    static Colors OfSchool(int32_t schoolId, bool isAway);

    void Draw(const Brush& brush) const override;

  private:
    float _radius = Authored("radius", 15.0f), _edge = Authored("edge", 0.0f);
};

}  // namespace vyr
