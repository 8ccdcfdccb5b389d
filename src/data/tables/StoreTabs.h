// Which store a tab belongs to, and which packages it sells.
#pragma once
#include "data/enums/GameEnums.h"
#include "data/enums/ListOrderTypes.h"

namespace vyr {

class StoreTabs {
  public:
    static ModeStoreType GetStoreType(StoreTabType tab);           // None: the main store
    static PackageGroup PackagesOf(StoreTabType tab);              // None: the tab sells other goods
    static StoreTabType GetPackageTabType(PackageGroup packages);  // None: no store sells them
};

}  // namespace vyr
