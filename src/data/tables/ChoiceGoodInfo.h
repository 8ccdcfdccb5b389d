// Goods of which the player picks one.
#pragma once
#include "core/common/CommonBases.h"
#include "data/enums/GameEnums.h"
#include "data/tables/RewardGood.h"

namespace vyr {

class ChoiceGoodInfo : public CommonInfo {
  public:
    std::vector<RewardGoodFixed> Goods;
    int32_t IconId = 0;
    vyr::GachaType GachaType{};  // the choice is presented like such a draw

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
