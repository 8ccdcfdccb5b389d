/*
 * Fills one stat row: the base shows sign and name, and the value gets at most one decimal.
 */
#include "ui/stat/CommonStatObj.h"

#include "core/common/FormatText.h"
#include "engine/widgets/Label.h"

COMPONENT(vyr::CommonStatObj)

namespace vyr {

void CommonStatObj::Set(StatType type, float value) {
    ShowName(type);
    valueLabel->SetText(FormatText("{0:#,0.#}", value));
}

}  // namespace vyr
