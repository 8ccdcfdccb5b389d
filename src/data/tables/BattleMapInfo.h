// A court and what stands around it.
#pragma once
#include "core/common/CommonBases.h"
#include "core/common/Vectors.h"

namespace vyr {

class BattleMapInfo : public CommonInfo {
  public:
    struct RefereeUnit {
        int32_t ExtraUnitId = 0;
        int32_t RefereeType = 0;  // 0: the first referee, 1 and 2: beside a team
        Vec3 Position;
        Vec3 Rotation;  // degrees
    };
    struct ExtraUnit {
        int32_t ExtraUnitId = 0;
        uint8_t Team = 0;  // 1 or 2: whose colours it wears
        Vec3 Position;
        Vec3 Rotation;
    };

    int32_t BgmId = 0;
    int32_t GroundHitEffectId = 0;  // below 1: the usual one, here and below
    int32_t RunEffectId = 0;
    Array<int32_t> BgEffectIds;
    std::vector<RefereeUnit> RefereeUnits;
    std::vector<ExtraUnit> ExtraUnits;

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
