/*
 * Draws one reward icon and decides what it shows and what a tap does. Refresh fetches the
 * player's record and TimeCheck derives everything from it: a positive count leads to ShowWaiting,
 * zero to ShowRemainTime. The first waiting reward scales in through CoScaleShow, and later checks
 * let it pulse; the countdown ends both. FollowModel works apart from this and only moves the
 * icon, while the scaling happens on scaleObj inside it.
 */
#include "lobby/home/idle/LobbyHomeCoolTimeRewardObj.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/RewardDisplay.h"
#include "client/rules/TimeTexts.h"
#include "core/common/FormatText.h"
#include "data/enums/CameraLayer.h"
#include "data/load/InfoManager.h"
#include "data/records/GachaInstances.h"
#include "data/tables/AnimationCurveInfo.h"
#include "data/tables/CoolTimeRewardInfo.h"
#include "engine/Clock.h"
#include "engine/Tween.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/Camera.h"
#include "lobby/home/idle/LobbyHomeCoolTimeRewardModel.h"
#include "lobby/home/idle/PopupLobbyHomeCoolTimeRewardInfo.h"
#include "ui/effect/CommonEffect.h"
#include "ui/popup/PopupManager.h"

COMPONENT(vyr::LobbyHomeCoolTimeRewardObj)

