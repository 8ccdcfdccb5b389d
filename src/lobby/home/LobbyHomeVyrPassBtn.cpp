/*
 * Shows the season pass on its home button and opens the pass screen on a tap. Refresh works out
 * level, points and picture from the player's pass and its table row, on request and on quest or
 * purse news. RefreshTime updates just the time left and is driven by the home screen's loop.
 * Without a pass the button is hidden.
 */
#include "lobby/home/LobbyHomeVyrPassBtn.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/VyrPassInstance.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/VyrPassInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "lobby/alarm/NewAlarmManager.h"
#include "lobby/shell/LobbyManager.h"

COMPONENT(vyr::LobbyHomeVyrPassBtn)

namespace vyr {

static const std::string& Text(LanguageKey key) { return LanguageManager::GetText(key); }
// Needs a player with a pass, and so does Info(); callers test that first.
static const VyrPassInstance& Pass() { return *MyPlayer()->VyrPass; }
static const VyrPassInfo& Info() { return *InfoManager::VyrPassInfos().At(Pass().ClassId); }
// A total of 0 gives an empty bar instead of a division by zero.
static float Part(int32_t points, int32_t all) { return all > 0 ? float(points) / float(all) : 0; }

void LobbyHomeVyrPassBtn::OnWake() {
    vyrPassBtnTitleLabel->SetText(Text(LanguageKey::VyrPass));
    NewAlarmManager::GetInstance().Watch(AlarmType::VyrPass, *vyrPassButton);
    PlayerNews::Listen(this, {PlayerPart::Quests, PlayerPart::Purse}, &LobbyHomeVyrPassBtn::Refresh);
}

void LobbyHomeVyrPassBtn::Refresh() {
    if (!MyPlayer()) return;  // the next login tells
    SetActive(MyPlayer()->VyrPass != nullptr);
    if (!MyPlayer()->VyrPass) return;
    const VyrPassInstance& pass = Pass();
    const VyrPassInfo& info = Info();
    // Points within the present step: with StepPoint 100, Point 250 and step 2, 50 remain, shown
    // as LV.3 and 50/100.
    int32_t step = pass.GetCurrentStep(), points = pass.Point - step * info.StepPoint;
    bool isLast = step >= int32_t(info.FreeSteps.size()) - 1;
    int32_t all = isLast ? info.MaxExtraPoint : info.StepPoint;
    // With MaxPoint 3000 and StepPoint 100, the last step is full from 2900 on. Max then moves
    // from the level label to the points label, so it isn't shown twice.
    bool isFull = isLast && pass.Point >= info.MaxPoint - info.StepPoint;

    currentVyrPassLevelLabel->SetActive(!isFull);
    currentVyrPassLevelLabel->SetText(isLast ? Text(LanguageKey::Max) : FormatText("LV.{0}", step + 1));
    vyrPassExpLabel->SetText(isFull ? Text(LanguageKey::Max) : FormatText("{0:n0}/{1:n0}", points, all));
    vyrPassProgress->SetValue(Part(points, all));
    // Nothing waits once FreeStep has reached step + 1: at step 2, FreeStep 3 is off and FreeStep
    // 2 is on. PaidStep counts only for a paid pass.
    bool isWaiting = step + 1 != pass.FreeStep || (pass.IsPaidPass() && step + 1 != pass.PaidStep);
    vyrPassBtnSprite->SetName(isWaiting ? "vyrpass_on" : "vyrpass_off");
}

void LobbyHomeVyrPassBtn::RefreshTime() {
    if (!MyPlayer()->VyrPass) return;
    // Counted from the start's date without its time of day, so a season begun in the afternoon
    // doesn't end in one. Exactly zero left already reads as ended.
    TimeSpan left = Pass().StartDate.Date().AddDays(Info().SeasonDay) - InfoManager::Now();
    vyrPassLeftDateLabel->SetText(left.Ticks() > 0 ? TimeTexts::GetRemainTimeString(left)
                                                   : Text(LanguageKey::End));
}

void LobbyHomeVyrPassBtn::ClickSelf() {
    LobbyManager::GetInstance()->ChangeLobbyScene(SceneType::LobbyVyrPass);
}

}  // namespace vyr
