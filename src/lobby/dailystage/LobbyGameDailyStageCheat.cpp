/*
 * Lets a developer put other schools on the two team cards and start a daily stage battle between
 * them. Init notes today's real pair and its place in the league's matches. Typed ids then replace
 * the schools one at a time, and at the start the distance between the new pair's place and the
 * real one shifts the battle date. The tool is active on each server type but Release.
 */
#include "lobby/dailystage/LobbyGameDailyStageCheat.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientDailyStageInstance.h"
#include "core/common/FormatText.h"
#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/BuildInfo.h"
#include "data/tables/SchoolInfo.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/TextInput.h"
#include "lobby/dailystage/DailyStageToday.h"
#include "lobby/dailystage/LobbyGameDailyStageSelectTeam.h"
#include "lobby/dailystage/LobbyGameDailyStageSelectTeamObj.h"
#include "ui/front/FrontUiManager.h"
#include "ui/ports/BattlePort.h"

COMPONENT(vyr::LobbyGameDailyStageCheat)

namespace vyr {

void LobbyGameDailyStageCheat::Init(LobbyGameDailyStageSelectTeam* selectTeam) {
    _selectTeam = selectTeam;
    const auto& today =
        DailyStageInstance::GetCurrentMatchSchoolData(InfoManager::Now(), MyPlayer()->Level());
    _schoolIds = {today.School_1, today.School_2};
    // Has to be read while _schoolIds still holds today's pair, as the search goes by that field.
    _normalIdx = GetDailyStageMatchIndex();
    SetActive(InfoManager::BuildInfo().ServerType() != ServerInfo::ServerType::Release);
}

void LobbyGameDailyStageCheat::ClickCheatListBtn() { cheatGroup->SetActive(!cheatGroup->IsActive()); }

void LobbyGameDailyStageCheat::ClickSetSchoolBtn(int team) {
    const std::string& text = schoolInputs[team].Value();
    if (text.empty()) return;
    std::optional<int32_t> school = TryParseInteger<int32_t>(text);
    if (!school || !InfoManager::SchoolInfos().Contains(*school) ||
        !InfoManager::DailyStageInfo().Schools.Contains(*school))
        return FrontUiManager::ShowToast(FormatText("없는 학교입니다: {0}", text));
    // Only this side changes, so halfway through two changes the pair may be one that never meets.
    // StartCheatBattle checks that, not this method.
    _schoolIds[static_cast<size_t>(team)] = *school;
    LobbyGameDailyStageSelectTeamObj& shown = _selectTeam->teams[team];
    // The card gets StartCheatBattle as its action along with the new school.
    shown.SetSchool(*school, Bound(this, &LobbyGameDailyStageCheat::StartCheatBattle));
    shown.ShowTeam();
}

int LobbyGameDailyStageCheat::GetDailyStageMatchIndex() const {
    const auto& leagues = InfoManager::DailyStageInfo().MatchLeagues;
    if (leagues.empty()) return -1;
    const DailyStageInfo::MatchSchoolLeague* own = &leagues.front();
    for (const auto& league : leagues) {
        // The last league that fits wins, so the list has to rise by level: with minimums of 1, 20
        // and 40, level 25 gets the second. A player below them all gets the first.
        if (league.MinPlayerLevel <= MyPlayer()->Level()) own = &league;
    }
    auto match = std::ranges::find_if(own->Matches, [this](const auto& pair) {
        // The order within a pair doesn't count: 3 and 5 match an entry of 5 and 3.
        return std::ranges::is_permutation(std::array{pair.School_1, pair.School_2}, _schoolIds);
    });
    return match == own->Matches.end() ? -1 : static_cast<int>(match - own->Matches.begin());
}

// As if today were the day on which they meet.
void LobbyGameDailyStageCheat::StartCheatBattle(int32_t selectSchoolId, DailyStageInstance::BattlePower) {
    int index = GetDailyStageMatchIndex();
    if (index < 0) return FrontUiManager::ShowToast("해당하는 DailyStage 매치가 없습니다.");
    if (DailyStageToday().IsAllWon())  // there is no next opponent
        return FrontUiManager::ShowToast(LanguageKey::DailyStageAllClear);
    ClientDailyStageInstance::SetBattleSchoolId(selectSchoolId);
    // One place in the list counts as one day: with today's pair at 4, a pair at 6 is played two
    // days ahead and one at 1 three days back.
    ClientDailyStageInstance::SetBattleDate(InfoManager::Now().AddDays(index - _normalIdx));
    BattleStartPort::Get().StartBattle(
        {.BattleType = BattleType::DailyStage, .IsRecord = true, .IsCheatBattle = true});
}

}  // namespace vyr
