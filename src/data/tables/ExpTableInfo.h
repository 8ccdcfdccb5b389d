// One curve of experience: players, units, coaches and clans climb along such curves.
#pragma once
#include "core/common/CommonBases.h"

namespace vyr {

class ExpTableInfo : public CommonInfo {
  public:
    Array<int32_t> TotalExp;  // needed for level 2, 3, …
    int32_t MaxExp = 0;
    int32_t MaxLevel = 0;

    int32_t GetLevel(int32_t totalExp) const;
    // The level; what is beyond it is cut off
    int32_t StopAtLevel(int32_t maxLevel, int32_t& totalExp) const;
    int32_t LevelToTotalExp(int32_t level) const;
    int32_t GetStepNeedExp(int32_t level) const;    // from this level to the next; 0 at the highest
    float GetCurrentStepExp(float totalExp) const;  // gathered since the current level was reached
    int32_t GetCurrentStepExp(int32_t totalExp) const;
    float GetCurrentExpProgress(int32_t totalExp) const;  // from 0 up to, but without, 1

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
