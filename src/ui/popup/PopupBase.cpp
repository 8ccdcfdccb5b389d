#include "ui/popup/PopupBase.h"

#include <algorithm>
#include <utility>

#include "core/common/AnimationCurve.h"
#include "data/load/InfoManager.h"
#include "data/tables/AnimationCurveInfo.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/Camera.h"
#include "engine/world/Timeline.h"
#include "ui/SoundManager.h"
#include "ui/popup/PopupBlind.h"
#include "ui/popup/PopupGroup.h"
#include "ui/timeline/Entrance.h"
#include "ui/timeline/UiTimelineDirector.h"

COMPONENT(vyr::PopupBase)

namespace vyr {

namespace {

constexpr int OpeningCurve = 1;       // of the table of curves
constexpr float FadeSeconds = 0.1f;   // how long it takes to appear, and to go
constexpr float ReadSeconds = 0.28f;  // a second tap was meant for what showed before
constexpr float Margin = 24;          // what stays free around a popup on a narrow screen

}  // namespace

PopupBlind* PopupBase::Blind() const { return _blind; }

// --- making and opening

void PopupBase::Init(PopupGroup& group, PopupBlind& blind) {
    _group = &group;
    if (IsShowBlind()) {
        _blind = &blind;
        blind.ClickAction = Bound(this, &PopupBase::Close);
    } else {
        blind.GetObject()->Destroy();
    }
    if (!hasGround)
        _ground->SetName("");
    else if (_ground->Name().empty())
        _ground->SetName("kit/popup");
    _touches->SetPassesDrag(false);
    InitDetail();
    Switch(false);
}

void PopupBase::PutUnder(Object* parent) {
    Switch(false);  // one that is open already comes to the top, too
    // Behind each other as their siblings stand, also when the whole screen is shown again.
    for (Object* part : {_blind ? _blind->GetObject() : nullptr, GetObject()}) {
        if (!part) continue;
        part->SetParent(parent);
        part->SetSiblingIndex(parent->ChildCount());
        // The show of a draw has a camera of its own, which covers the others.
        if (Camera::Drawing(part->Layer()) != Camera::Drawing(parent->Layer()))
            part->SetLayerOfAll(parent->Layer());
    }
    if (!parent->IsActiveSelf()) _switchedOn = parent;
    parent->On();
}

void PopupBase::Switch(bool isShown) {
    // The blind first: what is switched on last lies on top.
    if (_blind) _blind->SetActive(isShown);
    SetActive(isShown);
}

// 1, or less where the screen is too narrow for it, or partly taken.
static float FitOf(const Sprite& ground, const Panel& panel, float freeBelow) {
    Rect screen = panel.Area();
    bool isTooWide = ground.Width() > screen.width + 1;
    float fit = isTooWide ? (screen.width - 2 * Margin) / ground.Width() : 1;
    return freeBelow == 0 ? fit : std::min(fit, (screen.height - freeBelow - Margin) / ground.Height());
}

void PopupBase::Show() {
    _animation.Cancel();
    _isShow = true;
    _isClosing = false;
    _fit = 1;
    SetSize(1, 1);
    Switch(true);
    _fit = FitOf(*_ground, *_panel, FreeBelow());
    if (float free = FreeBelow(); free > 0) GetObject()->SetLocalPosition({0, free / 2, 0});
    Ref<PopupBase> self = this;
    ShowDetail();
    if (!self || !_isShow || _isClosing) return;  // it had nothing to show
    CoverTouches(ReadSeconds);
    if (!isMuteShowSound) SoundManager::PlaySfxSound(ExceptionSfxType::PopupOpen);
    if (PlayTimeline()) return;
    if (isPlayScaleAni) return Grow();
    ShowCompleteDetail();
}

bool PopupBase::PlayTimeline() {
    std::optional<PopupType> type = PopupTypeOf(GetType());
    Ref<Timeline> timeline = type ? UiTimelineDirector::MakePopupDirector(*type, 0, GetObject()) : nullptr;
    if (!timeline) return false;
    timeline->Play();
    StartRoutine([this, timeline]() -> Routine {
        co_await While([timeline] { return timeline && timeline->IsPlaying(); });
        if (_isShow && !_isClosing) ShowCompleteDetail();
    });
    return true;
}

void PopupBase::Grow() {
    _entrance->PlayRows();
    AnimationCurve curve = InfoManager::AnimationCurveInfos().At(OpeningCurve)->ToAnimationCurve();
    // From the first frame on: touches go through what can't be seen at all.
    auto grow = [this, curve](float time) {
        SetSize(curve.Evaluate(time), std::clamp(time / FadeSeconds, 0.01f, 1.0f));
    };
    grow(0);
    _animation = TweenValue(GetObject(), 0, curve.Length(), curve.Length(), grow).RealTime().Then([this] {
        ShowCompleteDetail();
    });
}

void PopupBase::SetSize(float scale, float alpha) {
    GetObject()->SetLocalScale(glm::vec3(scale * _fit, scale * _fit, 1));
    _panel->SetAlpha(alpha);
    if (_blind) _blind->GetComponent<Panel>()->SetAlpha(alpha);
}

void PopupBase::FitAgain() {
    float scale = GetObject()->LocalScale().x / _fit;  // it may just grow
    GetObject()->SetLocalScale(glm::vec3(1));
    _fit = FitOf(*_ground, *_panel, FreeBelow());
    GetObject()->SetLocalScale(glm::vec3(scale * _fit, scale * _fit, 1));
}

// A live match goes on below its menu, which has no blind: there each moment counts.
void PopupBase::CoverTouches(float seconds) {
    if (_group && _blind && isPlayScaleAni) _group->CoverTouches(*this, seconds);
}

// --- closing

void PopupBase::Close() {
    if (!_isShow || _isClosing) return;
    _isClosing = true;
    _animation.Cancel();
    if (!isPlayScaleAni) return FinalCloseStart();
    CoverTouches(FadeSeconds);
    SoundManager::PlaySfxSound(ExceptionSfxType::PopupClose);
    _animation = TweenValue(GetObject(), 1, 0, FadeSeconds,
                            [this](float left) { SetSize(0.85f + 0.15f * left, left); })
                     .RealTime()
                     .Then([this] { FinalCloseStart(); });
}

void PopupBase::FinalClose() {
    if (!_isShow) return;
    _isClosing = true;
    CloseDetail();
    Hide();
    AfterCloseDetail();
}

void PopupBase::Hide() {
    _animation.Cancel();
    _isShow = _isClosing = false;
    Switch(false);
    if (_group) _group->Remove(*this);
    CoverTouches(0);
    if (PopupGroup* below = PopupGroup::Topmost()) below->Top()->CoverTouches(ReadSeconds);
    Ref<Object> place = std::exchange(_switchedOn, nullptr);
    if (!place) return;
    // Another popup may stand there still: the last one switches it off.
    PopupBase* next = _group ? _group->Top() : nullptr;
    if (next && next->GetObject()->Parent() == place.Get())
        next->_switchedOn = place;
    else
        place->Off();
}

}  // namespace vyr
