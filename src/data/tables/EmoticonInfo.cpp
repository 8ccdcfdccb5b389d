/*
 * Reads the two flags of an emoticon from its XML element.
 */
#include "data/tables/EmoticonInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

void EmoticonInfo::SetData(const XElement& e) {
    UseTranslation = GetBool(e, "UseTranslation");
    IsFree = GetBool(e, "IsFree");
}

}  // namespace vyr
