// How the panel shows an object, and what it offers. What the buttons do stands in
// LobbyMyRoomUiInstallActions.cpp.
#include "lobby/myroom/screen/LobbyMyRoomUiInstall.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/RoomRules.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/MyRoomInstances.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/Timeline.h"
#include "lobby/myroom/LobbyMyRoom.h"
#include "lobby/myroom/RoomObjectNormal.h"
#include "lobby/myroom/RoomSpace.h"
#include "lobby/myroom/objects/RoomObjectTexts.h"
#include "lobby/myroom/screen/LobbyMyRoomUi.h"
#include "lobby/myroom/screen/LobbyMyRoomUiRoomTabs.h"
#include "ui/ResourceManager.h"
#include "ui/timeline/UiTimelineDirector.h"

COMPONENT(vyr::LobbyMyRoomUiInstall)

namespace vyr {

using TextType = LanguageManager::LanguageType;

// The tabs report a chosen room to EnterRoom, so a change of room reaches the temp object and the
// buttons by that one way.
void LobbyMyRoomUiInstall::Init(LobbyMyRoomUi& manager) {
    _manager = &manager;
    _showTimeline =
        UiTimelineDirector::MakeCustomDirector(UiTimelineInfo::CustomType::MyRoomUiInstall, GetObject());
    roomTabs->Init(Bound(this, &LobbyMyRoomUiInstall::EnterRoom));
}

LobbyMyRoom& LobbyMyRoomUiInstall::Room() const { return _manager->MyRoomObj(); }

const MyRoomInfo::RoomData& LobbyMyRoomUiInstall::FocusedRoom() const {
    return InfoManager::MyRoomInfo().RoomDatas.At(Room().CameraFocusRoomId());
}

// Opens the panel for one object and is also how it moves on to the next. An unknown class, or an
// Info or Move whose seq isn't found in the room, leads to the normal panel instead. Buy and
// Install have no standing object to look for, and their callers pass 0 as seq.
void LobbyMyRoomUiInstall::Show(uint64_t seq, int32_t classId, ShowType type) {
    _info = InfoManager::MyRoomObjectInfos().Find(classId);
    bool isPlaced = type == ShowType::Info || type == ShowType::Move;
    if (!_info || (isPlaced && !Room().GetObject(seq))) return _manager->ShowNormal();
    _seq = seq;
    _classId = classId;
    _currentShowType = type;
    On();
    if (_showTimeline) _showTimeline->Play();
    // This comes before the buttons are filled in, because RefreshBtn reads the focused room and
    // the temp object, and both are set up here.
    PrepareRoom();

    roomTabs->SetActive(type != ShowType::Info);
    showObjectBtn->SetActive(type != ShowType::Info);
    std::vector<BtnType> types = GetBtnTypes();
    _btns.Show(*btnPattern, int(types.size()), [&](int i, LobbyMyRoomUiInstallBtn& btn) {
        // Init writes the plain caption and takes the lock off, so RefreshBtn has to run after
        // this loop to add the counts and the real locks.
        btn.Init(types[size_t(i)], Bound(this, &LobbyMyRoomUiInstall::ClickBtn));
    });
    // The number of buttons differs from one show type to another, so the grid is arranged anew
    // each time.
    LayOutAgain(*btnGrid);
    ResourceManager::SetMyRoomObjectIconTexture(*objectTexture, _info->ImgId);
    RefreshName();
    TimerRefresh();
    RefreshBtn();
    SetShowAll(Room().IsShowAllObject());
}

void LobbyMyRoomUiInstall::TimerRefresh() {
    RefreshText();
    roomTabs->Refresh(Room().CameraFocusRoomId());
}

// ---- the room ----

void LobbyMyRoomUiInstall::PrepareRoom() {
    LobbyMyRoom& room = Room();
    if (_currentShowType == ShowType::Info) {
        // Focus 0 means that no single room has it. Info needs neither a temp object nor the
        // Install state, so it colours the tapped object and leaves.
        room.SetCameraFocusByRoom(0, 0);
        room.SetStateType(RoomManager::ShowStateType::Normal);
        return room.GetObject(_seq)->SetColor({0, 1, 0, 1});
    }
    // Buying starts in the room now in view, whichever had the focus before. Move and Install keep
    // the focus they find and take the room in view only when there is none, as after Info.
    // FocusedRoom looks its data up by this id.
    if (_currentShowType == ShowType::Buy || room.CameraFocusRoomId() == 0)
        room.SetCameraFocusByRoom(room.GetRoomIdFromCurrentCamera(), 0);
    if (_currentShowType == ShowType::Move) {
        const MyRoomObjectInstance& record = *room.GetObject(_seq)->Obj();
        // The object may stand in another room than the one just focused, and the move has to
        // start from its own.
        if (room.CameraFocusRoomId() != record.RoomId) room.SetCameraFocusByRoom(record.RoomId, 0.25f);
        // A move hands over the whole record, not just the class. RefreshBtnText later reads the
        // record from the temp object to see which room the piece comes from.
        room.ShowInstallTempObject(record);
    } else {
        room.ShowInstallTempObject(_classId);
    }
    StartPlacing();
}

// What is moved is hidden at its old place.
void LobbyMyRoomUiInstall::StartPlacing() {
    LobbyMyRoom& room = Room();
    room.SetStateType(RoomManager::ShowStateType::Install);
    // Buy and Install have no old place to hide, so for them the state is all there is to set.
    // EnterRoom runs this again after each change of room.
    if (_currentShowType != ShowType::Move) return;
    if (RoomObjectNormal* object = room.GetObject(_seq))
        object->SetShowType(RoomObjectNormal::ShowType::Except);
    room.RefreshInstallTempObject();
}

// Takes the temp object along to another room. Limits, walls and open state belong to the focused
// room, so the focus changes first and the buttons are worked out again at the end.
void LobbyMyRoomUiInstall::EnterRoom(uint8_t roomId) {
    LobbyMyRoom& room = Room();
    if (roomId == room.CameraFocusRoomId()) return;
    room.SetCameraFocusByRoom(roomId, 0);
    // A wall or floor covers the room as a whole and needs no starting place. Other pieces are put
    // up afresh in the new room.
    if (!RoomPlaces::IsSurface(_info->Type)) room.ShowInitInstallTempObject();
    StartPlacing();
    roomTabs->Refresh(roomId);
    RefreshBtn();
    SetShowAll(room.IsShowAllObject());
}

// Tapping a space of another room works like pressing that room's tab. The open states are brought
// up to date first, so that the tab is drawn from current ones when it is pressed. In Info the
// tabs are hidden and the tap does nothing.
void LobbyMyRoomUiInstall::ClickMyRoomSpace(RoomSpace& space) {
    if (_currentShowType == ShowType::Info || space.RoomId() == Room().CameraFocusRoomId()) return;
    MyPlayer()->RefreshMyRoomOpenState();
    roomTabs->Refresh(Room().CameraFocusRoomId());
    roomTabs->Press(space.RoomId());
}

void LobbyMyRoomUiInstall::ClickShowTypeBtn() {
    bool isShow = !Room().IsShowAllObject();
    Room().SetShowAllObject(isShow, true);
    SetShowAll(isShow);
}

// Only the icon changes here. The room itself holds the setting, which is why Show and EnterRoom
// read it back from there.
void LobbyMyRoomUiInstall::SetShowAll(bool isShow) {
    showObjectBtnSprite->SetName(isShow ? "icon_all" : "icon_area");
}

// ---- what it says ----

const MyRoomInvenInstance* LobbyMyRoomUiInstall::Item() const {
    const auto* item = MyPlayer()->MyRoomInventoryList.Find(_classId);
    return item ? item->get() : nullptr;
}

// What has no storage record yet, such as a piece tried on before its first purchase, counts as
// level 1.
int32_t LobbyMyRoomUiInstall::Level() const { return Item() ? Item()->Level : 1; }

void LobbyMyRoomUiInstall::RefreshName() {
    std::string name = LanguageManager::GetTypeText(TextType::MyRoomObjectName, _classId);
    // A kind with a single level shows its bare name. Another one at level 3 gets " Lv.3" after
    // it.
    if (_info->MaxLevel != 1) name += FormatText(" Lv.{0}", Level());
    nameLabel->SetText(name);
}

// Info tells about the reward, Install how many are left in the storage, and Buy and Move clear
// the line. With a StackCount of 2 and 5 from GetRoomObjectCount, Install ends in "2/5".
void LobbyMyRoomUiInstall::RefreshText() {
    std::string text;
    const RoomObjectNormal* object = Room().GetObject(_seq);
    if (_currentShowType == ShowType::Info && object && object->Obj()) text = RewardText(*object->Obj());
    if (_currentShowType == ShowType::Install)
        text = FormatText("{0}: {1}/{2}", LanguageManager::GetText(LanguageKey::HaveCount),
                          Item() ? Item()->StackCount : 0, MyPlayer()->GetRoomObjectCount(_classId));
    textLabel->SetText(text);
}

// What somebody makes there, and when there is more of it.
std::string LobbyMyRoomUiInstall::RewardText(const MyRoomObjectInstance& object) const {
    const auto& reward = _info->CoolTimeReward;
    // The text stays empty unless there is a storage record, a reward with something in it,
    // somebody at work there (OperatorId isn't 0) and the reward hasn't stopped.
    if (!Item() || !reward || reward->Rewards.empty() || object.OperatorId == 0 ||
        RoomRules::IsCoolTimeRewardStop(object))
        return {};
    return RoomObjectTexts::WorkText(*_info, object);
}

// ---- buttons ----

static bool HasNoFlip(MyRoomObjectInfo::ObjectType type) {
    return RoomPlaces::IsSurface(type) || RoomPlaces::IsWallObject(type);
}

// The order here is the order of the buttons. Info gives four, or five when the kind has
// level-ups. Buy gives three and Install or Move two, each with one more when the piece can be
// flipped, which walls, floors and what hangs on walls can't.
std::vector<LobbyMyRoomUiInstall::BtnType> LobbyMyRoomUiInstall::GetBtnTypes() const {
    std::vector<BtnType> types{BtnType::Cancel};
    if (_currentShowType == ShowType::Info) {
        types.insert(types.end(), {BtnType::Move, BtnType::Info});
        if (!_info->LevelUps.empty()) types.push_back(BtnType::LevelUp);
        types.push_back(BtnType::Inventory);
        return types;
    }
    if (!HasNoFlip(_info->Type)) types.push_back(BtnType::Flip);
    if (_currentShowType == ShowType::Buy)
        types.insert(types.end(), {BtnType::BuyInventory, BtnType::BuyInstall});
    else
        types.push_back(BtnType::Install);
    return types;
}

void LobbyMyRoomUiInstall::RefreshBtn() {
    RefreshBtnText();
    RefreshBtnLock();
}

// How many of its kind the room holds, of how many.
void LobbyMyRoomUiInstall::RefreshBtnText() {
    if (_currentShowType == ShowType::Info) return;  // no single room has the focus
    // A limit of 999 counts as none: no numbers are added and the caption doesn't turn red.
    constexpr int32_t unlimited = 999;
    int32_t limit = FocusedRoom().GetInstallLimitCount(_info->Type);
    int32_t count = MyPlayer()->GetRoomObjectTypeCount(FocusedRoom().RoomId, _info->Type);
    bool isCounted = !RoomPlaces::IsSurface(_info->Type) && limit != unlimited;
    const MyRoomObjectInstance* moved = Room().InstallTempObject->Obj();
    // A piece moved within its own room is already part of the count and takes up no further
    // place.
    bool staysThere = moved && moved->RoomId == FocusedRoom().RoomId;
    for (int i = 0; i < _btns.Count(); i++) {
        BtnType type = _btns[i].Type();
        if (type != BtnType::Install && type != BtnType::BuyInstall) continue;
        std::string text = LanguageManager::GetText(type == BtnType::Install ? LanguageKey::Install
                                                                             : LanguageKey::BuyInstall);
        if (isCounted) text += FormatText("\n({0}/{1})", count, limit);
        // With a limit of 3 and 3 of the type in the room, a new piece shows "(3/3)" in red. One
        // that only moves inside that room shows the same numbers in the usual grey. The colour
        // locks nothing; that is up to RefreshBtnLock.
        _btns[i].SetText(text, isCounted && !staysThere && count >= limit);
    }
}

void LobbyMyRoomUiInstall::RefreshBtnLock() {
    for (int i = 0; i < _btns.Count(); i++) _btns[i].SetLock(FindLock(_btns[i].Type()));
}

// A running level-up is looked at before the highest level, so its own reason is the one shown. It
// also keeps the piece out of the storage. Buttons without a case here, such as Cancel and Flip,
// are free whenever nothing is being dragged.
LobbyMyRoomUiInstall::BtnLockType LobbyMyRoomUiInstall::FindLock(BtnType type) const {
    bool isRising = Item() && Item()->IsPlayingLevelUp();
    switch (type) {
        case BtnType::Install:
        case BtnType::BuyInstall: return FindPlaceLock();
        case BtnType::LevelUp:
            if (isRising) return BtnLockType::LevelUp;
            return Level() >= _info->MaxLevel ? BtnLockType::MaxLevel : BtnLockType::None;
        case BtnType::Inventory: return isRising ? BtnLockType::CannotStoreWhileLevelUp : BtnLockType::None;
        default: return BtnLockType::None;
    }
}

// The first obstacle found is the one the player is told about, so the order matters: no wall to
// hang on, room not open, bad spot, too many. The missing wall gives Move, a lock for which the
// button has no toast, so it is covered and stays silent.
LobbyMyRoomUiInstall::BtnLockType LobbyMyRoomUiInstall::FindPlaceLock() const {
    bool needsWall = _info->Type == ObjectType::Wall || RoomPlaces::IsWallObject(_info->Type);
    const MyRoomInfo::RoomData& room = FocusedRoom();
    if (needsWall && !RoomPlaces::HasLeftWall(room) && !RoomPlaces::HasRightWall(room))
        return BtnLockType::Move;
    if (Room().IsNotOpenRoom(room.RoomId)) return BtnLockType::NotOpenRoom;
    if (!Room().IsMyRoomObjectMakeArea()) return BtnLockType::Area;
    return Room().IsMyRoomObjectMakeLimit() ? BtnLockType::Count : BtnLockType::None;
}

void LobbyMyRoomUiInstall::MoveObject(bool isMove) {
    if (!isMove) {
        // The temp object is refreshed before the locks, because FindPlaceLock asks the room
        // whether the present spot is allowed.
        Room().RefreshInstallTempObject();  // where it was let go
        return RefreshBtnLock();
    }
    // While the finger drags, all buttons are covered, Cancel too, so nothing can be placed or
    // left halfway. Letting go works out the real locks again.
    for (int i = 0; i < _btns.Count(); i++) _btns[i].SetLock(BtnLockType::Move);
}

}  // namespace vyr
