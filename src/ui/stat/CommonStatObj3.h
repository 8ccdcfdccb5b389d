// A stat before and after a change: "Power  120 > 135".
#pragma once
#include "ui/stat/CommonStatRow.h"

namespace vyr {

class CommonStatObj3 : public CommonStatRow {
  public:
    // Each value is an index into the table in Set, so a new one needs its entry there at the same
    // place.
    CLASS_ENUM(ShowStat, int32_t, None, Level, Atk, Def, Overall)

    void Set(ShowStat showStat, int32_t originValue, int32_t updateValue);
    void Set(StatType type, int32_t originValue, int32_t updateValue);

    Child<Label> NAMED(originLabel, Inside(valueObj));
    Child<Sprite> NAMED(arrowSprite, Inside(valueObj));
    Child<Label> NAMED(updateLabel, Inside(valueObj));

  private:
    // Both Set methods end here, after sign and name.
    void ShowValues(int32_t originValue, int32_t updateValue);
};

}  // namespace vyr
