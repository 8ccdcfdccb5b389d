// How units and coaches look: their uniform, hair and number.
#pragma once
#include "engine/world/FigureShape.h"

namespace vyr {
using namespace engine;

class CoachInfo;
class UnitInfo;
class UnitModelInfo;

namespace FigureLooks {

// The row of a model; a plain one when the table lacks it, which is logged once.
const UnitModelInfo& FindModel(int32_t modelId);
// The costume that was chosen, or 0 for the unit's usual one.
const UnitModelInfo& FindModel(const UnitInfo& unit, int32_t costumeModelId);

Color ShirtOf(int32_t schoolId, bool isAway);
FigureLook OfModel(const UnitModelInfo& model, int32_t schoolId, bool isAway, bool isLibero);
// School 0: its own.
FigureLook OfUnit(const UnitInfo& unit, const UnitModelInfo& model, int32_t schoolId, bool isAway = false);
FigureLook OfCoach(const CoachInfo& coach, int32_t schoolId);  // in a jacket
// Somebody around the court, who always looks the same for a name.
FigureLook OfExtra(const std::string& name, Color shirt);

// In other clothes: the uniforms of the schools have the numbers that the school's row names, all others are
// costumes.
void Dress(FigureLook& look, int32_t clothId);

}  // namespace FigureLooks
}  // namespace vyr
