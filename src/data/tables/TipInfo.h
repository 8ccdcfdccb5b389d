// The tips on the loading screen.
#pragma once
#include "core/common/CommonBases.h"
#include "core/common/XmlDataExtension.h"

namespace vyr {

class TipInfo : public CommonInfo {
  public:
    int32_t ImgId = 0;

  protected:
    void SetData(const XElement& e) override { ImgId = GetInt(e, "ImgId"); }
};

}  // namespace vyr
