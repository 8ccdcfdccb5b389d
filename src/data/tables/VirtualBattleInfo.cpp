/*
 * Reads the teams of a virtual battle, each with an optional coach, and rejects a libero placed
 * after the third unit. The unit table has to be loaded first, as positions come from there.
 */
#include "data/tables/VirtualBattleInfo.h"

#include "core/common/XmlDataExtension.h"
#include "data/load/InfoManager.h"
#include "data/tables/UnitInfo.h"

namespace vyr {

VirtualBattleInfo::TeamData::TeamData(const XElement& e) : SchoolId(GetInt(e, "SchoolId")) {
    if (XElement coach = e.Element("Coach")) Coach.emplace(coach);
    for (XElement unit : e.Elements("Unit")) {
        Units.emplace_back(unit);
        int32_t classId = Units.back().UnitClassId;
        bool isLibero = InfoManager::UnitInfos().At(classId)->Position == Position::Li;
        // The new unit is already counted: as third it passes, as fourth it throws.
        if (isLibero && Units.size() > 3) {
            throw DataError("Libero can not be on front line : " + std::to_string(classId));
        }
    }
}

VirtualBattleInfo::VirtualBattleInfo(const XElement& e) : ClassId(GetInt(e, "ClassId")) {
    for (XElement team : e.Elements("Team")) TeamDatas.emplace_back(team);
}

}  // namespace vyr
