/*
 * Runs a figure of a unit or coach: its animations, eyes, tiredness, effects and look. The makers
 * all end in Make, which builds the figure and adds a state for each UnitAniType. PlayAni starts a
 * state and brings eyes and effect into line with it; when the animator enters the waiting state,
 * SetWaiting does the same and calls the actions that were set. OnStep moves the eyes on, counts
 * down the delay of the tired effect and notices a new graphic level. _lastPlayAni ties these
 * together, so it has to be set before the effect is refreshed.
 */
#include "ui/figure/UnitAnimator.h"

#include "core/client/ToGlm.h"
#include "core/common/Log.h"
#include "data/enums/ShaderType.h"
#include "data/enums/VyrClientEnums.h"
#include "data/load/InfoManager.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/CommonAniEffectInfo.h"
#include "data/tables/CommonAniInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/Clock.h"
#include "engine/Random.h"
#include "engine/world/Animator.h"
#include "engine/world/Figure.h"
#include "engine/world/Material.h"
#include "ui/effect/CommonEffect.h"
#include "ui/figure/FigureLooks.h"
#include "ui/figure/GraphicLevelManager.h"

COMPONENT(vyr::UnitAnimator)

namespace vyr {

namespace {

constexpr float TiredHealth = 50;  // below it a figure waits bent, with the effect of that animation

// The names are found by the number of the type, so both lists must keep the same order.
const std::string& StateOf(UnitAniType type) {
    return VyrClientEnums::UnitAniNames()[static_cast<size_t>(type)];
}

bool IsLooping(UnitAniType type) { return VyrClientEnums::IsLoopingAni(type) || type == UnitAniType::Walk; }

}  // namespace

UnitAnimator* UnitAnimator::MakeNewUnit(int32_t unitClassId, int32_t schoolId, bool useFlip, bool isAway,
                                        int32_t costumeModelId) {
    const UnitInfo& unit = *InfoManager::UnitInfos().At(unitClassId);
    // The same model supplies both look and animations, so a costume also brings its own clips.
    const UnitModelInfo& model = FigureLooks::FindModel(unit, costumeModelId);
    return Make(model, FigureLooks::OfUnit(unit, model, schoolId, isAway), useFlip);
}

UnitAnimator* UnitAnimator::MakeNewCoach(int32_t coachClassId, int32_t schoolId, bool useFlip) {
    const CoachInfo& coach = *InfoManager::CoachInfos().At(coachClassId);
    return Make(FigureLooks::FindModel(coach.ModelId), FigureLooks::OfCoach(coach, schoolId), useFlip);
}

UnitAnimator* UnitAnimator::MakeUnitAnimator(int32_t modelClassId, int32_t schoolId, bool useFlip,
                                             bool isUseOriginCloth, bool isAway, bool isLibero) {
    const UnitModelInfo& model = FigureLooks::FindModel(modelClassId);
    UnitAnimator* figure = Make(model, FigureLooks::OfModel(model, schoolId, isAway, isLibero), useFlip);
    // Only possible after Make, as the clothes are put on the figure that it has found.
    if (isUseOriginCloth) figure->SetCloth(model.OriginClothId);
    return figure;
}

UnitAnimator* UnitAnimator::Make(const UnitModelInfo& model, const FigureLook& look, bool useFlip) {
    engine::Animator* animator = MakeFigure("UnitAnimator", nullptr, look);
    animator->IsMirrored = useFlip;
    auto* figure = animator->GetObject()->AddComponent<UnitAnimator>();
    figure->_animator = animator;
    figure->_figure = animator->GetObject()->GetComponentInChildren<Figure>(true);
    // Kept by address, so the model must outlive the figure. AddStates reads it and therefore
    // comes last.
    figure->_modelInfo = &model;
    figure->AddStates();
    return figure;
}

// The model's own clip comes first; otherwise the name is built from the type that suits the hand.
// A waiting figure whose ClassId is 7 gets "c_Wait" and, as 7 % 6 is 1, "_Low".
void UnitAnimator::AddStates() {
    for (UnitAniType type : EnumMembers<UnitAniType>()) {
        UnitAniType handAni = HandAni(type);
        Text clip = _modelInfo->GetAniName(type);
        if (clip.IsNullOrEmpty()) clip = "c_" + EnumName(handAni);
        if (type == UnitAniType::Wait) clip = clip.Get() + Stance();
        _animator->AddState(StateOf(type), clip.Get(), IsLooping(type));
        if (const auto* data = InfoManager::CommonAniInfo().GetAniData(handAni))
            SetTouch(type, data->HitTime, ToGlm(data->HitPos));
    }
    _animator->Entered.Add([this](const std::string& state) {
        if (state == StateOf(UnitAniType::Wait)) SetWaiting();
    });
}

// Each waits in a way of his own.
const char* UnitAnimator::Stance() const {
    // The two empty entries make the plain stance twice as common as "_Up" or "_Sign". A model
    // with its own waiting clip gets no ending, since that clip is already complete.
    constexpr const char* stances[] = {"", "_Low", "_Up", "", "_Low", "_Sign"};
    return _modelInfo->GetAniName(UnitAniType::Wait).IsNullOrEmpty()
               ? stances[static_cast<uint32_t>(_modelInfo->ClassId) % std::size(stances)]
               : "";
}

UnitAniType UnitAnimator::HandAni(UnitAniType type) const {
    return CommonAniInfo::GetHandAni(type, _modelInfo->HandType);
}

// ---- Animations ----

void UnitAnimator::PlayAni(UnitAniType type, float normalizedTime) {
    // A team does not breathe as one.
    if (type == UnitAniType::Wait && normalizedTime == 0)
        normalizedTime = 0.37f * static_cast<float>(_modelInfo->ClassId % 8) / 3;
    // The offset above stays within the clip: a ClassId of 5 starts at 0.62 of it, and the largest
    // remainder, 7, at 0.86. A start other than 0 is used as given.
    _animator->Play(StateOf(type), normalizedTime);
    _lastPlayAni = type;
    // Waiting is not marked here; SetWaiting does that when the state is entered.
    if (type != UnitAniType::Wait) _isWaiting = false;
    StartEyes(type);
    RefreshAniEffect();
}

// An action has ended, or the figure was told to wait.
void UnitAnimator::SetWaiting() {
    // Read before _lastPlayAni is overwritten below, or the end of a serve would go unnoticed.
    bool hasServed = _lastPlayAni == UnitAniType::Serve;
    if (_lastPlayAni != UnitAniType::Wait) {
        _lastPlayAni = UnitAniType::Wait;
        StartEyes(UnitAniType::Wait);
        RefreshAniEffect();
    }
    _isWaiting = true;
    // The actions come last, when the waiting state is complete, so that an animation which they
    // start is not overwritten here.
    if (hasServed && _serveFinishedAction) _serveFinishedAction();
    if (_waitAction) _waitAction();
}

void UnitAnimator::SetAniSpeed(float speed) { _animator->Speed = speed; }
// OnStep reads the same flag, so eyes and delay follow the clock of the animation.
void UnitAnimator::SetIgnoreTimeScale(bool ignore) { _animator->IsRealTime = ignore; }

// The time and place of the touch in the table belong to the usual clip. Another clip therefore
// loses its touch, and an empty name brings the one of the table back.
void UnitAnimator::SetCustomAni(UnitAniType slot, const std::string& aniName) {
    _animator->SetClip(StateOf(slot), aniName);
    const auto* data = InfoManager::CommonAniInfo().GetAniData(HandAni(slot));
    if (aniName.empty() && data) {
        SetTouch(slot, data->HitTime, ToGlm(data->HitPos));
    } else {
        _animator->SetTouch(StateOf(slot), std::nullopt);
    }
}

void UnitAnimator::SetTouch(UnitAniType slot, float time, glm::vec3 place) {
    _animator->SetTouch(StateOf(slot), Contact{time, place});
}

// Uses the waiting slot, which SetHealth also writes to. The face is set last, because PlayAni may
// start the eyes of the animation and change it.
void UnitAnimator::Act(const std::string& clip, Mood face) {
    SetCustomAni(UnitAniType::Wait, clip);
    PlayAni(UnitAniType::Wait);
    SetFace(face);
}

// ---- Eyes ----

void UnitAnimator::SetFace(Mood face) {
    // Any face but the calm one holds the eyes still until Calm is set; then those of the present
    // animation start again.
    eyeLock = face != Mood::Calm;
    _figure->Look.Face = static_cast<int>(face);
    if (!eyeLock) StartEyes(_lastPlayAni);
}

void UnitAnimator::InitEye() {
    _eyes.reset();
    _figure->Look.Face = 0;
}

void UnitAnimator::SetCustomEyeData(UnitModelInfo::EyeWrapData eyes) {
    _eyes = std::move(eyes);
    _figure->Look.Face = _eyes->InitEyeId;
    BeginEyes();
}

void UnitAnimator::BeginEyes() {
    // The delay is time below zero: after a delay of 1.5 s, a frame at 0.2 s shows 1.7 s from now.
    _eyeTime = _eyes->StartDelayMax > 0 ? -Random::Between(_eyes->StartDelayMin, _eyes->StartDelayMax) : 0;
    _nextEye = 0;
}

void UnitAnimator::StartEyes(UnitAniType type) {
    // Eyes that do not loop play to their end, even if another animation begins meanwhile. A
    // locked face stays as well.
    if (eyeLock || (_eyes && !_eyes->IsLooping)) return;
    const UnitModelInfo::EyeWrapData* eyes = _modelInfo->GetEyeData(type);
    eyes ? SetCustomEyeData(*eyes) : InitEye();
}

void UnitAnimator::UpdateEye(float dt) {
    if (!_eyes) return;
    _eyeTime += dt;
    const std::vector<EyeData>& frames = _eyes->EyeDatas;
    // A long step may pass several frames; the last of them is the one that shows.
    while (_nextEye < frames.size() && frames[_nextEye].Time <= _eyeTime)
        _figure->Look.Face = frames[_nextEye++].EyeId;
    if (_nextEye < frames.size()) return;
    // Looping eyes start over with a new random delay. Others are let go, which allows StartEyes
    // to choose again, and the last frame stays until then.
    _eyes->IsLooping ? BeginEyes() : _eyes.reset();
}

// ---- Health, and the effect of the present animation ----

void UnitAnimator::SetHealth(float health, bool isIgnoreEffectDelay) {
    // Only crossing the limit changes anything: from 60 to 55 the number is merely stored, from 55
    // to 45 the figure bends. Exactly 50 is not tired yet.
    bool wasTired = _health < TiredHealth, isTired = health < TiredHealth;
    _health = health;
    if (wasTired == isTired) return;
    _animator->SetClip(StateOf(UnitAniType::Wait),
                       isTired ? _animator->ClipOf(StateOf(UnitAniType::Wait_2)) : "");
    // A whole team does not get tired at the same moment.
    _tiredDelay = isTired && !isIgnoreEffectDelay ? Random::Unit() : 0;
    // While a delay runs, this does not show the tired effect yet; OnStep refreshes again when the
    // time is up.
    RefreshAniEffect();
}

bool UnitAnimator::IsFatigueHealth() const { return _health < TiredHealth; }

void UnitAnimator::SetShowHealthEffect(bool isShown) {
    _isHealthEffectShown = isShown;
    RefreshAniEffect();
}

void UnitAnimator::MakeHealthEffect() {
    // Ends a running delay, so that the effect of a tired, waiting figure can show at once.
    _tiredDelay = 0;
    SetShowHealthEffect(true);
}

void UnitAnimator::RefreshAniEffect() {
    // The tired effect needs all four: waiting, low health, permission to show it, and no delay
    // left. It is borrowed from Wait_2, while _lastPlayAni remains Wait.
    bool isTired =
        _lastPlayAni == UnitAniType::Wait && IsFatigueHealth() && _isHealthEffectShown && _tiredDelay <= 0;
    const auto* data =
        InfoManager::CommonAniEffectInfo().GetAniEffect(isTired ? UnitAniType::Wait_2 : _lastPlayAni);
    // No entry and a negative number both count as 0, no effect.
    int32_t effectId = data ? std::max(data->EffectId, 0) : 0;
    // An effect that is already running goes on without a new start.
    if (effectId == _aniEffectId) return;
    _aniEffectId = effectId;
    if (_aniEffect) _aniEffect->Hide();
    if (effectId == 0) return;
    // Made when first needed and used again for later effects.
    if (!_aniEffect) {
        Object* object = Object::Create("aniEffect", GetObject());
        object->SetLayer(GetObject()->Layer());
        _aniEffect = object->AddComponent<CommonEffect>();
    }
    _aniEffect->Init(effectId);
    _aniEffect->Play();
}

void UnitAnimator::OnStep() {
    float dt = _animator->IsRealTime ? Clock::RealDelta() : Clock::Delta();
    if (!eyeLock) UpdateEye(dt);
    // Counts only while a delay is left, so the refresh comes once, in the step that uses it up.
    if (_tiredDelay > 0 && (_tiredDelay -= dt) <= 0) RefreshAniEffect();
    // Comparing numbers in each step spares the figure from being told about a change of the
    // level.
    if (_graphicVersion != GraphicLevelManager::Version()) RefreshGraphicLevel();
}

// ---- Look ----

void UnitAnimator::SetLayer(CameraLayer layer) { GetObject()->SetLayerOfAll(int(layer)); }

// Writes the same colour as SetRim, so the later call of the two wins. Types other than Focus make
// the outline see-through.
void UnitAnimator::SetOutline(UnitOutlineType type) {
    _outlineType = type;
    _figure->OwnMaterial().SetColor(
        "_OutLineColor", type == UnitOutlineType::Focus ? Color{1, 0.85f, 0.2f} : Color{0, 0, 0, 0});
}

void UnitAnimator::SetRim(Color color, float size) {
    _figure->OwnMaterial().SetColor("_OutLineColor", color);
    _figure->OwnMaterial().SetFloat("_OutLineSize", size);
}

void UnitAnimator::SetShadowDir(glm::vec4 direction) {
    _figure->OwnMaterial().SetVector("_MirrorDir", direction);
}
void UnitAnimator::SetMaterialFloat(std::string_view key, float value) {
    _figure->OwnMaterial().SetFloat(key, value);
}
engine::Material& UnitAnimator::Material() const { return _figure->OwnMaterial(); }
void UnitAnimator::ChangeShader(ShaderType type) { Material().SetShader(Shader::Find(EnumName(type))); }
void UnitAnimator::SetForceRenderQueue(int queue) { Material().Queue = queue; }

void UnitAnimator::SetCloth(int32_t clothId) {
    // Dressing is skipped for the clothes that were set last.
    if (clothId == _clothId) return;
    _clothId = clothId;
    FigureLooks::Dress(_figure->Look, clothId);
}

// Renews the model and the eyes only; the states keep the clips that AddStates gave them.
void UnitAnimator::RefreshModelInfo() {
    _modelInfo = &FigureLooks::FindModel(_modelInfo->ClassId);
    StartEyes(_lastPlayAni);
}

void UnitAnimator::RefreshGraphicLevel() {
    _graphicVersion = GraphicLevelManager::Version();
    // The shadow goes only at the poorest level, and stays even there for a figure that ignores
    // the level.
    _figure->Look.HasShadow = isIgnoreGraphicLevel || GraphicLevelManager::Level() != GraphicLevel::Poor;
}

// ---- Parts ----

Object* UnitAnimator::PelvisTran() const { return _animator->GetBone(Bone::Pelvis); }
Object* UnitAnimator::ServeTran() const { return _animator->GetBone(Bone::Prop); }

}  // namespace vyr
