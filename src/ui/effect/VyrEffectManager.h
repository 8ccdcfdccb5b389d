// Plays the effects of the table. Instances are used again when they have ended.
//
//   VyrEffectManager::PlayEffect(info.HitEffectId, ball->GetObject()->Position());
#pragma once
#include <glm/vec3.hpp>
#include <vector>

#include "core/common/Collections.h"
#include "engine/Component.h"

namespace engine {
class ParticleEffect;
}

namespace vyr {
using namespace engine;

class VyrEffectManager : public Component {
  public:
    static VyrEffectManager* GetInstance();  // made at its first use; it survives changes of scenes

    // Once, at a place of the world, with its sound. Id 0 is no effect. Angles are degrees.
    static void PlayEffect(int32_t effectId, glm::vec3 position, glm::vec3 angles = {},
                           glm::vec3 scale = glm::vec3(1), bool isPlaySound = true);
    // Once, in an interface or another place of its own: below that object, on a layer, in a render queue
    // (see Widget::DrawQueue).
    static void PlayEffect(int32_t effectId, int layer, int renderQueue, Object* parent,
                           glm::vec3 localPosition, bool isPlaySound);
    // It stays at the object until it ends or its object is switched off.
    static void PlayBoneEffect(int32_t effectId, Object* bone);
    static void PreloadEffect(int32_t effectId);
    static void DestroySelf();  // with all its effects; it is made again at its next use

    // An instance that is not playing, switched on, without a sound. None when the table lacks the effect,
    // and for one that the player wants to do without.
    static ParticleEffect* GetEffect(int32_t effectId);
    // A new one that nobody else uses: below this manager, or at the top of the scene.
    static ParticleEffect* MakeEffect(int32_t effectId, bool isManagerTran);
    // In front of everything on the court, or among it, as the table says.
    static void SetBattleLayer(ParticleEffect& effect, int32_t effectId);

  private:
    static Routine CoDestroyAtEnd(Ref<ParticleEffect> effect);
    Routine CoFollowBone(Ref<ParticleEffect> effect, Ref<Object> bone);

    static Ref<VyrEffectManager> _instance;
    Dict<int32_t, std::vector<Ref<ParticleEffect>>> _effects{Present};  // by effect id
};

}  // namespace vyr
