/*
 * Gathers the collections of one school, turns them into stat sums and carries both over the wire.
 * A collection is compared with SchoolClassId when it is added, so the school has to be set first.
 * It then waits in _tempCollections until ApplySchoolCollection moves its effect into _addStats.
 * Both maps are serialized, so a receiver can still apply what was waiting.
 */
#include "data/records/VyrBattleSchoolStat.h"

#include "data/load/InfoManager.h"

namespace vyr {

void VyrBattleSchoolStat::Recycle() {
    _tempCollections.Clear();
    _addStats = {};
}

void VyrBattleSchoolStat::AddTempSchoolCollection(const SchoolCollectionInstance& collection) {
    if (collection.SchoolId == SchoolClassId) _tempCollections.TryAdd(collection.Type, collection);
}

void VyrBattleSchoolStat::ApplySchoolCollection() {
    // Without a school no row is looked up, and whatever waits goes on waiting.
    if (SchoolClassId == 0 || _tempCollections.empty()) return;
    const SchoolCollectionInfo* info = InfoManager::SchoolCollectionInfos().At(SchoolClassId);
    for (const auto& [type, collection] : _tempCollections) {
        if (const StatMap<int32_t>* stats = info->CollectDatas.At(type).GetSumAddStats(collection.Percent()))
            AddStats(*stats);
    }
    // Emptied so that a second call cannot add the same collections again; the sums in _addStats
    // stay.
    _tempCollections.Clear();
}

std::string VyrBattleSchoolStat::ToString() const {
    std::string collections, stats;
    for (const auto& [type, collection] : _tempCollections) {
        collections +=
            (collections.empty() ? "(" : ", (") + EnumName(type) + ":" + LogText::Of(collection) + ")";
    }
    for (auto [stat, value] : _addStats) {
        stats += (stats.empty() ? "(" : ", (") + EnumName(stat) + ":" + std::to_string(value) + ")";
    }
    return "SchoolClassId:" + std::to_string(SchoolClassId) + ", _tempCollections:" + collections +
           ", _addStats:" + stats;
}

void VyrBattleSchoolStat::Serialize(Bytes buffer, int32_t& index) const {
    WriteFields(buffer, index, SchoolClassId);
    WriteCount(buffer, index, false, _tempCollections.size());
    for (const auto& [type, collection] : _tempCollections) {
        WriteFields(buffer, index, static_cast<uint8_t>(type), collection);
    }
    WriteCount(buffer, index, false, _addStats.size());
    for (auto [stat, value] : _addStats) WriteFields(buffer, index, static_cast<uint8_t>(stat), value);
}

void VyrBattleSchoolStat::Deserialize(ConstBytes buffer, int32_t& index) {
    // Entries held before would otherwise mix with those read.
    Recycle();
    ReadFields(buffer, index, SchoolClassId);
    for (int32_t i = ReadCount(buffer, index, 2); i > 0; i--) {
        uint8_t type;
        std::optional<SchoolCollectionInstance> collection;
        ReadFields(buffer, index, type, collection);
        // An entry read without a collection is dropped, but its type is already consumed, so the
        // next one still lines up.
        if (collection) _tempCollections.Add(static_cast<CollectType>(type), *collection);
    }
    for (int32_t i = ReadCount(buffer, index, 5); i > 0; i--) {
        uint8_t stat;
        int32_t value;
        ReadFields(buffer, index, stat, value);
        _addStats.Set(static_cast<StatType>(stat), value);
    }
}

}  // namespace vyr
