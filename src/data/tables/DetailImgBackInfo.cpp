/*
 * Reads how a detail picture and the one behind it are placed, and writes the same values back as
 * an element.
 */
#include "data/tables/DetailImgBackInfo.h"

#include "core/common/Numbers.h"
#include "core/common/XmlDataExtension.h"

namespace vyr {

void DetailImgBackInfo::SetData(const XElement& e) {
    MainSize = GetVector2Int(e, "MainSize");
    MainOffset = GetVector2Int(e, "MainOffset");
    BackOffset = GetVector4(e, "BackOffset");
    Alpha = GetFloat(e, "Alpha");
}

// The attribute names must match those in SetData, or a written value is lost on reading. ClassId
// comes from the base class and has to be written too.
XElement DetailImgBackInfo::ToXElement(const XElement& parent) const {
    XElement e = parent.AddElement("UnitBack");
    e.SetAttribute("ClassId", std::to_string(ClassId));
    SetAttributeVector2(e, "MainSize", MainSize);
    SetAttributeVector2(e, "MainOffset", MainOffset);
    SetAttributeVector4(e, "BackOffset", BackOffset);
    e.SetAttribute("Alpha", ToText(Alpha));
    return e;
}

}  // namespace vyr
