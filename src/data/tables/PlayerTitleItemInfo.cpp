/*
 * Fills a decoration from its row: its kind, how it expires, and its picture.
 */
#include "data/tables/PlayerTitleItemInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

void PlayerTitleItemInfo::SetData(const XElement& e) {
    Type = GetEnum<ItemType>(e, "Type");
    Expire = GetEnum<ExpireType>(e, "Expire");
    ImgId = GetInt(e, "ImgId");
}

}  // namespace vyr
