// The packages that a way into the package store may open on.
#pragma once
#include "core/common/CommonBases.h"
#include "core/common/XmlDataExtension.h"

namespace vyr {

class PackageQuickMoveInfo : public CommonInfo {
  public:
    Array<int32_t> PackageIds;

  protected:
    void SetData(const XElement& e) override { PackageIds = GetIntArray(e, "PackageIds"); }
};

}  // namespace vyr
