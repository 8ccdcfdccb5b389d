// What screens tell of a unit's strength: ten stats, attack and defence, each with the part that the player's
// collections and titles add.
//
//   StatSheet sheet = StatSheet::Of(*unit);
//   atkLabel->SetText(sheet.Attack.ToText());        // "2,612 (+54)"
//   sheet.ShowStats(_stats, *statPattern, false);    // a row for each stat, which a tap explains
#pragma once
#include <array>

#include "data/enums/GameEnums.h"
#include "data/enums/LanguageKey.h"
#include "ui/Rows.h"

namespace vyr {

class CommonStatObj2;
class UnitInfo;
class UnitInstance;
class VyrBattleStat;
struct UnitGrowth;

struct StatSheet {
    struct Value {
        int32_t Total = 0, Added = 0;
        std::string ToText() const;
    };
    static constexpr std::array Order = {StatType::Power,   StatType::Block, StatType::Serve,
                                         StatType::Receive, StatType::Toss,  StatType::Jump,
                                         StatType::Int,     StatType::Agi,   StatType::Luck,
                                         StatType::Mental};

    Value Attack, Defence;
    std::array<Value, Order.size()> Stats;  // in that order

    static StatSheet Of(const UnitInstance& unit);
    static StatSheet Of(const UnitInfo& unit, const UnitGrowth& growth);
    void ShowStats(Rows<CommonStatObj2>& rows, const CommonStatObj2& pattern, bool isUseTween) const;

    // "School : Garam High", the name softer than the value.
    static std::string Fact(LanguageKey name, const std::string& value);

  private:
    static StatSheet Compare(const VyrBattleStat& own, const VyrBattleStat& full);
};

}  // namespace vyr
