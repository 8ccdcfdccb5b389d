/*
 * Gathers the furniture of one room that is of a chosen kind and not in use, and asks the room to
 * remove it. The kinds form two groups, each with its own buttons: button 0 stands for the whole
 * group, button i for Types[i - 1]. InitDetail fixes the kinds, and SetDetail builds the buttons
 * with none chosen. Storing may first need a refresh of the player's data, and the pieces are
 * picked only after it.
 */
#include "lobby/myroom/objects/PopupMyRoomObjectStoreAll.h"

#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/RoomRules.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/MyRoomInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/Bound.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Sprite.h"
#include "lobby/myroom/LobbyMyRoom.h"
#include "lobby/myroom/MyRoomWorld.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::PopupMyRoomObjectStoreAll)
COMPONENT(vyr::PopupMyRoomObjectStoreAllTypeBtn)

namespace vyr {

void PopupMyRoomObjectStoreAllTypeBtn::SetOn(bool isOn) {
    // The selected state of the button is the only record of the choice; IsSelected and SelectType
    // of the popup read it back.
    SetSelected(isOn);
    checkSprite->SetName(isOn ? "kit/check:on" : "kit/check");
}

void PopupMyRoomObjectStoreAll::InitDetail() {
    using enum MyRoomObjectInfo::ObjectType;
    _walls.Types = {Wall, WallObjectS, WallObjectM, WallObjectL};
    _floors.Types = {Floor, Carpet, FurnitureS, FurnitureM, FurnitureL, SpecialFurniture, BuffFurniture};
    // Done before any button exists, because a button finds its kind by position and a later
    // removal would shift them.
    for (Group* group : {&_walls, &_floors})
        std::erase_if(group->Types, [](ObjectType type) { return !RoomRules::MyRoom::IsUsable(type); });
}

void PopupMyRoomObjectStoreAll::SetDetail(const Values& values) {
    _values = values;
    ShowTypes(_walls, *wallTypeBtnPattern);
    ShowTypes(_floors, *floorTypeBtnPattern);
}

void PopupMyRoomObjectStoreAll::CloseDetail() {
    if (auto closed = _values.closed) closed();
}

// ---- kinds ----

void PopupMyRoomObjectStoreAll::ShowTypes(Group& group, const TypeBtn& pattern) {
    group.Btns.Show(pattern, int(group.Types.size()) + 1, [&](int i, TypeBtn& btn) {
        // The handler keeps a reference to the group, which works because both groups are members
        // of the popup.
        btn.Init(i, [this, &group](int index) { SelectType(group, index); });
        btn.Set(TextOf(group, i));
        btn.SetOn(false);
    });
}

// With how many there are; where not many are allowed, with the limit.
std::string PopupMyRoomObjectStoreAll::TextOf(const Group& group, int index) const {
    constexpr int32_t MostTold = 98;
    if (index == 0) {
        // The groups are told apart by address, so a copy of _walls would get the text for floors.
        LanguageKey key = &group == &_walls ? LanguageKey::WallAll : LanguageKey::FloorAll;
        return LanguageManager::GetText(key) + "/" + LanguageManager::GetText(LanguageKey::FilterAll);
    }
    ObjectType type = group.Types[size_t(index - 1)];
    const MyRoomInfo::RoomData* room = InfoManager::MyRoomInfo().RoomDatas.Find(_values.roomId);
    int32_t limit = room ? room->GetInstallLimitCount(type) : 0;
    int32_t count = MyPlayer()->GetRoomObjectTypeCount(_values.roomId, type);
    // With 3 placed and a limit of 5 the button reads (3/5). With a limit of 99, or for the two
    // kinds named here, it reads (3), and the format leaves the limit unused.
    bool isPlain =
        type == ObjectType::SpecialFurniture || type == ObjectType::BuffFurniture || limit > MostTold;
    return FormatText(isPlain ? "{0} ({1})" : "{0} ({1}/{2})", GameTexts::GetMyRoomObjectTypeName(type),
                      count, limit);
}

void PopupMyRoomObjectStoreAll::SelectType(Group& group, int index) {
    // The clicked button gives the new state, and button 0 passes it on to the whole group. With
    // two kinds and the first one on, a click on the second turns it on and button 0 with it;
    // another click turns both off again.
    bool isOn = !group.Btns[index].IsSelected(), isAll = true;
    for (int i = 1; i < group.Btns.Count(); i++) {
        if (index == 0 || index == i) group.Btns[i].SetOn(isOn);
        // Read after the switch above, so that it counts the new state.
        isAll &= group.Btns[i].IsSelected();
    }
    group.Btns[0].SetOn(isAll);
}

bool PopupMyRoomObjectStoreAll::IsSelected(ObjectType type) const {
    for (const Group* group : {&_walls, &_floors}) {
        auto place = std::ranges::find(group->Types, type);
        // One is added to step over button 0.
        if (place != group->Types.end())
            return group->Btns[int(place - group->Types.begin()) + 1].IsSelected();
    }
    // A kind in neither group, or one taken out in InitDetail, counts as not chosen, so its
    // furniture stays in the room.
    return false;
}

// ---- storing ----

std::vector<uint64_t> PopupMyRoomObjectStoreAll::RemovableObjects() const {
    const ClientPlayerInstance& player = *MyPlayer();
    std::vector<uint64_t> seqs;
    for (const auto& [seq, object] : player.MyRoomObjectList) {
        const MyRoomObjectInfo* info = InfoManager::MyRoomObjectInfos().Find(object->ClassId);
        const auto* item = player.MyRoomInventoryList.Find(object->ClassId);
        // A piece is held back by its own saved count, or by a level-up in progress. The level-up
        // is noted on the inventory entry of the kind, so it holds back all pieces of that kind.
        bool isInUse = object->SaveCount > 0 || (item && (*item)->IsPlayingLevelUp());
        if (info && object->RoomId == _values.roomId && !isInUse && IsSelected(info->Type))
            seqs.push_back(seq);
    }
    return seqs;
}

// Where goods have been made since, the furniture is in use: the server would refuse to store it.
void PopupMyRoomObjectStoreAll::ClickStoreAllBtn() {
    if (!MyPlayer()->IsRefreshMyRoomObjectSaveCount()) return StoreAll();
    // The result of the refresh is ignored: StoreAll runs either way and goes by the counts known
    // at that moment.
    MyPlayer()->RefreshMyRoomUpdateObjects(Bound(this, [this](bool) { StoreAll(); }), false);
}

void PopupMyRoomObjectStoreAll::StoreAll() {
    std::vector<uint64_t> seqs = RemovableObjects();
    LobbyMyRoom* room = MyRoomWorld::Room();
    // Nothing to store and no room present give the same message, and the popup stays open for
    // another choice.
    if (seqs.empty() || !room) return FrontUiManager::ShowToast(LanguageKey::MyRoomObjectStoreAllNoObject);
    // Closing is handed over as the callback, so the popup is not closed directly by the click.
    room->MyRoomObjectRemove(std::move(seqs), Bound(this, &PopupMyRoomObjectStoreAll::Close));
}

}  // namespace vyr
