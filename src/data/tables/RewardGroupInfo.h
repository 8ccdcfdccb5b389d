// Groups of goods with weights: one group is drawn, then one of its goods.
#pragma once
#include "core/common/CommonBases.h"
#include "data/tables/RewardGood.h"
#include "data/tables/WeightedPick.h"

namespace vyr {

class RewardGroupInfo : public CommonInfo {
  public:
    struct Group {
        int32_t Probability = 0;
        std::vector<RewardGood> Goods;
    };
    Array<Group> Groups;  // the heaviest first

    // The row's own good, or none: a good of the type None stands for nothing.
    const RewardGood* GetRandomGood() const;

  protected:
    void SetData(const XElement& e) override;

  private:
    WeightedPick _pick;
};

}  // namespace vyr
