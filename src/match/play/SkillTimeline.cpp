// Skills for which the match stands still and the whole screen shows their units.
#include "match/court/BattleUnit.h"
#include "match/hud/BattleScreenManager.h"
#include "match/play/BattleManager.h"

namespace vyr {

Routine BattleManager::PlaySkillSprites(const SkillSpriteInfo*, float, bool,
                                        const std::vector<ShowDataSound>*) {
    return {};
}

Routine BattleManager::PlaySkillTimeline(Ref<BattleUnit>, int32_t, const ShowDataSkillTimeline*, bool,
                                         uint32_t) {
    return {};
}

}  // namespace vyr
