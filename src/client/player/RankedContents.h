// The contents with seasons, rankings and opponents of their own.
#pragma once
#include "client/player/Kept.h"
#include "client/records/MatchSettlement.h"
#include "data/records/RecordNames.h"

namespace vyr {
using namespace engine;

class ClientBattleRoomInstance;
class ClientDailyStageInstance;
class ClientRankContentBase;
class ClientRankContentDailyMatchInstance;
class ClientRankContentPvPInstance;
class ClientRankContentRealtimePvPInstance;
class ClientStageAutoRepeatInstance;
class ClientVyrTvUnitStatInstance;

class RankedContents {
  public:
    RankedContents();

    std::shared_ptr<ClientRankContentPvPInstance> PvP;
    std::shared_ptr<ClientRankContentRealtimePvPInstance> RealPvP;
    std::shared_ptr<ClientRankContentDailyMatchInstance> DailyMatch;
    Dict<BattleType, std::shared_ptr<ClientRankContentBase>> ClientRankContentList;  // these three

    std::shared_ptr<ClientDailyStageInstance> DailyStage;
    std::shared_ptr<ClientBattleRoomInstance> BattleRoom;
    std::shared_ptr<ClientStageAutoRepeatInstance> StageAutoRepeat;  // a reconnection keeps it
    std::shared_ptr<ClientVyrTvUnitStatInstance> VyrTvUnitStat;
    std::shared_ptr<TournamentInstance> Tournament;  // none before the first start
    std::shared_ptr<PlayerDayDungeonInstance> PlayerDayDungeon;
    std::shared_ptr<TrainingInstance> Training;
    bool ShowTournamentProgress = false;
    MatchSettlement Settlement;  // of the latest match against others

    Dict<uint8_t, std::shared_ptr<TimeBoxSlotInstance>> TimeBoxSlotList{Present};  // of real-time matches
    std::shared_ptr<TimeBoxSlotInstance> NewTimeBoxSlot;                           // won, and not shown yet

    void SetDailyStage(std::shared_ptr<DailyStageInstance> dailyStage);
    void SetTournament(std::shared_ptr<TournamentInstance> tournament) { Tournament = std::move(tournament); }
    void SetShowTournamentProgress(bool isShown) { ShowTournamentProgress = isShown; }
    void SetPlayerDayDungeon(std::shared_ptr<PlayerDayDungeonInstance> dayDungeon) {
        PlayerDayDungeon = std::move(dayDungeon);
    }
    void SetTraining(std::shared_ptr<TrainingInstance> training) { Training = std::move(training); }
    void UpdateTimeBoxSlot(std::shared_ptr<TimeBoxSlotInstance> slot);
    void SetNewTimeBoxSlot(std::shared_ptr<TimeBoxSlotInstance> slot) { NewTimeBoxSlot = std::move(slot); }

    KEPT(ShowTournamentProgress, Settlement, NewTimeBoxSlot)
    void KeepSeasons(RankedContents& before);  // and the stage that repeats itself

    // ---- nobody uses these so far ----

    void SetStageAutoRepeat(std::shared_ptr<ClientStageAutoRepeatInstance> autoRepeat) {
        StageAutoRepeat = std::move(autoRepeat);
    }
};

}  // namespace vyr
