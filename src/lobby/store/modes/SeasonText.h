// "Season 3": when a player of the broadcast league grows. Others have no such label.
#pragma once
#include <cstdint>
#include <string>

namespace engine {
class Label;
}

namespace vyr {

class VyrTvUnitInfo;

std::string SeasonText(const VyrTvUnitInfo& growth);
void ShowSeason(engine::Label& label, int32_t unitClassId);

}  // namespace vyr
