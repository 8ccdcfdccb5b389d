// How far the power of a squad above or below that of its opponent decides a match in advance.
#pragma once
#include "core/common/XmlDataExtension.h"

namespace vyr {

class StageHurdleInfo {
  public:
    CLASS_ENUM(HurdleType, int32_t, None, Percent, Absolute)

    struct ForceResult {
        int32_t OverPower;
        int32_t ForceWinPercent;
        int32_t ForceLosePercent;

        explicit ForceResult(const XElement& e);
    };

    class HurdleData {
      public:
        explicit HurdleData(const XElement& e);

        HurdleType Type;
        int32_t LeastPower;  // the OverPower of the last result

        const ForceResult& GetForceResultData(int32_t stagePower, int32_t myDeckPower) const;

      private:
        std::vector<ForceResult> _forceResults;  // the highest OverPower first
    };

    explicit StageHurdleInfo(const XElement& category)
        : StageHurdle(category.Element("StageHurdle")), PvpHurdle(category.Element("PvpHurdle")) {}

    HurdleData StageHurdle;
    HurdleData PvpHurdle;
};

}  // namespace vyr
