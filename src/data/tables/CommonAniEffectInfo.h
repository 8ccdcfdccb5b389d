// The effects that units show while they are in an animation.
#pragma once
#include "core/common/XmlDataExtension.h"
#include "data/enums/UnitAniType.h"

namespace vyr {

class CommonAniEffectInfo {
  public:
    struct AniEffect {
        UnitAniType AniType{};
        int32_t EffectId = 0;  // below 1: none
    };

    explicit CommonAniEffectInfo(const XElement& category) {
        for (const XElement& e : category.Element("CommonAniEffect").Elements("Data")) {
            AniEffect effect{GetEnum<UnitAniType>(e, "AniType"), GetInt(e, "EffectId")};
            _datas.Add(effect.AniType, effect);
        }
    }

    const AniEffect* GetAniEffect(UnitAniType type) const { return _datas.Find(type); }  // none for most

  private:
    Dict<UnitAniType, AniEffect> _datas;
};

}  // namespace vyr
