// Pieces of gear, one after the other, out of the box.
#pragma once
#include "lobby/gacha/show/GachaShowPieceResult.h"

namespace vyr {

class GachaBackdrop;
class ScreenFill;

class GachaShowEquipmentResult : public GachaShowPieceResult {
  public:
    Child<GachaBackdrop> NAMED(bgTexture);
    Child<ScreenFill> NAMED(blindSprite);

  protected:
    void ShowDetail(const RewardGoodFixed& good) override;
    Routine CoFirstShowDetail() override;
    Part MarkOf(CommonItemIcon& icon) override;
    int32_t EffectOf(const RewardGoodFixed& good) override;
    void ShowLight(const RewardGoodFixed& good) override;
    bool IsCommon(const RewardGoodFixed& good) override;
};

}  // namespace vyr
