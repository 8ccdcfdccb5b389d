// The camera of results. They are as wide as six players beside each other: on a narrower screen everything
// becomes smaller.
#pragma once
#include "ui/InterfaceCamera.h"

namespace vyr {
using namespace engine;

class ResultCamera : public InterfaceCamera {
  public:
    ResultCamera();
};

}  // namespace vyr
