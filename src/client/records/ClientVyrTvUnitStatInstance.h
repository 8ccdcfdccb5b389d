// How far the units of the broadcast league have grown for this player. It is fetched in DayFetches.cpp.
#pragma once
#include <optional>
#include <tuple>

#include "client/Waiting.h"
#include "core/common/Collections.h"
#include "data/records/RecordNames.h"

namespace vyr {
using namespace engine;

class ClientVyrTvUnitStatInstance {
  public:
    Dict<int32_t, std::shared_ptr<VyrTvUnitStatInstance>> VyrTvUnitStatList{Present};  // by unit class

    std::shared_ptr<VyrTvUnitStatInstance> GetUnitStat(int32_t classId) const;
    int32_t GetLevel(int32_t classId) const;       // 0: it has none
    // Once a day of the league: when its matches begin, and when they are over.
    void RefreshCheck(std::function<void()> end);

  private:
    using Day = std::tuple<uint32_t, int32_t, int32_t>;  // the season, the day by the clock, that of the next matches
    std::optional<Day> _lastCheckDay;
    Waiting<> _fetch;
};

}  // namespace vyr
