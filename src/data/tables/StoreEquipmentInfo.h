// A pool of equipment, out of which a random equipment is drawn.
#pragma once
#include "core/common/CommonBases.h"

namespace vyr {

class StoreEquipmentInfo : public CommonInfo {
  public:
    Array<int32_t> SchoolIds;
    Array<int32_t> EquipmentIds;

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
