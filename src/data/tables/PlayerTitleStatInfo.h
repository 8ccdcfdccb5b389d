// What a finished title quest adds to the stats of a player's units. A row bears the quest's class id.
#pragma once
#include "core/common/CommonBases.h"
#include "data/enums/GameEnums.h"

namespace vyr {

ENUM(PlayerTitleStatType, int32_t, None, General, Collection, Growth, Content, Competition, Event)

class PlayerTitleStatInfo : public CommonInfo {
  public:
    int32_t ImgId = 0;
    PlayerTitleStatType Type{};
    vyr::StatType StatType{};
    float StatAdd = 0;

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
