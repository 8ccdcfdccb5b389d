/*
 * Draws one step of the played-time rewards and reports a click on it. Init makes the icon and
 * keeps the callback, so it has to run before Set. Set then redraws the row from the step, its
 * state, the bonus and the progress, and can be repeated. ShowTimeLeft may replace the button's
 * text afterwards.
 */
#include "lobby/daily/PlayTimeStep.h"

#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::PlayTimeStep)

namespace vyr {

void PlayTimeStep::Init(int32_t index, std::function<void(int32_t)> clicked) {
    _index = index;
    _clicked = std::move(clicked);
    // Icon and button share Click. The icon gets true only when a reward was waiting and the click
    // was passed on.
    std::function<bool()> take = [this] { return _isWaiting && (Click(), true); };
    _icon = MakeIcon<CommonItemIcon>(iconObj, 10, 0.7f, take, false);
    _icon->countLabel->Off();
    _icon->bgSprite->Off();
    stepLabel->SetText(LanguageManager::GetText(LanguageKey::TimeRewardStepLabel, index + 1));
}

void PlayTimeStep::Set(const AttendanceInfo::TimeReward& step, AttendanceDayState state, int32_t scale,
                       float progress) {
    using State = AttendanceDayState;
    _isWaiting = state == State::Waiting;
    int32_t minutes = step.NeedMinutes;
    timeLabel->SetText(minutes < 60 ? LanguageManager::GetText(LanguageKey::Minutes, minutes)
                                    : LanguageManager::GetText(LanguageKey::Hours, minutes / 60));
    timeProgress->SetValue(progress);
    _icon->Set(step.Reward);
    _icon->SetGrey(state == State::Taken);
    waitingSprite->SetActive(state == State::Waiting);
    checkSprite->SetActive(state == State::Taken);

    std::string name = GameTexts::GetGoodName(step.Reward);
    // The scale counts in ten-thousandths and the result rounds down: 300 at 2500 gives 75 more, 3
    // gives none. The product is taken in 64 bits, as 500000 * 10000 would overflow 32.
    int32_t count = step.Reward.Count, more = static_cast<int32_t>(int64_t{count} * scale / 10000);
    originCountLabel->SetActive(more > 0);
    originCountLabel->SetText(FormatText("{0} x{1:n0}", name, count));
    rewardNameLabel->SetText(FormatText("{0} x{1:n0}", name, count + more));

    LanguageKey key = LanguageKey::Wait;
    if (state == State::Waiting) key = LanguageKey::GetReward;
    if (state == State::Taken) key = LanguageKey::GetRewardCompleted;
    takeLabel->SetText(LanguageManager::GetText(key));
    takeButton->SetEnabled(state == State::Waiting);
    takeButton->GetComponent<Sprite>()->SetColor(state == State::Waiting ? Color()
                                                                         : Color{0.65f, 0.65f, 0.7f});
}

// Minutes run on past 59: 3725 seconds give 62:05.
void PlayTimeStep::ShowTimeLeft(int32_t seconds) {
    takeLabel->SetText(FormatText("{0:00}:{1:00}", seconds / 60, seconds % 60));
}

void PlayTimeStep::Click() { _clicked(_index); }

}  // namespace vyr
