// Which stars of a stage a squad can still win by its line-up, and how much a unit helps with them.
#pragma once
#include <vector>

#include "client/units/SavedSquads.h"
#include "data/tables/ActEventInfo.h"

namespace vyr {

class ClientPlayerInstance;
class StageClearStarInfo;

class StarPriorities {
  public:
    using Squad = SavedSquads::UnitsBySlot;
    using Conditions = std::vector<int32_t>;    // places of the stage's stars, and perhaps the one below
    static constexpr int32_t EventGold = 100;   // the event gives more gold for some units
    static constexpr int32_t KeyUnit = 0x8000;  // a unit with this score is what a star asks for

    StarPriorities(const ClientPlayerInstance& player, const SquadPurpose& purpose);

    enum class Power { Both, Attack, Defence };
    Power WantedPower() const;  // by the first star that asks for one

    Conditions OpenConditions(const Squad& squad, int32_t slotCount) const;
    bool Breaks(const UnitInfo& unit, const Squad& squad) const;  // the first one whom a star doesn't allow
    int32_t KeyScore(const UnitInstance& unit, const Squad& squad, const Conditions& conditions) const;
    int32_t Score(const UnitInstance& unit, const Squad& squad, const Conditions& conditions) const;

  private:
    struct Star {
        int32_t Index;
        const StageClearStarInfo* Info;
    };
    int32_t SumOf(const UnitInfo& unit, const Squad& squad, const Conditions& conditions, bool hasKeys) const;

    std::vector<Star> _stars;              // not won yet; the first one needs no line-up
    const ActEventInfo* _event = nullptr;  // none outside events
    const ActEventInfo::EventCategory* _category = nullptr;
};

}  // namespace vyr
