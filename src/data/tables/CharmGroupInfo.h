// Charms that are shown together, and of which a unit may wear one.
#pragma once
#include "core/common/CommonBases.h"

namespace vyr {

class CharmGroupInfo : public CommonInfo {
  public:
    Array<int32_t> CharmClassIds;  // in the order in which they are shown

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
