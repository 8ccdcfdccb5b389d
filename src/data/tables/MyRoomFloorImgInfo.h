// The floors of the personal room.
#pragma once
#include "core/common/CommonBases.h"
#include "core/common/XmlDataExtension.h"

namespace vyr {

class MyRoomFloorImgInfo : public CommonInfo {
  public:
    int32_t TileCount = 0;  // along the floor; the picture differs for odd and even ones

  protected:
    void SetData(const XElement& e) override { TileCount = GetInt(e, "TileCount"); }
};

}  // namespace vyr
