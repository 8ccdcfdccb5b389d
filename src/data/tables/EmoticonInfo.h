// Emoticons that players show each other.
#pragma once
#include "core/common/CommonBases.h"

namespace vyr {

class EmoticonInfo : public CommonInfo {
  public:
    bool UseTranslation = false;  // a picture for each language
    bool IsFree = false;

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
