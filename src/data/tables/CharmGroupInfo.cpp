/*
 * Reads a charm group row, which is one list of ids.
 */
#include "data/tables/CharmGroupInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

void CharmGroupInfo::SetData(const XElement& e) { CharmClassIds = GetIntArray(e, "CharmClassIds"); }

}  // namespace vyr
