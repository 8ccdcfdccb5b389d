// The marks of the personal room: what is finished, and what is full.
#include <algorithm>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/RoomRules.h"
#include "data/load/InfoManager.h"
#include "data/records/MyRoomInstances.h"
#include "data/tables/MyRoomInfo.h"
#include "lobby/alarm/AlarmRules.h"

namespace vyr {

namespace {

using enum AlarmType;

const MyRoomInfo& Info() { return InfoManager::MyRoomInfo(); }

// The other checks call this first, because it also makes sure that MyRoomProperty is there before
// they read it.
bool HasRoom() {
    return MyRoomInfo::UseMyRoom && MyPlayer()->Level() >= Info().NeedPlayerLevel &&
           MyPlayer()->MyRoomProperty;
}

int HasBeautyReward() {
    if (!HasRoom()) return 0;
    const MyRoomProperty& room = *MyPlayer()->MyRoomProperty;
    // BeautyRewardStep is the index of the step to look at, and it is held against the best beauty
    // ever reached, not the present one.
    return AlarmRules::IsStepOpen(Info().BeautyRewardSteps, static_cast<size_t>(room.BeautyRewardStep),
                                  room.BestBeautyPoint, &MyRoomInfo::BeautyRewardStep::NeedBestBeauty);
}

int HasFullCoins() { return HasRoom() && MyPlayer()->MyRoomProperty->SaveCoin >= Info().MaxSaveCoins; }

int HasFullObject() {
    return HasRoom() && std::ranges::any_of(MyPlayer()->MyRoomObjectList, [](const auto& object) {
               return RoomRules::IsCoolTimeRewardMaxSaveCount(*object.second);
           });
}

// A room that is ready, or a piece of furniture that has reached its next level.
bool IsWorkFinished() {
    // The time is taken once, so that rooms and furniture are measured against the same moment.
    // Only exactly zero seconds left counts as finished; any other value gives no mark.
    DateTime now = InfoManager::Now();
    const ClientPlayerInstance& player = *MyPlayer();
    return std::ranges::any_of(
               player.MyRoomList,
               [now](const auto& room) { return room.second->GetLeftSecondsToFinishPrepare(now) == 0; }) ||
           std::ranges::any_of(player.MyRoomInventoryList,
                               [now](const auto& item) { return item.second->GetLeftLevelUpTime(now) == 0; });
}

// HasRoom must come first: IsWorkFinished does not ask for it, so without it a player below the
// needed level could get a mark.
int HasAnything() {
    return HasRoom() && (IsWorkFinished() || HasBeautyReward() || HasFullCoins() || HasFullObject());
}

}  // namespace

// The home icon gathers the three other marks and adds finished work, which has no mark of its own
// here. A new check for the room has to go into HasAnything as well to show on the lobby.
std::vector<AlarmRules::Rule> Alarms::OfRoom() {
    using enum PlayerPart;
    return {
        {LobbyHomeMyRoomIcon, HasAnything, {Room, Level}},
        {MyRoomBeautyPointReward, HasBeautyReward, {Room}},
        {MyRoomCoin, HasFullCoins, {Room}},
        {MyRoomSpecialFurnitureReward, HasFullObject, {Room}},
    };
}

}  // namespace vyr
