/*
 * Reads a choice row: the goods on offer, an icon and the style of presentation.
 */
#include "data/tables/ChoiceGoodInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

void ChoiceGoodInfo::SetData(const XElement& e) {
    Goods = ReadChildren<RewardGoodFixed>(e, "Good");
    IconId = GetInt(e, "IconId");
    GachaType = GetEnum<vyr::GachaType>(e, "GachaType");
}

}  // namespace vyr
