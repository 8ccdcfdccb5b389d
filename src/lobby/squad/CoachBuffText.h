// What a coach does for his squad, with the values of his level and rank: "Power +6%".
#pragma once
#include <string>

#include "data/records/RecordNames.h"

namespace vyr {

std::string CoachBuffText(const CoachInstance& coach);

}  // namespace vyr
