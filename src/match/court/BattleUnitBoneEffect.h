// Effects that cling to bones of a unit. A court keeps them in pools and uses again what is not playing.
#pragma once
#include <vector>

#include "engine/Component.h"

namespace engine {
class ParticleEffect;
}

namespace vyr {
using namespace engine;

class BattleUnit;
class UnitBoneEffectInfo;
struct Vec3;

// The offset and the turn (degrees) are in the bone's own axes or in the world's.
void PlaceAtBone(Object& effect, const Object& bone, bool useLocal, const Vec3& offset, const Vec3& rotation);

class BattleUnitBoneEffect : public Component {
  public:
    static BattleUnitBoneEffect* MakeNew(const UnitBoneEffectInfo& data, Object* parent);

    void SetUnit(const BattleUnit& unit);
    void Play();
    void Stop();
    bool IsPlaying() const;
    void UpdateEffectPosition();  // to their bones, while they play

  private:
    const UnitBoneEffectInfo* _data = nullptr;
    std::vector<Ref<ParticleEffect>> _effects;  // one for each entry of the data
    std::vector<Ref<Object>> _bones;            // likewise
};

}  // namespace vyr
