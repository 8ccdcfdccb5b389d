/*
 * Fills a store package from its XML row, with its contents read from the repeated Good children.
 */
#include "data/tables/PackageInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

void PackageInfo::SetData(const XElement& e) {
    BgId = GetInt(e, "BgId");
    ImgId = GetInt(e, "ImgId");
    StoreImgYPos = GetInt(e, "StoreImgYPos");
    StoreBannerId = GetInt(e, "StoreBannerId");
    LobbyBannerId = GetInt(e, "LobbyBannerId");
    LobbyPopupPackageObjImgId = GetInt(e, "LobbyPopupPackageObjImgId");
    PopupPackageImgId = GetInt(e, "PopupPackageImgId");
    // The group is read as a number and cast, while the show type below is read as an enum.
    GroupId = static_cast<PackageGroup>(GetInt(e, "GroupId"));
    Efficiency = GetFloat(e, "Efficiency");
    PopupPackageType = GetEnum<PopupPackageShowType>(e, "PopupPackageShowType");
    BillingId = GetInt(e, "BillingId");
    Goods = ReadChildren<RewardGoodFixed>(e, "Good");
}

}  // namespace vyr
