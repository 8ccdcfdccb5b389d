// What differs between the markets that the program is built for.
#pragma once
#include <string>
#include <vector>

#include "core/common/Collections.h"
#include "core/common/Enum.h"
#include "core/common/XElement.h"

namespace vyr {
using namespace engine;

// Owns the rows of all markets in one dictionary, filled by the constructor and not changed by any
// method here. GetNationData gives out a pointer into it, so the pointer is good only as long as
// this object lives.
class NationInfo {
  public:
    // In the second enum PlayGacha is set to 3, which leaves 2 without a name and makes
    // Stage_110107_Clear 4; a new name put in the middle would shift those after it.
    CLASS_ENUM(NationType, int32_t, Kor, Kor_OneStore, Kor_GalaxyStore, Jpn, Global)
    CLASS_ENUM(AdjustEventType, int32_t, Install, LaunchApp, PlayGacha = 3, Stage_110107_Clear, TutorialClear,
               PvPEntry, DailyStageEntry, VyrTvEntry, Stage_111306_Clear)

    struct AdjustEventData {
        AdjustEventType Type{};
        std::string Key;  // what the attribution service calls the event
        explicit AdjustEventData(const XElement& e);
    };

    struct NationData {
        NationType Type{};
        int32_t NationGroupId = 0;
        std::string ProductName;
        std::string AosPackageName, IosPackageName;
        std::string AdjustAppToken;
        std::string TermsOfServiceUrl, PrivacyPolicyUrl, CustomerServiceUrl;
        std::string TeamId;
        std::string GoogleSignInWebClientId;
        std::string DynamicLinkDomain;
        std::string AndroidMarketUrl, IosMarketUrl;
        std::string HomePageUrl;
        std::string CommunityUrl, KoreanCommunityUrl;
        std::string AppStoreId;
        std::string MaintenanceListCheckUrl;
        std::vector<AdjustEventData> AdjustEventDataList;
        explicit NationData(const XElement& e);
    };

    explicit NationInfo(const XElement& category);
    // None for some markets.
    const NationData* GetNationData(NationType type) const {
        // Null when the table has no row for the market, so callers must test the result before
        // using it.
        return _nations.Find(type);
    }

  private:
    Dict<NationType, NationData> _nations;
};

}  // namespace vyr
