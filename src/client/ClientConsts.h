// The client's own rules, by the name under which screens know them: ClientConsts::IsOpenStore(type).
//
// Each subject has a class of its own in client/rules/. Include that one where it is all you need, and call
// it by its own name (StoreRules::IsOpenStore): this header is compiled anew whenever one of them changes.
#pragma once
#include "client/rules/BattleForm.h"
#include "client/rules/ClanRules.h"
#include "client/rules/ContentRules.h"
#include "client/rules/EquipmentRules.h"
#include "client/rules/GachaRules.h"
#include "client/rules/InterfaceMarks.h"
#include "client/rules/ItemRoutes.h"
#include "client/rules/OnAirTimes.h"
#include "client/rules/PotionPlans.h"
#include "client/rules/RewardDisplay.h"
#include "client/rules/RoomRules.h"
#include "client/rules/SceneShortcuts.h"
#include "client/rules/ScreenStyles.h"
#include "client/rules/SquadRules.h"
#include "client/rules/StageOrder.h"
#include "client/rules/StatLimits.h"
#include "client/rules/StoreRules.h"
#include "client/rules/TextChecks.h"
#include "client/rules/TimeTexts.h"
#include "client/rules/UnitOrder.h"
#include "client/rules/UnitStats.h"

namespace vyr {

class ClientConsts : public BattleForm,
                     public ClanRules,
                     public ContentRules,
                     public EquipmentRules,
                     public GachaRules,
                     public InterfaceMarks,
                     public ItemRoutes,
                     public OnAirTimes,
                     public PotionPlans,
                     public RewardDisplay,
                     public RoomRules,
                     public SceneShortcuts,
                     public ScreenStyles,
                     public SquadRules,
                     public StageOrder,
                     public StatLimits,
                     public StoreRules,
                     public TextChecks,
                     public TimeTexts,
                     public UnitOrder,
                     public UnitStats {
  public:
    static void Init();  // when the tables are loaded
};

}  // namespace vyr
