// What units and coaches in the personal room say.
#pragma once
#include "core/common/CommonBases.h"
#include "core/common/XmlDataExtension.h"

namespace vyr {

class MyRoomOperatorTextInfo : public CommonInfo {
  public:
    std::string VoiceFile;

  protected:
    void SetData(const XElement& e) override { VoiceFile = GetString(e, "VoiceFile"); }
};

}  // namespace vyr
