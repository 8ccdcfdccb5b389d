/*
 * Sets reward steps along a progress bar and lets those that are due be tapped. Show fixes the
 * scale in _last, which PlaceOf then needs to place each step, and gives each step its state. The
 * step draws itself from that state and passes a tap on when it is GetAble.
 */
#include "lobby/pvp/DailyRewardBar.h"

#include <algorithm>

#include "core/common/FormatText.h"
#include "data/enums/UIEffect.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "ui/effect/CommonEffect.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::DailyRewardBar)
COMPONENT(vyr::DailyRewardBarStep)

namespace vyr {

void DailyRewardBar::Show(const std::vector<PvpInfo::RewardStep>& steps, int32_t points, int taken, Order order,
                          const std::function<void()>& clicked) {
    using enum DailyRewardBarStep::State;
    // The last step sets the full length, so it should need the most points. At least 1, as the
    // value is divided by it.
    _last = steps.empty() ? 1 : std::max(1, steps.back().NeedPoint);
    bar->SetValue(float(points) / float(_last));
    _rewards.Show(*rewardPattern, int(steps.size()), [&](int i, DailyRewardBarStep& obj) {
        const PvpInfo::RewardStep& step = steps[size_t(i)];
        // With steps at 10, 30 and 50, 50 points and 1 taken, the first is Taken and the second
        // GetAble. The third is GetAble under AllAtOnce and otherwise Ahead, until the second is
        // taken.
        bool isReached = points >= step.NeedPoint && (order == Order::AllAtOnce || i <= taken);
        obj.Set(step, !isReached ? Ahead : i < taken ? Taken : GetAble, clicked);
        obj.GetObject()->SetLocalPosition(PlaceOf(step.NeedPoint));
    });
}

glm::vec3 DailyRewardBar::PlaceOf(int32_t points) const {
    Rect area = bar->Area();
    // Clamped so that no step leaves the bar. With _last at 200, a step at 50 sits a quarter of
    // the way along.
    float part = std::clamp(float(points) / float(_last), 0.0f, 1.0f);
    return {area.x + area.width * part, area.y + area.height / 2, 0};
}

// --- one step

void DailyRewardBarStep::Set(const PvpInfo::RewardStep& step, State state, std::function<void()> clicked) {
    if (!_icon) _icon = MakeIcon<CommonItemIcon>(iconObj, 31, 0.4f, nullptr, false);
    _icon->Set(step.Reward);
    _icon->SetAlpha(state == State::Taken ? 0.6f : 1);
    // The state is captured by value, so each Set has to replace the action, or a taken step would
    // still answer as GetAble.
    _icon->SetClickAction([state, clicked = std::move(clicked)] {
        if (state == State::GetAble) clicked();
        return state == State::GetAble;
    });
    checkSprite->SetActive(state == State::Taken);
    pointSprite->SetName(state == State::Ahead ? "point_white" : "point_blue");
    needPointLabel->SetText(FormatText("{0:n0}", step.NeedPoint));

    // Hidden before the early return, so that a step just taken loses its finger.
    if (_fingerEffect) _fingerEffect->Hide();
    if (state != State::GetAble) return;
    if (!_fingerEffect) {
        _fingerEffect = CommonEffect::Make(iconObj, UIEffect::UiLobbySquadPickFinger);
        Object& finger = *_fingerEffect->GetObject();
        finger.SetLocalPosition({30, -24, 0});
        finger.SetLocalScale({0.45f, 0.45f, 0.45f});
        finger.SetLocalAngles({0, 0, 135});
    }
    _fingerEffect->SetQueueBeside(*_icon->countLabel);
    _fingerEffect->Play();
}

}  // namespace vyr
