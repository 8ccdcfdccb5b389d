// A line of a list of stats: sign, name and value.
#pragma once
#include "ui/stat/CommonStatRow.h"

namespace vyr {

class CommonStatObj : public CommonStatRow {
  public:
    void Set(StatType type, float value);

    Child<Label> NAMED(valueLabel, Inside(valueObj));
};

}  // namespace vyr
