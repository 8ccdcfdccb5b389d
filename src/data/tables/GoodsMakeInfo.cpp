/*
 * Fills one way of making goods from its XML element; it keeps the document's order, so the first
 * TargetGood is the one shown.
 */
#include "data/tables/GoodsMakeInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

void GoodsMakeInfo::SetData(const XElement& e) {
    UseOverall = GetInt(e, "UseOverall");
    UseOverallCount = GetInt(e, "UseOverallCount");
    TargetGoods = ReadChildren<RewardGoodFixed>(e, "TargetGood");
    Materials = ReadChildren<RewardGoodFixed>(e, "Material");
    LobbyBannerId = GetInt(e, "LobbyBannerId");
}

}  // namespace vyr
