// The marks of the kinds of matches.
#include <algorithm>
#include <array>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientRankContents.h"
#include "client/rules/OnAirTimes.h"
#include "data/load/InfoManager.h"
#include "data/records/PlayerDailyInstance.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/SeasonInstances.h"
#include "data/records/StageInstances.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ActEventInfo.h"
#include "data/tables/DailyMatchInfo.h"
#include "lobby/alarm/AlarmRules.h"
#include "lobby/alarm/NewAlarmManager.h"

namespace vyr {

namespace {

using enum AlarmType;

// ---- an event with a story ----

bool CanMakeUnit(const ActEventInfo& event) {
    // A unit counts when the player has a record of it that is not born yet and holds enough
    // pieces: 30 of 30 will do, 29 will not. Without a record it is passed over.
    return std::ranges::any_of(event.UnitMakes, [](const auto& entry) {
        auto unit = MyPlayer()->GetUnitByClassId(entry.second.UnitClassId);
        return unit && !unit->IsBorned() && unit->Piece >= entry.second.NeedPieceCount;
    });
}

// Until the player has won a stage of it, or has looked at it since the program started.
int HasEvent() {
    const ClientPlayerInstance& player = *MyPlayer();
    auto schedule = player.GetActEventSchedule(InfoManager::Now());
    if (!schedule || !player.IsOpenedContent(OpenContentType::SpecialMission)) return 0;
    const ActEventInfo* event = InfoManager::ActEventInfo().Find(schedule->ActEventClassId);
    // This stands before the check for having entered, so a unit that can be made keeps the mark
    // on even after the player has looked at the event or won a stage.
    if (event && CanMakeUnit(*event)) return 1;
    if (NewAlarmManager::GetInstance().IsSpecialEventEntered()) return 0;
    const StageClears::Clears* clears = player.GetActEventStageClearList(schedule->Id);
    // A missing list of clears means that nothing was won, and so does one where each ClearStar is
    // None. Both give 1.
    return !clears || std::ranges::none_of(*clears, [](const auto& clear) {
        return clear.second->ClearStar != StageClearInstance::Star::None;
    });
}

// ---- rewards of the day ----

int HasDailyMatch() {
    const PlayerDailyInstance& day = *MyPlayer()->DailyProperty;
    // DailyMatchReward is the number of steps already taken. With thresholds 10, 20 and 30, one
    // taken and 25 points, the step at 20 is open and the result is 1.
    return AlarmRules::IsStepOpen(InfoManager::DailyMatchInfo().RewardSteps, day.DailyMatchReward,
                                  day.DailyMatchPoint, &PvpInfo::RewardStep::NeedPoint);
}

int HasPvp() {
    const ClientPlayerInstance& player = *MyPlayer();
    std::shared_ptr<SeasonPvpInstance> season = player.PvP->Season();
    // Without a season there is no tier to look up, so the mark stays off.
    if (!season) return 0;
    uint32_t seasonId = SeasonBasicInstance::GetPvpSeasonId(RankContentType::Pvp, InfoManager::Now());
    const PvpInfo* pvp = InfoManager::PvpInfos().Find(SeasonBasicInstance::GetPvpClassId(seasonId));
    // The reward table comes from the season that the clock gives, the row in it from the player's
    // own TierIndex. If either is not found the result is 0.
    const PvpInfo::TierData* tier = pvp ? pvp->GetTierData(season->TierIndex) : nullptr;
    const PlayerDailyInstance& day = *player.DailyProperty;
    return tier && AlarmRules::IsStepOpen(tier->DailyReward.RewardSteps, day.PvpReward, day.PvpRewardPoint,
                                          &PvpInfo::RewardStep::NeedPoint);
}

int HasMatch() {
    constexpr std::array matches = {AlarmType::SpecialEvent, AlarmType::DailyMatch, AlarmType::PVPMatch};
    // The hot time depends on the clock, not on a player part, so its start alone does not refresh
    // the mark. The other three are asked by type, through their rules below.
    return OnAirTimes::IsRealPvpHotTime() ||
           std::ranges::any_of(matches, [](AlarmType type) { return AlarmRules::Count(type) > 0; });
}

}  // namespace

// LobbyGame reads what the three rules under it read, so its parts are theirs joined. Whoever adds
// a part to one of them has to add it there too.
std::vector<AlarmRules::Rule> Alarms::OfMatches() {
    using enum PlayerPart;
    return {
        {LobbyGame, HasMatch, {Events, Level, Units, Purse}},
        {SpecialEvent, HasEvent, {Events, Level, Units}},
        {DailyMatch, HasDailyMatch, {Events, Purse}},
        {PVPMatch, HasPvp, {Events, Purse}},
    };
}

}  // namespace vyr
