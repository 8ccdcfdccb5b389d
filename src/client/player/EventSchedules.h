// What is offered for some time only, and what the player has done in it.
#pragma once
#include <functional>

#include "client/player/Kept.h"
#include "core/common/Collections.h"
#include "core/common/DateTime.h"
#include "data/records/RecordNames.h"

namespace vyr {
using namespace engine;

class ActEventInfo;

class EventSchedules {
  public:
    Dict<uint32_t, std::shared_ptr<ActEventScheduleInstance>> ActEventScheduleList{Present};
    Dict<uint32_t, std::shared_ptr<ActEventInstance>> ActEventList{
        Present};  // the player's part, by schedule
    Dict<uint32_t, std::shared_ptr<EventStageScheduleInstance>> EventStageScheduleList{Present};
    Dict<uint32_t, std::shared_ptr<DropEventScheduleInstance>> DropEventScheduleList{Present};
    Dict<uint32_t, std::shared_ptr<MiniGachaGameScheduleInstance>> MiniGachaGameScheduleList{Present};
    Dict<uint32_t, std::shared_ptr<QuestMissionEventScheduleInstance>> QuestMissionEventScheduleList{Present};
    std::vector<std::shared_ptr<RealPvpHotTimeScheduleInstance>> RealPvpHotTimeScheduleList;
    std::shared_ptr<PlayerMiniGachaGameInstance> PlayerMiniGachaGame;
    std::shared_ptr<QuestMissionEventInstance> PlayerQuestMissionEvent;

    void AddActEventScheduleList(std::shared_ptr<ActEventScheduleInstance> schedule);
    void AddActEventList(std::shared_ptr<ActEventInstance> actEvent);
    void AddEventStageScheduleList(std::shared_ptr<EventStageScheduleInstance> schedule);
    void UpdateDropEventSchedule(std::shared_ptr<DropEventScheduleInstance> schedule);
    void UpdateMiniGachaGameSchedule(std::shared_ptr<MiniGachaGameScheduleInstance> schedule);
    void UpdateQuestMissionEventSchedule(std::shared_ptr<QuestMissionEventScheduleInstance> schedule);
    void AddRealPvpHotTimeSchedule(std::shared_ptr<RealPvpHotTimeScheduleInstance> schedule);

    // The first one that runs then, or none.
    std::shared_ptr<ActEventScheduleInstance> GetActEventSchedule(DateTime time) const;
    std::shared_ptr<EventStageScheduleInstance> GetEventStageSchedule(DateTime time) const;
    std::shared_ptr<MiniGachaGameScheduleInstance> GetMiniGachaGameSchedule(DateTime time) const;
    std::shared_ptr<QuestMissionEventScheduleInstance> GetQuestMissionEventSchedule(DateTime time) const;

    // None for a schedule that has gone.
    const ActEventInfo* GetActEventInfo(uint32_t scheduleId) const;

    void SetMiniGachaGame(std::shared_ptr<PlayerMiniGachaGameInstance> game) {
        PlayerMiniGachaGame = std::move(game);
    }
    void SetMiniGachaPoint(int32_t point);
    void SetPlayerQuestMissionEvent(std::shared_ptr<QuestMissionEventInstance> event) {
        PlayerQuestMissionEvent = std::move(event);
    }

    // Fetch the player's part where it is missing. False: it could not be had.
    void RequestMiniGachaGameGetMine(uint32_t scheduleId, std::function<void(bool)> end);
    void RefreshCheckQuestMissionEvent(std::function<void(bool)> end);
    void MakeQuestMissionEventDue() { _isQuestMissionEventDue = true; }  // each day brings new missions

  private:
    bool NeedsQuestMissionEvent(const QuestMissionEventScheduleInstance& schedule) const;

    uint32_t _miniGachaGameScheduleId = 0;  // the last one fetched
    int32_t _questMissionEventFetches = 0;
    bool _isQuestMissionEventDue = false;

  public:
    KEPT(ActEventList, PlayerMiniGachaGame, _miniGachaGameScheduleId)
};

}  // namespace vyr
