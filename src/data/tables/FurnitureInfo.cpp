/*
 * Reads a furniture entry from its XML element: the file name, two ids and the size.
 */
#include "data/tables/FurnitureInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

void FurnitureInfo::SetData(const XElement& e) {
    FileName = GetString(e, "FileName");
    TexId = GetInt(e, "TexId");
    EffectId = GetInt(e, "EffectId");
    Width = GetInt(e, "Width");
    Length = GetInt(e, "Length");
}

}  // namespace vyr
