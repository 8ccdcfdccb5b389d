// A player who fields the eight units of a school, in the order of the league's line-up.
#pragma once
#include "data/records/CoachInstance.h"
#include "data/records/DeckInstance.h"
#include "data/records/EventInstances.h"
#include "data/records/PlayerInstance.h"
#include "data/records/UnitInstance.h"
#include "match/League.h"
#include "match/rules/VyrBattlePlay.h"

namespace vyr {

struct TestPlayer {
    PlayerInstance Player;
    Dict<uint64_t, std::shared_ptr<UnitInstance>> Units{Present};
    Dict<uint64_t, std::shared_ptr<CoachInstance>> Coaches{Present};
    DeckInstance Deck;

    // Unit ids come from the player and classes from the school: TestPlayer(1, 2) owns ids 101 to
    // 108 of classes 201 to 208. Id and class are equal when both arguments are. Two players need
    // different ids, or their units would share theirs.
    TestPlayer(uint32_t id, int32_t school) {
        Player.Set(id, "player " + std::to_string(id), "");
        Deck.SetNew(DeckType::Normal_1);
        Deck.School = school;
        // The deck gets its full number of slots before the loop fills the first eight.
        Deck.UnitIds = Array<uint64_t>(DeckInstance::SlotCount);
        for (int32_t i = 0; i < 8; i++) {
            auto unit = std::make_shared<UnitInstance>();
            unit->Set(id * 100 + static_cast<uint64_t>(i) + 1, school * 100 + i + 1);
            Deck.SetUnit(i, unit->Id());
            Units.Add(unit->Id(), unit);
        }
    }

    VyrBattlePlay::Squad Squad() const { return {Player, Units, Coaches, Deck}; }
};

}  // namespace vyr
