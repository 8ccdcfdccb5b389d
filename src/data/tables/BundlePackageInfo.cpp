/*
 * Reads a bundle row: its own billing id and icon, and its packages, keyed by their Index rather
 * than by their position in the table.
 */
#include "data/tables/BundlePackageInfo.h"

namespace vyr {

BundlePackageInfo::Package::Package(const XElement& e)
    : Index(GetByte(e, "Index")),
      Goods(ReadChildren<RewardGoodFixed>(e, "Good")),
      BillingId(GetInt(e, "BillingId")),
      IconId(GetInt(e, "IconId")) {}

void BundlePackageInfo::SetData(const XElement& e) {
    BundleBillingId = GetInt(e, "BundleBillingId");
    Packages = ReadChildren<Package>(e, "Package", &Package::Index);
    IconId = GetInt(e, "IconId");
}

}  // namespace vyr
