/*
 * Creates one particle effect for each entry of a table row and moves those effects along with the
 * bones of a unit. MakeNew leaves them stopped; SetUnit then looks up the bones, and has to come
 * before UpdateEffectPosition meets a playing effect, because only it fills the bone list. Table
 * entries, effects and bones belong together by index, so the three lists must keep the same
 * length and order.
 */
#include "match/court/BattleUnitBoneEffect.h"

#include <algorithm>

#include "core/client/ToGlm.h"
#include "data/tables/UnitBoneEffectInfo.h"
#include "engine/world/ParticleEffect.h"
#include "match/court/BattleUnit.h"
#include "ui/effect/VyrEffectManager.h"
#include "ui/figure/UnitAnimator.h"

COMPONENT(vyr::BattleUnitBoneEffect)

namespace vyr {

void PlaceAtBone(Object& effect, const Object& bone, bool useLocal, const Vec3& offset,
                 const Vec3& rotation) {
    effect.SetAngles(ToGlm(rotation));
    // The bone's rotation stands on the left, so the turn set just before counts in the bone's
    // axes.
    if (useLocal) effect.SetRotation(bone.Rotation() * effect.Rotation());
    effect.SetPosition(useLocal ? bone.ToWorld(ToGlm(offset)) : bone.Position() + ToGlm(offset));
}

BattleUnitBoneEffect* BattleUnitBoneEffect::MakeNew(const UnitBoneEffectInfo& data, Object* parent) {
    auto* made = Object::Create("BattleUnitBoneEffect", parent)->AddComponent<BattleUnitBoneEffect>();
    made->_data = &data;
    for (const auto& entry : data.BoneEffectDatas) {
        ParticleEffect* effect = VyrEffectManager::MakeEffect(entry.EffectId, false);
        if (effect) {
            VyrEffectManager::SetBattleLayer(*effect, entry.EffectId);
            effect->GetObject()->SetParent(made->GetObject());
        }
        // A null goes in as well: leaving it out would shift later effects onto the wrong entries.
        made->_effects.push_back(effect);
    }
    made->Stop();
    return made;
}

void BattleUnitBoneEffect::SetUnit(const BattleUnit& unit) {
    const UnitAnimator& figure = *unit.UnitAnimator();
    _bones.clear();
    for (const auto& entry : _data->BoneEffectDatas) {
        Object* bone = figure.GetBone(entry.Bone);
        // A bone that the figure lacks is replaced by its pelvis.
        _bones.push_back(bone ? bone : figure.PelvisTran());
    }
}

void BattleUnitBoneEffect::Play() {
    for (ParticleEffect* effect : _effects) {
        if (!effect) continue;
        effect->On();
        effect->Play();
    }
}

void BattleUnitBoneEffect::Stop() {
    for (ParticleEffect* effect : _effects) {
        if (!effect) continue;
        effect->Stop();
        effect->Off();
    }
}

bool BattleUnitBoneEffect::IsPlaying() const {
    return std::ranges::any_of(_effects,
                               [](ParticleEffect* effect) { return effect && effect->IsPlaying(); });
}

void BattleUnitBoneEffect::UpdateEffectPosition() {
    // One playing effect is enough to have all of them placed.
    if (!IsPlaying()) return;
    for (size_t i = 0; i < _effects.size(); i++) {
        const auto& entry = _data->BoneEffectDatas[i];
        if (_effects[i] && _bones[i])
            PlaceAtBone(*_effects[i]->GetObject(), *_bones[i], entry.UseLocal, entry.Offset, entry.Rotation);
    }
}

}  // namespace vyr
