// What this build of the program is: its version, its market and its servers.
#pragma once
#include "data/tables/NationInfo.h"
#include "data/tables/ServerInfo.h"

namespace vyr {

struct TargetInfo {
    NationInfo::NationType NationType{};
    ServerInfo::ServerType ServerType{};
    std::string Version;
    int32_t VersionCode = 0;

    explicit TargetInfo(const XElement& e);
    XElement ToXElement(const XElement& parent, const char* name) const;  // a new element below the parent
};

class BuildInfo {
  public:
    explicit BuildInfo(const XElement& build);

    TargetInfo Android;  // this one counts
    TargetInfo IOS;

    const std::string& Version() const { return Android.Version; }
    int32_t VersionCode() const { return Android.VersionCode; }
    ServerInfo::ServerType ServerType() const { return Android.ServerType; }
    NationInfo::NationType NationType() const { return Android.NationType; }

    void SetServerType(ServerInfo::ServerType type) { Android.ServerType = IOS.ServerType = type; }
    XElement ToXElement(const XElement& parent, const char* name) const;
};

}  // namespace vyr
