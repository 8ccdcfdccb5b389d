// The tabs of the furniture lists: a tree of kinds, with all furniture at its root.
#pragma once
#include <vector>

#include "data/enums/ListOrderTypes.h"
#include "data/tables/MyRoomObjectInfo.h"

namespace vyr {

struct RoomObjectTabs {
    using Tab = MyRoomObjectTabType;

    // Where things of that type are listed: their own tab, its groups, all. Empty: nowhere.
    static std::vector<Tab> Of(MyRoomObjectInfo::ObjectType type);
    static bool IsIn(MyRoomObjectInfo::ObjectType type, Tab tab);
    static std::vector<Tab> RowOf(Tab tab);  // what stands beside it, its group first
    static Tab BackOf(Tab tab);              // the group above that row; None: there is none
};

}  // namespace vyr
