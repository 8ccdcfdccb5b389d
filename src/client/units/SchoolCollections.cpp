/*
 * Turns the collections that the player's units and coaches fill into stat bonuses by school.
 * Building makes one stat record for each school and one collection for each of its types, then
 * refreshes; a refresh measures the current units again, and lookups only read the result. While
 * the content is closed both containers stay empty, so a refresh does nothing and the bonuses are
 * 0.
 */
#include "client/units/SchoolCollections.h"

#include "client/ClientPlayerInstance.h"
#include "data/load/InfoManager.h"
#include "data/records/VyrBattleSchoolStat.h"

namespace vyr {

SchoolCollections::SchoolCollections() = default;

SchoolCollections::~SchoolCollections() = default;

void SchoolCollections::BuildSchoolCollections() {
    _schoolCollectionList.clear();
    VyrBattleSchoolStats.Clear();
    const auto& contents = PlayerOf(this).ContentOpen;
    if (!contents || !contents->IsOpenContent(SystemContent::SchoolCollection)) return;
    for (const auto& [schoolId, info] : InfoManager::SchoolCollectionInfos()) {
        auto stat = std::make_unique<VyrBattleSchoolStat>();
        stat->SetSchool(schoolId);
        // The record goes in before the collections of its school: the refresh fetches it with At
        // and has no branch for a missing one.
        VyrBattleSchoolStats.Add(schoolId, std::move(stat));
        for (const auto& [type, data] : info->CollectDatas) {
            SchoolCollectionInstance& collection = _schoolCollectionList.emplace_back();
            collection.SchoolId = schoolId;
            collection.Type = type;
        }
    }
    RefreshSchoolCollectionStat();
}

void SchoolCollections::RefreshSchoolCollectionStat() {
    if (VyrBattleSchoolStats.empty()) return;
    auto units = PlayerOf(this).UnitList.Values();
    auto coaches = PlayerOf(this).CoachList.Values();
    // The order matters, since several collections may share a record: recycle all records, add
    // all collections, and only then apply.
    for (auto& [schoolId, stat] : VyrBattleSchoolStats) stat->Recycle();
    for (SchoolCollectionInstance& collection : _schoolCollectionList) {
        collection.Update(units, coaches);
        VyrBattleSchoolStats.At(collection.SchoolId)->AddTempSchoolCollection(collection);
    }
    for (auto& [schoolId, stat] : VyrBattleSchoolStats) stat->ApplySchoolCollection();
}

int32_t SchoolCollections::GetSchoolStat(StatType type, int32_t schoolId) const {
    auto bonusOf = [&](int32_t id) {
        const auto* stat = VyrBattleSchoolStats.Find(id);
        return stat ? (*stat)->GetAddStat(type) : 0;
    };
    return bonusOf(VyrBattleSchoolStat::EverySchool) + bonusOf(schoolId);
}

}  // namespace vyr
