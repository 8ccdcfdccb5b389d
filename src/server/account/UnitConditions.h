// How fit a player's units are. He is told in pages, before the answer that needs them.
#pragma once
#include <cstdint>
#include <functional>

#include "core/common/DateTime.h"

namespace vyr {

class Peer;
class UnitInstance;
struct EventBuffConditionInstance;
struct PlayerAccount;

// They change from day to day. Legends are always as usual.
EventBuffConditionInstance ConditionsOn(DateTime day, const PlayerAccount& account);

void PushConditions(Peer& peer, const std::function<uint8_t(const UnitInstance&)>& conditionOf);

}  // namespace vyr
