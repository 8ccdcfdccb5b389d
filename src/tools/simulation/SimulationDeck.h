// A squad that a developer has written down, with its units and its coach. It belongs to no player.
#pragma once
#include "core/common/XElement.h"
#include "data/records/CoachInstance.h"
#include "data/records/DeckInstance.h"
#include "data/records/UnitInstance.h"

namespace vyr {

struct SimulationDeck {
    DeckInstance Deck;
    Dict<uint64_t, std::shared_ptr<UnitInstance>> Units{Present};
    Dict<uint64_t, std::shared_ptr<CoachInstance>> Coaches{Present};

    explicit SimulationDeck(const XElement& e);  // a KeyError for whom the tables don't know
};

}  // namespace vyr
