// The pictures that the title screen shows for a time.
#pragma once
#include "core/common/CommonBases.h"
#include "core/common/XmlDataExtension.h"

namespace vyr {

class TitleImgScheduleInfo : public CommonInfo {
  public:
    float AnimationEndTime = 0;  // seconds before the title goes on
    bool IsShowVideo = false;

  protected:
    void SetData(const XElement& e) override {
        AnimationEndTime = GetFloat(e, "AnimationEndTime");
        IsShowVideo = GetBool(e, "IsShowVideo");
    }
};

}  // namespace vyr
