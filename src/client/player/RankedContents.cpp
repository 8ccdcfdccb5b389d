/*
 * Holds the ranked contents and a few other records that exist from the start, so that the lists
 * and members here can be used without a check for null. ClientRankContentList leads to the same
 * objects as PvP, RealPvP and DailyMatch, so a change through one shows in the other.
 */
#include "client/player/RankedContents.h"

#include "client/PlayerNews.h"
#include "client/records/ClientBattleRoomInstance.h"
#include "client/records/ClientDailyStageInstance.h"
#include "client/records/ClientRankContents.h"
#include "client/records/ClientStageAutoRepeatInstance.h"
#include "client/records/ClientVyrTvUnitStatInstance.h"
#include "data/records/GachaInstances.h"

namespace vyr {

// Members are set up in the order of their declaration, so the three contents must be declared
// before the list that copies their pointers.
RankedContents::RankedContents()
    : PvP(std::make_shared<ClientRankContentPvPInstance>()),
      RealPvP(std::make_shared<ClientRankContentRealtimePvPInstance>()),
      DailyMatch(std::make_shared<ClientRankContentDailyMatchInstance>()),
      ClientRankContentList{
          {BattleType::Pvp, PvP}, {BattleType::RealPvp, RealPvP}, {BattleType::DailyMatch, DailyMatch}},
      DailyStage(std::make_shared<ClientDailyStageInstance>()),
      BattleRoom(std::make_shared<ClientBattleRoomInstance>()),
      StageAutoRepeat(std::make_shared<ClientStageAutoRepeatInstance>()),
      VyrTvUnitStat(std::make_shared<ClientVyrTvUnitStatInstance>()) {}

void RankedContents::KeepSeasons(RankedContents& before) {
    // The old contents first take the season from the new ones and then replace them, so pointers
    // held elsewhere stay good. The loop must come before the assignments, which drop the new
    // contents. Each type in the old list must be in the new one too.
    for (const auto& [type, content] : before.ClientRankContentList)
        content->TakeSeason(*ClientRankContentList.At(type));
    PvP = before.PvP;
    RealPvP = before.RealPvP;
    DailyMatch = before.DailyMatch;
    ClientRankContentList = before.ClientRankContentList;
    StageAutoRepeat = before.StageAutoRepeat;
}

void RankedContents::SetDailyStage(std::shared_ptr<DailyStageInstance> dailyStage) {
    DailyStage->SetDailyStage(std::move(dailyStage));
}

void RankedContents::UpdateTimeBoxSlot(std::shared_ptr<TimeBoxSlotInstance> slot) {
    TimeBoxSlotList.Set(slot->SlotId, slot);
    PlayerNews::Note(PlayerPart::Events);
}

}  // namespace vyr
