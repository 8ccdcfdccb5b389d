/*
 * Works out how fit units are on a day and sends conditions to the game. The day's value follows
 * from unit and date alone, so nothing needs to be stored. The push takes any rule as a function
 * and splits its results into pages.
 */
#include "server/account/UnitConditions.h"

#include "data/records/EventInstances.h"
#include "data/records/UnitInstance.h"
#include "net/packets/UnitPackets.h"
#include "server/LocalServer.h"

namespace vyr {

static uint8_t ConditionOn(DateTime day, const UnitInstance& unit) {
    if (unit.UnitType() == UnitType::Legend) return EventBuffConditionInstance::UsualCondition;
    // Gives 2 to 4. Unit 10 on day 45 has 55 % 3 = 1 and so 3, the next day 4, then 2.
    return static_cast<uint8_t>(2 + (unit.Id() + static_cast<uint64_t>(day.DayOfYear())) % 3);
}

EventBuffConditionInstance ConditionsOn(DateTime day, const PlayerAccount& account) {
    EventBuffConditionInstance conditions;
    for (const auto& [id, unit] : account.Units) conditions.UnitConditions.Add(id, ConditionOn(day, *unit));
    return conditions;
}

void PushConditions(Peer& peer, const std::function<uint8_t(const UnitInstance&)>& conditionOf) {
    constexpr int32_t pageSize = 300;
    ResponseUnitGetBuffCondition page;
    page.UnitConditions = Dict<uint64_t, uint8_t>(Present);
    for (const auto& [id, unit] : peer.Account().Units) {
        // A full page leaves when one more unit turns up, so 300 units make one page.
        if (page.UnitConditions.Count() == pageSize) {
            peer.Push(page);
            page.UnitConditions.Clear();
        }
        page.UnitConditions.Add(id, conditionOf(*unit));
    }
    page.IsEndPage = true;
    peer.Push(page);
}

}  // namespace vyr
