// Pieces of a skill, before the light that broke out of the board.
#pragma once
#include "lobby/gacha/show/GachaShowPieceResult.h"

namespace vyr {

class GachaShowSkillResult : public GachaShowPieceResult {
  protected:
    Part MarkOf(CommonItemIcon& icon) override;
    int32_t EffectOf(const RewardGoodFixed& good) override;
    bool IsCommon(const RewardGoodFixed& good) override;
};

}  // namespace vyr
