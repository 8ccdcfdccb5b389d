/*
 * Turns the market table into NationData rows that are looked up by market type. The NationInfo
 * constructor reads the NationData children of the category, each row's constructor copies its
 * attributes, and the AdjustEventData children nested in a row become its event list. All of this
 * happens while loading; later calls only look rows up.
 */
#include "data/tables/NationInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

NationInfo::AdjustEventData::AdjustEventData(const XElement& e)
    : Type(GetEnum<AdjustEventType>(e, "Type")), Key(GetString(e, "Key")) {}

NationInfo::NationData::NationData(const XElement& e)
    : Type(GetEnum<NationType>(e, "Type")),
      NationGroupId(GetInt(e, "NationGroupId")),
      ProductName(GetString(e, "ProductName")),
      AosPackageName(GetString(e, "AosPackageName")),
      IosPackageName(GetString(e, "IosPackageName")),
      AdjustAppToken(GetString(e, "AdjustAppToken")),
      TermsOfServiceUrl(GetString(e, "TermsOfServiceUrl")),
      PrivacyPolicyUrl(GetString(e, "PrivacyPolicyUrl")),
      CustomerServiceUrl(GetString(e, "CustomerServiceUrl")),
      TeamId(GetString(e, "TeamId")),
      GoogleSignInWebClientId(GetString(e, "GoogleSignInWebClientId")),
      DynamicLinkDomain(GetString(e, "DynamicLinkDomain")),
      AndroidMarketUrl(GetString(e, "AndroidMarketUrl")),
      IosMarketUrl(GetString(e, "IosMarketUrl")),
      HomePageUrl(GetString(e, "HomePageUrl")),
      CommunityUrl(GetString(e, "CommunityUrl")),
      KoreanCommunityUrl(GetString(e, "KoreanCommunityUrl")),
      AppStoreId(GetString(e, "AppStoreId")),
      MaintenanceListCheckUrl(GetString(e, "MaintenanceListCheckUrl")) {
    // A row may have several of these children or none, so they are gathered in the body, in
    // document order; without one the list stays empty.
    for (const XElement& event : e.Elements("AdjustEventData")) AdjustEventDataList.emplace_back(event);
}

NationInfo::NationInfo(const XElement& category) {
    // The member pointer names the key: a row is filed under its own Type, which GetNationData
    // later searches for.
    _nations = ReadChildren<NationData>(category, "NationData", &NationData::Type);
}

}  // namespace vyr
