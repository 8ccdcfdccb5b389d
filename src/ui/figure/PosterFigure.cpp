#include "ui/figure/PosterFigure.h"

#include <algorithm>

#include "data/load/InfoManager.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/widgets/Picture.h"
#include "ui/figure/Portraits.h"

namespace vyr {

// Another school each time, and of each school another player.
static const UnitInfo& UnitOf(int32_t number) {
    std::vector<const UnitInfo*> units;
    auto schools = static_cast<int32_t>(InfoManager::SchoolInfos().Count());
    for (const auto& [classId, unit] : InfoManager::UnitInfos()) {
        if (unit->IsShowBook() && unit->School == 1 + number % schools) units.push_back(unit);
    }
    if (units.empty()) return *InfoManager::UnitInfos().begin()->second;
    return *units[static_cast<size_t>(number) % units.size()];
}

void PosterFigure::Show(engine::Picture& picture, int32_t number) {
    // Of the whole picture: what is beside the figure and above it stays out of sight.
    constexpr float Left = 0.17f, Width = 1 - 2 * Left, Top = 0.95f;
    picture.SetTexture(Portraits::WholeUnit(UnitOf(std::max(number, 0))));
    float shape = picture.Height() / picture.Width() * Portraits::WholeSize.x / Portraits::WholeSize.y;
    float height = std::min(Top, Width * shape);
    picture.SetUvRect({Left, Top - height, Width, height});
}

}  // namespace vyr
