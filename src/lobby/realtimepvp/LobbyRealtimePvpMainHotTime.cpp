/*
 * Checks the hot time schedules about once a second and writes both the list of hours and the text
 * of the start button. OnStep limits the rate, ScheduleCheck finds the hours that apply today and
 * the one running now, and ShowStart puts the result on a label that belongs to the main view.
 * That label comes through Init, which must run before the first check.
 */
#include "lobby/realtimepvp/LobbyRealtimePvpMainHotTime.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/RealPvpInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::LobbyRealtimePvpMainHotTime)

namespace vyr {

void LobbyRealtimePvpMainHotTime::OnStep() {
    auto second = int64_t((InfoManager::Now() - DateTime()).TotalSeconds());
    // Without a player the second is not stored, so the first check comes as soon as there is one.
    if (MyPlayer() && std::exchange(_checkedSecond, second) != second) ScheduleCheck();
}

void LobbyRealtimePvpMainHotTime::ScheduleCheck() {
    DateTime now = InfoManager::Now();
    // The time since midnight, to be compared with StartTime and EndTime, which are times of day.
    TimeSpan time = now - now.Date();
    std::string times;
    const RealPvpHotTimeScheduleInstance* current = nullptr;
    for (const auto& schedule : MyPlayer()->RealPvpHotTimeScheduleList) {
        if (!TimeTexts::IsInTime(now, schedule->StartDate, schedule->EndDate)) continue;
        if (!times.empty()) times += "\n";
        times += FormatText("{0} ~ {1}", TimeTexts::GetTimeString(schedule->StartTime),
                            TimeTexts::GetTimeString(schedule->EndTime));
        // Both ends count. At 20:15 a schedule from 19:00 to 21:00 is running with 45 minutes
        // left. If several overlap, the last in the list wins.
        if (schedule->StartTime <= time && time <= schedule->EndTime) current = schedule.get();
    }
    contentObj->SetActive(!times.empty());
    timeLabel->SetText(times);
    if (current)
        ShowStart(LanguageManager::GetText(LanguageKey::HotTimeRemainTime,
                                           TimeTexts::GetTimeString(current->EndTime - time)),
                  true);
    else
        ShowStart(LanguageManager::GetText(LanguageKey::Start), false);
}

void LobbyRealtimePvpMainHotTime::ShowStart(const std::string& text, bool isHotTime) {
    constexpr int32_t glow = 90341;
    _startLabel->SetText(text);
    if (!isHotTime) return _startBtnEffect ? _startBtnEffect->Hide() : void();
    // The effect is made at the first hot time and kept for later ones. It is started only when it
    // is not playing, because this runs again every second and would otherwise restart it each
    // time.
    if (!_startBtnEffect) _startBtnEffect = CommonEffect::Make(_startLabel->GetObject()->Parent(), glow);
    if (!_startBtnEffect->IsPlaying()) _startBtnEffect->Play();
}

void LobbyRealtimePvpMainHotTime::ClickInfoBtn() {
    FrontUiManager::ShowCommonPopup(LanguageManager::GetText(LanguageKey::RealPvpHotTimeInfoTitle),
                                    LanguageManager::GetText(LanguageKey::RealPvpHotTimeInfoText,
                                                             InfoManager::RealPvpInfo().MaxFanPerDay));
}

}  // namespace vyr
