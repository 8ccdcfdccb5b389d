// A player's season pass: points, and the steps of both tracks whose rewards were taken.
#pragma once
#include "data/tables/RewardInstance.h"

namespace vyr {

class VyrPassInfo;

class VyrPassInstance : public RewardInstance {
  public:
    int32_t ClassId = 0;
    int32_t Point = 0;
    int8_t FreeStep = 0;
    int8_t PaidStep = 0;  // -1: the paid track is not owned
    DateTime StartDate;
    int32_t ExSeasonGold = 0;  // what the last season's extra points became

    RewardInstanceType Type() const override { return RewardInstanceType::VyrPass; }
    void SetNewPass(int32_t classId, DateTime now, int32_t exSeasonGold);
    void SetPoint(int32_t point);  // at most the season's highest
    bool IsPaidPass() const { return PaidStep >= 0; }
    int32_t GetCurrentStep() const;
    int32_t GetExtraPoint() const;  // beyond the last step
    int32_t GetExtraPointToGold() const;
    bool IsEndSeason(DateTime now) const;
    FIELDS(ClassId, Point, FreeStep, PaidStep, StartDate, ExSeasonGold)

  private:
    const VyrPassInfo& Info() const;
};

}  // namespace vyr
