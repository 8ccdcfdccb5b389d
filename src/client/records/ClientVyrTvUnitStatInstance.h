// How far the units of the broadcast league have grown for this player.
#pragma once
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
    void RefreshCheck(std::function<void()> end);  // once a day of the league

  private:
    int16_t _lastCheckDayId = -1;
    Waiting<> _fetch;
};

}  // namespace vyr
