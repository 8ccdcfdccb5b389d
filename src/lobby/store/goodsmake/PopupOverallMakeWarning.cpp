/*
 * Lists the units at stake and runs the make action once they are confirmed; IsValuable is static,
 * so it can be asked without an open popup.
 */
#include "lobby/store/goodsmake/PopupOverallMakeWarning.h"

#include "client/rules/UnitStats.h"
#include "data/records/UnitInstance.h"
#include "engine/input/TouchBox.h"
#include "ui/icon/CommonUnitIcon.h"
#include "ui/pieces/RowList.h"

COMPONENT(vyr::PopupOverallMakeWarning)

namespace vyr {

bool PopupOverallMakeWarning::IsValuable(const UnitInstance& unit) {
    using enum UnitType;
    UnitType type = unit.UnitType();
    // The three types count even when not grown; a unit of another type counts only once it is no
    // longer a base unit.
    return type == Iconic || type == Legend || type == VyrTV || !UnitStats::IsBaseUnit(unit);
}

void PopupOverallMakeWarning::InitDetail() {
    unitList->dragPanel->Init<CommonUnitIcon>([](int, CommonUnitIcon& icon) { icon.Init(50, 0.56f, true); },
                                              [this](int index, CommonUnitIcon& icon) {
                                                  icon.Set(_values.units[size_t(index)]);
                                                  icon.SetShowPieceProgressObj(false);
                                              });
}

void PopupOverallMakeWarning::SetDetail(const Values& values) {
    // Stored before SetCount, because the row callback reads the units from _values.
    _values = values;
    unitList->SetCount(int(_values.units.size()), true);
}

void PopupOverallMakeWarning::ClickMakeBtn() {
    if (auto make = std::exchange(_values.make, nullptr)) make();
    Close();
}

}  // namespace vyr
