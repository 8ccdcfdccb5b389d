/*
 * Loads the stat gains between unit groups and finds them in two steps, first the main group's
 * row, then the other group's entry in it.
 */
#include "data/tables/RelationInfo.h"

#include "data/load/InfoManager.h"

namespace vyr {

RelationInfo::Data::Data(const XElement& e)
    : SubUnitGroupId(GetInt(e, "SubUnitGroupId")),
      AddStats(ReadStatPowers(e, "Add")),
      PerStats(ReadStatPowers(e, "Per")) {}

void RelationInfo::SetData(const XElement& e) {
    Datas = ReadChildren<Data>(e, "Data", &Data::SubUnitGroupId);
}

// The order of the arguments matters: what group 5 gains beside group 8 stands in row 5 under 8,
// and row 8 may say something else or nothing.
const RelationInfo::Data* RelationInfo::GetRelationData(int32_t mainUnitGroupId, int32_t subUnitGroupId) {
    const RelationInfo* row = InfoManager::RelationInfos().Find(mainUnitGroupId);
    return row ? row->Datas.Find(subUnitGroupId) : nullptr;
}

}  // namespace vyr
