/*
 * Ranks the season's units in one category at a time, which is either a plain count or a rate of
 * successes to tries. The constructor gives each unit the least number of tries its rate needs,
 * derived from the sets its school has played. Sort and GetText both test against that number
 * through Counts, so a rate shown as "-" is also one that stands behind those that count.
 */
#include "lobby/onair/records/OnAirUnitRanking.h"

#include <algorithm>
#include <optional>

#include "core/common/FormatText.h"
#include "data/tables/ClientConstantInfo.h"
#include "lobby/onair/records/OnAirStandings.h"
#include "net/web/OnAirMessages.h"

namespace vyr {

namespace {

// Which counters make up a category. Without Tried it is a plain count, and neither the division
// nor the least number of tries applies.
struct CountOfUnit {
    BattleRecordDataType Done;
    std::optional<BattleRecordDataType> Tried;  // of a rate
};

CountOfUnit CountOf(OnAirUnitCategory category) {
    using enum BattleRecordDataType;
    switch (category) {
        case OnAirUnitCategory::Score: return {ScoreAttack, {}};
        case OnAirUnitCategory::ScoreRate: return {ScoreAttack, TryAttack};
        case OnAirUnitCategory::Serve: return {ScoreService, {}};
        case OnAirUnitCategory::Block: return {ScoreBlock, {}};
        case OnAirUnitCategory::ReceiveRate: return {Receive, TryReceive};
        case OnAirUnitCategory::SetRate: return {AssistToss, TryToss};
    }
    return {ScoreAttack, {}};
}

}  // namespace

OnAirUnitRanking::OnAirUnitRanking(const WebResponseOnAirGetSeasonUnitRecords* units,
                                   const WebResponseOnAirGetSeasonSchoolRecords* schools) {
    if (!units) return;
    for (const auto& unit : units->UnitRecords) {
        // ValueOf and Counts read Record without a check, so units without one must not get into
        // the list.
        if (!unit->Record) continue;
        const OnAirGameSeasonSchoolRecord* school = OnAirStandings::Find(schools, unit->School);
        // With a factor of 2, a school with 20 sets won and 10 lost would ask 60 tries of its
        // units. Without a school record the limit is 0 and every rate counts.
        float sets = school ? static_cast<float>(school->WinSet + school->LoseSet) : 0;
        _units.push_back({unit, ClientConstantInfo::Game.OnAirRecordSetFactor * sets});
    }
}

float OnAirUnitRanking::ValueOf(const OnAirGameSeasonUnitRecord& unit, OnAirUnitCategory category) {
    CountOfUnit count = CountOf(category);
    float done = unit.Record->GetCount(count.Done);
    if (!count.Tried) return done;
    float tried = unit.Record->GetCount(*count.Tried);
    return tried > 0 ? done / tried : 0;
}

bool OnAirUnitRanking::Counts(const OnAirGameSeasonUnitRecord& unit, float leastTries,
                              OnAirUnitCategory category) {
    CountOfUnit count = CountOf(category);
    return !count.Tried || static_cast<float>(unit.Record->GetCount(*count.Tried)) >= leastTries;
}

std::vector<OnAirUnitRanking::Unit> OnAirUnitRanking::Sort(OnAirUnitCategory category) const {
    std::vector<Entry> order = _units;
    // Whether it counts is compared before the value: 0.9 from too few tries stands behind 0.3
    // from enough. For plain counts the first part is true for all, so only the value decides.
    std::ranges::stable_sort(order, std::greater(), [=](const Entry& unit) {
        return std::pair(Counts(*unit.Record, unit.LeastTries, category), ValueOf(*unit.Record, category));
    });
    std::vector<Unit> units;
    for (const Entry& entry : order) units.push_back(entry.Record);
    return units;
}

std::string OnAirUnitRanking::GetText(const OnAirGameSeasonUnitRecord& unit,
                                      OnAirUnitCategory category) const {
    if (!CountOf(category).Tried) return FormatText("{0}", static_cast<int32_t>(ValueOf(unit, category)));
    // Found by address, not by content: pass a record that Sort returned, as a copy of it would
    // give "-" for a rate.
    auto entry = std::ranges::find(_units, &unit, [](const Entry& one) { return one.Record.get(); });
    if (entry == _units.end() || !Counts(unit, entry->LeastTries, category)) return "-";
    return FormatText("{0:0.000}", ValueOf(unit, category));
}

}  // namespace vyr
