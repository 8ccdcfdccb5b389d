// How far a player is with a quest, and with the guide quest of the first days.
#pragma once
#include "core/common/SerializeData.h"
#include "data/enums/GameEnums.h"

namespace vyr {

struct QuestInstance : SerializeData {
    uint64_t Id = 0;
    int32_t ClassId = 0;
    As<uint8_t, QuestState> State{};
    int32_t Progress = 0;

    void Reset() {
        State = QuestState::Playing;
        Progress = 0;
    }
    bool IsPlaying() const { return State == QuestState::Playing || State == QuestState::Finish; }
    bool CanTakeReward() const { return State == QuestState::Finish; }
    bool IsClanQuest() const;
    FIELDS(Id, ClassId, State, Progress)
};

struct GuideQuestInstance : SerializeData {
    static constexpr uint8_t FinishedDay = 100;

    uint8_t DayProgress = 0;
    int32_t SelectIndex = 0;  // the reward chosen at the end

    bool IsFinish() const { return DayProgress == FinishedDay; }
    void SetFinishState(int32_t selectIndex) {
        DayProgress = FinishedDay;
        SelectIndex = selectIndex;
    }
    FIELDS(DayProgress, SelectIndex)
};

}  // namespace vyr
