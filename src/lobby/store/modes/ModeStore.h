// What the store of each mode sells, and for which money.
#pragma once
#include <string>
#include <vector>

#include "data/enums/GameEnums.h"
#include "data/enums/HelpType.h"
#include "data/enums/ListOrderTypes.h"

namespace vyr {

struct ModeStore {
    std::string SubText;  // below its name
    HelpType Help{};
    std::string Ground;               // the picture behind its money
    std::vector<StoreTabType> Tabs;   // those without goods don't show
    std::vector<PropertyType> Money;  // an event has gold of its own

    vyr::PackageGroup PackageGroup() const;  // None: it has no packages
    static ModeStore Of(ModeStoreType type);
};

}  // namespace vyr
