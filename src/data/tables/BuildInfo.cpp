/*
 * Reads a build description with one target for each platform, and writes it back under the same
 * element and attribute names that the constructors read.
 */
#include "data/tables/BuildInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

TargetInfo::TargetInfo(const XElement& e)
    : NationType(GetEnum<NationInfo::NationType>(e, "NationType")),
      ServerType(GetEnum<ServerInfo::ServerType>(e, "ServerType")),
      Version(GetString(e, "Version")),
      VersionCode(GetInt(e, "VersionCode")) {}

XElement TargetInfo::ToXElement(const XElement& parent, const char* name) const {
    XElement e = parent.AddElement(name);
    e.SetAttribute("Version", Version);
    e.SetAttribute("VersionCode", std::to_string(VersionCode));
    // Enums are written by name, not by number, so the output does not depend on the order of
    // their members.
    e.SetAttribute("ServerType", EnumName(ServerType));
    e.SetAttribute("NationType", EnumName(NationType));
    return e;
}

BuildInfo::BuildInfo(const XElement& build) : Android(build.Element("Android")), IOS(build.Element("IOS")) {}

XElement BuildInfo::ToXElement(const XElement& parent, const char* name) const {
    XElement e = parent.AddElement(name);
    // The returned element can be ignored, as AddElement has already put it below e.
    Android.ToXElement(e, "Android");
    IOS.ToXElement(e, "IOS");
    return e;
}

}  // namespace vyr
