/*
 * Gathers the furniture the player owns together with the base pieces, filters it by theme and
 * tab, and shows it with counts and room limits. SetDetail keeps the room and callbacks, ShowGoods
 * rebuilds _showInvenDataList from OwnedObjects, and the cards read that list by index. Selling
 * calls back while the popup stays open, whereas placing notes the id, closes, and calls back from
 * AfterCloseDetail.
 */
#include "lobby/myroom/objects/PopupMyRoomObjectInventory.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/RoomRules.h"
#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/MyRoomInstances.h"
#include "engine/widgets/Label.h"
#include "lobby/myroom/objects/PopupMyRoomObjectInventoryObj.h"
#include "ui/pieces/RowList.h"

COMPONENT(vyr::PopupMyRoomObjectInventory)

namespace vyr {

using RoomObjectType = MyRoomObjectInfo::ObjectType;

void PopupMyRoomObjectInventory::InitDetail() {
    using enum MyRoomObjectOrderType;
    InitList({Id, BeautyPoint, LatestBuyDate});
    goodsList->dragPanel->Init<PopupMyRoomObjectInventoryObj>(
        [this](int, PopupMyRoomObjectInventoryObj& card) {
            card.Init(Bound(this, &PopupMyRoomObjectInventory::SellAction),
                      Bound(this, &PopupMyRoomObjectInventory::InstallAction));
        },
        [this](int index, PopupMyRoomObjectInventoryObj& card) {
            card.Set(_showInvenDataList[size_t(index)]);
        });
}

void PopupMyRoomObjectInventory::SetDetail(const Values& values) {
    _values = values;
    _installedClassId = 0;
    OpenAt(values.tab, values.isClearFilter);
}

// ---- what the player has ----

static int32_t CountPlaced(RoomObjectType type) {
    // Counts over all the rooms, not just the one this popup was opened for; objects whose class
    // is not in the table don't count.
    auto count = std::ranges::count_if(MyPlayer()->MyRoomObjectList, [type](const auto& entry) {
        const MyRoomObjectInfo* info = InfoManager::MyRoomObjectInfos().Find(entry.second->ClassId);
        return info && info->Type == type;
    });
    return int32_t(count);
}

// Each room has its own floor and walls; where others are placed, they lie in storage.
std::vector<PopupMyRoomObjectInventory::InvenData> PopupMyRoomObjectInventory::BaseObjects() const {
    const MyRoomInfo& rooms = InfoManager::MyRoomInfo();
    int32_t background = MyPlayer()->MyRoomProperty ? MyPlayer()->MyRoomProperty->BackGround : 0;
    // The base background counts as stored only while a different one is in use. With none
    // recorded, or the base one itself, its stored count is 0.
    bool hasOther = background != 0 && background != rooms.BaseBackgroundClassId;
    auto find = [](int32_t classId) { return InfoManager::MyRoomObjectInfos().Find(classId); };
    std::vector<InvenData> all = {{find(rooms.BaseBackgroundClassId), 1, hasOther, 1}};
    // A room id that is not in the table leaves only the background in the list.
    if (const MyRoomInfo::RoomData* room = rooms.RoomDatas.Find(_values.roomId)) {
        auto hasWall = [](const auto& entry) {
            return RoomPlaces::HasLeftWall(entry.second) || RoomPlaces::HasRightWall(entry.second);
        };
        auto walls = std::ranges::count_if(rooms.RoomDatas, hasWall);
        // Each wall placed frees one base wall. With 5 rooms that have walls and 2 walls placed,
        // the card shows 2 stored of 5.
        all.push_back({find(room->BaseWallClassId), 1, CountPlaced(RoomObjectType::Wall), int32_t(walls)});
        all.push_back({find(room->BaseFloorClassId), 1, CountPlaced(RoomObjectType::Floor),
                       int32_t(rooms.RoomDatas.Count())});
    }
    // Pieces missing from the table are dropped here, so the sorting, filtering and cards can
    // dereference Info freely.
    std::erase_if(all, [](const InvenData& one) { return !one.Info; });
    return all;
}

std::vector<PopupMyRoomObjectInventory::InvenData> PopupMyRoomObjectInventory::OwnedObjects() const {
    std::vector<InvenData> all = BaseObjects();
    // Marks where the base pieces end. The inventory is keyed by class, so a new entry can only
    // repeat one of these, and only they need to be searched.
    size_t bases = all.size();
    for (const auto& [classId, item] : MyPlayer()->MyRoomInventoryList) {
        const MyRoomObjectInfo* info = InfoManager::MyRoomObjectInfos().Find(classId);
        int32_t count = MyPlayer()->GetRoomObjectCount(classId);
        // The theme filter applies to these entries only; the base pieces are already in the list
        // and stay whatever the theme.
        if (!info || count == 0 || !IsOfTheme(*info)) continue;
        bool isBase = std::ranges::count(all.begin(), all.begin() + ptrdiff_t(bases), info,
                                         [](const InvenData& one) { return one.Info; }) > 0;
        // A base piece that also has an inventory entry keeps the counts worked out in BaseObjects
        // and is not listed twice.
        if (!isBase) all.push_back({info, item->Level, item->StackCount, count, item->LatestBuyDate});
    }
    return all;
}

// ---- what it shows ----

void PopupMyRoomObjectInventory::ShowGoods(bool isResetPos) {
    _showInvenDataList = OwnedObjects();
    std::erase_if(_showInvenDataList, [this](const InvenData& one) {
        return !RoomObjectTabs::IsIn(one.Info->Type, CurrentTabType());
    });
    // The order chosen here survives within both halves of the stable sort below, where false,
    // meaning some in storage, sorts before true.
    switch (OrderType()) {
        case MyRoomObjectOrderType::BeautyPoint:
            Sort(_showInvenDataList, [](const InvenData& one) { return one.Info->BeautyPoint; });
            break;
        case MyRoomObjectOrderType::LatestBuyDate: Sort(_showInvenDataList, &InvenData::LatestBuyDate); break;
        default: Sort(_showInvenDataList, [](const InvenData& one) { return one.Info->ClassId; });
    }
    // What can be placed comes first.
    std::ranges::stable_sort(_showInvenDataList, {},
                             [](const InvenData& one) { return one.StackCount == 0; });
    goodsList->SetCount(int(_showInvenDataList.size()), isResetPos);
    // The first tab of a row stands for its group, so the row must not be empty. Wall objects and
    // furniture then share the title of ObjectAll.
    Tab group = RoomObjectTabs::RowOf(CurrentTabType())[0];
    bool isFurniture = group == Tab::WallObjectAll || group == Tab::FurnitureAll;
    titleLabel->SetText(GameTexts::GetMyHomeObjectBuyTabName(isFurniture ? Tab::ObjectAll : group));
    ShowLimit();
}

void PopupMyRoomObjectInventory::ShowLimit() {
    constexpr int32_t FewestTold = 2;
    int32_t limit = LimitOf(CurrentTabType());
    // A limit of 0 or 1 is not worth a counter, so it appears from 2 upwards.
    limitCountObj->SetActive(limit >= FewestTold);
    limitCountLabel->SetText(FormatText("{0}/{1}", CountInRoom(CurrentTabType()), limit));
}

int32_t PopupMyRoomObjectInventory::LimitOf(Tab tab) const {
    constexpr int32_t Unlimited = 999;
    const MyRoomInfo::RoomData* room = InfoManager::MyRoomInfo().RoomDatas.Find(_values.roomId);
    RoomObjectType type = RoomRules::MyRoomObjectTypeOf(tab);
    // An unknown room, or a tab that stands for no single type, has no limit to tell and gives 0.
    int32_t limit = room && type != RoomObjectType::None ? room->GetInstallLimitCount(type) : 0;
    // Values from 999 up count as no limit: 30 stays 30, while 999 becomes 0 and hides the
    // counter.
    return limit < Unlimited ? limit : 0;
}

int32_t PopupMyRoomObjectInventory::CountInRoom(Tab tab) const {
    return MyPlayer()->GetRoomObjectTypeCount(_values.roomId, RoomRules::MyRoomObjectTypeOf(tab));
}

// ---- tabs ----

std::vector<MyRoomObjectTabType> PopupMyRoomObjectInventory::TabsFor(Tab tab) const {
    if (tab == Tab::All) return {};
    std::vector<Tab> tabs = RoomObjectTabs::RowOf(tab);
    std::erase_if(tabs, [](Tab other) {
        RoomObjectType type = RoomRules::MyRoomObjectTypeOf(other);
        // Tabs without a single type always stay; the others go when their type isn't usable.
        return type != RoomObjectType::None && !RoomRules::MyRoom::IsUsable(type);
    });
    return tabs;
}

// The room's panel has a button for each of the other groups.
MyRoomObjectTabType PopupMyRoomObjectInventory::BackTab() const {
    // Tabs directly under ObjectAll lead back to it, as does All; from anywhere else there is no
    // way back.
    bool isInGroup = RoomObjectTabs::BackOf(CurrentTabType()) == Tab::ObjectAll;
    return isInGroup || CurrentTabType() == Tab::All ? Tab::ObjectAll : Tab::None;
}

std::string PopupMyRoomObjectInventory::NameOf(Tab tab) const {
    std::string name = PopupMyRoomObjectList::NameOf(tab);
    int32_t limit = LimitOf(tab);
    // Adds the count only where there is a limit, as in a name followed by (3/10). Floor, wall and
    // background tabs keep the plain name even with one.
    if (limit == 0 || tab == Tab::Floor || tab == Tab::Wall || tab == Tab::BgAll) return name;
    return FormatText("{0} ({1}/{2})", name, CountInRoom(tab), limit);
}

// ---- selling and placing ----

void PopupMyRoomObjectInventory::SellAction(int32_t objectClassId) {
    // The popup stays open, so the caller has to refresh it once the sale is done.
    if (_values.sell) _values.sell(objectClassId);
}

void PopupMyRoomObjectInventory::InstallAction(int32_t objectClassId) {
    _installedClassId = objectClassId;
    Close();
}

void PopupMyRoomObjectInventory::AfterCloseDetail() {
    // Cleared before the call, so a later close without a choice places nothing. The copied
    // callback survives a reopening that replaces _values.
    int32_t chosen = std::exchange(_installedClassId, 0);
    if (auto install = _values.install; chosen != 0 && install) install(chosen);
}

}  // namespace vyr
