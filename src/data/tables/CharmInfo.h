// Charms: what a unit wears to raise one stat.
#pragma once
#include "core/common/CommonBases.h"
#include "data/enums/GameEnums.h"

namespace vyr {

class CharmInfo : public CommonInfo {
  public:
    vyr::StatType StatType{};
    float StatPower = 0;    // at level 1
    float LevelFactor = 0;  // growth a level, as a part of StatPower
    int32_t ImgId = 0;

    float GetFinalPower(int32_t charmLevel) const;

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
