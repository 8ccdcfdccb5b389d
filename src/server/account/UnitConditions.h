// How fit a player's units are: told in pages, before the answer that needs them.
#pragma once
#include <cstdint>
#include <functional>

namespace vyr {

class Peer;
class UnitInstance;

void PushConditions(Peer& peer, const std::function<uint8_t(const UnitInstance&)>& conditionOf);

}  // namespace vyr
