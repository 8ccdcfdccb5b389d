// The daily stage: how far the player is, and what was chosen for the match that starts.
#pragma once
#include <memory>

#include "core/common/DateTime.h"
#include "data/records/RecordNames.h"

namespace vyr {
using namespace engine;

class ClientDailyStageInstance {
  public:
    std::shared_ptr<DailyStageInstance> Instance;
    static inline int32_t BattleDivisionIndex = 0;  // a reconnection during the match keeps both
    static inline int32_t BattleSchoolId = 0;
    // Whose pair of schools plays: the day may end before the match begins. Without one it is today.
    static inline DateTime BattleDate;

    void SetDailyStage(std::shared_ptr<DailyStageInstance> dailyStage) { Instance = std::move(dailyStage); }
    static void SetBattleDivisionIndex(int32_t index) { BattleDivisionIndex = index; }
    static void SetBattleSchoolId(int32_t schoolId) {
        BattleSchoolId = schoolId;
        BattleDate = {};
    }
    static void SetBattleDate(DateTime date) { BattleDate = date; }
};

}  // namespace vyr
