/*
 * Holds what is fixed about a unit, computes its stats, and keeps lists of units by group and
 * school beside the table. InitStatic builds the lists from the loaded table, and the static
 * getters only read them. Changes from the server lie in an index of their own, which IsShowBook
 * asks at each call. The lists take over its answer at the moment they are built, so a change that
 * arrives or starts later reaches them only when InitStatic runs again.
 */
#include "data/tables/UnitInfo.h"

#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "core/common/XmlDataExtension.h"
#include "data/load/TableIndex.h"
#include "data/tables/LevelStatInfo.h"
#include "data/tables/OverrideInfoUnit.h"
#include "data/tables/SchoolCollectionInfo.h"
#include "data/tables/StatBalanceInfo.h"

namespace vyr {

namespace {

// The three lookups are built and replaced as one, so they always come from the same pass over the
// table.
struct UnitIndex {
    Dict<int32_t, UnitInfo::Group> UsableGroups;
    Dict<int32_t, UnitInfo::Group> BookGroups;
    Dict<int32_t, Dict<Position, UnitInfo::Group>> Schools;
};

// They lie beside the table, which never changes after the load.
struct Overrides {
    Dict<int32_t, OverrideInfoUnit> ByUnit;
};

using Steps = Dict<int32_t, StatBalanceInfo::StepAddStatData>;

// What the highest step up to this one adds, with all before it.
const StatMap<int32_t>* FindTotal(const Steps& steps, int32_t step) {
    // Totals already include the lower steps, so one hit is enough and nothing is summed. With
    // entries for 1, 2 and 5, step 4 gives the total of 2. Step 0 gives null, and the caller then
    // adds nothing.
    for (; step > 0; step--) {
        if (const StatBalanceInfo::StepAddStatData* data = steps.Find(step)) return &data->TotalStats;
    }
    return nullptr;
}

}  // namespace

const Dict<UnitType, int32_t> UnitInfo::UnitTypePoints = {
    {UnitType::Normal, 1}, {UnitType::Buff, 2},   {UnitType::Special, 3}, {UnitType::Legend, 4},
    {UnitType::VyrTV, 5},  {UnitType::Iconic, 6}, {UnitType::Fan, 7}};

void UnitInfo::SetData(const XElement& e) {
    GroupId = GetInt(e, "GroupId");
    CharmGroup = GetInt(e, "CharmGroup");
    Position = GetEnum<vyr::Position>(e, "Position");
    School = GetByte(e, "School");
    Type = GetEnum<UnitType>(e, "Type");
    Attribute = GetEnum<BattleAttribute>(e, "Attribute");
    BallSpeedScale = GetFloat(e, "BallSpeedScale");
    LevelStat = GetInt(e, "LevelStat");
    OverallMin = GetInt(e, "OverallMin");
    OverallMax = GetInt(e, "OverallMax");
    AddOverallExtraLevel = GetFloat(e, "AddOverallExtraLevel");
    AddOverallExtraTier = GetFloat(e, "AddOverallExtraTier");
    IsUsable = GetBool(e, "IsUsable");
    // The table's own value, which a change from the server can overrule; read it through
    // IsShowBook().
    _isShowBook = GetBool(e, "IsShowBook");
    FanCoinStatId = GetInt(e, "FanCoinStatId");
    ModelIds = GetIntArray(e, "ModelIds");
    BasicHealth = GetByte(e, "BasicHealth");
    IsUnique = GetBool(e, "IsUnique");
    // The attribute is named after the stat, and its place in StatTypeNames is its place in the
    // array. GetGrowableStats uses the StatType value as that index, so names and enum have to
    // keep the same order.
    for (size_t i = 0; i < _growableStats.size(); i++)
        _growableStats[i] = GetFloat(e, StatTypeNames[i].data());
    IsUseOriginCloth = GetBool(e, "IsUseOriginCloth");
    GachaTextId = GetInt(e, "GachaTextId");
    ImgId = GetInt(e, "ImgId");
    JpnOrder = GetInt(e, "JpnOrder");
    MyRoomTextId = GetInt(e, "MyRoomTextId");
    JpnName = GetString(e, "JpnName");
}

bool UnitInfo::IsShowBook() const {
    const OverrideInfoUnit* changed = IndexOf<Overrides>().ByUnit.Find(ClassId);
    // The condition is the whole part before the question mark. A change counts from its StartDate
    // on; before that, or without one, the table's value holds.
    return changed && changed->StartDate <= InfoManager::Now() ? changed->IsShowBook : _isShowBook;
}

void UnitInfo::SetOverrideInfos(const std::vector<OverrideInfoUnit>& overrideInfos) {
    // Starts empty and replaces the former set as a whole, so a unit that is absent from the new
    // list goes back to its table value.
    Overrides overrides;
    for (const OverrideInfoUnit& info : overrideInfos) {
        // An unknown unit is logged and left out, so the other changes still take effect.
        if (InfoManager::UnitInfos().Contains(info.ClassId))
            overrides.ByUnit.Set(info.ClassId, info);
        else
            Log::Warning("The server changes unit " + std::to_string(info.ClassId) +
                         ", which does not exist here");
    }
    ReplaceIndex(std::move(overrides));
}

UnitInfo::Stats UnitInfo::GetGrowableStats(uint8_t rank, int32_t level, int32_t tvLevel) const {
    const LevelStatInfo& growth = *InfoManager::LevelStatInfos().At(LevelStat);
    const StatBalanceInfo& balance = InfoManager::StatBalanceInfo();
    const StatMap<int32_t>* ofRank = FindTotal(balance.RankDatas, rank);
    // Other types have no such level, so tvLevel is ignored for them.
    const StatMap<int32_t>* ofTvLevel =
        Type == UnitType::VyrTV ? FindTotal(balance.VyrTvLevelDatas, tvLevel) : nullptr;

    Stats stats;
    for (StatType stat : StatTypes) {
        size_t at = static_cast<size_t>(stat);
        // The sum stays a float until the end, so the fraction of the base value isn't lost early.
        // A base of 10.6 with 5 from levels and 3 from rank reaches Truncate as 18.6.
        float value =
            _growableStats[at] + static_cast<float>(growth.GetTotalGrowStatsForCurrentLevel(stat, level));
        if (ofRank) value += static_cast<float>(ofRank->Get(stat));
        if (ofTvLevel) value += static_cast<float>(ofTvLevel->Get(stat));
        stats[at] = Truncate(value);
    }
    return stats;
}

int32_t UnitInfo::GetGrowableStat(StatType type, uint8_t rank, int32_t level, int32_t tvLevel) const {
    auto at = static_cast<size_t>(type);
    // A negative type turns into a huge unsigned number, so this one comparison catches both ends.
    if (at >= StatTypes.size()) ThrowIndex(static_cast<int64_t>(type), StatTypes.size());
    return GetGrowableStats(rank, level, tvLevel)[at];
}

// Holds each usable unit, also those that the book hides; UnitGroupList has only those that it
// shows.
const Dict<int32_t, UnitInfo::Group>& UnitInfo::UsableUnitGroupList() {
    return IndexOf<UnitIndex>().UsableGroups;
}
const Dict<int32_t, UnitInfo::Group>& UnitInfo::UnitGroupList() { return IndexOf<UnitIndex>().BookGroups; }
const Dict<int32_t, Dict<Position, UnitInfo::Group>>& UnitInfo::SchoolUnitList() {
    return IndexOf<UnitIndex>().Schools;
}

void UnitInfo::InitStatic(const InfoDict<UnitInfo>& unitInfos) {
    UnitIndex index;
    // The four positions exist from the start, even if no unit fills them. This also makes the
    // check below work, as a position outside these four finds no list.
    index.Schools.Add(SchoolCollectionInfo::AllSchoolClassId,
                      {{Position::Li, {}}, {Position::MB, {}}, {Position::S, {}}, {Position::WS, {}}});
    for (const auto& [id, unit] : unitInfos) {
        if (!unit->IsUsable) continue;
        index.UsableGroups.GetOrAdd(unit->GroupId).push_back(unit);
        // Has to come after the entry in UsableGroups, which takes hidden units too.
        if (!unit->IsShowBook()) continue;
        index.Schools.GetOrAdd(unit->School).GetOrAdd(unit->Position).push_back(unit);
        Group* ofAllSchools = index.Schools.At(SchoolCollectionInfo::AllSchoolClassId).Find(unit->Position);
        if (!ofAllSchools)
            throw DataError("unit " + std::to_string(id) + " is in the book, but has no position");
        ofAllSchools->push_back(unit);
        Group& group = index.BookGroups.GetOrAdd(unit->GroupId);
        // The first unit needs no comparison; InsertByType is called only with a group that
        // already has one.
        if (group.empty())
            group.push_back(unit);
        else
            InsertByType(group, unit);
    }
    // Comes last, so an error thrown in the loop leaves the former lists in place.
    ReplaceIndex(std::move(index));
}

}  // namespace vyr
