// Pictures of figures, drawn when they are first wanted and kept for a while.
//
//   picture.SetTexture(Portraits::OfUnit(*unit.Info, TeamColors::ShirtOf(unit)));
#pragma once
#include <cstdint>
#include <glm/vec2.hpp>
#include <memory>

#include "data/tables/SkillInfo.h"
#include "ui/figure/TeamColors.h"

namespace engine {
class Texture;
}

namespace vyr {
using namespace engine;

class CoachInfo;
class UnitInfo;

namespace Portraits {

// Head and shoulders, before the ground of the grade.
std::shared_ptr<const Texture> OfUnit(const UnitInfo& unit, Uniform shirt = {});
std::shared_ptr<const Texture> OfCoach(const CoachInfo& coach, Uniform shirt = {});
// The whole figure, with nothing behind it: so large in units of the interface.
inline constexpr glm::vec2 WholeSize{720, 960};
std::shared_ptr<const Texture> WholeUnit(const UnitInfo& unit, Uniform shirt = {});
std::shared_ptr<const Texture> SadUnit(const UnitInfo& unit, Uniform shirt = {});
std::shared_ptr<const Texture> WholeCoach(const CoachInfo& coach, Uniform shirt = {});
// Somebody who does it, before the colours of its kind: each skill from another side. No unit: anybody.
std::shared_ptr<const Texture> OfSkill(const SkillInfo& skill, const UnitInfo* unit, Uniform shirt = {});

void Clear();

}  // namespace Portraits
}  // namespace vyr
