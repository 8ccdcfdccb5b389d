// Packages bought once that go on giving, step by step.
#pragma once
#include "core/common/CommonBases.h"
#include "data/tables/RewardGood.h"

namespace vyr {

class StepPackageInfo : public CommonInfo {
  public:
    // What a step counts: every day of login, also after a gap, or the player's level.
    CLASS_ENUM(StepPackageType, int32_t, None, DailyLogin, PlayerLevel)

    struct StepReward {
        int32_t Step = 0;
        std::vector<RewardGoodFixed> Rewards;
    };

    StepPackageType PackageType{};
    int32_t NeedCompleteStepPackage = 0;  // the package that must be completed before; 0 for none
    bool OnlyOneTime = false;             // no longer offered once it is completed
    std::vector<RewardGoodFixed> FirstRewards;  // at the purchase
    Array<StepReward> StepRewards;        // by their step
    int32_t BillingId = 0;
    int32_t ImgId = 0;
    int32_t PopupType = 0;
    int32_t LobbyBannerId = 0;

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
