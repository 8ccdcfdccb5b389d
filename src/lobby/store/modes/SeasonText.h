// "Season 3": when a player of the broadcast league grows. Others have no such label.
#pragma once
#include <cstdint>

namespace engine {
class Label;
}

namespace vyr {

void ShowSeason(engine::Label& label, int32_t unitClassId);

}  // namespace vyr
