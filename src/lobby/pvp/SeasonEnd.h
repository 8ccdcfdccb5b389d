// Shortly before the next season no match for this one begins. Whoever wants to start one asks first:
//
//   if (SeasonEnd::IsLocked(RankContentType::Pvp)) return SeasonEnd::Tell();
#pragma once
#include "core/common/DateTime.h"
#include "data/enums/GameEnums.h"

namespace vyr {
using namespace engine;

class Countdown;

class SeasonEnd {
  public:
    static DateTime Of(RankContentType content);  // of the present season
    static bool IsLocked(RankContentType content);
    static void Tell();
    static void ShowTime(Countdown& label, RankContentType content);  // until then, in days
};

}  // namespace vyr
