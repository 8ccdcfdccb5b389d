// The player: what a login loads, the daily reset, name, tutorial and charms.
#pragma once
#include "data/records/ClanInstances.h"
#include "data/records/EventInstances.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

struct RequestPlayerLoadInstanceList : Request<PacketType::PlayerLoadInstanceList> { FIELDS() };

struct RequestPlayerResetDaily : Request<PacketType::PlayerResetDaily> {
    DateTime Now;
    FIELDS(Now)
};
struct ResponsePlayerResetDaily : Response<PacketType::PlayerResetDaily> {
    bool IsWeekly = false;
    DateTime ResetDate;
    std::shared_ptr<AttendanceInstance> Attendance;
    List<std::shared_ptr<AttendanceEventInstance>> AttendanceEventList;
    std::shared_ptr<ClanMemberInstance> ClanMember;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(IsWeekly, ResetDate, Attendance, AttendanceEventList, ClanMember, Rewards)
};

struct ResponsePlayerGetMasterSkillPiece : Response<PacketType::PlayerGetMasterSkillPiece> {
    Dict<int32_t, int32_t> MasterSkillPieces;
    FIELDS(MasterSkillPieces)
};

struct RequestPlayerNameChange : Request<PacketType::PlayerNameChange> {
    int8_t CurrentChangeCount = 0;
    Text ChangeName;
    FIELDS(CurrentChangeCount, ChangeName)
};
struct ResponsePlayerNameChange : Response<PacketType::PlayerNameChange> {
    int8_t ChangeNameCount = 0;
    Text ChangeName;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(ChangeNameCount, ChangeName, Rewards)
};

struct RequestPlayerTakeLevelReward : Request<PacketType::PlayerTakeLevelReward> {
    uint8_t NextRewardLevel = 0;
    FIELDS(NextRewardLevel)
};
struct ResponsePlayerTakeLevelReward : Response<PacketType::PlayerTakeLevelReward> {
    uint8_t RewardLevel = 0;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(RewardLevel, Rewards)
};

struct ResponsePlayerSetTutorial : Response<PacketType::PlayerSetTutorial> {
    uint8_t Tutorial = 0;
    FIELDS(Tutorial)
};

struct RequestPlayerSetLeaderUnit : Request<PacketType::PlayerSetLeaderUnit> {
    int32_t LeaderUnitClassId = 0;
    FIELDS(LeaderUnitClassId)
};
struct ResponsePlayerSetLeaderUnit : Response<PacketType::PlayerSetLeaderUnit> { FIELDS() };

struct RequestPlayerGetCharm : Request<PacketType::PlayerGetCharm> { FIELDS() };

struct RequestPlayerSkipTutorial : Request<PacketType::PlayerSkipTutorial> { FIELDS() };

struct RequestPlayerDenyInviteChange : Request<PacketType::PlayerDenyInviteChange> {
    bool DenyInvite = false;
    FIELDS(DenyInvite)
};
struct ResponsePlayerDenyInviteChange : Response<PacketType::PlayerDenyInviteChange> { FIELDS() };

}  // namespace vyr
