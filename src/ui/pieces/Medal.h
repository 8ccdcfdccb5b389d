// The disc below the number of the first three in a ranking: gold, silver, bronze.
//
//   medalSprite->SetActive(ShowMedal(*medalSprite, ranking));
#pragma once
#include <cstdint>

namespace engine {
class Sprite;
}

namespace vyr {

bool ShowMedal(engine::Sprite& disc, int32_t ranking);  // false: there is none for it

}  // namespace vyr
