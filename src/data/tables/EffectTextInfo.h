// Where in an effect its localised text is shown. The class id is the effect's.
#pragma once
#include "core/common/CommonBases.h"
#include "core/common/XmlDataExtension.h"

namespace vyr {

class EffectTextInfo : public CommonInfo {
  public:
    std::string TargetPath;

  protected:
    void SetData(const XElement& e) override { TargetPath = GetString(e, "TargetPath"); }
};

}  // namespace vyr
