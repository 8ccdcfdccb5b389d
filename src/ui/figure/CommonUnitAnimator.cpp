/*
 * Shows one figure at a time, fitted to a widget. The setters for unit, leader and coach build a
 * figure and give it to Show, which destroys the former one and hangs the new one below this
 * object. Refresh then carries size, place, alpha and grey from the widget to the figure, at once
 * and again at every late step. OnStep counts down to the next random move while the figure waits.
 */
#include "ui/figure/CommonUnitAnimator.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/client/QzEffectClip.h"
#include "core/client/RenderQueueModifier.h"
#include "engine/Clock.h"
#include "engine/Random.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Widget.h"
#include "engine/world/FigureShape.h"
#include "engine/world/Material.h"
#include "ui/figure/TeamColors.h"
#include "ui/figure/UnitAnimator.h"

COMPONENT(vyr::CommonUnitAnimator)

namespace vyr {

namespace {

constexpr float FigureHeight = 1.62f;  // in its own units
constexpr UnitAniType Moves[] = {UnitAniType::EmoteNice, UnitAniType::EmoteGreat, UnitAniType::EmoteFighting,
                                 UnitAniType::EmoteLaugh};

// How they stand, one as this and the next as that.
constexpr const char* Idles[] = {"c_Idle_1", "c_Idle_2", "c_Idle_3"};

}  // namespace

vyr::UnitAnimator* CommonUnitAnimator::UnitAnimator() const { return _figure; }

void CommonUnitAnimator::Init(std::function<void()> clickAction) {
    _clickAction = std::move(clickAction);
    RefreshTouch();
}

// Without an action, touches go to what lies behind it.
void CommonUnitAnimator::RefreshTouch() {
    touchCollider->SetGreysWhenOff(false);
    touchCollider->SetEnabled(_clickAction != nullptr);
}

void CommonUnitAnimator::OnWake() {
    RefreshTouch();
    // The handler is added here and reads _clickAction only when touched. So Init can change the
    // action as often as it likes without adding a second handler.
    touchCollider->Clicked.Add([this](TouchBox&) {
        if (_clickAction) _clickAction();
    });
}

// ---- Whom it shows ----

void CommonUnitAnimator::SetUnit(int32_t unitClassId, int32_t schoolClassId, int32_t customModelId) {
    Show(UnitAnimator::MakeNewUnit(unitClassId, schoolClassId, false, false, customModelId));
    // The idle follows from the id, so a unit stands the same way each time: unit 7 gives 7 % 3 =
    // 1, which is c_Idle_2. It has to follow Show, which sets _figure.
    _figure->SetCustomAni(UnitAniType::Wait, Idles[static_cast<uint32_t>(unitClassId) % std::size(Idles)]);
}

void CommonUnitAnimator::SetMyLeader() {
    // MyPlayer() must exist here. The shirt brings both the school and the costume model for
    // SetUnit.
    Uniform shirt = TeamColors::ShirtOfLeader(MyPlayer()->Id);
    SetUnit(MyPlayer()->LeaderUnitClassId, shirt.School, shirt.Costume);
}

void CommonUnitAnimator::SetCoach(int32_t coachClassId, int32_t schoolClassId) {
    Show(UnitAnimator::MakeNewCoach(coachClassId, schoolClassId, false));
    _figure->SetCustomAni(UnitAniType::Wait, Idles[2]);
}

void CommonUnitAnimator::Clear() {
    if (_figure) _figure->GetObject()->Destroy();
}

void CommonUnitAnimator::Show(vyr::UnitAnimator* figure) {
    Clear();
    _figure = figure;
    Object& object = *figure->GetObject();
    object.SetParentAtOrigin(GetObject());
    // The figure was built apart from this object, so its whole tree has to take over the layer.
    object.SetLayerOfAll(GetObject()->Layer());
    figure->isIgnoreGraphicLevel = true;
    figure->SetMaterialFloat("_Depth", 0);  // the interface is flat: what comes later lies above

    // Among the widgets it is drawn where this one is.
    auto* queue = object.AddComponent<RenderQueueModifier>();
    queue->SetDepthGap(0);
    queue->Set(widget, RenderQueueModifier::RenderType::FRONT, true);
    // The first wait is random, so that figures shown together don't all move at the same moment.
    _untilMove = Random::Between(3.0f, 8.0f);
    // Without this the figure would keep its unfitted size and place until the next late step.
    Refresh();
}

// ---- How it shows ----

void CommonUnitAnimator::SetAlpha(float alpha) { _alpha = alpha; }
void CommonUnitAnimator::SetGrey(bool isGrey) { _isGrey = isGrey; }

void CommonUnitAnimator::Hold(bool isHeld) {
    // While held, OnStep returns before the countdown, so the time left until the next move is
    // kept.
    _isHeld = isHeld;
    if (_figure && isHeld) _figure->PlayAni(UnitAniType::Wait);
}

void CommonUnitAnimator::Act(const std::string& clip, Mood face) {
    // This outlasts the figure: one shown later makes no random moves either until somebody sets
    // the flag again.
    isRandomAni = false;
    if (_figure) _figure->Act(clip, face);
}

void CommonUnitAnimator::Cheer(int way) {
    constexpr int Ways = 6;
    // Ways repeat after six: way 8 gives 8 % 6 + 1 = 3, so clip win_3 with a shouting face. The
    // way has to be 0 or more.
    int number = way % Ways + 1;
    Act("win_" + std::to_string(number), number == 3 || number == 4 ? Mood::Shouting : Mood::Glad);
}

void CommonUnitAnimator::OnStep() {
    // The countdown runs only while the figure waits, so the length of a move does not shorten the
    // pause after it.
    if (!_figure || !isRandomAni || _isHeld || !_figure->IsWaiting()) return;
    if ((_untilMove -= Clock::RealDelta()) > 0) return;
    _untilMove = Random::Between(5.0f, 10.0f);
    _figure->PlayAni(Moves[Random::Below(std::size(Moves))]);
}

void CommonUnitAnimator::OnLateStep() { Refresh(); }

// As large as the widget, which may have changed; and as visible as all that it stands in.
void CommonUnitAnimator::Refresh() {
    if (!_figure) return;
    Object& object = *_figure->GetObject();
    Rect area = widget->Area();
    // An area 324 high gives a scale of 324 / 1.62 = 200.
    float scale = area.height / FigureHeight;
    // The figure's origin goes to the middle of the lower edge, so it grows upwards and to both
    // sides.
    object.SetLocalPosition({area.x + area.width / 2, area.y, 0});
    object.SetLocalScale(glm::vec3(scale));
    object.SetLocalAngles(RelativeRotation);
    // The two multiply: an own alpha of 0.5 in a widget at 0.5 shows the figure at 0.25.
    _figure->SetMaterialFloat("_Alpha", _alpha * widget->FinalAlpha());
    _figure->SetMaterialFloat("_Grayscale", _isGrey || widget->IsFinallyGrey() ? 1 : 0);
    const Panel* panel = widget->GetPanel();
    if (panel && panel->IsClipping()) QzEffectClip::SetBattleUnitInClipPanel(object, panel);
}

}  // namespace vyr
