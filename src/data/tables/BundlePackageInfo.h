// Packages that are bought one by one or all together.
#pragma once
#include "core/common/CommonBases.h"
#include "core/common/XmlDataExtension.h"
#include "data/tables/RewardGood.h"

namespace vyr {

class BundlePackageInfo : public CommonInfo {
  public:
    struct Package {
        uint8_t Index;
        std::vector<RewardGoodFixed> Goods;
        int32_t BillingId;
        int32_t IconId;

        explicit Package(const XElement& e);
    };

    int32_t BundleBillingId = 0;  // of all together
    Dict<uint8_t, Package> Packages{Present};
    int32_t IconId = 0;

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
