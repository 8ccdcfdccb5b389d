/*
 * Starts a season pass and derives its step, surplus and end from the table row of ClassId, which
 * must therefore be set before the other methods are used.
 */
#include "data/records/VyrPassInstance.h"

#include "data/load/InfoManager.h"
#include "data/tables/VyrPassInfo.h"

namespace vyr {

const VyrPassInfo& VyrPassInstance::Info() const { return *InfoManager::VyrPassInfos().At(ClassId); }

void VyrPassInstance::SetNewPass(int32_t classId, DateTime now, int32_t exSeasonGold) {
    ClassId = classId;
    Point = 0;
    StartDate = now;
    FreeStep = 0;
    PaidStep = -1;
    ExSeasonGold = exSeasonGold;
}

void VyrPassInstance::SetPoint(int32_t point) { Point = std::min(point, Info().MaxPoint); }

int32_t VyrPassInstance::GetCurrentStep() const {
    // Avoids dividing by zero. With 100 points a step and 11 free steps, 1250 points give 12,
    // capped to 10, and GetExtraPoint returns 250.
    int32_t step = Info().StepPoint == 0 ? 0 : Point / Info().StepPoint;
    return std::min(step, static_cast<int32_t>(Info().FreeSteps.size()) - 1);
}

int32_t VyrPassInstance::GetExtraPoint() const {
    return std::max(0, Point - Info().StepPoint * (static_cast<int32_t>(Info().FreeSteps.size()) - 1));
}

int32_t VyrPassInstance::GetExtraPointToGold() const { return GetExtraPoint() * Info().GoldPerExtraPoint; }

bool VyrPassInstance::IsEndSeason(DateTime now) const {
    // Days count from midnight of the starting day, whatever the hour.
    return StartDate.Date() + TimeSpan(Info().SeasonDay, 0, 0, 0) <= now;
}

}  // namespace vyr
