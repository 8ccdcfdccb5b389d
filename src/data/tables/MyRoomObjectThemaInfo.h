// The themes of the things in the personal room: a row is its id and nothing else.
#pragma once
#include "core/common/CommonBases.h"

namespace vyr {

class MyRoomObjectThemaInfo : public CommonInfo {
  protected:
    void SetData(const XElement&) override {}
};

}  // namespace vyr
