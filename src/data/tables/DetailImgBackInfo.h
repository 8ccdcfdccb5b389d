// Where the large picture of a unit or coach lies, and the faint one behind it.
#pragma once
#include "core/common/CommonBases.h"
#include "core/common/Vectors.h"
#include "core/common/XElement.h"

namespace vyr {

class DetailImgBackInfo : public CommonInfo {
  public:
    Vec2Int MainSize;
    Vec2Int MainOffset;
    Vec4 BackOffset;
    float Alpha = 0;  // of the one behind

    XElement ToXElement(const XElement& parent) const;  // a new element "UnitBack" below the parent

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
