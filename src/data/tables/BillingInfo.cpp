/*
 * Reads one product row: the store ids and prices, then a payload whose concrete type depends on
 * the BillingGood of the row. MakeData picks that type and returns it as a pointer to the const
 * base, so a payload is not changed through Data once the row is built.
 */
#include "data/tables/BillingInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

namespace {

std::shared_ptr<const BillingInfo::IBillingData> MakeData(const XElement& e, BillingGood good) {
    switch (good) {
        case BillingGood::Good: {
            auto data = std::make_shared<BillingInfo::BillingDataGood>();
            // The Good elements sit directly below the row and there may be several; the other
            // kinds read a single child element.
            data->Goods = ReadChildren<RewardGoodFixed>(e, "Good");
            return data;
        }
        case BillingGood::WildSkill: {
            auto data = std::make_shared<BillingInfo::BillingDataWildSkill>();
            data->UnitClassId = GetInt(e.Element("WildSkill"), "UnitClassId");
            data->SkillClassId = GetInt(e.Element("WildSkill"), "SkillClassId");
            return data;
        }
        case BillingGood::Package:
        // A step package reads the same Package element into the same struct, so its payload is
        // tagged Package while the row's BillingGood stays StepPackage. Code that compares the two
        // has to allow for this.
        case BillingGood::StepPackage: {
            auto data = std::make_shared<BillingInfo::BillingDataPackage>();
            data->PackageClassId = GetInt(e.Element("Package"), "PackageClassId");
            return data;
        }
        case BillingGood::TimeBoxSlot: {
            auto data = std::make_shared<BillingInfo::BillingDataTimeBoxSlot>();
            data->SlotId = GetByte(e.Element("TimeBoxSlot"), "SlotId");
            return data;
        }
        case BillingGood::GachaBuy: {
            auto data = std::make_shared<BillingInfo::BillingDataGachaBuy>();
            data->GachaClassId = GetInt(e.Element("GachaBuy"), "GachaClassId");
            return data;
        }
        case BillingGood::BundlePackage: {
            auto data = std::make_shared<BillingInfo::BillingDataBundlePackage>();
            data->BundleClassId = GetInt(e.Element("BundlePackage"), "BundleClassId");
            data->PackageIndex = GetInt(e.Element("BundlePackage"), "PackageIndex");
            return data;
        }
        // Kinds without a payload end up with a null Data, which readers have to test for.
        default: return nullptr;
    }
}

}  // namespace

void BillingInfo::SetData(const XElement& e) {
    GoogleId = GetString(e, "GoogleId");
    IosId = GetString(e, "IosId");
    OneStoreId = GetString(e, "OneStoreId");
    GalaxyStoreId = GetString(e, "GalaxyStoreId");
    Price = GetInt(e, "Price");
    PriceJpn = GetInt(e, "PriceJpn");
    BillingGood = GetEnum<vyr::BillingGood>(e, "BillingGood");
    // Has to come after the kind is read, since that value selects the payload.
    Data = MakeData(e, BillingGood);
}

}  // namespace vyr
