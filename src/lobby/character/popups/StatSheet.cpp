/*
 * Works out a unit's strength twice, bare and with collections and titles, and keeps the total and
 * the difference for each value. Both forms of Of do the same, one for a unit the player may own
 * and one for table data with a given growth, and both end in Compare. ShowStats turns the result
 * into rows that open an explanation when tapped.
 */
#include "lobby/character/popups/StatSheet.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/UnitStats.h"
#include "core/common/FormatText.h"
#include "data/tables/LanguageManager.h"
#include "lobby/character/popups/PopupStatDetail.h"
#include "ui/popup/PopupManager.h"
#include "ui/stat/CommonStatObj2.h"

namespace vyr {

std::string StatSheet::Value::ToText() const {
    // An addition below 1 is left out. The colour tag covers just the bracket, and [-] ends it.
    return Added >= 1 ? FormatText("{0:n0} [7CFFB6](+{1:n0})[-]", Total, Added) : FormatText("{0:n0}", Total);
}

std::string StatSheet::Fact(LanguageKey name, const std::string& value) {
    return FormatText("[BCD0F2]{0} : [-][b]{1}[/b]", LanguageManager::GetText(name), value);
}

StatSheet StatSheet::Of(const UnitInstance& unit) {
    VyrBattleStat own;
    {
        // Collections are left out for as long as this object lives. The block ends it before the
        // full value is worked out; without the braces the collections would be missing there too.
        // No titles are passed here either.
        UnitStats::WithoutCollections alone;
        own = UnitStats::GetUnitStat(unit);
    }
    return Compare(own, UnitStats::GetUnitStat(unit, MyPlayer()->TitleStatAdds));
}

StatSheet StatSheet::Of(const UnitInfo& unit, const UnitGrowth& growth) {
    VyrBattleStat own;
    {
        // The same limited scope as in the other Of.
        UnitStats::WithoutCollections alone;
        own = UnitStats::GetUnitStat(unit, growth);
    }
    return Compare(own, UnitStats::GetUnitStat(unit, growth, MyPlayer()->TitleStatAdds));
}

StatSheet StatSheet::Compare(const VyrBattleStat& own, const VyrBattleStat& full) {
    auto shown = [](const VyrBattleStat& stat, StatType type) {
        // Both sides are converted before they are subtracted, so the total less the addition is
        // exactly the bare value as a screen would show it.
        return UnitStats::ToShown(type, static_cast<int32_t>(stat.GetStat(type)));
    };
    StatSheet sheet;
    // A full attack of 2612 against a bare 2558 gives {2612, 54}.
    sheet.Attack = {full.GetTotalAtk(), full.GetTotalAtk() - own.GetTotalAtk()};
    sheet.Defence = {full.GetTotalDef(), full.GetTotalDef() - own.GetTotalDef()};
    for (size_t i = 0; i < Order.size(); i++) {
        int32_t total = shown(full, Order[i]);
        sheet.Stats[i] = {total, total - shown(own, Order[i])};
    }
    return sheet;
}

void StatSheet::ShowStats(Rows<CommonStatObj2>& rows, const CommonStatObj2& pattern, bool isUseTween) const {
    rows.Show(pattern, static_cast<int>(Order.size()), [&](int i, CommonStatObj2& row) {
        const Value& value = Stats[static_cast<size_t>(i)];
        row.SetStatType(Order[static_cast<size_t>(i)]);
        row.SetValue(value.Total, value.Added, isUseTween);
        // The action outlives this call, so it holds its own Ref to the row's object and none of
        // the local references. The popup uses that object to find its place.
        row.SetClickAction([object = Ref<Object>(row.GetObject())](StatType type) {
            PopupManager::ShowAddPopup<PopupStatDetail>({.stat = type, .beside = object});
        });
    });
}

}  // namespace vyr
