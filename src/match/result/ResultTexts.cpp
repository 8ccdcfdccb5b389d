/*
 * Chooses short texts for the result screens from the outcome, the stage tables and the player's
 * records. The functions are static and keep no state; each can be called by itself. AdviceAfter
 * does the most work: it weighs faults against the points played and compares the strength of both
 * teams on court.
 */
#include "match/result/ResultTexts.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/TournamentInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StageInfo.h"
#include "match/result/BattleOutcome.h"

namespace vyr {

std::string ResultTexts::Word(const std::string& sprite) {
    return LanguageManager::Code() == LanguageManager::LanguageCode::Jpn ? sprite + "_jpn" : sprite;
}

std::string ResultTexts::TournamentName() {
    const auto& tournament = MyPlayer()->Tournament;
    return tournament ? LanguageManager::GetTypeText(LanguageManager::LanguageType::TournamentName,
                                                     tournament->TournamentLevel)
                      : "";
}

std::string ResultTexts::AdviceAfter(const BattleOutcome& lost, bool canGrow) {
    constexpr int32_t courtPlaces = 6, many = 3;  // every third point that was lost
    if (lost.IsGiveUp) return LanguageManager::GetText(LanguageKey::StageLoseChatBoxText);
    int32_t faults = 0, lead = 0;
    for (const BattleResultUnit& unit : lost.Units) {
        bool isMine = unit.Team == lost.MyTeam;
        // Only positions up to 6 weigh in here, so the bench adds no strength; its faults are
        // still counted below.
        if (unit.RotatePosition <= courtPlaces) lead += isMine ? unit.Power : -unit.Power;
        auto basic = std::ranges::find(lost.UnitRecords, unit.Id, &VyrBattleUnitBasic::Id);
        if (isMine && basic != lost.UnitRecords.end())
            faults += basic->Record.GetCount(BattleRecordDataType::Fault);
    }
    // An estimate: sets played times the higher score of the last one, with at least one set. At
    // 1:2 sets and a last set of 13:15 that is 3 * 15 = 45 points, so 15 faults bring the advice
    // on faults and 14 do not.
    int32_t sets = std::max(1, lost.SetResults[0] + lost.SetResults[1]),
            points = sets * std::max(lost.LastSetScores[0], lost.LastSetScores[1]);
    if (faults > 0 && faults * many >= points) return LanguageManager::GetText(LanguageKey::StageLoseFaults, faults);
    // A weaker team is told so only if canGrow is set; otherwise the advice is on cards, even when
    // the lead is negative.
    return LanguageManager::GetText(lead < 0 && canGrow ? LanguageKey::StageLoseStronger
                                                        : LanguageKey::StageLoseCards);
}

std::string ResultTexts::StaminaOfRetry(const BattleStart& played) {
    const StageInfo* stage = InfoManager::StageInfos().Find(played.StageClassId);
    if (!stage || stage->GetEnterStamina() <= 0 || played.BattleType == BattleType::DayDungeon) return {};
    return LanguageManager::GetText(LanguageKey::StageStaminaShare, stage->GetEnterStamina(),
                                    stage->GetClearStamina());
}

std::string ResultTexts::PlayerName(const BattleOutcome& outcome, size_t side) {
    if (side >= outcome.Players.size()) return {};
    const VyrBattlePlayerArg& player = outcome.Players[side];
    if (!player.Name.IsNullOrEmpty()) return player.Name.Get();
    return LanguageManager::GetTypeText(LanguageManager::LanguageType::SchoolBattleName, player.SchoolId);
}

}  // namespace vyr
