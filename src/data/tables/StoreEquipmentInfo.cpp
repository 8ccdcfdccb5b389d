/*
 * Fills a pool's two id lists, schools and equipment, from its element's attributes.
 */
#include "data/tables/StoreEquipmentInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

void StoreEquipmentInfo::SetData(const XElement& e) {
    SchoolIds = GetIntArray(e, "SchoolIds");
    EquipmentIds = GetIntArray(e, "EquipmentIds");
}

}  // namespace vyr
