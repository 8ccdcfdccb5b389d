// What the player changes in the room, and takes out of it. The server decides; the room then shows it.
#include "app/GameManager.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/Gains.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "data/enums/AlarmType.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/UIEffect.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/MyRoomInstances.h"
#include "data/tables/LanguageManager.h"
#include "engine/Tween.h"
#include "engine/world/ParticleEffect.h"
#include "lobby/alarm/NewAlarmManager.h"
#include "lobby/myroom/LobbyMyRoom.h"
#include "lobby/myroom/RoomObjectNormal.h"
#include "lobby/myroom/RoomPicture.h"
#include "lobby/myroom/RoomSpace.h"
#include "net/packets/MyRoomPackets.h"
#include "ui/SoundManager.h"
#include "ui/effect/CommonEffect.h"
#include "ui/front/FrontUiManager.h"

namespace vyr {

namespace {

// Actions may be empty: a caller can pass none, and the room's own stay unset until a screen gives
// them.
void Tell(const std::function<void()>& action) {
    if (action) action();
}

void RefreshAlarms(std::initializer_list<AlarmType> types) {
    for (AlarmType type : types) NewAlarmManager::GetInstance().RefreshAlarmType(type);
}

// It drops into its place.
void Pop(RoomObjectNormal* object) {
    constexpr float Above = 0.24f, DropSeconds = 0.25f;
    if (!object) return;
    SoundManager::PlaySfxFile("furniture_place");
    Object* picture = object->spriteRenderer->GetObject();
    // Just the picture inside the object is raised, so the object's own position, which stands for
    // its cell, is not touched by the drop.
    picture->SetLocalPosition({0, 0, Above});
    TweenPosition(picture, glm::vec3(0), DropSeconds).Ease(EaseType::easeOutBack);
    // Starts from 1 even if an earlier pop was cut short at a larger scale; otherwise the swing
    // would return to that scale and the object would stay too big.
    object->GetObject()->SetLocalScale(glm::vec3(1));
    TweenScale(object->GetObject(), glm::vec3(1.2f), 0.15f).ThereAndBack(1);
}

// The floor or wall that this one replaces; 0: none.
uint64_t FindReplaced(uint8_t roomId, MyRoomObjectInfo::ObjectType type) {
    using Type = MyRoomObjectInfo::ObjectType;
    if (type != Type::Floor && type != Type::Wall) return 0;
    for (const auto& [seq, record] : MyPlayer()->MyRoomObjectList) {
        const MyRoomObjectInfo* info = InfoManager::MyRoomObjectInfos().Find(record->ClassId);
        // The first match is enough, as a new floor or wall takes the place of the old one and a
        // room so keeps one of each. A record whose class is not in the tables is passed over.
        if (record->RoomId == roomId && info && info->Type == type) return seq;
    }
    return 0;
}

// Why it can't be placed there, besides its place.
std::optional<LanguageKey> WhyNotInstall(uint8_t roomId, MyRoomObjectInfo::ObjectType type) {
    using Type = MyRoomObjectInfo::ObjectType;
    const MyRoomInfo::RoomData* room = InfoManager::MyRoomInfo().RoomDatas.Find(roomId);
    // A room that isn't in the tables gets a limit of 0. Things for walls are then refused for
    // want of a wall, a floor passes, and anything else counts as full, since 0 >= 0.
    int32_t limit = room ? room->GetInstallLimitCount(type) : 0;
    if ((type == Type::Wall || RoomPlaces::IsWallObject(type)) && limit == 0)
        return LanguageKey::CannotInstallWall;
    // These replace what is there, so the count stays the same and the limit isn't asked.
    if (type == Type::Wall || type == Type::Floor) return std::nullopt;
    bool isFull = MyPlayer()->GetRoomObjectTypeCount(roomId, type) >= limit;
    return isFull ? std::optional(LanguageKey::CannotInstallLimit) : std::nullopt;
}

// Fills the fields that the install and the move order share. The place goes out in whole numbers,
// and -1, which marks a wall, survives the cast unchanged.
template <class Order>
Order WithPlace(Order order, const RoomObjectNormal& ghost, Vec2 pos, uint8_t roomId) {
    order.RoomId = roomId;
    order.PosX = int16_t(pos.x);
    order.PosY = int16_t(pos.y);
    order.Height = ghost.Height();
    order.IsFlip = ghost.IsFlip();
    return order;
}

}  // namespace

void LobbyMyRoom::LayOutAgain() {
    RefreshTotalCell();
    ResetOverlapOperatorPos();
}

// ---- objects ----

void LobbyMyRoom::MyRoomObjectInstall(Action endAction) {
    if (!InstallTempObject->HasInfo()) return;
    const MyRoomObjectInfo& info = InstallTempObject->Info();
    if (!IsMyRoomObjectMakeArea()) return FrontUiManager::ShowToast(LanguageKey::CannotInstallArea);
    // A background is set for the player and not for one room, so it leaves before the room in
    // focus and its limits come into play.
    if (info.Type == ObjectType::Background) return SetBackground(info.ClassId, std::move(endAction));

    uint8_t roomId = CameraFocusRoomId();
    if (auto reason = WhyNotInstall(roomId, info.Type)) return FrontUiManager::ShowToast(*reason);
    // A surface fills its room and is not put on a cell by ShowInstallTempObject, so 0, 0 goes out
    // instead of whatever place the ghost still holds.
    Vec2 pos = IsSurface(info.Type) ? Vec2() : InstallTempObject->Pos();
    auto order = WithPlace(RequestMyRoomObjectInstall(), *InstallTempObject, pos, roomId);
    order.ObjectClassId = info.ClassId;
    order.RemoveExSeq = FindReplaced(roomId, info.Type);
    // This action must do its work even if the room has gone by then: the replaced record has to
    // leave the player's list in any case, and only the showing hangs on life.
    Ask(order, [life = Ref(this), replaced = order.RemoveExSeq,
                endAction](const ResponseMyRoomObjectInstall& answer) {
        if (replaced != 0) MyPlayer()->MyRoomObjectList.Remove(replaced);
        if (life) life->ShowInstalled(replaced, *answer.NewObject, endAction);
    });
}

void LobbyMyRoom::ShowInstalled(uint64_t replacedSeq, const MyRoomObjectInstance& record,
                                const Action& endAction) {
    // Its record has already left the player's list. The old surface goes from the room before
    // MakeObject brings the new one, so the two don't stand there together.
    if (replacedSeq != 0) RemoveObject(replacedSeq);
    MySpaceRefresh(record.RoomId);
    RoomObjectNormal* object = MakeObject(record);
    LayOutAgain();
    Pop(object);
    RefreshAlarms({AlarmType::MyRoomBeautyPointReward, AlarmType::LobbyHomeMyRoomIcon});
    RefreshShowDepth();
    Tell(_deployRefreshAction);
    Tell(endAction);
}

// The one that all rooms have counts as none.
bool LobbyMyRoom::IsBackgroundInUse(int32_t objectClassId) const {
    int32_t base = InfoManager::MyRoomInfo().BaseBackgroundClassId;
    const auto& property = MyPlayer()->MyRoomProperty;
    // No property record and a BackGround of 0 both stand for the base one. With base 10 and
    // BackGround 0, 10 is in use and 20 is not; with BackGround 20 it is the other way round.
    return objectClassId == (property && property->BackGround != 0 ? property->BackGround : base);
}

void LobbyMyRoom::SetBackground(int32_t objectClassId, Action endAction) {
    if (IsBackgroundInUse(objectClassId))
        return FrontUiManager::ShowToast(LanguageKey::MyRoomBackgroundInUse);
    RequestMyRoomSetBackground order;
    if (objectClassId != InfoManager::MyRoomInfo().BaseBackgroundClassId) order.ObjectClassId = objectClassId;
    // The action holds a bare this and so must not run once the room is gone. The room is
    // therefore passed to Ask here, unlike in install and remove, which hold a Ref and have
    // records to change either way.
    Ask(this, order, [this, endAction](const ResponseMyRoomSetBackground&) {
        UpdateMyRoomBackground();
        Tell(endAction);
    });
}

void LobbyMyRoom::MyRoomObjectMove(Action endAction) {
    const MyRoomObjectInstance* record = InstallTempObject->Obj();
    // Without a record the ghost shows something new, which has no old place to leave; that is a
    // case for MyRoomObjectInstall.
    if (!record || !IsMyRoomObjectMakeArea()) return;
    auto order = WithPlace(RequestMyRoomObjectMove(), *InstallTempObject, InstallTempObject->Pos(),
                           CameraFocusRoomId());
    order.Seq = record->Seq;
    Ask(this, order, [this, endAction](const ResponseMyRoomObjectMove& answer) {
        if (RoomObjectNormal* object = GetObject(answer.Obj->Seq)) {
            // The place is taken from the answer and not from the ghost, which may have been moved
            // or filled with another object since the request.
            object->Set(*answer.Obj);
            Pop(object);
        }
        RefreshOperator();
        LayOutAgain();
        RefreshMyRoomObjectLockStateColor();
        RefreshShowDepth();
        RefreshAlarms({AlarmType::MyRoomBeautyPointReward});
        Tell(endAction);
    });
}

void LobbyMyRoom::MyRoomObjectRemove(std::vector<uint64_t> seqList, Action endAction) {
    if (seqList.empty()) return;
    RequestMyRoomObjectRemove order;
    order.ObjectSeqs.Make() = seqList;
    // Nothing is read from the answer: the seqs that were asked for are the ones removed, so the
    // action keeps its own copy of the list.
    Ask(order, [life = Ref(this), seqList, endAction](const ResponseMyRoomObjectRemove&) {
        for (uint64_t seq : seqList) {
            if (life) life->RemoveObject(seq);
            MyPlayer()->MyRoomObjectList.Remove(seq);
        }
        // Comes before the check on life, so the change is noted even when there is no room left
        // to show it.
        PlayerNews::Note(PlayerPart::Room);
        if (!life) return;
        SoundManager::PlaySfxFile("furniture_remove");
        life->RefreshSpaceAll();
        life->LayOutAgain();
        life->RefreshOperator();
        life->RefreshShowDepth();
        Tell(life->_deployRefreshAction);
        Tell(endAction);
    });
}

// ---- what was made ----

void LobbyMyRoom::RequestMyRoomObjectTakeReward(uint64_t seq, Action endAction) {
    RequestMyRoomTakeObjectReward order;
    order.ObjectSeq = seq;
    Ask(this, order, [this, endAction](const ResponseMyRoomTakeObjectReward&, const Gains& gains) {
        SoundManager::PlaySfxFile("room_collect");
        FrontUiManager::ShowCommonReward(gains);
        RefreshAlarms({AlarmType::MyRoomSpecialFurnitureReward, AlarmType::LobbyHomeMyRoomIcon});
        // Brings all objects in step and not just seq, as a seq of 0 takes from the whole room.
        UpdateAllObject();
        TimerRefresh();
        Tell(_objectChangeAction);
        Tell(endAction);
    });
}

void LobbyMyRoom::MyRoomTakeCoin(Action endAction) {
    RequestMyRoomTakeCoin order;
    if (const auto& property = MyPlayer()->MyRoomProperty)
        order.LatestRewardTimeId = property->LatestRewardTimeId;
    Ask(this, order, [endAction](const ResponseMyRoomTakeCoin&, const Gains& gains) {
        SoundManager::PlaySfxFile("room_collect");
        FrontUiManager::ShowCommonReward(gains);
        RefreshAlarms({AlarmType::MyRoomCoin, AlarmType::LobbyHomeMyRoomIcon});
        Tell(endAction);
    });
}

// ---- rooms ----

void LobbyMyRoom::RoomOpen(uint8_t roomId, Action endAction) {
    const ClientPlayerInstance& player = *MyPlayer();
    const MyRoomInfo::RoomData& data = InfoManager::MyRoomInfo().RoomDatas.At(roomId);
    for (const auto& condition : data.OpenConditions) {
        if (!player.IsMyRoomOpenGoodCondition(condition))
            return FrontUiManager::ShowToast(GameTexts::GetMyRoomOpenConditionText(condition, true));
    }
    int32_t price = int32_t(data.OpenPriceType);
    if (player.GetGoodCount(GoodType::Property, price, 0) < data.OpenPriceValue)
        return FrontUiManager::ShowToast(LanguageManager::GetText(
            LanguageKey::LackGoods, GameTexts::GetManyName({GoodType::Property, price, 0, 0})));
    const auto* room = player.MyRoomList.Find(roomId);
    int32_t longest = InfoManager::MyRoomInfo().MaxLeaseDate;
    // Asked just for rooms with OpenHours that the player has already. The end is compared before
    // the new hours are added: with a limit of 30 days, a lease ending in 31 is refused, while one
    // ending in 29 can be made longer and may then end past 30.
    if (data.OpenHours >= 1 && room && (*room)->GetExpireDate() > InfoManager::Now().AddDays(longest))
        return FrontUiManager::ShowToast(
            LanguageManager::GetText(LanguageKey::RentalExtensionLimit, longest));

    RequestMyRoomBuyOpen order;
    order.RoomId = roomId;
    Ask(this, order, [this, roomId, endAction](const ResponseMyRoomBuyOpen&) {
        RefreshOpenRoom(roomId, false);
        Tell(endAction);
    });
}

void LobbyMyRoom::RoomOpenFinish(uint8_t roomId, Action endAction) {
    const auto* room = MyPlayer()->MyRoomList.Find(roomId);
    if (!room) return;
    RequestMyRoomBuyOpenFinish order;
    order.RoomId = roomId;
    order.RubyPrice = (*room)->GetImmediateFinishPrepareRubyPrice(InfoManager::Now());
    Ask(this, order, [this, roomId, endAction](const ResponseMyRoomBuyOpenFinish&) {
        RefreshOpenRoom(roomId, true);
        Tell(endAction);
    });
}

void LobbyMyRoom::RefreshOpenRoom(uint8_t roomId, bool isFinished) {
    RefreshSpaceAll();
    RefreshMyRoomObjectLockStateColor();
    RefreshShowDepth();
    LayOutAgain();
    // A room just bought may still be in preparation, so the effect waits for the records to say
    // open. RoomOpenFinish passes true, which plays it without asking them.
    if (isFinished || MyPlayer()->IsOpenMyRoom(roomId)) ShowRoomOpenEffect(roomId);
    Tell(_deployRefreshAction);
    Tell(_objectChangeAction);
}

void LobbyMyRoom::ShowRoomOpenEffect(uint8_t roomId) {
    RoomSpace* space = GetSpace(roomId);
    if (!space) return;
    // One effect serves all rooms. It is made under the first that needs it and moved under the
    // room in question at each later call, with scale and angles set again after the move.
    if (!_roomOpenEffect)
        _roomOpenEffect = CommonEffect::Make(space->GetObject(), UIEffect::UIMyRoomComplete);
    Object& object = *_roomOpenEffect->GetObject();
    object.SetParentAtOrigin(space->GetObject());
    object.SetLocalScale(glm::vec3(0.0055f));
    object.SetLocalAngles({90, 0, 0});
    if (_roomOpenEffect->Effect()) _roomOpenEffect->Effect()->Area = {900, 500};  // the whole room
    _roomOpenEffect->Play();
}

// ---- who lives and works there ----

void LobbyMyRoom::SetMyRoomOperator(const std::vector<MyRoomSetData>& list, Action endAction) {
    if (list.empty()) return;
    RequestMyRoomSetUnit order;
    for (const MyRoomSetData& place : list) order.SetDatas.push_back(std::make_shared<MyRoomSetData>(place));
    Ask(this, order, [this, endAction](const ResponseMyRoomSetUnit&) {
        RefreshOperator();
        LayOutAgain();
        Tell(endAction);
    });
}

void LobbyMyRoom::SetMyRoomObjectOperator(const std::vector<MyRoomObjectSetData>& list, Action endAction) {
    if (list.empty()) return;
    RequestMyRoomSetObjectUnit order;
    for (const MyRoomObjectSetData& place : list)
        order.SetDatas.push_back(std::make_shared<MyRoomObjectSetData>(place));
    Ask(this, order, [this, endAction](const ResponseMyRoomSetObjectUnit&) {
        RefreshOperator();
        LayOutAgain();
        // Who works at an object changes here, so the objects themselves are brought in step with
        // their records too, which SetMyRoomOperator leaves out.
        UpdateAllObject();
        Tell(endAction);
    });
}

// ---- levels of objects ----

void LobbyMyRoom::RequestMyRoomInvenLevelUpStart(int32_t objectClassId, uint8_t nextLevel) {
    // The method has the same name as the packet and hides it in here, so the type needs its
    // namespace in front.
    vyr::RequestMyRoomInvenLevelUpStart order;
    order.ObjectClassId = objectClassId;
    order.NextLevel = nextLevel;
    Ask(this, order, [this](const ResponseMyRoomInvenLevelUpStart&) { Tell(_objectChangeAction); });
}

void LobbyMyRoom::RequestMyRoomInvenLevelUpFinish(int32_t objectClassId) {
    vyr::RequestMyRoomInvenLevelUpFinish order;
    order.ObjectClassId = objectClassId;
    Ask(this, order, [this, objectClassId](const ResponseMyRoomInvenLevelUpFinish&) {
        // The level goes by class and not by single object. The first object of that class in the
        // room plays the effect; if none stands there, just the change is told.
        auto object = std::ranges::find_if(ObjectList(), [objectClassId](const Ref<RoomObjectNormal>& other) {
            return other->Info().ClassId == objectClassId;
        });
        if (object != ObjectList().end()) (*object)->PlayLevelUpEffect();
        Tell(_objectChangeAction);
    });
}

}  // namespace vyr
