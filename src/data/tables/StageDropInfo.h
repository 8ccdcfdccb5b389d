// What may drop in each stage.
#pragma once
#include "data/tables/RewardGood.h"

namespace vyr {

class StageDropInfo {
  public:
    struct DropGroup {
        int32_t GroupId;
        float ProbabilityPer;  // in percent; the lowest of its goods
        std::vector<RewardGoodFixed> Goods;
    };

    explicit StageDropInfo(const XElement& category);

    Dict<int32_t, std::vector<DropGroup>> DropDatas;  // by stage
};

}  // namespace vyr
