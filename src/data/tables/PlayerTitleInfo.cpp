/*
 * Reads the opening levels in document order, so a level's place in the list is its slot's index.
 */
#include "data/tables/PlayerTitleInfo.h"

#include "core/common/CommonDataTypeExtension.h"

namespace vyr {

PlayerTitleInfo::PlayerTitleInfo(const XElement& category) {
    for (XElement level : category.Element("PlayerTitle").Elements("TitleSlotOpenLevel")) {
        TitleSlotOpenLevel.push_back(CommonDataTypeExtension::ToInt(level.Value()));
    }
}

}  // namespace vyr
