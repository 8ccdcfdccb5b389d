// The line that leads from a school in a bracket to its place in the next round: across, up or down halfway,
// and across again.
#pragma once
#include <array>

#include "engine/widgets/Widget.h"

namespace vyr {
using namespace engine;

class BracketLine : public Widget {
  public:
    void Set(glm::vec2 from, glm::vec2 to);  // in the units of the bracket; nobody has gone that way yet
    void SetWin(bool hasWon);
    void Travel(Object* school, float seconds) const;  // along the line

    void Draw(const Brush& brush) const override;

  private:
    std::array<glm::vec2, 4> _way{};
};

}  // namespace vyr
