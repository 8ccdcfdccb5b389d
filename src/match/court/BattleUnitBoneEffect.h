// Effects that cling to bones of a unit. A court keeps them in pools and uses again what is not playing.
#pragma once
#include <vector>

#include "engine/Ref.h"

namespace engine {
class Object;
class ParticleEffect;
}  // namespace engine

namespace vyr {
using namespace engine;

class BattleUnit;
class UnitBoneEffectInfo;

class BattleUnitBoneEffect {
  public:
    BattleUnitBoneEffect(const UnitBoneEffectInfo& data, const BattleUnit& unit);

    void SetUnit(const BattleUnit& unit);
    void Play();
    void Stop();
    bool IsPlaying() const;
    void UpdateEffectPosition();  // to their bones, while they play

  private:
    const UnitBoneEffectInfo& _data;
    std::vector<Ref<ParticleEffect>> _effects;  // one for each entry of the data
    std::vector<Ref<Object>> _bones;            // likewise
};

}  // namespace vyr
