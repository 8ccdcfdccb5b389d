/*
 * Writes in which seasons a league unit grows and colours the label by whether the current season
 * is one of them. ShowSeason decides if there is a label at all and takes its wording from
 * SeasonText.
 */
#include "lobby/store/modes/SeasonText.h"

#include "client/rules/OnAirTimes.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/VyrTvUnitInfo.h"
#include "engine/widgets/Label.h"

namespace vyr {

std::string SeasonText(const VyrTvUnitInfo& growth) {
    uint32_t first = growth.StartSeasonId, last = growth.EndSeasonId;
    // Asked first, because without an end the last season must not be used. A start of 3 gives
    // "from 3" without an end, the single form with an end of 3, and both numbers with an end of
    // 5.
    if (!growth.HasEnd()) return LanguageManager::GetText(LanguageKey::VyrTvUnitSeasonGrowthSeasonFrom, first);
    return first == last ? LanguageManager::GetText(LanguageKey::VyrTvUnitSeasonGrowthSeasonSimple, first)
                         : LanguageManager::GetText(LanguageKey::VyrTvUnitSeasonGrowthSeason, first, last);
}

void ShowSeason(engine::Label& label, int32_t unitClassId) {
    const engine::Color now = Color::Hex(0xFFB040), otherwise{0.6f, 0.6f, 0.6f};
    const UnitInfo* unit = InfoManager::UnitInfos().Find(unitClassId);
    const VyrTvUnitInfo* seasons = InfoManager::VyrTvUnitInfos().Find(unitClassId);
    bool isShown = unit && unit->Type == UnitType::VyrTV && seasons;
    // Set both ways on each call, since a label may have served another unit before.
    label.SetActive(isShown);
    if (!isShown) return;
    label.SetText(SeasonText(*seasons));
    uint32_t current = OnAirTimes::GetCurrentSeasonId(OnAirTimes::CurrentOnAirInfo(), InfoManager::Now());
    label.SetColor(seasons->IsContainSeason(current) ? now : otherwise);
}

}  // namespace vyr
