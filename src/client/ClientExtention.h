// Rules about units, squads, skills and times, by the name under which screens know them. See ClientConsts.h.
#pragma once
#include "client/rules/ClanRules.h"
#include "client/rules/ContentRules.h"
#include "client/rules/EquipmentRules.h"
#include "client/rules/GachaRules.h"
#include "client/rules/OnAirTimes.h"
#include "client/rules/PotionPlans.h"
#include "client/rules/RewardDisplay.h"
#include "client/rules/RoomRules.h"
#include "client/rules/ScreenStyles.h"
#include "client/rules/SkillRules.h"
#include "client/rules/SquadRules.h"
#include "client/rules/StoreRules.h"
#include "client/rules/TextChecks.h"
#include "client/rules/TimeTexts.h"
#include "client/rules/UnitStats.h"

namespace vyr {

// Gathers the rule classes under one name and adds no rule of its own. GetAtk, GetDef and
// GetOverall exist in both SquadRules and UnitStats, and C++ calls a name found in two bases
// ambiguous before it compares any arguments. The using lines bring both sets into this class,
// where the arguments choose between them. A new base that shares a function name with another one
// needs such a line too.
class ClientExtention : public ClanRules,
                        public ContentRules,
                        public EquipmentRules,
                        public GachaRules,
                        public OnAirTimes,
                        public PotionPlans,
                        public RewardDisplay,
                        public RoomRules,
                        public ScreenStyles,
                        public SkillRules,
                        public SquadRules,
                        public StoreRules,
                        public TextChecks,
                        public TimeTexts,
                        public UnitStats {
  public:
    // For units and for squads.
    using SquadRules::GetAtk, UnitStats::GetAtk;
    using SquadRules::GetDef, UnitStats::GetDef;
    using SquadRules::GetOverall, UnitStats::GetOverall;
};

}  // namespace vyr
