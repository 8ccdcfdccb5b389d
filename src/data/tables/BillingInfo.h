// The products that are sold for real money.
#pragma once
#include "core/common/CommonBases.h"
#include "data/enums/GameEnums.h"
#include "data/load/Kinded.h"
#include "data/tables/RewardGood.h"

namespace vyr {

// A product row that pairs a kind of good with a payload of its own type. Data is held through the
// common base, so a reader checks the kind and then casts to the struct with that Kind.
class BillingInfo : public CommonInfo {
  public:
    // What the product brings, by its kind.
    using IBillingData = Kinded<vyr::BillingGood>;
    // Each payload passes its own static Kind to the base in its constructor, so the tag in the
    // object and its C++ type cannot drift apart.
    struct BillingDataGood : IBillingData {
        static constexpr auto Kind = vyr::BillingGood::Good;
        BillingDataGood() : Kinded(Kind) {}
        std::vector<RewardGoodFixed> Goods;
    };
    struct BillingDataWildSkill : IBillingData {
        static constexpr auto Kind = vyr::BillingGood::WildSkill;
        BillingDataWildSkill() : Kinded(Kind) {}
        int32_t UnitClassId = 0;
        int32_t SkillClassId = 0;
    };
    struct BillingDataPackage : IBillingData {
        static constexpr auto Kind = vyr::BillingGood::Package;  // of a step package too
        BillingDataPackage() : Kinded(Kind) {}
        int32_t PackageClassId = 0;
    };
    struct BillingDataTimeBoxSlot : IBillingData {
        static constexpr auto Kind = vyr::BillingGood::TimeBoxSlot;
        BillingDataTimeBoxSlot() : Kinded(Kind) {}
        uint8_t SlotId = 0;
    };
    struct BillingDataGachaBuy : IBillingData {
        static constexpr auto Kind = vyr::BillingGood::GachaBuy;
        BillingDataGachaBuy() : Kinded(Kind) {}
        int32_t GachaClassId = 0;
    };
    struct BillingDataBundlePackage : IBillingData {
        static constexpr auto Kind = vyr::BillingGood::BundlePackage;
        BillingDataBundlePackage() : Kinded(Kind) {}
        int32_t BundleClassId = 0;
        int32_t PackageIndex = 0;
    };

    std::string GoogleId;  // the product in each store
    std::string IosId;
    std::string OneStoreId;
    std::string GalaxyStoreId;
    int32_t Price = 0;
    int32_t PriceJpn = 0;
    // The member has the same name as its type and hides it inside the class, hence the vyr::
    // qualification here and in the payloads.
    vyr::BillingGood BillingGood{};
    // Copies of a row share one payload. It is created with make_shared of the concrete type, so
    // the right destructor runs even though the pointer is to the base.
    std::shared_ptr<const IBillingData> Data;  // none for kinds that need none

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
