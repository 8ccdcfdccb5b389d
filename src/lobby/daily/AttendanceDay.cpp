/*
 * Draws one day of a board as taken, waiting or later, and plays the stamp when its reward is
 * taken. Set may be called again and again on the same object, as boards reuse their days, so it
 * resets what an earlier state or stamp left behind; Stamp then moves a day on to Taken without
 * another Set.
 */
#include "lobby/daily/AttendanceDay.h"

#include "core/common/FormatText.h"
#include "engine/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "ui/effect/CommonEffect.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::AttendanceDay)
COMPONENT(vyr::AttendanceEventDay)

namespace vyr {

namespace {

constexpr int32_t StampEffect = 90037;

}  // namespace

void AttendanceDay::Set(int32_t day, std::string_view caption, bool isMain, bool isToday, State state,
                        const RewardGoodFixed& reward) {
    // The icon is made once and only refilled later. Its own count is off because countLabel shows
    // the amount.
    if (!_icon) {
        _icon = MakeIcon<CommonItemIcon>(iconObj, 10, iconScale, nullptr, true);
        _icon->countLabel->Off();
        _icon->bgSprite->Off();
    }
    if (_stamp) _stamp->Hide();
    _state = state;
    dayLabel->SetText(caption);
    _icon->Set(reward);
    countLabel->SetText(FormatText("x{0:n0}", reward.Count));
    mainSprite->SetActive(isMain);
    // A waiting day is marked even if it is not today's.
    todaySprite->SetActive(isToday || state == State::Waiting);
    coverSprite->Off();
    checkSprite->Off();
    if (state == State::Taken) ShowTaken();
}

void AttendanceDay::ShowTaken() {
    coverSprite->On();
    checkSprite->On();
}

void AttendanceDay::Stamp() {
    ShowTaken();
    _state = State::Taken;
    CommonEffect::PlayAt(_stamp, iconObj, StampEffect);
    Object* check = checkSprite->GetObject();
    // The check starts at two and a half times its size and shrinks to normal, as if pressed on.
    check->SetLocalScale({2.5f, 2.5f, 1});
    TweenScale(check, {1, 1, 1}, 0.25f).Ease(EaseType::easeOutBack);
}

}  // namespace vyr
