// Curves that several screens move by: popups open along curve 1.
#pragma once
#include "core/common/AnimationCurve.h"
#include "core/common/CommonBases.h"
#include "core/common/XElement.h"

namespace vyr {

class AnimationCurveInfo : public CommonInfo {
  public:
    AnimationCurveInfo() = default;
    AnimationCurveInfo(int32_t classId, std::vector<AnimationCurve::Key> keys);

    std::vector<AnimationCurve::Key> KeyArray;

    AnimationCurve ToAnimationCurve() const { return AnimationCurve(KeyArray); }
    AnimationCurve ToAnimationCurve(float valueScale) const;              // squeezed so that it ends at 1
    XElement ToXElement(const XElement& parent, const char* name) const;  // a new element below the parent

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
