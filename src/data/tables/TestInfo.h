// Switches for developers.
#pragma once
#include "core/common/XmlDataExtension.h"

namespace vyr {

// Takes a developer switch from the TestData element once, when it is built.
class TestInfo {
  public:
    explicit TestInfo(const XElement& category)
        : IsUseTimelineText(GetBool(category.Element("TestData"), "IsUseTimelineText")) {}

    bool IsUseTimelineText;
};

}  // namespace vyr
