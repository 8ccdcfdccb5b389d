#include "ui/effect/CommonEffect.h"

#include "core/client/QzEffectClip.h"
#include "core/client/RenderQueueModifier.h"
#include "data/load/InfoManager.h"
#include "data/tables/EffectInfo.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Panels.h"
#include "engine/widgets/Widget.h"
#include "engine/world/Material.h"
#include "engine/world/ParticleEffect.h"
#include "ui/SoundManager.h"
#include "ui/effect/VyrEffectManager.h"

COMPONENT(vyr::CommonEffect)

namespace vyr {

CommonEffect* CommonEffect::Make(Object* parent, int32_t effectId) {
    Object* object = Object::Create("effect" + std::to_string(effectId), parent);
    if (parent) object->SetLayer(parent->Layer());
    CommonEffect* effect = object->AddComponent<CommonEffect>();
    effect->Init(effectId);
    return effect;
}

CommonEffect* CommonEffect::MakeInRealTime(Object* parent, int32_t effectId) {
    CommonEffect* effect = Make(parent, effectId);
    if (effect->_effect) effect->_effect->IsRealTime = true;
    return effect;
}

void CommonEffect::PlayAt(Ref<CommonEffect>& effect, Object* parent, int32_t effectId) {
    if (!effect) effect = Make(parent, effectId);
    effect->Play();
}

void CommonEffect::PlayAtInRealTime(Ref<CommonEffect>& effect, Object* parent, int32_t effectId) {
    if (!effect) effect = MakeInRealTime(parent, effectId);
    effect->Play();
}

void CommonEffect::Init(int32_t effectId) {
    if (_effect) _effect->GetObject()->Destroy();
    _effect = VyrEffectManager::MakeEffect(effectId, false);
    if (_effect) {
        _soundId = InfoManager::EffectInfos().At(effectId)->PlaySound;
        _effect->GetObject()->SetParentAtOrigin(GetObject());
        _effect->GetObject()->SetLayerOfAll(GetObject()->Layer());
    }
    Hide();
}

void CommonEffect::Play() {
    if (!_effect) return;
    _isPlaying = true;
    On();
    if (!_effect->IsPaused()) _effect->Stop();
    FitToWidget();
    _effect->Play();
    _hasStarted = _effect->IsPlaying();
    StopSound();
    _playingSound = SoundManager::PlaySfxSound(_soundId, _effect->Loops);
}

// In an interface it belongs to the widget that it stands on: it is as large, and moves, grows and fades with
// it.
void CommonEffect::FitToWidget() {
    Object* parent = GetObject()->Parent();
    Widget* above = parent ? parent->GetComponentInParents<Widget>() : nullptr;
    _above = above;
    if (!above) return;
    _effect->Alpha = above->FinalAlpha();
    if (above->GetObject() == parent) {
        Rect area = above->Area();
        glm::vec3 scale = parent->WorldScale();
        _effect->Area = {area.width * scale.x, area.height * scale.y};
        _effect->GetObject()->SetLocalPosition({area.x + area.width / 2, area.y + area.height / 2, 0});
    }
    KeepInWindow(*above);
}

// What goes on and on is cut off where a list ends; what happens once is seen whole, over all that is there.
void CommonEffect::KeepInWindow(const Widget& above) {
    const Panel* panel = above.GetPanel();
    if (!panel) return;
    if (_effect->Loops) {
        if (!GetComponent<RenderQueueModifier>()) SetQueueBeside(*_above);
        if (panel->IsClipping())
            _effect->OwnMaterial().SetVector("_ClipScreen", QzEffectClip::GetPanelClipScreen(panel));
        return;
    }
    if (!GetComponent<RenderQueueModifier>())
        _effect->OwnMaterial().Queue = Engine::Get<Panels>().LastQueueBeside(*panel);
    if (!panel->Shows(_effect->GetObject()->Position())) _effect->Alpha = 0;
}

void CommonEffect::Pause() {
    if (!_isPlaying) return;
    _effect->Pause();
    StopSound();
}

void CommonEffect::Hide() {
    _isPlaying = false;
    StopSound();
    if (_effect) _effect->Stop();
    Off();
}

void CommonEffect::SetSpeed(float speed, bool withChildren) {
    if (_effect) _effect->SetSpeed(speed, withChildren);
}

void CommonEffect::SetQueueBeside(Widget& widget, int steps) {
    auto* queue = GetObject()->GetOrAddComponent<RenderQueueModifier>();
    queue->SetDepthGap(steps);
    queue->Set(&widget, RenderQueueModifier::RenderType::FRONT, true);
}

// One that loops begins again when what it belongs to is switched on again; so does one that was to play
// before its place had woken.
void CommonEffect::OnStep() {
    if (!_isPlaying || _effect->IsPlaying() || _effect->IsPaused()) return;
    if (_hasStarted && !_effect->Loops) return Hide();
    _effect->Play();
    _hasStarted = true;
}

// Also when the panels are ordered anew just before the picture.
void CommonEffect::OnWake() { Engine::Get<Panels>().Ordered.Add(this, &CommonEffect::OnLateStep); }

void CommonEffect::OnLateStep() {
    if (_isPlaying && _above) FitToWidget();
}

// With what it belongs to: a sound that loops would go on for ever.
void CommonEffect::OnDisable() { StopSound(); }

void CommonEffect::StopSound() {
    if (_effect && _effect->Loops) SoundManager::StopSfx(_playingSound);
    _playingSound = 0;
}

}  // namespace vyr
