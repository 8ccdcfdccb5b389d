// Rewards for the stars of all units and coaches together.
#pragma once
#include "core/common/XmlDataExtension.h"
#include "data/tables/RewardGood.h"

namespace vyr {

class SquadInfo {
  public:
    struct RewardData {
        int32_t NeedStar;
        RewardGoodFixed FixedReward;

        explicit RewardData(const XElement& e) : NeedStar(GetInt(e, "NeedStar")), FixedReward(e) {}
    };

    explicit SquadInfo(const XElement& category);

    List<RewardData> RewardDatas;  // taken one after another

    // The best ranks of all units and the ranks of all coaches, whether owned or not.
    template <class Units, class Coaches>
    static int32_t GetSumStar(const Units& myUnits, const Coaches& myCoaches) {
        int32_t sum = 0;
        for (const auto& unit : myUnits) sum += unit->BestRank;
        for (const auto& coach : myCoaches) sum += coach->Rank();
        return sum;
    }
};

}  // namespace vyr
