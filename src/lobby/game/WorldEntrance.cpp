/*
 * Decides which world stands behind the map and holds what the worlds share. Make tests the scene
 * argument for each kind of entrance and calls the matching factory, handing on the act or mode to
 * start with. TellClosed is the default answer to a closed act, and CountStars fills in the star
 * progress for worlds that have stars.
 */
#include "lobby/game/WorldEntrance.h"

#include "client/scenes/SceneArgs.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/StageInstances.h"
#include "data/tables/LanguageManager.h"
#include "ui/front/FrontUiManager.h"

namespace vyr {

// Without an argument it is the story.
std::unique_ptr<WorldEntrance> WorldEntrance::Make(const SceneLobbyGameWorldArg* arg) {
    using Arg = SceneLobbyGameWorldArg;
    if (!arg) return MakeStoryWorld(0);
    if (const auto* event = std::get_if<Arg::EventData>(&arg->EntranceData))
        return MakeEventWorld(event->CategoryId, event->InitDifficulty, event->InitActNum);
    if (const auto* dungeon = std::get_if<Arg::DayDungeon>(&arg->EntranceData))
        return MakeDayDungeonWorld(dungeon->InitActClassId);
    if (const auto* game = std::get_if<Arg::MiniGachaGame>(&arg->EntranceData))
        return MakeMiniGameWorld(game->InitChallenge);
    // Also reached by any kind not tested above, which then opens the story with no act asked for.
    const auto* story = std::get_if<Arg::StoryData>(&arg->EntranceData);
    return MakeStoryWorld(story ? story->InitActClassId : 0);
}

void WorldEntrance::TellClosed(const WorldAct&) const { FrontUiManager::ShowToast(LanguageKey::ActLockText); }

// Null clears, or a stage without a clear, add no stars but still count in the total.
void WorldEntrance::CountStars(WorldAct& act, const std::vector<int32_t>& stages,
                               const StageClears::Clears* clears) {
    // Three stars a stage: 4 stages with 9 stars won give 9 of 12, a progress of 0.75 and the text
    // "9/12".
    int32_t stars = 0, all = 3 * static_cast<int32_t>(stages.size());
    for (int32_t stage : stages) {
        const auto* clear = clears ? clears->Find(stage) : nullptr;
        if (clear) stars += (*clear)->GetStartCount();
    }
    act.HasStars = true;
    // An act without stages gets 0 rather than a division by zero, and its text is "0/0", not the
    // one for a full count.
    act.Progress = all ? float(stars) / float(all) : 0;
    act.ProgressText =
        all && stars == all ? LanguageManager::GetText(LanguageKey::Max) : FormatText("{0}/{1}", stars, all);
}

}  // namespace vyr
