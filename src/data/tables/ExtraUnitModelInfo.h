// The models of figures that do not play: referees and others around the court.
#pragma once
#include "core/common/CommonBases.h"
#include "core/common/XmlDataExtension.h"

namespace vyr {

class ExtraUnitModelInfo : public CommonInfo {
  public:
    std::string FileName;  // of the model, and of its texture for each school

  protected:
    void SetData(const XElement& e) override { FileName = GetString(e, "FileName"); }
};

}  // namespace vyr
