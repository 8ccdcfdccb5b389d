/*
 * Runs the home screen's button for the broadcast: locked until the content is open and its unlock
 * was shown, then a countdown to the start, then the time it has been on. Init comes first, since
 * the tap and the unlock check read the _isOpen that it stores. RefreshOnAirTimeCheck asks the
 * server, StartOnAirTimeCheck takes the answer, and CoOnAirCheck redraws once a second until the
 * broadcast is over, then asks again and so closes the circle. The routine and the tap also read
 * the lock object as state.
 */
#include "lobby/home/offers/LobbyHomeOnAir.h"

#include "app/SignManager.h"
#include "ui/SoundManager.h"
#include "ui/ports/BattlePort.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/SceneShortcuts.h"
#include "client/rules/OnAirTimes.h"
#include "client/rules/TimeTexts.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/PlayerExpRewardInfo.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "lobby/alarm/NewAlarmManager.h"
#include "lobby/home/ContentUnlock.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::LobbyHomeOnAir)

namespace vyr {

constexpr OpenContentType LiveContent = OpenContentType::VyrTv;
constexpr int32_t LiveUnlockEffect = 90139, LiveEffect = 90272, RewardEffect = 90273;
constexpr float RequestGap = 60;  // seconds: a day that is over already may be all that the server knows

void LobbyHomeOnAir::Init() {
    timeLabel->SetText("");
    openConditionLabel->SetText(
        LanguageManager::GetText(LanguageKey::OpenContentLevelSimple, SceneShortcuts::OpenLevel(LiveContent)));
    _isOpen = MyPlayer()->IsOpenedContent(LiveContent);
    // Being open is not enough: until the unlock was shown at home the lock stays, and
    // IsShowUnlockEffectCheck takes it away later.
    ShowLocked(!_isOpen || !IsUnlockShownAtHome(LiveContent));
    NewAlarmManager::GetInstance().Watch(AlarmType::VyrTv, *onAirButton, true);
}

void LobbyHomeOnAir::ShowLocked(bool isLocked) {
    bgSprite->SetGrey(isLocked);
    lockObj->SetActive(isLocked);
    timeLabel->SetActive(!isLocked);
}

// ---- it opens ----

void LobbyHomeOnAir::IsShowUnlockEffectCheck() {
    if (!_isOpen) return;
    NewAlarmManager::GetInstance().ShowAlarmType(AlarmType::VyrTv);
    if (IsUnlockShownAtHome(LiveContent)) return;
    MyPlayer()->SetUnlock(SceneType::LobbyHome, LiveContent);
    // The lock goes only when the routine calls back; until then CoOnAirCheck does not count as
    // live and a tap does nothing.
    StartRoutine(_coUnlock,
                 CoPlayUnlock(LiveUnlockEffect, bgSprite->GetObject(), [this] { ShowLocked(false); }));
}

// ---- its time ----

void LobbyHomeOnAir::RefreshOnAirTimeCheck(Action end) {
    // Noted when the question goes out, not when the answer comes, so CoOnAirCheck measures
    // RequestGap from here.
    _lastRequest = InfoManager::Now();
    BattleReplayPort::Get().CurrentOnAirCheck(Bound(this, [this, end = std::move(end)](bool isSuccess) {
        StartOnAirTimeCheck(isSuccess);
        if (end) end();
    }));
}

void LobbyHomeOnAir::StartOnAirTimeCheck(bool isSuccess) {
    // The old routine still works with the times of the earlier answer, so it ends before the new
    // answer is used, and stays ended after a failure.
    _coOnAirTimeCheck.Stop();
    if (_rewardEffect) _rewardEffect->Hide();
    _hasAnswer = true;
    _isErrorLock = !isSuccess;
    if (!isSuccess) return;
    if (OnAirTimes::IsGetReward(OnAirTimes::CurrentOnAirInfo()))
        CommonEffect::PlayAt(_rewardEffect, bgSprite->GetObject(), RewardEffect);
    // While the button is hidden nothing starts here; OnEnable does it later, as _hasAnswer is set
    // by now.
    if (IsActive()) StartRoutine(_coOnAirTimeCheck, CoOnAirCheck());
}

// Another screen has covered it meanwhile.
void LobbyHomeOnAir::OnEnable() {
    if (_hasAnswer && !_isErrorLock) StartRoutine(_coOnAirTimeCheck, CoOnAirCheck());
}

static std::string NextMatchText(TimeSpan remaining) {
    return LanguageManager::TryParseGetText("VyrTv") + "\n" +
           LanguageManager::GetText(LanguageKey::OnAirStartRemainTimeText) + " " +
           TimeTexts::GetRemainTimeString(remaining);
}

Routine LobbyHomeOnAir::CoOnAirCheck() {
    const ResponseOnAirGetInfo* info = OnAirTimes::CurrentOnAirInfo();
    if (!info) {
        timeLabel->SetText(LanguageManager::TryParseGetText("VyrTv"));
        co_return;
    }
    DateTime start = OnAirTimes::GetCurrentStartGameDate(*info);
    // Example: a start at 20:00 and a longest play time of 5400 give an end at 21:30.
    DateTime end = start.AddSeconds(OnAirTimes::GetLongestPlayTime(*info));
    while (true) {
        co_await Until(SignManager::IsLoginComplete);
        DateTime now = InfoManager::Now();
        // Both must hold. Example: if the last request went out 20 seconds before the end, the
        // label is empty for about 40 seconds, then the loop ends and asks again. Without the gap,
        // an answer that still holds the past day would lead to one request after another.
        if (now > end && InfoManager::IsOld(_lastRequest, RequestGap)) break;
        bool isLive = start <= now && now <= end && !lockObj->GetObject()->IsActiveSelf();
        liveSprite->SetActive(isLive);
        if (isLive && !_liveEffect) _liveEffect = CommonEffect::Make(bgSprite->GetObject(), LiveEffect);
        // Acts only on a change, so an effect that is playing is not started anew each second.
        if (_liveEffect && isLive != _liveEffect->IsPlaying())
            isLive ? _liveEffect->Play() : _liveEffect->Hide();
        if (isLive)
            timeLabel->SetText(LanguageManager::GetText(LanguageKey::OnAirTimeText) + ": " +
                               TimeTexts::GetTimeString(now - start));
        else
            timeLabel->SetText(now < start ? NextMatchText(start - now) : "");
        co_await Seconds(1);
    }
    RefreshOnAirTimeCheck(nullptr);
}

// ---- a tap ----

void LobbyHomeOnAir::ClickSelf() {
    if (!_isOpen)
        return FrontUiManager::ShowToast(
            LanguageManager::GetText(LanguageKey::LockContent, SceneShortcuts::OpenLevel(LiveContent)));
    // Open, but the last request failed or the unlock has not been played yet: the tap is dropped
    // without a toast.
    if (_isErrorLock || lockObj->IsActive()) return;
    SoundManager::PlaySfxSound(ExceptionSfxType::LobbyVyrTvBtn);
    LobbyManager::GetInstance()->ChangeLobbyScene(SceneType::LobbyOnAir, SceneLobbyOnAir{});
}

}  // namespace vyr
