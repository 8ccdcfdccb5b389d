/*
 * Builds a squad in memory from one XML element: first the deck itself, then its units in slots,
 * then an optional coach. The deck stores ids, while Units and Coaches own the objects found by
 * those ids, so both sides must get the same id.
 */
#include "tools/simulation/SimulationDeck.h"

#include "core/common/XmlDataExtension.h"
#include "data/load/InfoManager.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"

namespace vyr {

static int32_t ReadTotalExp(const XElement& e, int32_t tableId) {
    return InfoManager::ExpTableInfos().At(tableId)->LevelToTotalExp(GetInt(e, "Level"));
}

SimulationDeck::SimulationDeck(const XElement& e) {
    uint32_t deckId = GetUInt(e, "DeckId");
    Deck.SetNew(DeckType::Temp);
    Deck.SetId(deckId);
    Deck.School = GetInt(e, "SchoolId");

    int32_t place = 0;
    for (XElement row : e.Elements("Unit")) {
        // Units beyond the last slot are ignored.
        if (place == int32_t(DeckInstance::SlotCount)) break;
        auto unit = std::make_shared<UnitInstance>();
        // Made from deck and slot: the third unit of deck 7 gets 7 * 100 + 2 + 1 = 703. The deck
        // id is widened first, so that the product can't overflow 32 bits.
        unit->Set(uint64_t{deckId} * 100 + uint64_t(place) + 1, GetInt(row, "ClassId"));
        unit->SetTotalExp(ReadTotalExp(row, ConstantInfo::Unit.ExpTableId));
        unit->SetRank(GetByte(row, "Rank"));
        unit->SetTier(GetByte(row, "Tier"));
        Deck.SetUnit(place++, unit->Id());
        Units.Add(unit->Id(), unit);
    }
    if (XElement row = e.Element("Coach")) {
        int32_t classId = InfoManager::CoachInfos().At(GetInt(row, "ClassId"))->ClassId;
        auto coach = std::make_shared<CoachInstance>();
        coach->SetNewCoach(classId, true);
        // There is at most one coach in a deck, so its class id is unique enough.
        coach->SetId(uint64_t(classId));
        coach->SetTotalExp(ReadTotalExp(row, ConstantInfo::Coach.ExpTableId));
        coach->SetRank(GetByte(row, "Rank"));
        Deck.CoachId = coach->Id();
        Coaches.Add(coach->Id(), coach);
    }
}

}  // namespace vyr
