// A set of stats that the fans of a unit raise, level by level.
#pragma once
#include "core/common/CommonBases.h"
#include "data/enums/GameEnums.h"

namespace vyr {

class FanCoinStatInfo : public CommonInfo {
  public:
    class StatUp {
      public:
        uint8_t StatId = 0;
        vyr::StatType StatType{};

        explicit StatUp(const XElement& e);
        float GetAddStatByLevelUp() const { return static_cast<float>(_addLevelStat) * 0.001f; }
        int32_t GetAddStat(int32_t statUpLevel) const { return statUpLevel * _addLevelStat / 1000; }

      private:
        int32_t _addLevelStat;  // in thousandths
    };

    Dict<uint8_t, StatUp> StatUps{Present};

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
