// The files of all sounds.
#pragma once
#include "core/common/CommonBases.h"
#include "core/common/XmlDataExtension.h"

namespace vyr {

class SoundInfo : public CommonInfo {
  public:
    std::string FileName;

  protected:
    void SetData(const XElement& e) override { FileName = GetString(e, "FileName"); }
};

}  // namespace vyr
