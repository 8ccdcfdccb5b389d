/*
 * Runs a small experience panel that slides in from the left of its resting place, shows level,
 * progress and gain, and slides out after a delay. The stored total links the calls: SlideIn draws
 * it with a gain of zero, and RefreshExp replaces it as more arrives. Both slides are measured
 * from the place noted on waking.
 */
#include "lobby/shell/LobbyGetPropertyExp.h"

#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "engine/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/WidgetTween.h"

COMPONENT(vyr::LobbyGetPropertyExp)

namespace vyr {

constexpr float SlideWay = 520, SlideTime = 0.25f;

void LobbyGetPropertyExp::OnWake() { _place = GetObject()->LocalPosition(); }

void LobbyGetPropertyExp::SlideIn() {
    // A slide-out that is still waiting would carry the panel away again while it is being shown,
    // so it is stopped first.
    _coSlideOut.Stop();
    On();
    RefreshExp(_exp);
    ShowPlus(0);
    Tween::CancelAll(GetObject());
    GetObject()->SetLocalPosition(_place - glm::vec3(SlideWay, 0, 0));
    TweenPosition(GetObject(), _place, SlideTime);
}

void LobbyGetPropertyExp::SlideOutSoon() { StartRoutine(_coSlideOut, CoSlideOut()); }

Routine LobbyGetPropertyExp::CoSlideOut() {
    constexpr float ShowTime = 2;
    co_await Seconds(ShowTime);
    TweenX(GetObject(), _place.x - SlideWay, SlideTime).Then([this] { Hide(); });
}

void LobbyGetPropertyExp::Hide() {
    Tween::CancelAll(GetObject());
    Off();
}

void LobbyGetPropertyExp::RefreshExp(int32_t totalExp) {
    _exp = totalExp;
    const ExpTableInfo& table = *InfoManager::ExpTableInfos().At(ConstantInfo::Player.ExpTableId);
    int32_t level = table.GetLevel(totalExp), need = table.GetStepNeedExp(level),
            current = table.GetCurrentStepExp(totalExp);
    levelLabel->SetText(FormatText("Lv.{0}", level));
    // A level that needs nothing more counts as the last one, which also avoids a division by
    // zero. With 30 of 120 the label reads "30 / 120" and the bar stands at 0.25.
    progressLabel->SetText(need > 0 ? FormatText("{0:n0} / {1:n0}", current, need) : "MAX");
    expProgress->SetValue(need > 0 ? float(current) / float(need) : 1);
}

void LobbyGetPropertyExp::ShowPlus(int32_t gained) { plusLabel->SetText(FormatText("+{0:n0}", gained)); }

void LobbyGetPropertyExp::Flash() {
    constexpr float Seconds = 0.1f;
    Tween::CancelAll(flashSprite->GetObject());
    flashSprite->SetAlpha(0);
    TweenAlpha(flashSprite->GetObject(), 1, Seconds).ThereAndBack(1);
}

}  // namespace vyr
