// Where the program reads its data from.
#pragma once
#include "core/common/XmlDataExtension.h"
#include "data/enums/UseResourceType.h"

namespace vyr {

class GlobalInfo {
  public:
    explicit GlobalInfo(const XElement& e)
        : LocalResourcePath(GetString(e, "LocalResourcePath")),
          UseResourceType(GetEnum<vyr::UseResourceType>(e, "UseResourceType")) {}

    std::string LocalResourcePath;
    vyr::UseResourceType UseResourceType;  // counts from the next load of the tables on
    bool IsUseLocalWeb = false;            // a developer's choice: the web service on this machine

    void SetUseResourceType(vyr::UseResourceType type) { UseResourceType = type; }
};

}  // namespace vyr
