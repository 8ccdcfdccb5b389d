/*
 * Plays table effects in two ways. World and bone effects come from GetEffect, which keeps
 * instances by id in _effects and gives out one that is not playing before it makes another.
 * Interface effects are made anew for each call and destroyed by a routine when they end. Both
 * ways use MakeEffect to turn a table row into an instance, and the routines run on the single
 * manager object.
 */
#include "ui/effect/VyrEffectManager.h"

#include "core/common/Log.h"
#include "data/enums/CameraLayer.h"
#include "data/load/InfoManager.h"
#include "data/tables/EffectInfo.h"
#include "data/tables/EffectTextInfo.h"
#include "engine/world/Material.h"
#include "engine/world/ParticleEffect.h"
#include "ui/SoundManager.h"
#include "ui/effect/EffectTextManager.h"
#include "ui/figure/GraphicLevelManager.h"

COMPONENT(vyr::VyrEffectManager)

namespace vyr {

Ref<VyrEffectManager> VyrEffectManager::_instance;

VyrEffectManager* VyrEffectManager::GetInstance() {
    // DestroySelf does not reset _instance; it tests as empty here once its object is destroyed,
    // and a new manager with an empty pool is made.
    if (!_instance) {
        Object* object = Object::Create("VyrEffectManager");
        object->KeepAcrossScenes();
        _instance = object->AddComponent<VyrEffectManager>();
    }
    return _instance;
}

ParticleEffect* VyrEffectManager::MakeEffect(int32_t effectId, bool isManagerTran) {
    const EffectInfo* info = InfoManager::EffectInfos().Find(effectId);
    if (!info) {
        // Id 0 stands for no effect and passes silently; another unknown id is a mistake in the
        // data and is logged.
        if (effectId != 0) Log::Once(LogLevel::Warning, "There is no effect " + std::to_string(effectId));
        return nullptr;
    }
    ParticleEffect* effect =
        engine::MakeEffect(std::to_string(effectId), isManagerTran ? GetInstance()->GetObject() : nullptr);
    // Look and colour are chosen by the name, so it has to be final before they are read. Without
    // a file name the effect keeps its id as the name.
    if (!info->FileName.empty()) effect->Name = info->GetFileName();
    const EffectLooks& looks = Engine::Get<EffectLooks>();
    effect->Look = &looks.Of(effect->Name);
    effect->StartColor = looks.ColorOf(effect->Name);
    effect->Loops = info->IsLooping;
    // This comes last because it overwrites the name, by which look and colour have just been
    // chosen.
    if (const EffectTextInfo* text = InfoManager::EffectTextInfos().Find(effectId))
        EffectTextManager::SetEffectTextPref(*effect, *text);
    return effect;
}

void VyrEffectManager::SetBattleLayer(ParticleEffect& effect, int32_t effectId) {
    // The id has to be in the table. GetEffect calls this only after MakeEffect has found the row.
    bool isFront = InfoManager::EffectInfos().At(effectId)->IsFront;
    effect.GetObject()->SetLayerOfAll(int(isFront ? CameraLayer::FrontEffect : CameraLayer::Effect));
}

// The player may do without those that only adorn.
static bool IsWanted(int32_t effectId) {
    const EffectInfo* info = InfoManager::EffectInfos().Find(effectId);
    // An unknown id counts as wanted, so that it still reaches MakeEffect, which logs it.
    return !info || !info->IsOptional ||
           GraphicLevelManager::CanUseGraphicContent(GraphicContentType::OptionalEffect);
}

ParticleEffect* VyrEffectManager::GetEffect(int32_t effectId) {
    if (!IsWanted(effectId)) return nullptr;
    // An instance counts as free until it plays. Two calls in a row for one id, without Play
    // between them, can return the same instance.
    std::vector<Ref<ParticleEffect>>& effects = GetInstance()->_effects.GetOrAdd(effectId);
    for (ParticleEffect* effect : effects) {
        // An entry is empty when its effect was destroyed elsewhere; it is passed over and stays
        // in the list.
        if (!effect || effect->IsPlaying()) continue;
        effect->On();
        return effect;
    }
    ParticleEffect* effect = MakeEffect(effectId, true);
    if (!effect) return nullptr;
    SetBattleLayer(*effect, effectId);
    effects.push_back(effect);
    return effect;
}

// Whoever does without the effect hears it all the same.
static void PlaySoundOf(int32_t effectId) {
    if (const EffectInfo* info = InfoManager::EffectInfos().Find(effectId))
        SoundManager::PlaySfxSound(info->PlaySound);
}

// Leaves an idle instance in the pool for the next GetEffect. Preloading the same id again before
// it plays finds that instance and adds none.
void VyrEffectManager::PreloadEffect(int32_t effectId) { GetEffect(effectId); }

void VyrEffectManager::PlayEffect(int32_t effectId, glm::vec3 position, glm::vec3 angles, glm::vec3 scale,
                                  bool isPlaySound) {
    if (isPlaySound) PlaySoundOf(effectId);
    ParticleEffect* effect = GetEffect(effectId);
    if (!effect) return;
    Object& object = *effect->GetObject();
    // A used instance still has the place, angles and scale of its last use, so all three are set
    // each time.
    object.SetPosition(position);
    object.SetAngles(angles);
    object.SetLocalScale(scale);
    effect->Play();
}

void VyrEffectManager::PlayEffect(int32_t effectId, int layer, int renderQueue, Object* parent,
                                  glm::vec3 localPosition, bool isPlaySound) {
    if (isPlaySound) PlaySoundOf(effectId);
    if (!IsWanted(effectId)) return;
    // This one gets a foreign parent, layer and queue, so it stays out of the pool. MakeEffect
    // does not ask IsWanted, hence the check before it.
    ParticleEffect* effect = MakeEffect(effectId, true);
    if (!effect) return;
    Object& object = *effect->GetObject();
    object.SetParentAtOrigin(parent);
    object.SetLocalPosition(localPosition);
    object.SetLayerOfAll(layer);
    effect->OwnMaterial().Queue = renderQueue;
    // Play has to come before the routine, which destroys the effect as soon as it finds it not
    // playing.
    effect->Play();
    GetInstance()->StartRoutine(CoDestroyAtEnd(effect));
}

// The effect hangs below a foreign parent and may be destroyed along with it during the wait, so
// the Ref is tested again after each frame.
Routine VyrEffectManager::CoDestroyAtEnd(Ref<ParticleEffect> effect) {
    while (effect && effect->IsPlaying()) co_await NextFrame();
    if (effect) effect->GetObject()->Destroy();
}

void VyrEffectManager::DestroySelf() {
    if (_instance) _instance->GetObject()->Destroy();
}

void VyrEffectManager::PlayBoneEffect(int32_t effectId, Object* bone) {
    if (ParticleEffect* effect = GetEffect(effectId)) {
        // Started first, for CoFollowBone stops at the first look that finds the effect not
        // playing. No sound is played on this way.
        effect->Play();
        GetInstance()->StartRoutine(GetInstance()->CoFollowBone(effect, bone));
    }
}

Routine VyrEffectManager::CoFollowBone(Ref<ParticleEffect> effect, Ref<Object> bone) {
    while (effect->IsPlaying() && effect->IsActive() && bone && bone->IsActive()) {
        // The position is copied each frame instead of making the bone the parent. So the effect
        // stays below the manager and can be used again when the bone is gone.
        effect->GetObject()->SetPosition(bone->Position());
        co_await NextFrame();
    }
    // Switched off it waits in the pool; GetEffect switches it on again.
    effect->Off();
}

}  // namespace vyr
