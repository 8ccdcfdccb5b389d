// What a unit says when it is drawn or shown.
#pragma once
#include "core/common/CommonBases.h"
#include "core/common/XmlDataExtension.h"

namespace vyr {

class GachaTextInfo : public CommonInfo {
  public:
    int32_t TextId = 0;
    std::string VoiceFile;

  protected:
    void SetData(const XElement& e) override {
        TextId = GetInt(e, "TextId");
        VoiceFile = GetString(e, "VoiceFile");
    }
};

}  // namespace vyr
