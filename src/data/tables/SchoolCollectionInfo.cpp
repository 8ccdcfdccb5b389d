/*
 * Loads a school's collection bonuses and answers how far a collection can go and what counts
 * towards it. Steps are sorted and summed once while loading, so GetSumAddStats only has to find
 * the highest step reached. GetMaxStar gives the full star count, and CountsUnit and CountsCoach
 * are the filters with which GetMyCollectionStar adds up the player's own.
 */
#include "data/tables/SchoolCollectionInfo.h"

#include "data/load/InfoManager.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/UnitInfo.h"

namespace vyr {

SchoolCollectionInfo::CollectStep::CollectStep(const XElement& e)
    : Percent(GetInt(e, "Percent")), Stat(GetEnum<StatType>(e, "Stat")), AddStat(GetInt(e, "AddStat")) {
    SumAddStats.Set(Stat, AddStat);
}

SchoolCollectionInfo::CollectData::CollectData(const XElement& e) : Type(GetEnum<CollectType>(e, "Type")) {
    for (XElement step : e.Elements("Step")) Steps.emplace_back(step);
    std::ranges::stable_sort(Steps, std::greater(), &CollectStep::Percent);
    // Runs from the lowest step up, so each sum already holds everything below it; the sort must
    // come first. Steps of 100, 50 and 20 percent that add 5, 3 and 2 to one stat end up with 10,
    // 5 and 2.
    for (size_t i = Steps.size(); i-- > 1;) Steps[i - 1].SumAddStats.Add(Steps[i].SumAddStats);
}

const StatMap<int32_t>* SchoolCollectionInfo::CollectData::GetSumAddStats(int32_t percent) const {
    // The first match is the highest step reached, as the steps descend: with 100, 50 and 20, a
    // value of 60 gets the step of 50.
    for (const CollectStep& step : Steps) {
        if (step.Percent <= percent) return &step.SumAddStats;
    }
    return nullptr;
}

void SchoolCollectionInfo::SetData(const XElement& e) {
    CollectDatas = ReadChildren<CollectData>(e, "Collect", &CollectData::Type);
}

// SchoolRank has no single position, so GetMaxStar and CountsUnit handle it before they compare
// positions.
Position SchoolCollectionInfo::CollectTypeToPosition(CollectType t) {
    switch (t) {
        case CollectType::None:
        case CollectType::SchoolRank: return Position::None;
        case CollectType::WsRank: return Position::WS;
        case CollectType::MbRank: return Position::MB;
    }
    throw ArgumentError("t: there is no collection type " + EnumName(t));
}

int32_t SchoolCollectionInfo::GetMaxStar(CollectType type) const {
    const Dict<Position, UnitInfo::Group>* positions = UnitInfo::SchoolUnitList().Find(ClassId);
    size_t count = 0;
    if (type == CollectType::SchoolRank) {
        if (positions) {
            for (const auto& [position, units] : *positions) count += units.size();
        }
        if (const CoachInfo::Group* coaches = CoachInfo::SchoolCoachList().Find(ClassId))
            count += coaches->size();
    } else if (Position position = CollectTypeToPosition(type); position != Position::None && positions) {
        if (const UnitInfo::Group* units = positions->Find(position)) count = units->size();
    }
    // Every counted unit or coach is taken at the highest rank: 10 units and 2 coaches with a
    // MaxRank of 5 would give 60.
    return static_cast<int32_t>(count) * ConstantInfo::Unit.MaxRank;
}

bool SchoolCollectionInfo::CountsUnit(int32_t unitClassId, CollectType collectType) const {
    // Without this, None would turn into Position::None and could match a unit that has no
    // position.
    if (collectType == CollectType::None) return false;
    const UnitInfo* unit = InfoManager::UnitInfos().At(unitClassId);
    return unit->IsRandomPlayableUnit() && IsMine(unit->School) &&
           (collectType == CollectType::SchoolRank || unit->Position == CollectTypeToPosition(collectType));
}

bool SchoolCollectionInfo::CountsCoach(int32_t coachClassId, CollectType collectType) const {
    // Coaches count only towards SchoolRank, just as GetMaxStar adds them only there.
    return collectType == CollectType::SchoolRank &&
           IsMine(InfoManager::CoachInfos().At(coachClassId)->School);
}

}  // namespace vyr
