/*
 * Works out the growth that the album shows for a unit, and turns it into what the stat rules
 * take. Of starts from the player's own unit; Growth and Overall then translate the preview's
 * special values, tier 0 and live level -1, into plain numbers.
 */
#include "lobby/character/book/UnitPreview.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientVyrTvUnitStatInstance.h"
#include "client/rules/StatLimits.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/VyrTvUnitInfo.h"

namespace vyr {

UnitPreview UnitPreview::Of(const UnitInfo& unit) {
    UnitPreview preview{.Unit = &unit};
    // A unit that the player lacks, or that isn't borned yet, keeps the defaults: level 1, rank 1,
    // tier 0.
    if (std::shared_ptr<UnitInstance> own = MyPlayer()->GetUnitByClassId(unit.ClassId);
        own && own->IsBorned()) {
        preview.Level = own->Level();
        preview.Rank = own->Rank();
        // Tier 1 with a piece missing becomes 0. Tier 3 with a piece missing stays 3, and Growth
        // then counts it as fully geared.
        bool isBare = own->Tier() == 1 && own->Equips != StatLimits::Unit::AllEquip;
        preview.Tier = isBare ? 0 : own->Tier();
    }
    if (unit.Type == UnitType::VyrTV)
        preview.Live = MyPlayer()->VyrTvUnitStat ? MyPlayer()->VyrTvUnitStat->GetLevel(unit.ClassId) : 0;
    return preview;
}

int32_t UnitPreview::MostTier() { return ConstantInfo::Unit.RankTiers.back(); }

int32_t UnitPreview::MostLive() const {
    const VyrTvUnitInfo* info = InfoManager::VyrTvUnitInfos().Find(Unit->ClassId);
    return info && Live >= 0 ? info->MaxLevel : 0;
}

UnitGrowth UnitPreview::Growth() const {
    UnitGrowth growth;
    growth.Tier = static_cast<uint8_t>(IconTier());
    growth.Rank = static_cast<uint8_t>(Rank);
    growth.Level = Level;
    // Tier 0 gives tier 1 with nothing worn, tier 2 gives tier 2 with everything worn.
    growth.Equips = Tier > 0 ? StatLimits::Unit::AllEquip : 0;
    growth.TvLevel = std::max(Live, 0);
    return growth;
}

int32_t UnitPreview::Overall() const {
    // Gear worn isn't passed on, so tiers 0 and 1 ask for the same overall.
    return UnitInstance::GetOverall(Unit->ClassId, Level, Rank, IconTier(), std::max(Live, 0));
}

}  // namespace vyr
