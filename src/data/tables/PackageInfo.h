// Packages of the store: what is in them, and how they are shown.
#pragma once
#include "core/common/CommonBases.h"
#include "data/tables/RewardGood.h"

namespace vyr {

class PackageInfo : public CommonInfo {
  public:
    CLASS_ENUM(PopupPackageShowType, int32_t, Normal, OnlyBg)

    int32_t BgId = 0;
    int32_t ImgId = 0;
    int32_t StoreImgYPos = 0;
    int32_t StoreBannerId = 0;  // 0: none
    int32_t LobbyBannerId = 0;
    int32_t LobbyPopupPackageObjImgId = 0;
    int32_t PopupPackageImgId = 0;
    PackageGroup GroupId{};
    float Efficiency = 0;  // its value against the usual price; 0 hides it
    PopupPackageShowType PopupPackageType{};
    int32_t BillingId = 0;
    std::vector<RewardGoodFixed> Goods;

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
