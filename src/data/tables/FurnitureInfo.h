// Furniture of the home screen's backdrop.
#pragma once
#include "core/common/CommonBases.h"

namespace vyr {

class FurnitureInfo : public CommonInfo {
  public:
    std::string FileName;
    int32_t TexId = 0;
    int32_t EffectId = 0;
    int32_t Width = 0;  // in cells
    int32_t Length = 0;

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
