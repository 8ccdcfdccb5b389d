/*
 * Chooses what the bubble over one object shows and keeps it moving while something waits there.
 * Refresh works everything out anew from the object's record and the player's inventory item of
 * the same class, then hands the details to ShowLevelUp and ShowReward. Pulse, Swell and StopPulse
 * share the one tween in _pulse, so one movement runs at a time. Init has to come first: without
 * an object there is no record, and Refresh switches the bubble off.
 */
#include "lobby/myroom/hud/LobbyMyRoomUiHudObjectObj.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/RoomRules.h"
#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/records/MyRoomInstances.h"
#include "data/tables/AnimationCurveInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/ProgressBar.h"
#include "lobby/myroom/RoomManager.h"
#include "lobby/myroom/RoomObjectNormal.h"
#include "ui/ResourceManager.h"

COMPONENT(vyr::LobbyMyRoomUiHudObjectObj)

namespace vyr {

void LobbyMyRoomUiHudObjectObj::Init(RoomObjectNormal& object,
                                     std::function<void(RoomObjectNormal&)> clickAction) {
    _object = &object;
    _clickAction = std::move(clickAction);
    if (const auto& reward = object.Info().CoolTimeReward)
        ResourceManager::SetMyRoomObjectRewardTexture(*rewardTexture, reward->RewardImgId);
}

void LobbyMyRoomUiHudObjectObj::SetShown(bool isShown) {
    _isShown = isShown;
    // Pulse leaves a running tween alone, so it is stopped first; that way the pop starts from its
    // beginning when the bubble comes back.
    StopPulse();
    Refresh();
}

void LobbyMyRoomUiHudObjectObj::ClickSelf() {
    if (_object) _clickAction(*_object);
}

// ---- what it shows ----

void LobbyMyRoomUiHudObjectObj::Refresh() {
    const MyRoomObjectInstance* record = _object ? _object->Obj() : nullptr;
    const auto* item = record ? MyPlayer()->MyRoomInventoryList.Find(record->ClassId) : nullptr;
    // 0 means the level-up is done and more than 0 that it still runs. The -1 for a missing record
    // or item is neither, so both parts stay off.
    int32_t secondsLeft = item ? (*item)->GetLeftLevelUpTime(InfoManager::Now()) : -1;
    bool isFinished = secondsLeft == 0, isRising = secondsLeft > 0;
    // A finished level-up hides the goods, while a running one lets them show beside it.
    bool hasReward = !isFinished && record && record->SaveCount > 0 && _object->Info().CoolTimeReward;
    SetActive(_isShown && (isFinished || isRising || hasReward));
    levelUpFinishObj->SetActive(isFinished);
    levelUpObj->SetActive(isRising);
    rewardObj->SetActive(hasReward);
    if (isRising) ShowLevelUp(**item, secondsLeft);
    if (hasReward) ShowReward(*record, isRising);
    // This may run at each refresh, since Pulse returns while its tween is active. A level-up that
    // only runs keeps still.
    isFinished || hasReward ? Pulse() : StopPulse();
}

void LobbyMyRoomUiHudObjectObj::ShowLevelUp(const MyRoomInvenInstance& item, int32_t secondsLeft) {
    const auto* next = _object->Info().GetLevelUpData(item.Level + 1);
    // With 10 minutes needed and 150 seconds left, the bar stands at (600 - 150) / 600 = 0.75.
    // Without data for the next level, or with no time needed, it is simply full, which also
    // avoids a division by zero.
    float seconds = next ? float(next->NeedMinutes) * 60 : 0;
    levelUpProgress->SetValue(seconds > 0 ? (seconds - float(secondsLeft)) / seconds : 1);
    levelUpRemainTimeLabel->SetText(
        TimeTexts::GetRemainTimeString(TimeSpan::FromSeconds(secondsLeft), 1));
}

void LobbyMyRoomUiHudObjectObj::ShowReward(const MyRoomObjectInstance& record, bool isBelowLevelUp) {
    // The goods move down by 30 to make room when the remaining time is shown as well.
    rewardObj->SetLocalPosition({0, isBelowLevelUp ? -30.0f : 0.0f, 0});
    // The number is the saves times the goods of one save: 3 saves of 50 show 150.
    rewardCountLabel->SetText(
        FormatText("x{0:n0}", record.SaveCount * RoomRules::GetCoolTimeRewardCount(record, 0)));
    maxObj->SetActive(record.SaveCount >= _object->Info().CoolTimeReward->MaxSaveCount);
}

// ---- how it moves ----

// It pops up, then swells and shrinks for as long as something waits.
void LobbyMyRoomUiHudObjectObj::Pulse() {
    constexpr int32_t popCurve = 1;
    // Without this, each Refresh would start the pop over again.
    if (_pulse.IsActive()) return;
    AnimationCurve curve = InfoManager::AnimationCurveInfos().At(popCurve)->ToAnimationCurve();
    // The curve is captured by value because the tween goes on after this method has returned.
    _pulse = TweenValue(GetObject(), 0, curve.Length(), curve.Length(), [this, curve](float time) {
        SetScale(curve.Evaluate(time));
    });
    // Swell puts its own endless tween into _pulse, so IsActive goes on holding back a second pop
    // and StopPulse can end either stage.
    _pulse.Then([this] { Swell(); });
}

void LobbyMyRoomUiHudObjectObj::Swell() {
    constexpr float most = 1.2f, seconds = 0.5f;
    _pulse = TweenValue(GetObject(), 1, most, seconds, [this](float scale) { SetScale(scale); });
    _pulse.ThereAndBack(Tween::Forever);
}

// Cancelling leaves the parts at whatever size they had reached, so the size is put back to 1
// here.
void LobbyMyRoomUiHudObjectObj::StopPulse() {
    _pulse.Cancel();
    SetScale(1);
}

void LobbyMyRoomUiHudObjectObj::SetScale(float scale) {
    // Only the goods and the finished sign swell; the running level-up is left out, so its time
    // and bar keep their size.
    for (Object* part : {rewardObj.Get(), levelUpFinishObj.Get()}) part->SetLocalScale({scale, scale, 1});
}

}  // namespace vyr
