/*
 * Runs the daily stage scene in two steps, the choice of a team and the list of rewards, and shows
 * one at a time. SelectSchool stores the choice and moves on to the rewards; going back leads to
 * the choice again, and from there out of the scene. The tries and the current step are drawn from
 * the day's record, and CurrentRefresh draws both again.
 */
#include "lobby/dailystage/LobbyGameDailyStageManager.h"

#include "app/AdjustManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientDailyStageInstance.h"
#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "lobby/dailystage/DailyStageToday.h"
#include "lobby/dailystage/LobbyGameDailyStageCheat.h"
#include "lobby/dailystage/LobbyGameDailyStageRewardList.h"
#include "lobby/dailystage/LobbyGameDailyStageSelectTeam.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/pieces/Countdown.h"

COMPONENT(vyr::LobbyGameDailyStageManager)

namespace vyr {

ShowLobbyContainerType LobbyGameDailyStageManager::ShowLobbyMenuType() const {
    using enum ShowLobbyContainerType;
    return Property | Menu | Bottom;
}

std::string LobbyGameDailyStageManager::BackMainText() const {
    return LanguageManager::GetText(LanguageKey::DailyStage);
}

void LobbyGameDailyStageManager::InitDetail() {
    tryCountTextLabel->Write = [](TimeSpan left) {
        return LanguageManager::GetText(LanguageKey::Reset) + ": " + TimeTexts::GetTimeString(left);
    };
    divisionLabel->SetText(
        LanguageManager::GetTypeText(LanguageType::DailyStageDivisionName, DailyStageToday().DivisionIndex));
    ShowTries();
    // The parts get their pointers before UpdateSceneStep shows the first of them.
    selectTeam->Init(this);
    rewardList->Init(this);
    cheat->Init(selectTeam);
    AdjustManager::AdjustCheck(NationInfo::AdjustEventType::DailyStageEntry);
    UpdateSceneStep(SelectTeam);
}

void LobbyGameDailyStageManager::ShowTries() {
    const DailyStageInstance& record = DailyStageToday();
    const auto& rule = InfoManager::DailyStageInfo().BasicRule;
    bool isFree = record.IsNextTryFree(), isOver = record.IsAllWon();
    std::string caption = LanguageManager::GetText(isFree ? LanguageKey::RemainFreeTryCount
                                                          : LanguageKey::RemainPaidTryCount);
    // The countdown writes into this same label. That is why CurrentRefresh stops it before it
    // calls ShowTries, and starts it again only afterwards, when all is won and the caption is
    // empty.
    tryCountTextLabel->GetComponent<Label>()->SetText(isOver ? "" : caption);
    // With 2 of 3 free tries left it reads "2 / 3". Once the next try has to be paid, the total is
    // the number of extra prices, so five prices give a total of 5.
    tryCountLabel->SetText(
        isOver ? LanguageManager::GetText(LanguageKey::ChallengeComplete)
               : FormatText("{0} / {1}", record.GetLeftTryCount(),
                            isFree ? rule.MaxDailyTryCount : rule.ExtraJoinRubyPrices.Count()));
    LayOutAgain(*tryObj);
}

void LobbyGameDailyStageManager::UpdateSceneStep(int step) {
    _currentSceneStep = step;
    // Both are hidden first, and then the wanted one is shown, even if it was in view already.
    // CurrentRefresh relies on this to redraw the current step.
    selectTeam->Hide();
    rewardList->Hide();
    if (step == SelectTeam) selectTeam->Show();
    if (step == RewardList) rewardList->Show();
}

void LobbyGameDailyStageManager::SelectSchool(int32_t schoolId, DailyStageInstance::BattlePower overall) {
    // Must be set before the step changes, because the reward list looks up its rewards by this
    // school as soon as it is shown.
    ClientDailyStageInstance::SetBattleSchoolId(schoolId);
    _selectSchoolOveralls = overall;
    UpdateSceneStep(RewardList);
}

void LobbyGameDailyStageManager::BackDetail() {
    // From RewardList (2) this goes to SelectTeam (1). From SelectTeam the scene is left instead,
    // so the value 0 is not reached here.
    if (_currentSceneStep > SelectTeam) return UpdateSceneStep(_currentSceneStep - 1);
    LobbyManager::GetInstance()->LeaveLobbyScene(Type(), SceneType::LobbyGame);
}

// When all is won, it tells when the next day begins.
void LobbyGameDailyStageManager::CurrentRefresh() {
    tryCountTextLabel->Stop();
    ShowTries();
    if (DailyStageToday().IsAllWon()) tryCountTextLabel->Start(TimeTexts::GetNextDay(InfoManager::Now()));
    UpdateSceneStep(_currentSceneStep);
}

}  // namespace vyr
