// The order of the banners on the home screen.
#pragma once
#include "core/common/CommonBases.h"
#include "core/common/XmlDataExtension.h"

namespace vyr {

class LobbyBannerInfo : public CommonInfo {
  public:
    int32_t Priority = 0;  // the highest comes first

  protected:
    void SetData(const XElement& e) override { Priority = GetInt(e, "Priority"); }
};

}  // namespace vyr
