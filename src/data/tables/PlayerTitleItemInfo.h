// Decorations of a player's profile and chat.
#pragma once
#include "core/common/CommonBases.h"

namespace vyr {

class PlayerTitleItemInfo : public CommonInfo {
  public:
    CLASS_ENUM(ItemType, int32_t, None, Outline, ChatBox)
    CLASS_ENUM(ExpireType, int32_t, None, Permanent, RealTimeSeason)

    ItemType Type{};
    ExpireType Expire{};
    int32_t ImgId = 0;

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
