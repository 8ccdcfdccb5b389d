/*
 * Puts the two schools of the current match side by side and shows the strength that fits the
 * player's division. Init picks the schools and hands the click handlers to both teams; Show then
 * fills the teams and the step track, so Init has to come first. A tap on a member comes back here
 * with its id and goes out to both teams again, so that a choice in one team clears that in the
 * other.
 */
#include "lobby/dailystage/LobbyGameDailyStageSelectTeam.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientDailyStageInstance.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "lobby/dailystage/DailyStageToday.h"
#include "lobby/dailystage/LobbyGameDailyStageManager.h"
#include "lobby/dailystage/LobbyGameDailyStageSelectTeamObj.h"
#include "ui/pieces/StepTrack.h"

COMPONENT(vyr::LobbyGameDailyStageSelectTeam)

namespace vyr {

void LobbyGameDailyStageSelectTeam::Init(LobbyGameDailyStageManager* manager) {
    _manager = manager;
    // The pair depends on the time and the player's level at this moment. Show doesn't pick it
    // again.
    const auto& today =
        DailyStageInstance::GetCurrentMatchSchoolData(InfoManager::Now(), MyPlayer()->Level());
    for (LobbyGameDailyStageSelectTeamObj& team : teams) {
        team.Init(Bound(this, &LobbyGameDailyStageSelectTeam::ClickUnit),
                  Bound(this, &LobbyGameDailyStageSelectTeam::ClickCoach));
        team.SetSchool(&team == &teams[0] ? today.School_1 : today.School_2,
                       Bound(manager, &LobbyGameDailyStageManager::SelectSchool));
    }
    ShowRecommended();
}

// How strong the teams of this division are: without a lower end in the first, or an upper one in the last.
void LobbyGameDailyStageSelectTeam::ShowRecommended() {
    using Division = DailyStageInfo::DivisionData;
    const DailyStageInfo& info = InfoManager::DailyStageInfo();
    int32_t index = DailyStageToday().DivisionIndex;
    const Division* own = info.FindDivision(index);
    const Division* before = index > 1 ? info.FindDivision(index - 1) : nullptr;
    if (index >= std::ssize(info.Divisions)) own = nullptr;
    auto show = [&](Label& label, LanguageKey name, int32_t Division::*need) {
        // With a need of 1000 in the division before and 2000 in this one, the range runs from
        // 1000 to 1999. The 1 comes off because 2000 already belongs to the next division.
        label.SetText(FormatText("{0} {1}~{2}", LanguageManager::GetText(name),
                                 before ? FormatText("{0:n0}", before->*need) : "0",
                                 own ? FormatText("{0:n0}", own->*need - 1) : ""));
    };
    show(*recommendAtkLabel, LanguageKey::RecommendAtk, &Division::NeedBattleAtk);
    show(*recommendDefLabel, LanguageKey::RecommendDef, &Division::NeedBattleDef);
}

void LobbyGameDailyStageSelectTeam::Show() {
    On();
    // Comes before the teams are filled, so that no detail button stays on from an earlier visit.
    ResetDetailBtn();
    const DailyStageInstance& record = DailyStageToday();
    const auto* division = InfoManager::DailyStageInfo().FindDivision(record.DivisionIndex);
    // Without a division the track gets 0 steps.
    steps->Set(division ? static_cast<int>(division->StageDatas.size()) : 0, record.WinStep);
    for (LobbyGameDailyStageSelectTeamObj& team : teams) team.ShowTeam();
}

// ---- the way to the own players ----

void LobbyGameDailyStageSelectTeam::ResetDetailBtn() {
    for (LobbyGameDailyStageSelectTeamObj& team : teams) team.SelectMember(0, 0);
}

void LobbyGameDailyStageSelectTeam::ClickUnit(uint64_t id) {
    // The 0 for the coach matches nobody, so a coach chosen before loses his detail button.
    for (LobbyGameDailyStageSelectTeamObj& team : teams) team.SelectMember(id, 0);
}

void LobbyGameDailyStageSelectTeam::ClickCoach(uint64_t id) {
    for (LobbyGameDailyStageSelectTeamObj& team : teams) team.SelectMember(0, id);
}

}  // namespace vyr
