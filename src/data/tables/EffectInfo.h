// The catalogue of visual effects. Several may lie in one file, that of their package.
#pragma once
#include "core/common/CommonBases.h"
#include "data/load/InfoDict.h"

namespace vyr {

class EffectInfo : public CommonInfo {
  public:
    std::string FileName;
    int32_t PlaySound = 0;     // 0: none
    bool IsFront = false;      // drawn on the front layer
    bool IsLooping = false;    // with its sound
    int32_t PackageId = 0;     // an effect that is stored alone is its own package
    bool Translation = false;  // there is one for each language
    bool IsOptional = false;   // hidden when the player wants fewer effects

    std::string GetFileName() const;
    const List<int32_t>& SubEffectIds() const;  // the others in this package; none when it has no others

    static void ResetSubEffects(const InfoDict<EffectInfo>& infos);

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
