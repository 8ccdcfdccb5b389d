// Where a stage is played: in the story, in a day dungeon, or in an event, which keeps clears of its own.
// What is won there depends on the place, too: some events raise it.
#pragma once
#include "data/records/ScheduleInstances.h"
#include "data/tables/ActEventInfo.h"
#include "server/account/Grant.h"

namespace vyr {

class LocalServer;
class StageInfo;

class StageGround {
  public:
    using Mode = DropEventScheduleInstance::ModeType;

    // What runs at that time counts: when the player entered.
    StageGround(const LocalServer& server, PlayerAccount& account, Mode mode, DateTime time);
    // The story, unless one of these schedules is named. Refusal: that event does not run, or lacks the
    // stage.
    StageGround(const LocalServer& server, PlayerAccount& account, const StageInfo& stage,
                uint32_t actEventScheduleId, uint32_t eventStageScheduleId, DateTime time);

    StageClearInstance::StageClears& Clears() const { return *_clears; }
    bool IsOpen(const StageInfo& stage) const;
    void NoteClear(const StageInfo& stage, int32_t times = 1) const;  // for missions
    void PlayWith(DeckType squad);                                    // some units earn more in an event
    void PlayWithLastSquad();                                         // that has won there, as a ticket does
    void Give(Grant& grant, RewardGoodFixed good) const;
    void Draw(Grant& grant, int32_t rewardGroupClassId) const;
    void GiveDrops(Grant& grant, const StageInfo& stage) const;
    int32_t GetGold(const StageInfo& stage) const;  // the clan adds to that of acts

  private:
    void EnterActEvent(const ActEventScheduleInstance* event, const StageInfo& stage);
    void EnterEventStage(const EventStageScheduleInstance* event, const StageInfo& stage);
    int32_t BonusPercentOf(const RewardGoodFixed& good) const;

    PlayerAccount& _account;
    Mode _mode;
    int32_t _finalSeason;  // that is open to the player
    StageClearInstance::StageClears* _clears;
    std::vector<std::shared_ptr<DropEventScheduleInstance>> _dropEvents;  // that run here now
    std::vector<int32_t> _order;  // of an event's stages: each opens the next one
    uint32_t _actEvent = 0;       // the schedule; 0: none
    const ActEventInfo::EventCategory* _category = nullptr;
    int32_t _goldPercent = 0;  // more gold of the event
};

}  // namespace vyr
