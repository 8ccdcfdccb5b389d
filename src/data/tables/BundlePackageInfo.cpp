#include "data/tables/BundlePackageInfo.h"

namespace vyr {

BundlePackageInfo::Package::Package(const XElement& e)
    : Index(GetByte(e, "Index")),
      Goods(ReadChildren<RewardGoodFixed>(e, "Good")),
      BillingId(GetInt(e, "BillingId")),
      IconId(GetInt(e, "IconId")) {}

void BundlePackageInfo::SetData(const XElement& e) {
    BundleBillingId = GetInt(e, "BundleBillingId");
    for (XElement child : e.Elements("Package")) {
        Package package(child);
        uint8_t index = package.Index;
        Packages.Add(index, std::move(package));
    }
    IconId = GetInt(e, "IconId");
}

}  // namespace vyr
