/*
 * Lists what has risen between two states of a unit, a row for each value. Show first gathers the
 * rises, since the number of rows must be known before they are made, and then fills the rows from
 * that list. Both states are reckoned with the player's present titles, so a difference comes from
 * the unit.
 */
#include "lobby/character/popups/UnitChanges.h"

#include <functional>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/UnitStats.h"
#include "data/records/UnitInstance.h"
#include "data/tables/UnitInfo.h"
#include "engine/widgets/ScrollView.h"
#include "ui/stat/CommonStatObj3.h"

COMPONENT(vyr::UnitChanges)

namespace vyr {

void UnitChanges::Show(const UnitInstance& before, const UnitInstance& after) {
    using ShowStat = CommonStatObj3::ShowStat;
    const auto& titles = MyPlayer()->TitleStatAdds;
    std::vector<std::function<void(CommonStatObj3&)>> rows;
    auto add = [&](auto what, int32_t from, int32_t to) {
        // Equal or fallen values get no row: a level from 10 to 12 is listed, a stat from 50 to 50
        // is not. The values are copied into the function, as it runs after add has returned.
        if (to > from) rows.push_back([=](CommonStatObj3& row) { row.Set(what, from, to); });
    };
    add(ShowStat::Level, before.Level(), after.Level());
    add(ShowStat::Overall, before.GetOverall(), after.GetOverall());
    add(ShowStat::Atk, UnitStats::GetAtk(before, titles), UnitStats::GetAtk(after, titles));
    add(ShowStat::Def, UnitStats::GetDef(before, titles), UnitStats::GetDef(after, titles));
    for (StatType type : UnitInfo::StatTypes)
        add(type, UnitStats::GetUnitStat(before, type, titles), UnitStats::GetUnitStat(after, type, titles));
    int width = static_cast<int>(_widget->Width());
    // The gap is added to the cell, so each row can be as wide as the widget: 600 with a gap of 10
    // makes cells of 610.
    statGrid->CellWidth = _widget->Width() + statGrid->Gap;
    _rows.Show(*statPattern, static_cast<int>(rows.size()), [&](int i, CommonStatObj3& row) {
        row.Init(0, width, true);
        rows[static_cast<size_t>(i)](row);
    });
    // The list may have been scrolled or had another length before, so it goes back once the new
    // rows are in place.
    scrollView->ResetPosition();
}

}  // namespace vyr