namespace vyr {

constexpr int32_t RewardGlow = 90236;
constexpr int32_t ShowCurve = 1;
constexpr float ShowDelay = 1.32f;  // seconds; the camera glides in meanwhile

static std::string PictureOf(const RewardGoodFixed& reward) {
    if (reward.Type == GoodType::StackItem) return "trainingreward_3";
    if (reward.Type == GoodType::Property) {
        // TypeValue is a PropertyType only for goods of type Property, so the type is checked
        // before the cast. Other properties fall through to the general picture.
        auto property = static_cast<PropertyType>(reward.TypeValue);
        if (property == PropertyType::StaminaFree || property == PropertyType::StaminaPaid)
            return "trainingreward_1";
        if (property == PropertyType::SkipTicket) return "trainingreward_2";
    }
    return RewardDisplay::GetGoodImgName(reward.Type, reward.TypeValue, reward.TypeValue2);
}

void LobbyHomeCoolTimeRewardObj::Init(const CoolTimeRewardInfo& info, LobbyHomeCoolTimeRewardModel& model,
                                      std::function<void(int32_t)> clickAction) {
    _info = &info;
    _model = &model;
    _clickAction = std::move(clickAction);
    imgSprite->SetName(PictureOf(info.Reward));
    // Needs _info, which Refresh uses to find the record and TimeCheck to count.
    Refresh();
}

void LobbyHomeCoolTimeRewardObj::Refresh() {
    const std::shared_ptr<CoolTimeRewardInstance>* record =
        MyPlayer()->CoolTimeRewardList.Find(_info->ClassId);
    // A player without a record leaves this empty, which WaitingCount treats as one batch.
    _instance = record ? *record : nullptr;
    TimeCheck();
}

// One who was never visited has a first reward ready.
int32_t LobbyHomeCoolTimeRewardObj::WaitingCount() const {
    // With 50 goods to a batch, three finished batches give 150, and no record gives 50.
    int32_t batches = _instance ? _instance->GetTotalRewardCount(InfoManager::Now()) : 1;
    return batches * _info->Reward.Count;
}

void LobbyHomeCoolTimeRewardObj::TimeCheck() {
    int32_t count = WaitingCount();
    bool isWaiting = count > 0;
    bgSprite->SetName(isWaiting ? "CooltimeReward_Yellow" : "CooltimeReward_Gray");
    imgSprite->SetGrey(!isWaiting);
    countLabel->SetActive(isWaiting);
    remainTimeLabel->SetActive(!isWaiting);
    // The count is in goods, not batches, so the limit is multiplied too: at most 8 batches of 50
    // light the mark from 400 on.
    maxSprite->SetActive(isWaiting && count >= _info->MaxRewardCoolCount * _info->Reward.Count);
    // ShowRemainTime reads _instance without a check. That holds because a missing record counts
    // as one batch, which is above zero as long as the row's Reward.Count is.
    isWaiting ? ShowWaiting(count) : ShowRemainTime();
}

void LobbyHomeCoolTimeRewardObj::ShowWaiting(int32_t count) {
    countLabel->SetText(FormatText("x{0:n0}", count));
    if (!_hasShown) {
        // While the icon is inactive nothing starts, and a later TimeCheck tries again. The handle
        // keeps a second check from starting the routine twice.
        if (!_coScaleShow && IsActive()) StartRoutine(_coScaleShow, CoScaleShow());
        return;
    }
    Glow();
    Pulse();
}

// Once, when the first reward waits.
void LobbyHomeCoolTimeRewardObj::Glow() {
    // The effect is kept once made, so after ShowRemainTime has hidden it this returns early and
    // it stays hidden.
    if (_rewardEffect) return;
    _rewardEffect = CommonEffect::Make(bgSprite->GetObject(), RewardGlow);
    _rewardEffect->SetQueueBeside(*bgSprite, -1);
    _rewardEffect->Play();
}

void LobbyHomeCoolTimeRewardObj::ShowRemainTime() {
    // Counted from the record's RewardDate: with 10:00 and 120 minutes, 45 minutes are left at
    // 11:15.
    DateTime next = _instance->RewardDate.AddMinutes(_info->RewardMinutes);
    remainTimeLabel->SetText(TimeTexts::GetRemainTimeString(next - InfoManager::Now(), 1));
    // An icon that has shown a countdown skips the entrance later on. Routine and tween have to
    // stop before the scale is set to 1, or they would go on changing it.
    _hasShown = true;
    _coScaleShow.Stop();
    Tween::CancelAll(scaleObj->GetObject());
    scaleObj->GetObject()->SetLocalScale({1, 1, 1});
    if (_rewardEffect) _rewardEffect->Hide();
}

// ---- how it moves ----

// It comes when the camera has arrived.
Routine LobbyHomeCoolTimeRewardObj::CoScaleShow() {
    const AnimationCurve curve = InfoManager::AnimationCurveInfos().At(ShowCurve)->ToAnimationCurve();
    Object* object = scaleObj->GetObject();
    // Zero scale hides the icon during the wait; TimeCheck has already set its content.
    object->SetLocalScale({0, 0, 1});
    co_await RealSeconds(ShowDelay);
    Glow();
    for (float time = 0; time <= curve.Length(); time += Clock::RealDelta()) {
        float scale = curve.Evaluate(time);
        object->SetLocalScale({scale, scale, 1});
        co_await NextFrame();
    }
    // The last frame may fall short of the curve's end, so the full size is set outright. Only
    // then may ShowWaiting begin the pulse, which scales the same object.
    object->SetLocalScale({1, 1, 1});
    _hasShown = true;
}

void LobbyHomeCoolTimeRewardObj::Pulse() {
    constexpr float Scale = 1.2f, Seconds = 0.5f;
    // The exchange returns the old value, so just the first call gets through. The tween then runs
    // until ShowRemainTime cancels it.
    if (std::exchange(_hasPulsed, true)) return;
    TweenScale(scaleObj->GetObject(), {Scale, Scale, 1}, Seconds)
        .Delay(1)
        .ThereAndBack(Tween::Forever)
        .RealTime();
}

void LobbyHomeCoolTimeRewardObj::FollowModel() {
    const Camera* world = Camera::Drawing(int(CameraLayer::BattleUnit));
    const Camera* interface = Camera::Drawing(int(CameraLayer::UI));
    // Without both cameras or the model the icon keeps its last place.
    if (!world || !interface || !_model) return;
    glm::vec3 head = _model->GetObject()->Position() + glm::vec3(0, _model->Height(), 0);
    // The viewport links the two cameras: the head goes from the world to the viewport, then to
    // the interface's space, and below into the parent's local space, where the 39 are added.
    glm::vec3 place = interface->FromViewport(world->ToViewport(head));
    constexpr float AboveHead = 39;  // its middle
    place = GetObject()->Parent()->ToLocal(place) + glm::vec3(0, AboveHead, 0);
    if (const UiElement* free = ElementOn(*GetObject()->Parent())) {  // between the menus
        constexpr float Margin = 60;
        Rect room = free->Area();
        // In an area from x 0 to 1000, a head at 980 gives 940. The area must be at least 120 wide
        // and high, as std::clamp needs its lower bound not above the upper.
        place.x = std::clamp(place.x, room.x + Margin, room.Right() - Margin);
        place.y = std::clamp(place.y, room.y + Margin, room.Top() - Margin);
    }
    GetObject()->SetLocalPosition({place.x, place.y, 0});
}

// ---- a tap ----

void LobbyHomeCoolTimeRewardObj::ClickInfo() {
    // Counts anew instead of relying on the last TimeCheck, so a batch that finished since then is
    // taken.
    if (WaitingCount() > 0) return _clickAction(_info->ClassId);
    PopupManager::Show<PopupLobbyHomeCoolTimeRewardInfo>({.info = _info});
}

}  // namespace vyr
