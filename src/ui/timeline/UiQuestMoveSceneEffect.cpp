/*
 * Puts finger effects on objects found by name and removes them at the next touch. SetEffect
 * leaves a list in a shared service; PlayEffect takes it, ends an earlier show and makes a new
 * object that keeps track of the effects. Clear destroys that object, and its OnDestroy takes the
 * effects with it.
 */
#include "ui/timeline/UiQuestMoveSceneEffect.h"

#include "data/enums/CameraLayer.h"
#include "data/enums/UIEffect.h"
#include "engine/Engine.h"
#include "engine/Scene.h"
#include "engine/input/Input.h"
#include "ui/effect/CommonEffect.h"

COMPONENT(vyr::UiQuestMoveSceneEffect)

namespace vyr {

namespace {

struct Highlights : Service {
    std::vector<UiQuestMoveSceneEffect::EffectData> Pending;
    Ref<UiQuestMoveSceneEffect> Shown;
};
Highlights& Get() { return Engine::Get<Highlights>(); }

}  // namespace

void UiQuestMoveSceneEffect::SetEffect(std::vector<EffectData> effects) {
    Get().Pending = std::move(effects);
}

void UiQuestMoveSceneEffect::PlayEffect() {
    // Emptied as it is read, so one list is not shown twice. With nothing pending, an earlier show
    // stays.
    std::vector<EffectData> effects = std::exchange(Get().Pending, {});
    if (effects.empty()) return;
    Clear();
    Object* object = Object::Create("_uiQuestMoveSceneEffect");
    Get().Shown = object->AddComponent<UiQuestMoveSceneEffect>();
    for (const EffectData& effect : effects) Get().Shown->Add(effect);
}

void UiQuestMoveSceneEffect::Add(const EffectData& data) {
    Object* target = Scenes::FindObject(data.EffectTarget);
    // A target that is not found is left out; the others still get their effect.
    if (!target) return;
    CommonEffect* effect = CommonEffect::Make(target, UIEffect::UiLobbySquadPickFinger);
    effect->GetObject()->SetLocalPosition({data.EffectPos.x, data.EffectPos.y, 0});
    effect->GetObject()->SetLocalScale({data.EffectScale.x, data.EffectScale.y, 1});
    effect->Play();
    _effects.push_back(effect->GetObject());
}

void UiQuestMoveSceneEffect::Clear() {
    if (Get().Shown) Get().Shown->GetObject()->Destroy();
}

void UiQuestMoveSceneEffect::OnStep() {
    for (const Touch& touch : Input::Touches()) {
        if (touch.Phase == TouchPhase::Began) return Clear();
    }
}

void UiQuestMoveSceneEffect::OnDestroy() {
    // The effects were made on their targets, not on this object, so each is destroyed here unless
    // it is already gone.
    for (Object* effect : _effects) {
        if (effect) effect->Destroy();
    }
}

}  // namespace vyr
