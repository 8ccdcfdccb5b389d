// The colours of a grade, and how much there is to see: the better the prize, the more.
#pragma once
#include "data/enums/GameEnums.h"
#include "engine/draw/Color.h"

namespace vyr {
using namespace engine;

struct FilmGrade {
    Color Main, Light, Pale, Deep;  // of its light
    Color Hall, Crowd;
    int Stars = 1;  // how rare it is
    int Level = 1;  // 1 a little, 2 more, 3 all there is

    static const FilmGrade& Of(UnitType type);
    static const FilmGrade& OfVariant(int variant);  // of the clips: 1 to 7, as the grades rank
    static FilmGrade OfRarity(int rarity);           // of a skill, 1 to 4
    static FilmGrade OfTier(int tier);               // of gear, 1 to 7
    static int VariantOf(UnitType type);
};

}  // namespace vyr
