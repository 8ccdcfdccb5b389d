// What all models share of each animation: when and where the ball is touched, and the eyes.
#pragma once
#include "core/common/Vectors.h"
#include "data/tables/UnitModelInfo.h"

namespace vyr {

class CommonAniInfo {
  public:
    struct AniData {
        UnitAniType AniType{};
        float HitTime = 0;  // seconds after the start
        Vec3 HitPos;        // from the unit's place, in its own axes
        std::optional<UnitModelInfo::EyeWrapData> EyeWrap;
        explicit AniData(const XElement& e);
    };

    explicit CommonAniInfo(const XElement& category);

    Dict<UnitAniType, AniData> AniDatas;
    const AniData* GetAniData(UnitAniType type) const { return AniDatas.Find(type); }  // none for some

    // The animation as that hand does it.
    static UnitAniType GetHandAni(UnitAniType type, HandType hand);
};

}  // namespace vyr
