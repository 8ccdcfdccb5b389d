// What pieces that are not needed can be turned into.
#pragma once
#include "core/common/CommonBases.h"
#include "data/enums/GameEnums.h"
#include "data/tables/RewardGood.h"

namespace vyr {

class PieceRecycleInfo : public CommonInfo {
  public:
    RewardGoodFixed Reward;
    GoodType RecycleType{};  // the kind of piece
    int16_t NeedPoint = 0;
    int32_t Priority = 0;  // the lowest is listed first

    static int32_t GetPoints(const RewardType& piece);  // of one, by its grade; 0: it can't be recycled

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
