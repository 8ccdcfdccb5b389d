// What a coach does for his squad, with the values of his level and rank: "Power +6%".
#pragma once
#include <string>

#include "data/records/RecordNames.h"

namespace vyr {

class CoachInfo;

std::string CoachBuffText(const CoachInstance& coach);
std::string CoachBuffText(const CoachInfo& info, int32_t coachLevel, int32_t rank);
std::string CoachBuffLines(const CoachInfo& info, int32_t coachLevel,
                           int32_t rank);  // each effect in its own

}  // namespace vyr
