// Day dungeons: stages that are open on some days of the week.
#pragma once
#include "core/common/CommonBases.h"
#include "core/common/DateTime.h"

namespace vyr {

class DayDungeonInfo : public CommonInfo {
  public:
    Array<DayOfWeek> OpenDays;
    Array<int32_t> StageIds;
    int32_t MaxTryCount = 0;       // free ones a day
    int32_t MaxExtraTryCount = 0;  // that can be bought a day
    Array<int32_t> ExtraTryPrices;
    int32_t ThumbNailIconId = 0;
    int32_t RewardIconId = 0;

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
