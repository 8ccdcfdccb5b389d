/*
 * Answers questions about one curve of experience, held as the totals at which the levels from 2
 * on begin. SetData derives the highest level and its total, and the other methods turn totals
 * into levels and back. They rely on totals that rise from step to step. With steps 100 and 300,
 * MaxExp is 300 and MaxLevel 3.
 */
#include "data/tables/ExpTableInfo.h"

#include "core/common/CommonDataTypeExtension.h"
#include "core/common/Numbers.h"
#include "core/common/XElement.h"

namespace vyr {

void ExpTableInfo::SetData(const XElement& e) {
    TotalExp = Array<int32_t>(Present);
    for (XElement step : e.Elements("TotalExp"))
        TotalExp.push_back(CommonDataTypeExtension::ToInt(step.Value()));
    if (TotalExp.empty()) throw DataError("a curve without steps");
    MaxExp = TotalExp.back();
    MaxLevel = TotalExp.Count() + 1;
}

int32_t ExpTableInfo::GetLevel(int32_t totalExp) const {
    if (totalExp >= MaxExp) return MaxLevel;
    // Searches from the top for the last step reached. With steps 100 and 300, a total of 150
    // stops at k = 0, level 2; a total of 50 runs to k = -1, level 1.
    int32_t k = TotalExp.Count() - 1;
    while (k >= 0 && totalExp < TotalExp[k]) k--;
    return k + 2;
}

int32_t ExpTableInfo::StopAtLevel(int32_t maxLevel, int32_t& totalExp) const {
    int32_t end = LevelToTotalExp(maxLevel);
    if (totalExp < end) return GetLevel(totalExp);
    // The caller's total is lowered too: with steps 100 and 300 and a limit of level 2, 350
    // becomes 100.
    totalExp = end;
    return maxLevel;
}

int32_t ExpTableInfo::LevelToTotalExp(int32_t level) const {
    if (level < 2) return 0;
    return level > MaxLevel ? MaxExp : TotalExp[level - 2];
}

int32_t ExpTableInfo::GetStepNeedExp(int32_t level) const {
    if (level <= 1) return TotalExp[0];
    return level >= MaxLevel ? 0 : TotalExp[level - 1] - TotalExp[level - 2];
}

float ExpTableInfo::GetCurrentStepExp(float totalExp) const {
    int32_t level = GetLevel(Truncate(totalExp));
    if (level == 1) return totalExp;
    return level == MaxLevel ? 0 : totalExp - static_cast<float>(TotalExp[level - 2]);
}

int32_t ExpTableInfo::GetCurrentStepExp(int32_t totalExp) const {
    return Truncate(GetCurrentStepExp(static_cast<float>(totalExp)));
}

float ExpTableInfo::GetCurrentExpProgress(int32_t totalExp) const {
    int32_t need = GetStepNeedExp(GetLevel(totalExp));
    // At the highest level nothing more is needed, and the check avoids a division by 0.
    return need == 0 ? 0 : static_cast<float>(GetCurrentStepExp(totalExp)) / static_cast<float>(need);
}

}  // namespace vyr
