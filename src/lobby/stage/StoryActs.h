// What the screens of the story ask of its acts: which are open to the player, and which stages they show.
#pragma once
#include <vector>

#include "data/tables/ActInfo.h"

namespace vyr {

class StageInfo;

class StoryActs {
  public:
    static const ActInfo& First();
    static const ActInfo* Find(int32_t classId);          // none when there is no such act
    static const ActInfo* ActOf(int32_t stageClassId);    // none for stages of events
    static const StageInfo* HiddenStage(const ActInfo&);  // not every act has one

    static std::vector<const ActInfo*> Of(int32_t season, Difficulty difficulty);
    // Those of the tutorial are left out once it is over.
    static std::vector<const StageInfo*> ShownStages(const ActInfo& act);
    static std::vector<const StageInfo*> StagesWithStars(const ActInfo& act);  // without the hidden one

    static bool IsOpen(int32_t stageClassId);
    static bool HasOpenStage(const ActInfo& act);
    static bool IsFirstStageOpen(const ActInfo& act);

    // Of the acts up to that difficulty, in their order: those before the first one that is still closed.
    // Season 0 stands for all.
    static std::vector<const ActInfo*> OpenActs(Difficulty highest, int32_t season);
    // The act in which the player goes on: a normal one before hard ones, and the last normal one in the end.
    static const ActInfo& Next();
    // The same act in another difficulty, or the last one there that is open; none when all are closed.
    static const ActInfo* InDifficulty(const ActInfo& act, Difficulty difficulty);
};

}  // namespace vyr
