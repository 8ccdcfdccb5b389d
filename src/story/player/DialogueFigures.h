// People in stories who have no picture of their own, drawn in the size and place of those who have.
#pragma once
#include <memory>
#include <string>

namespace engine {
class Texture;
}

namespace vyr {
using namespace engine;

// "unit_203", "coach_5", or with a face "unit_203_4". None for other names, and for who is not there.
std::shared_ptr<Texture> DrawDialogueFigure(const std::string& name);

}  // namespace vyr
