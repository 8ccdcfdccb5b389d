// The squads that the player has planned in the squad book: for each recommended one (a row of its table) and
// each of its types. They are kept on this device only; what was not changed is as the table recommends it.
//
//   SquadPlans plans;
//   plans.Load();
//   SquadPlans::Plan plan = plans.Get(school, RecommendSquadType::Attack);
//   plan.Units[3] = unit.ClassId;
//   plans.Save(school, RecommendSquadType::Attack, plan);
#pragma once
#include <array>

#include "core/common/Collections.h"
#include "data/enums/GameEnums.h"
#include "data/records/DeckInstance.h"

namespace vyr {
using namespace engine;

class RecommendSquadInfo;

class SquadPlans {
  public:
    struct Plan {
        std::array<int32_t, DeckInstance::SlotCount> Units{};  // classes; 0: nobody
        int32_t Coach = 0;
    };

    void Load();  // entries that can't be read are left out
    Plan Get(const RecommendSquadInfo& squad, RecommendSquadType type) const;
    void Save(const RecommendSquadInfo& squad, RecommendSquadType type, const Plan& plan);
    bool Reset(const RecommendSquadInfo& squad, RecommendSquadType type);  // false: nothing was planned

  private:
    template <class T>
    using Entries = Dict<int32_t, Dict<RecommendSquadType, T>>;

    void StoreUnits() const;
    void StoreCoaches() const;

    Entries<decltype(Plan::Units)> _units{Present};
    Entries<int32_t> _coaches{Present};
};

}  // namespace vyr
