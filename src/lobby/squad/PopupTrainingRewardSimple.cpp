/*
 * Shows what a training earns, either the running one or, with isRestart, a whole new one.
 * SetDetail picks the texts, and ShowDetail starts CoTimeCheck, which works out experience and
 * gold and gives them to ShowReward. A running training is worked out anew each second; a full one
 * or a restart is shown once.
 */
#include "lobby/squad/PopupTrainingRewardSimple.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "data/enums/HelpType.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/StageInstances.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/TrainingInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::PopupTrainingRewardSimple)

namespace vyr {

void PopupTrainingRewardSimple::SetDetail(const Values& values) {
    _values = values;
    titleLabel->SetText(LanguageManager::GetText(values.isRestart ? LanguageKey::Reward
                                                                  : LanguageKey::AutoMatchRewardTitle));
    okLabel->SetText(
        LanguageManager::GetText(values.isRestart ? LanguageKey::Start : LanguageKey::GetReward));
    // The text of okLabel, which lies inside the button, has just changed, so the layout has to
    // follow it.
    LayOutAgain(*okButton->GetObject());
    bool isJapanese = LanguageManager::Code() == LanguageManager::LanguageCode::Jpn;
    unitExpSprite->SetName(isJapanese ? "unit_exp_jpn" : "unit_exp");
}

void PopupTrainingRewardSimple::ShowDetail() { StartRoutine(_coTimeCheck, CoTimeCheck()); }

void PopupTrainingRewardSimple::ShowReward(int32_t exp, int32_t gold) {
    int32_t stars = MyPlayer()->GetAllStageStarCount();
    // Both amounts go through WithStars with the same star count. A result of 1500 becomes
    // "+1,500", which a restart sets into the TrainingMaxReward text.
    auto show = [=, this](Label& label, int32_t value) {
        std::string text = FormatText("+{0:n0}", InfoManager::TrainingInfo().WithStars(value, stars));
        label.SetText(_values.isRestart ? LanguageManager::GetText(LanguageKey::TrainingMaxReward, text)
                                        : text);
    };
    show(*expRewardLabel, exp);
    show(*goldRewardLabel, gold);
}

Routine PopupTrainingRewardSimple::CoTimeCheck() {
    const TimeSpan longest = TimeSpan::FromHours(12);
    std::string longestText = TimeTexts::GetTimeString(longest);
    // Checked on every turn, because the player or his training may be gone after the wait; the
    // loop then ends and the last figures stay.
    while (MyPlayer() && MyPlayer()->Training) {
        // A copy, so the new StartDate below does not touch the player's own record.
        TrainingInstance training = *MyPlayer()->Training;
        DateTime now = InfoManager::Now();
        // With the start set to now, the elapsed time is zero and the bar stands empty.
        if (_values.isRestart || !training.IsPlayingTraining()) training.StartDate = now;
        TimeSpan elapsed = now - training.StartDate;
        bool isFull = elapsed.TotalMinutes() >= InfoManager::TrainingInfo().MaxTotalMinutes;
        int32_t exp = 0, gold = 0, goods = 0;
        // A restart or a full training is reckoned up to twelve hours after its start, so the
        // amounts stop growing; otherwise up to now.
        training.GetCurrentSaveReward(_values.isRestart || isFull ? training.StartDate + longest : now, exp,
                                      gold, goods);
        ShowReward(exp, gold);
        timeLabel->SetText(FormatText("{0} / {1}",
                                      _values.isRestart ? "-"
                                      : isFull          ? "MAX"
                                                        : TimeTexts::GetTimeString(elapsed),
                                      longestText));
        // While it is not full, 3 hours out of 12 give 0.25.
        timeProgressBar->SetValue(isFull ? 1 : float(elapsed.TotalSeconds() / longest.TotalSeconds()));
        // In both cases the figures no longer change with time, so there is nothing to count on.
        if (_values.isRestart || isFull) co_return;
        co_await RealSeconds(1);
    }
}

void PopupTrainingRewardSimple::ClickOkBtn() {
    // The callback may be empty, and calling an empty std::function throws. The close button goes
    // straight to Close and never runs it.
    if (_values.ok) _values.ok();
    Close();
}

void PopupTrainingRewardSimple::ClickHelpBtn() { FrontUiManager::ShowHelpPopup(HelpType::AutoTraining); }

}  // namespace vyr
