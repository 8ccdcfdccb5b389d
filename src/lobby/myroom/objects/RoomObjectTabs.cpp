/*
 * Answers questions about the tree of tabs from one flat table that pairs each tab with its group.
 * Going up is a lookup by the first column, going down a scan of the second. All is not in the
 * first column, so it has no group and every climb through the table ends there.
 */
#include "lobby/myroom/objects/RoomObjectTabs.h"

#include <algorithm>

#include "client/rules/RoomRules.h"

namespace vyr {

using enum MyRoomObjectTabType;

// Each with its group, in the order in which they stand side by side.
static constexpr std::pair<MyRoomObjectTabType, MyRoomObjectTabType> GroupOfTab[] = {
    {BgAll, All},
    {RoomAll, All},
    {ObjectAll, All},
    {SpecialAll, All},
    {Wall, RoomAll},
    {Floor, RoomAll},
    {WallObjectAll, ObjectAll},
    {FurnitureAll, ObjectAll},
    {WallObjectS, WallObjectAll},
    {WallObjectM, WallObjectAll},
    {WallObjectL, WallObjectAll},
    {FurnitureS, FurnitureAll},
    {FurnitureM, FurnitureAll},
    {FurnitureL, FurnitureAll},
    {Carpet, FurnitureAll},
    {SpecialFurniture, SpecialAll},
    {BuffFurniture, SpecialAll},
};

static MyRoomObjectTabType GroupOf(MyRoomObjectTabType tab) {
    const auto* found = std::ranges::find(GroupOfTab, tab, [](const auto& pair) { return pair.first; });
    return found != std::end(GroupOfTab) ? found->second : None;
}

std::vector<MyRoomObjectTabType> RoomObjectTabs::Of(MyRoomObjectInfo::ObjectType type) {
    std::vector<Tab> tabs;
    // Starting at Carpet this gives Carpet, FurnitureAll, ObjectAll, All. If the type has no tab,
    // the loop never starts and the list is empty. It ends only as long as no group in the table
    // leads back to itself.
    for (Tab tab = RoomRules::MyRoomObjectTabTypeOf(type); tab != None; tab = GroupOf(tab))
        tabs.push_back(tab);
    return tabs;
}

bool RoomObjectTabs::IsIn(MyRoomObjectInfo::ObjectType type, Tab tab) {
    return std::ranges::count(Of(type), tab) > 0;
}

std::vector<MyRoomObjectTabType> RoomObjectTabs::RowOf(Tab tab) {
    // BgAll has no members, so without this line it would get the row of its group All.
    if (tab == None || tab == BgAll) return {tab};
    bool isGroup = std::ranges::any_of(GroupOfTab, [=](const auto& pair) { return pair.second == tab; });
    // A group opens its own row, while a tab without members stays in that of its group.
    // FurnitureAll and Carpet both give FurnitureAll, FurnitureS, FurnitureM, FurnitureL, Carpet.
    std::vector<Tab> row = {isGroup ? tab : GroupOf(tab)};
    for (const auto& [member, group] : GroupOfTab) {
        if (group == row[0]) row.push_back(member);
    }
    return row;
}

// From Carpet the row begins with FurnitureAll, so the way back is ObjectAll. From All it is None.
MyRoomObjectTabType RoomObjectTabs::BackOf(Tab tab) { return GroupOf(RowOf(tab)[0]); }

}  // namespace vyr
