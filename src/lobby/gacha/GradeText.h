// The name and colour of a grade, for lists of draws: on dark ground.
//
//   GradeText grade = GradeText::Of(UnitType::Legend);      nameLabel->SetText(grade.Name);
#pragma once
#include <string>

#include "data/enums/GameEnums.h"
#include "engine/draw/Color.h"

namespace vyr {
using namespace engine;

struct GradeText {
    std::string Name;
    Color Ink;
    int32_t Rarity = 0;  // of gear: its star; 0: none

    static GradeText Of(UnitType type);  // of players and coaches
    static GradeText OfSkill(int32_t rarity);
    static GradeText OfGear(int32_t tier);
};

}  // namespace vyr
