/*
 * Stands between two matches of a repeated stage. SetDetail shows the stage and what the player
 * has left for another match, and StartTimer begins the countdown, at whose end CheckDay and
 * CheckMeans decide whether the run goes on. Their answer is _isRepeat: it stays false when the
 * player cancels, cannot pay or has reached the limit. CloseDetail then switches the repeating off
 * and AfterCloseDetail shows the result of the run; if it is true, the restart action runs
 * instead.
 */
#include "lobby/stage/PopupStageAutoStart.h"

#include <cmath>

#include "app/SignManager.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientStageAutoRepeatInstance.h"
#include "client/rules/StageOrder.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/tables/DayDungeonInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/StageInfo.h"
#include "engine/Clock.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "lobby/stage/PopupAutoRepeatResult.h"
#include "ui/front/FrontUiManager.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::PopupStageAutoStart)

namespace vyr {

constexpr float CountdownSeconds = 5;

void PopupStageAutoStart::SetDetail(const Values& values) {
    _entrance = {.Stage = InfoManager::StageInfos().At(values.StageClassId),
                 .ActEventId = values.ActEventId,
                 .EventStageId = values.EventStageId,
                 .DayDungeonId = values.DayDungeonId};
    // Assumes the end of the run. CheckMeans alone sets it to true, so a cancelled countdown ends
    // the run too.
    _isRepeat = false;
    const StageEntrance& entrance = _entrance;
    timerLabel->SetFontSize(66);
    timerLabel->SetText(LanguageManager::GetText(LanguageKey::Ready));
    timerProgress->SetValue(1);
    nameLabel->SetText(StageName());
    repeatLabel->SetText(
        LanguageManager::GetText(LanguageKey::RepeatCount, MyPlayer()->StageAutoRepeat->PlayCount));
    if (entrance.IsDayDungeon()) {
        costCaptionLabel->SetText(LanguageManager::GetText(LanguageKey::DayDungeonLeftTryCount));
        int32_t tries = InfoManager::DayDungeonInfos().At(entrance.DayDungeonId)->MaxTryCount;
        costLabel->SetText(FormatText("{0}/{1}", entrance.LeftTryCount(), tries));
    } else {
        costCaptionLabel->SetText(LanguageManager::GetText(LanguageKey::Stamina));
        costLabel->SetText(FormatText("{0:n0}/{1:n0}", MyPlayer()->GetStamina(InfoManager::Now()),
                                      MyPlayer()->GetMaxStamina()));
    }
}

// "[Normal] 2-3 When It Rains"
std::string PopupStageAutoStart::StageName() const {
    const StageEntrance& entrance = _entrance;
    int32_t id = entrance.Stage->ClassId;
    const std::string& name = LanguageManager::GetTypeText(LanguageType::StageName, id);
    // Stages of day dungeons and of these events go by their name alone, without act and number.
    if (entrance.IsDayDungeon() || entrance.EventStageId) return name;
    if (!entrance.ActEventId) {
        std::string difficulty = GameTexts::GetDifficultyText(ActInfo::GetDifficulty(entrance.Stage->ActId));
        return FormatText("[FFD45C]({0}) {1}[-] {2}", difficulty, StageOrder::GetStageTextByStageClassId(id),
                          name);
    }
    const ActEventInfo* event = MyPlayer()->GetActEventInfo(entrance.ActEventId);
    // An event the player's data does not know leaves only the name.
    if (!event) return name;
    // Act indexes begin at 0, so the act at index 1 reads as 2.
    return FormatText("[FFD45C]({0}) {1}-{2}[-] {3}",
                      GameTexts::GetDifficultyText(StageOrder::GetActEventStageDifficulty(*event, id)),
                      StageOrder::GetActEventStageActIndex(*event, id) + 1,
                      StageOrder::GetActEventStageStageNum(*event, id), name);
}

void PopupStageAutoStart::StartTimer(std::function<void()> restart) {
    _restart = std::move(restart);
    StartRoutine(_coTimer, CoTimer());
}

// While a lost connection is being restored it stands still.
Routine PopupStageAutoStart::CoTimer() {
    timerLabel->SetFontSize(150);
    // The seconds are rounded: 5 stands until 4.5 are left, then 4, and 0 for the last half
    // second.
    for (float left = CountdownSeconds; left > 0;) {
        timerLabel->SetText(std::to_string(std::lround(left)));
        timerProgress->SetValue(left / CountdownSeconds);
        co_await NextFrame();
        if (SignManager::IsLoginComplete()) left -= Clock::Delta();
    }
    CheckDay();
}

// ---- whether it goes on ----

void PopupStageAutoStart::CheckDay() {
    // On a new day the daily reset comes first, and the means are judged only in its answer.
    if (MyPlayer()->ResetDate.Date() == InfoManager::Now().Date()) return CheckMeans();
    MyPlayer()->RequestDailyReset(Bound(this, [this](DailyResetType) { CheckMeans(); }));
}

void PopupStageAutoStart::CheckMeans() {
    const StageEntrance& entrance = _entrance;
    bool canPay = entrance.IsDayDungeon()
                      ? entrance.LeftTryCount() > 0
                      : MyPlayer()->GetStamina(InfoManager::Now()) >= entrance.Stage->Stamina;
    if (!canPay) {
        LanguageKey reason =
            entrance.IsDayDungeon() ? LanguageKey::DayDungeonTryCountZero : LanguageKey::LackStamina;
        FrontUiManager::ShowCommonPopup("", LanguageManager::GetText(reason));
        return Close();
    }
    // PlayCount includes the match just played. With a limit of 3 it is 1 and 2 after the first
    // two matches, which go on, and 3 after the third, which is the last.
    bool isLast = MyPlayer()->StageAutoRepeat->IsUseLimitCount &&
                  MyPlayer()->StageAutoRepeat->PlayCount >= MyPlayer()->StageAutoRepeat->LimitCount;
    if (!isLast) {
        MyPlayer()->StageAutoRepeat->SetPlayCount(MyPlayer()->StageAutoRepeat->PlayCount + 1);
        _isRepeat = true;
    }
    Close();
}

void PopupStageAutoStart::CloseDetail() {
    // Cancelling closes in the middle of the countdown, which must not reach CheckDay any more.
    _coTimer.Stop();
    if (!_isRepeat) MyPlayer()->StageAutoRepeat->SetAutoRepeat(false);
}

void PopupStageAutoStart::AfterCloseDetail() {
    // Taken out first, so that the action is gone whichever way the run turns.
    auto restart = std::exchange(_restart, nullptr);
    if (!_isRepeat) return PopupManager::ShowAddPopup<PopupAutoRepeatResult>();
    if (restart) restart();
}

}  // namespace vyr
