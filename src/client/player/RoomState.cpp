// What can be asked of the personal rooms. Their records stand in RoomRecords.cpp.
#include "client/player/RoomState.h"

#include "client/Ask.h"
#include "client/ClientHost.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "client/rules/RoomRules.h"
#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/MyRoomInstances.h"
#include "data/records/UnitInstance.h"
#include "engine/Random.h"
#include "net/packets/MyRoomPackets.h"

namespace vyr {

namespace {

bool IsOpen(const MyRoomInstance& room) { return room.State == MyRoomInstance::OpenState::Open; }

// A closed room is treated like an unknown one, with null for both. The state is not refreshed
// here, so a caller that needs it as of now has to call RefreshMyRoomOpenState first.
const MyRoomInstance* FindOpen(const RoomState& rooms, uint8_t roomId) {
    const auto* room = rooms.MyRoomList.Find(roomId);
    return room && IsOpen(**room) ? room->get() : nullptr;
}

// The id is looked up together with the type, in units and coaches. The callers have to expect
// null.
IUnit* FindOperator(const ClientPlayerInstance& player, RewardInstanceType type, uint64_t id) {
    return MyRoomInstance::FindIn(player.UnitList, player.CoachList)(type, id);
}

}  // namespace

// ---- rooms ----

void RoomState::RefreshMyRoomOpenState() const {
    // Changes the records although the method is const, since the list holds only pointers to
    // them.
    for (const auto& [id, room] : MyRoomList) room->RefreshOpenState(InfoManager::Now());
}

bool RoomState::IsOpenMyRoom(uint8_t roomId) const {
    RefreshMyRoomOpenState();
    return FindOpen(*this, roomId) != nullptr;
}

bool RoomState::IsExistOpenRoom() const {
    // Goes by the states as last refreshed, unlike IsOpenMyRoom, which refreshes them first.
    return std::ranges::any_of(MyRoomList, [](const auto& entry) { return IsOpen(*entry.second); });
}

bool RoomState::IsMyRoomOpenAble(uint8_t roomId) const {
    const MyRoomInfo::RoomData* room = InfoManager::MyRoomInfo().RoomDatas.Find(roomId);
    // A room without table data cannot be opened, while one with an empty list of conditions can
    // be.
    return room && std::ranges::all_of(room->OpenConditions, [this](const auto& condition) {
               return IsMyRoomOpenGoodCondition(condition);
           });
}

bool RoomState::IsMyRoomOpenGoodCondition(const MyRoomInfo::RoomOpenCondition& condition) const {
    const ClientPlayerInstance& player = PlayerOf(this);
    auto isCleared = [&](int32_t stage, uint32_t actEvent, uint32_t eventStage) {
        return player.IsClearStage(stage, actEvent, eventStage);
    };
    // Before the server has told the property, a default one stands in for it. The type is written
    // with its namespace because the member of the same name hides it.
    return PlayerInstance::IsGoodCondition(condition, player.TotalExp, player.UnitList.Values(), isCleared,
                                           MyRoomObjectList.Values(),
                                           MyRoomProperty ? *MyRoomProperty : vyr::MyRoomProperty());
}

int32_t RoomState::GetRoomBeautyPoint(uint8_t roomId) const {
    const MyRoomInstance* room = FindOpen(*this, roomId);
    if (!room) return 0;
    int32_t sum = 0;
    for (const auto& [seq, object] : MyRoomObjectList) {
        const MyRoomObjectInfo* info = InfoManager::MyRoomObjectInfos().Find(object->ClassId);
        // An object without table data adds nothing. Closed rooms have already left with 0 above.
        if (info && object->RoomId == roomId) sum += info->BeautyPoint;
    }
    // Objects worth 120 in a room with a maximum of 100 count as 100.
    return std::min(sum, room->MaxBeautyPoint());
}

int32_t RoomState::GetRoomBeautyPointMax(uint8_t roomId) const {
    const MyRoomInstance* room = FindOpen(*this, roomId);
    return room ? room->MaxBeautyPoint() : 0;
}

int32_t RoomState::GetMyRoomTotalBeautyPoint() const {
    int32_t sum = 0;
    // The limit applies to each room and not to the sum: 120 and 50 in two rooms of at most 100
    // give 150, not 170.
    for (const auto& [id, room] : MyRoomList) sum += GetRoomBeautyPoint(id);
    return sum;
}

int32_t RoomState::GetMyRoomTotalBeautyPointMax() const {
    int32_t sum = 0;
    for (const auto& [id, room] : MyRoomList) sum += GetRoomBeautyPointMax(id);
    return sum;
}

// Adds up, for each open room, the bonus of its operators, its own hourly coins and a share for
// its beauty. It is more than a question: at the end it also has the saved coins of the property
// refreshed, with the beauty points gathered on the way.
int32_t RoomState::GetMyRoomCoinPerHour() const {
    const ClientPlayerInstance& player = PlayerOf(this);
    const MyRoomInfo& info = InfoManager::MyRoomInfo();
    Dict<uint8_t, int32_t> beautyPoints{Present};
    int32_t coins = 0;
    for (const auto& [id, room] : MyRoomList) {
        // A closed room earns nothing and is also missing from the beauty points handed on below.
        if (!IsOpen(*room)) continue;
        // Ids and types are two lists that belong together by index, so they have to be kept
        // equally long.
        for (int32_t i = 0; i < room->SetOperatorIds.Count(); i++) {
            IUnit* target = FindOperator(player, room->SetOperatorTypes[i], room->SetOperatorIds[i]);
            if (target && RoomRules::CanEarnCoins(*target))
                coins += MyRoomInstance::GetOperatorBonusCoin(*target);
        }
        if (const MyRoomInfo::RoomData* data = info.RoomDatas.Find(id)) coins += data->MakeCoinPerHour;
        int32_t beauty = beautyPoints.Add(id, GetRoomBeautyPoint(id));
        // Rounded room by room: with a factor of 0.3, two rooms of 8 give 2.4 each and so 2 + 2 =
        // 4, where rounding the sum of 4.8 would give 5.
        coins += RoundToInt(info.BeautyPointCoinFactor * beauty);
    }
    if (MyRoomProperty)
        MyRoomProperty->RefreshMyRoomSaveCoins(MyRoomList.Values(), InfoManager::Now(), player.UnitList,
                                               player.CoachList, beautyPoints);
    return coins;
}

// ---- objects, and who works at them ----

uint8_t RoomState::GetMyRoomIdFromOperator(uint64_t id, RewardInstanceType type) const {
    // Both id and type have to match. The result 0 stands for an operator who is in no room.
    for (const auto& [roomId, room] : MyRoomList) {
        for (int32_t i = 0; i < room->SetOperatorIds.Count(); i++) {
            if (room->SetOperatorIds[i] == id && room->SetOperatorTypes[i] == type) return roomId;
        }
    }
    return 0;
}

uint64_t RoomState::GetSetUnitMyRoomObjectSeq(uint64_t id, RewardInstanceType type) const {
    for (const auto& [seq, object] : MyRoomObjectList) {
        if (object->OperatorId == id && object->OperatorType == type) return seq;
    }
    return 0;
}

int32_t RoomState::GetRoomObjectCount(int32_t objectClassId) const {
    auto count = std::ranges::count_if(
        MyRoomObjectList, [=](const auto& entry) { return entry.second->ClassId == objectClassId; });
    // Counts the placed objects, the stored ones and the background in use, which is neither. Two
    // placed, three stored and the same class as background make 6.
    int32_t sum = static_cast<int32_t>(count);
    if (const auto* item = MyRoomInventoryList.Find(objectClassId)) sum += (*item)->StackCount;
    const MyRoomObjectInfo* info = InfoManager::MyRoomObjectInfos().Find(objectClassId);
    bool isBackground = info && info->Type == MyRoomObjectInfo::ObjectType::Background && MyRoomProperty &&
                        MyRoomProperty->BackGround == objectClassId;
    return sum + isBackground;
}

int32_t RoomState::GetRoomObjectTypeCount(uint8_t roomId, MyRoomObjectInfo::ObjectType type) const {
    auto count = std::ranges::count_if(MyRoomObjectList, [=](const auto& entry) {
        const MyRoomObjectInfo* info = InfoManager::MyRoomObjectInfos().Find(entry.second->ClassId);
        return entry.second->RoomId == roomId && info && info->Type == type;
    });
    return static_cast<int32_t>(count);
}

// Whether it has made at least one reward since its operator began.
static bool HasNewReward(const ClientPlayerInstance& player, const MyRoomObjectInstance& object) {
    const MyRoomObjectInfo* info = InfoManager::MyRoomObjectInfos().Find(object.ClassId);
    const auto* reward = info ? info->CoolTimeReward.get() : nullptr;
    // An operator id of 0 means that nobody works there, and an object whose store is full makes
    // nothing more.
    if (!reward || object.OperatorId == 0 || object.SaveCount >= reward->MaxSaveCount) return false;

    DateTime end = InfoManager::Now();
    const auto* room = player.MyRoomList.Find(object.RoomId);
    // In a closed room the time counts only up to its expiry. If work began at 10:00, the room
    // expired at 10:40 and the reward takes 60 minutes, there is none, however late it is now.
    if (room && !IsOpen(**room)) end = (*room)->GetExpireDate();
    // Cut down to whole minutes, so 59.9 minutes are not enough for 60.
    int64_t minutes = static_cast<int64_t>((end - object.OperateDate).TotalMinutes());
    if (reward->CoolTimeMinutes <= 0 || minutes < reward->CoolTimeMinutes) return false;

    const IUnit* target = FindOperator(player, object.OperatorType, object.OperatorId);
    int32_t coins = player.Property ? player.Property->GetProperty(PropertyType::MyRoomCoin) : 0;
    // One reward has to be affordable in both the operator's health and the player's coins. A cost
    // of zero or less in the table counts as no reward at all.
    return target && reward->UseHealthForOneReward > 0 &&
           target->MyRoomHealth() >= reward->UseHealthForOneReward && reward->UseMyRoomCoinForOneReward > 0 &&
           coins >= reward->UseMyRoomCoinForOneReward;
}

bool RoomState::IsRefreshMyRoomObjectSaveCount() const {
    // The room states have to be current, because HasNewReward chooses the end of the working time
    // by them.
    RefreshMyRoomOpenState();
    return std::ranges::any_of(
        MyRoomObjectList, [this](const auto& entry) { return HasNewReward(PlayerOf(this), *entry.second); });
}

// ---- requests ----

void RoomState::RefreshMyRoomUpdateObjects(std::function<void(bool)> end, bool isHideLoading) {
    // An empty function takes the place of a missing one, so both answers below can call it
    // without a test.
    if (!end) end = [](bool) {};
    Ask(
        RequestMyRoomUpdateObjects(),
        [=] {
            PlayerNews::Note(PlayerPart::Room);
            end(true);
        },
        [=](ResultCode code) { ShowRefusal(code, [=] { end(false); }); });
    // The loading is closed right after asking and not when the answer comes, so the update runs
    // unnoticed.
    if (isHideLoading) ClientHost::Get().CloseLoading();
}

// The server reckons what the objects have made.
void RoomState::KeepObjectsUpToDate(std::function<void()> updated) {
    constexpr double waitAfterRefusal = 60;  // seconds
    bool isDue = InfoManager::IsOld(_lastRefusedUpdate, waitAfterRefusal);
    // Only one request runs at a time, and none within a minute of a refusal. The search through
    // all objects stands last, so it is spared when one of the cheaper tests already says no.
    if (_isUpdatingObjects || !isDue || !IsRefreshMyRoomObjectSaveCount()) return;
    _isUpdatingObjects = true;
    auto end = [=](bool isUpdated) {
        // The player is looked up again instead of being captured, because another one or none may
        // be there when the answer comes. With none, updated is not called.
        RoomState* room = MyPlayer();
        if (!room) return;
        room->_isUpdatingObjects = false;
        if (!isUpdated) room->_lastRefusedUpdate = InfoManager::Now();
        updated();
    };
    RefreshMyRoomUpdateObjects(end, true);
}

// Rather somebody who was not visited since the program last restarted. 0: there is nobody.
static uint32_t ChooseVisit(const Sequence<uint32_t>& playerIds) {
    std::vector<uint32_t>& visited = ClientHost::Get().VisitPlayerIdList();
    std::vector<uint32_t> all, good;
    // An id of 0 is passed over, since 0 is the result for nobody.
    for (uint32_t id : playerIds) {
        if (id == 0) continue;
        all.push_back(id);
        if (std::ranges::find(visited, id) == visited.end()) good.push_back(id);
    }
    if (all.empty()) return 0;
    const std::vector<uint32_t>& candidates = good.empty() ? all : good;
    uint32_t chosen = candidates[static_cast<size_t>(Random::Below(static_cast<int>(candidates.size())))];
    // If everybody was visited, the chosen one is already in the list and is not added twice. With
    // 7 visited and 7 and 9 offered, 9 is chosen and noted; after that either can come.
    if (!good.empty()) visited.push_back(chosen);
    return chosen;
}

// The callback gets 0 both after a refusal and when the answer names nobody.
void RoomState::GetRandomRoomPlayerId(std::function<void(uint32_t)> end) {
    Ask(
        RequestMyRoomGetRandomIds(),
        [=](const ResponseMyRoomGetRandomIds& answer) { end(ChooseVisit(answer.PlayerIds)); },
        [=](ResultCode code) { ShowRefusal(code, [=] { end(0); }); });
}

}  // namespace vyr
