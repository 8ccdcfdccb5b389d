// Which stage comes after which, in the story and in events; which are open; how they are called.
#pragma once
#include <string>
#include <utility>
#include <vector>

#include "client/player/StageClears.h"
#include "data/tables/ActEventInfo.h"
#include "data/tables/ActInfo.h"

namespace engine {
class Component;
}

namespace vyr {

class EventStageInfo;
class TournamentInfo;

class StageOrder {
  public:
    using Clears = StageClears::Clears;

    // The next one; 0 after the last.
    static int32_t GetNextStage(int32_t stageClassId, bool checkDifficulty = true);
    static int32_t GetNextDayDungeonStage(int32_t dayDungeonClassId, int32_t stageClassId);
    static int32_t GetNextActEventStage(int32_t actEventClassId, int32_t stageClassId);
    static int32_t GetNextEventStage(int32_t eventStageClassId, int32_t stageClassId);

    static bool IsOpenDayDungeonStage(int32_t dayDungeonClassId, const Clears* clears, int32_t stageClassId);
    static bool IsOpenActEventStage(int32_t actEventClassId, const Clears* clears, int32_t stageClassId);
    static bool IsOpenEventStage(int32_t eventStageClassId, const Clears* clears, int32_t stageClassId);

    // Where a stage of an event stands: difficulty and number from 1, its act from 0.
    static Difficulty GetActEventStageDifficulty(const ActEventInfo& info, int32_t stageClassId);
    static int32_t GetActEventStageActIndex(const ActEventInfo& info, int32_t stageClassId);
    static int32_t GetActEventStageStageNum(const ActEventInfo& info, int32_t stageClassId);
    static Difficulty GetEventStageDifficulty(const EventStageInfo& info, int32_t stageClassId);
    static int32_t GetEventStageActIndex(const EventStageInfo& info, int32_t stageClassId);
    static int32_t GetEventStageStageNum(const EventStageInfo& info, int32_t stageClassId);

    // Numbers of the act and the stage in the story. A hidden stage has the number 0.
    static std::pair<int32_t, int32_t> GetActStageNumByStageClassId(int32_t stageClassId);
    static std::string GetStageTextByStageClassId(int32_t stageClassId);
    static std::string GetOpenContentNeedStageText(OpenContentType type);  // empty when it needs none
    static std::string GetTournamentRoundText(const TournamentInfo& info);

    static int32_t GetTotalStarCount(int32_t seasonId, Difficulty difficulty);
    static int32_t GetMyStarCount(int32_t seasonId, Difficulty difficulty);
    // Shows the button of each difficulty that the act has.
    static void SetActDifficultyBtns(int32_t actClassId, const std::vector<Component*>& buttons);
};

}  // namespace vyr
