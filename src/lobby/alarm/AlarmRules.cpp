/*
 * Gathers the rules of the subjects into one list and answers from it by type. The list is built
 * at the first question and then stays, so pointers from Find keep their validity.
 */
#include "lobby/alarm/AlarmRules.h"

#include <algorithm>
#include <iterator>

#include "client/MyPlayer.h"

namespace vyr {

static std::vector<AlarmRules::Rule> ListAll() {
    std::vector<AlarmRules::Rule> all;
    for (std::vector<AlarmRules::Rule> (*rules)() :
         {Alarms::OfHome, Alarms::OfQuests, Alarms::OfUnits, Alarms::OfStores, Alarms::OfMatches,
          Alarms::OfClan, Alarms::OfRoom})
        std::ranges::move(rules(), std::back_inserter(all));
    return all;
}

const std::vector<AlarmRules::Rule>& AlarmRules::All() {
    static const std::vector<Rule> all = ListAll();
    return all;
}

const AlarmRules::Rule* AlarmRules::Find(AlarmType type) {
    auto found = std::ranges::find(All(), type, &Rule::Type);
    return found == All().end() ? nullptr : &*found;
}

int AlarmRules::Count(AlarmType type) {
    // The player is asked for first because the counting functions dereference MyPlayer()
    // unchecked. A type without a rule also gives 0.
    const Rule* rule = MyPlayer() ? Find(type) : nullptr;
    return rule ? rule->Count() : 0;
}

}  // namespace vyr
