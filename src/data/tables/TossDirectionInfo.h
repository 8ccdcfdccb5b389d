// How the attacker and the others move while a toss is played.
#pragma once
#include "core/common/CommonBases.h"
#include "core/common/QzRange.h"
#include "core/common/XmlDataExtension.h"
#include "data/enums/UnitAniType.h"

namespace vyr {

class TossDirectionInfo : public CommonInfo {
  public:
    // AttackerSide: the one beside the attacker; AttackerLine: those in the same row.
    // FrontSideAlly: those of the front row who do not stand in its middle.
    CLASS_ENUM(TargetType, int32_t, None, Attacker, AllAlly, AttackerSide, AttackerLine, FrontAlly,
               FrontSideAlly)
    CLASS_ENUM(ToPosType, int32_t, None, FrontOfMe, FrontNearSide, FrontFarSide)

    struct TargetMove {
        TargetType Target{};
        int32_t LimitTarget = 0;  // below 1: all of them move
        QzRangeFloat SpeedScale;
        ToPosType ToPos{};
    };

    UnitAniType SpikeAni{};  // how the attacker makes ready
    std::vector<TargetMove> TargetMoves;

  protected:
    void SetData(const XElement& e) override {
        SpikeAni = GetEnum<UnitAniType>(e, "SpikeAni");
        for (const XElement& move : e.Elements("TargetMove")) {
            TargetMoves.push_back({GetEnum<TargetType>(move, "Target"), GetInt(move, "LimitTarget"),
                                   QzRangeFloat::Parse(move, "SpeedScale"),
                                   GetEnum<ToPosType>(move, "ToPos")});
        }
    }
};

}  // namespace vyr
