/*
 * Fills a title quest's bonus from its row: which stat grows and by how much.
 */
#include "data/tables/PlayerTitleStatInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

void PlayerTitleStatInfo::SetData(const XElement& e) {
    ImgId = GetInt(e, "ImgId");
    Type = GetEnum<PlayerTitleStatType>(e, "Type");
    // Qualified because the member StatType hides the enum's name here.
    StatType = GetEnum<vyr::StatType>(e, "StatType");
    StatAdd = GetFloat(e, "StatAdd");
}

}  // namespace vyr
