// What skill cards show: who plays, and the way of the ball. art/match/cards.csv has a line for each kind: its
// skills, where the player's head is, how large, and in which pose he stands.
#pragma once
#include <memory>

namespace engine {
class Texture;
struct FigureLook;
}  // namespace engine

namespace vyr {
using namespace engine;

namespace SkillPictures {

// None for skills of no such kind.
std::shared_ptr<const Texture> Draw(int32_t skillGroupId, const FigureLook& look);

}  // namespace SkillPictures
}  // namespace vyr
