// Hits that look different by the type of the unit: an effect for each, 0 for none.
#pragma once
#include "core/common/CommonBases.h"
#include "core/common/XmlDataExtension.h"
#include "data/enums/GameEnums.h"

namespace vyr {

class HitEffectInfo : public CommonInfo {
  public:
    Dict<UnitType, int32_t> OverrideEffectIds;

  protected:
    void SetData(const XElement& e) override {
        for (UnitType type : EnumMembers<UnitType>())
            OverrideEffectIds.Add(type, GetInt(e, EnumName(type).c_str()));
    }
};

}  // namespace vyr
