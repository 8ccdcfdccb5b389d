// The light around the bright parts of a camera's picture.
//
//   camera->Effect = BattleBloom(background);
#pragma once
#include <vector>

#include "engine/draw/Texture.h"
#include "match/court/BattleBackgroundData.h"

namespace vyr {

class BattleBloom {
  public:
    explicit BattleBloom(const BattleBackgroundData& background)
        : _threshold(background.Threshold), _intensity(background.Intensity) {}
    void operator()(engine::Texture& picture);

  private:
    // The picture is looked at in blocks: what is brighter than the threshold spreads over its neighbours.
    void Gather(const engine::Texture& picture);
    void Spread();
    void AddTo(engine::Texture& picture) const;

    float _threshold, _intensity;
    int _columns = 0, _rows = 0;
    std::vector<float> _light, _spread;
};

}  // namespace vyr
