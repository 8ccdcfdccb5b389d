/*
 * Shows a tier as stars by handing the star sprites and their grid to EquipmentRules.
 */
#include "lobby/character/gear/TierStars.h"

#include "client/rules/EquipmentRules.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Sprite.h"

COMPONENT(vyr::TierStars)

namespace vyr {

void TierStars::Show(int32_t tier, float scale) {
    constexpr float Cell = 45;
    // The cells grow with the stars: at scale 2 they are 90 wide and high.
    _grid->CellWidth = _grid->CellHeight = Cell * scale;
    std::vector<Sprite*> sprites;
    for (Sprite& star : stars) sprites.push_back(&star);
    EquipmentRules::SetEquipmentTierStarSprites(tier, sprites, *_grid, scale);
}

}  // namespace vyr
