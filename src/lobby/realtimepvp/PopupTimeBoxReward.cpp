/*
 * Plays the opening of a box as one routine: the box pops up, bursts open, and gives its goods one
 * by one, until ShowEnd lays out the whole gain with the ok button. Skipping stops the routine and
 * goes straight to ShowEnd, so that method must reach the same picture from whatever step it is
 * called at. Touches on the ground go through _isTouched while the routine runs and close the
 * popup afterwards.
 */
#include "lobby/realtimepvp/PopupTimeBoxReward.h"

#include <algorithm>

#include "core/common/FormatText.h"
#include "data/enums/ExceptionSfxType.h"
#include "data/load/InfoManager.h"
#include "data/tables/TimeBoxInfo.h"
#include "engine/Clock.h"
#include "engine/Tween.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "lobby/pvp/RewardStrip.h"
#include "ui/SoundManager.h"
#include "ui/effect/CommonEffect.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/popup/PopupBlind.h"

COMPONENT(vyr::PopupTimeBoxReward)

namespace vyr {

static const TimeBoxInfo& BoxInfo(int32_t boxClassId) { return *InfoManager::TimeBoxInfos().At(boxClassId); }

void PopupTimeBoxReward::InitDetail() {
    // The blind gets no action of its own; ClickGround decides what a touch means.
    Blind()->ClickAction = nullptr;
    showIcon->Init(10, 1, [] { return true; }, false);
    showIcon->countLabel->Off();
    // ShowEnd moves the box up, so each showing starts again from this place.
    _boxStart = boxSprite->GetObject()->LocalPosition();
}

void PopupTimeBoxReward::ShowDetail() {
    rewards->Set(_values.gains.Goods);
    StartRoutine(_coShow, CoShow());
}

Routine PopupTimeBoxReward::CoShow() {
    const TimeBoxInfo& info = BoxInfo(_values.boxClassId);
    Object* box = boxSprite->GetObject();
    rewardObj->Off();
    okButton->Off();
    showIconObj->Off();
    skipButton->On();
    boxSprite->SetName(FormatText("timebox_{0}_{1}", info.IconId, info.BgId));
    box->SetLocalPosition(_boxStart);
    box->SetLocalScale({0, 0, 1});
    SoundManager::PlaySfxSound(ExceptionSfxType::UiBag01);
    TweenScale(box, {1, 1, 1}, 0.25f).Ease(EaseType::easeOutBack).RealTime();
    co_await RealSeconds(0.5f);
    OpenBox();
    co_await RealSeconds(0.5f);
    // The next good waits until the routine of this one is done.
    for (size_t i = 0; i < _values.gains.Goods.size(); i++) co_await CoShowGood(_values.gains.Goods[i].Reward);
    TweenScale(showIconObj, {0, 0, 1}, 0.1f).RealTime();
    co_await RealSeconds(0.1f);
    ShowEnd();
}

void PopupTimeBoxReward::OpenBox() {
    constexpr int32_t bursts[] = {90292, 90289, 90290, 90291};
    const TimeBoxInfo& info = BoxInfo(_values.boxClassId);
    SoundManager::PlaySfxSound(ExceptionSfxType::UiBag02);
    // Icon ids run from 1 and the array from 0: id 3 takes index 2. Ids outside 1 to 4 fall to the
    // nearest end.
    CommonEffect::Make(boxSprite->GetObject(), bursts[std::clamp(info.IconId, 1, 4) - 1])->Play();
    boxSprite->SetName(FormatText("timebox_{0}_{1}_open", info.IconId, info.BgId));
}

Routine PopupTimeBoxReward::CoShowGood(RewardGoodFixed good) {
    constexpr int32_t glow = 90293;
    constexpr float longest = 1;
    Object* box = boxSprite->GetObject();
    showIconObj->On();
    Tween::CancelAll(showIconObj);
    showIconObj->SetLocalScale({0, 0, 1});
    showIcon->Set(good);
    showIcon->countLabel->Off();
    countLabel->SetText(FormatText("× {0:n0}", good.Count));
    TweenScale(box, {1.25f, 0.75f, 1}, 0.05f).ThereAndBack(1).RealTime();
    co_await RealSeconds(0.15f);
    SoundManager::PlaySfxSound(ExceptionSfxType::UiShuffle02);
    TweenScale(showIconObj, {1, 1, 1}, 0.25f).Ease(EaseType::easeOutBack).RealTime();
    co_await RealSeconds(0.25f);
    CommonEffect::Make(showIcon->GetObject(), glow)->Play();
    // Cleared just before the wait, so a touch during the pop-in doesn't count. The good then
    // stays for a second at the longest.
    _isTouched = false;
    double end = Clock::RealTime() + longest;
    co_await Until([this, end] { return _isTouched || Clock::RealTime() >= end; });
}

void PopupTimeBoxReward::ShowEnd() {
    constexpr float rise = 330;
    const TimeBoxInfo& info = BoxInfo(_values.boxClassId);
    Object* box = boxSprite->GetObject();
    // After a skip the box may still be growing or squashed, and that tween would work against the
    // scale set next.
    Tween::CancelAll(box);
    box->SetLocalScale({1, 1, 1});
    // A skip can come before OpenBox has run, so the open picture is set here too.
    boxSprite->SetName(FormatText("timebox_{0}_{1}_open", info.IconId, info.BgId));
    TweenY(box, _boxStart.y + rise, 0.15f).RealTime();
    showIconObj->Off();
    skipButton->Off();
    rewardObj->On();
    rewardObj->SetLocalScale({1, 0, 1});
    TweenScale(rewardObj, {1, 1, 1}, 0.2f).RealTime();
    okButton->On();
}

void PopupTimeBoxReward::ClickGround() {
    _isTouched = true;
    if (!_coShow) Close();
}

void PopupTimeBoxReward::ClickSkipBtn() {
    // Stopped first, or the routine would bring out the next good over the end picture.
    _coShow.Stop();
    ShowEnd();
}

void PopupTimeBoxReward::AfterCloseDetail() {
    if (auto closed = std::exchange(_values.closed, nullptr)) closed();
}

}  // namespace vyr
