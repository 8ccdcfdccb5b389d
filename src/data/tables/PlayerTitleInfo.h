// At which player level each slot for a title opens.
#pragma once
#include "core/common/XmlDataExtension.h"

namespace vyr {

class PlayerTitleInfo {
  public:
    static inline bool UsePlayerTitle = true;  // whether the player has this content

    explicit PlayerTitleInfo(const XElement& category);

    std::vector<int32_t> TitleSlotOpenLevel;
};

}  // namespace vyr
