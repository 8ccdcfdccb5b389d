// Logging in, moving to another server, links to social platforms, transfer codes.
#pragma once
#include "data/enums/GameEnums.h"
#include "data/records/EventInstances.h"
#include "data/records/PlayerInstance.h"
#include "data/records/PlayerTitleInstance.h"
#include "data/records/ScheduleBasic.h"
#include "data/records/StageInstances.h"
#include "data/records/TempKeyInstance.h"
#include "net/Packet.h"

namespace vyr {

// Describes the account messages as plain structs: the base names the direction and the
// PacketType, and a request and its response share that type. FIELDS lists the fields in the order
// of their declaration; an empty FIELDS() is a message that adds none. PlayerId and IdKey go
// together: RequestAccountLogin takes the pair, and the lookups by social link and by transfer
// code answer with one. LoginComplete and LoginGetSchedule exist only as responses.
struct RequestAccountLogin : Request<PacketType::AccountLogin> {
    uint32_t PlayerId = 0;
    Text IdKey;
    // The type needs its vyr:: because the field has the same name and would hide it inside the
    // struct.
    As<uint8_t, vyr::StoreType> StoreType{};
    As<uint8_t, vyr::LoginType> LoginType{};
    Text Adid;
    FIELDS(PlayerId, IdKey, StoreType, LoginType, Adid)
};
struct ResponseAccountLogin : Response<PacketType::AccountLogin> {
    // Starts null, like SocialLink and Training, so test it before use.
    std::shared_ptr<PlayerInstance> Player;
    std::shared_ptr<vyr::SocialLink> SocialLink;
    std::shared_ptr<TrainingInstance> Training;
    int32_t ServerId = 0;
    uint32_t BattleId = 0;
    DateTime ServerTime;
    DateTime BanEndTime;
    Text BanDesc;
    FIELDS(Player, SocialLink, Training, ServerId, BattleId, ServerTime, BanEndTime, BanDesc)
};

struct ResponseAccountLoginComplete : Response<PacketType::AccountLoginComplete> {
    FIELDS()
};

struct RequestAccountLoginGetExtra : Request<PacketType::AccountLoginGetExtra> {
    FIELDS()
};
struct ResponseAccountLoginGetExtra : Response<PacketType::AccountLoginGetExtra> {
    std::shared_ptr<AttendanceInstance> Attendance;
    FIELDS(Attendance)
};

// In pages, unasked.
struct ResponseAccountLoginGetSchedule : Response<PacketType::AccountLoginGetSchedule> {
    // Schedules holds just this page; the set is complete with the page where this is true.
    bool IsEndPage = false;
    // Held by pointers to the base, so one page can mix schedules of several kinds.
    Array<std::shared_ptr<IScheduleInstance>> Schedules{Present};
    FIELDS(IsEndPage, Schedules)
};

struct RequestAccountGetTempKey : Request<PacketType::AccountGetTempKey> {
    uint32_t MyPlayerId = 0;
    FIELDS(MyPlayerId)
};
struct ResponseAccountGetTempKey : Response<PacketType::AccountGetTempKey> {
    std::shared_ptr<TempKeyInstance> TempKey;
    FIELDS(TempKey)
};

struct RequestAccountMoveServer : Request<PacketType::AccountMoveServer> {
    int32_t NextServerId = 0;
    FIELDS(NextServerId)
};
// Adds no fields of its own to what Response holds.
struct ResponseAccountMoveServer : Response<PacketType::AccountMoveServer> {
    FIELDS()
};

struct RequestAccountLoginBattle : Request<PacketType::AccountLoginBattle> {
    uint32_t Id = 0;
    uint32_t BattleId = 0;
    FIELDS(Id, BattleId)
};
// BattleType is new to the asker: the request names the battle by number only.
struct ResponseAccountLoginBattle : Response<PacketType::AccountLoginBattle> {
    uint32_t BattleId = 0;
    As<uint8_t, vyr::BattleType> BattleType{};
    FIELDS(BattleId, BattleType)
};

struct RequestAccountGetPlayerIdBySocialLink : Request<PacketType::AccountGetPlayerIdBySocialLink> {
    As<uint8_t, LoginPlatformType> Platform{};
    Text SocialId;
    FIELDS(Platform, SocialId)
};
// Tells the progress as Level, where ResponseAccountGetPlayerIdByCode has TotalExp; the rest of
// the two is alike.
struct ResponseAccountGetPlayerIdBySocialLink : Response<PacketType::AccountGetPlayerIdBySocialLink> {
    uint32_t PlayerId = 0;
    Text Name;
    Text IdKey;
    int32_t Level = 0;
    FIELDS(PlayerId, Name, IdKey, Level)
};

struct RequestAccountSetSocialLink : Request<PacketType::AccountSetSocialLink> {
    uint32_t PlayerId = 0;
    Text IdKey;
    As<uint8_t, LoginPlatformType> Platform{};
    Text SocialId;
    FIELDS(PlayerId, IdKey, Platform, SocialId)
};
struct ResponseAccountSetSocialLink : Response<PacketType::AccountSetSocialLink> {
    FIELDS()
};

// No PlayerId here, unlike in RequestAccountSetSocialLink: the link is named by platform and
// SocialId alone.
struct RequestAccountRemoveSocialLink : Request<PacketType::AccountRemoveSocialLink> {
    As<uint8_t, LoginPlatformType> Platform{};
    Text SocialId;
    FIELDS(Platform, SocialId)
};
// Hands back a PlayerId and IdKey, the pair that RequestAccountLogin takes.
struct ResponseAccountRemoveSocialLink : Response<PacketType::AccountRemoveSocialLink> {
    uint32_t PlayerId = 0;
    Text IdKey;
    FIELDS(PlayerId, IdKey)
};

struct RequestAccountMakePlayerCode : Request<PacketType::AccountMakePlayerCode> {
    FIELDS()
};
struct ResponseAccountMakePlayerCode : Response<PacketType::AccountMakePlayerCode> {
    Text AccountCode;
    FIELDS(AccountCode)
};

// AccountCode is of the kind that ResponseAccountMakePlayerCode gives; it goes together with the
// Name.
struct RequestAccountGetPlayerIdByCode : Request<PacketType::AccountGetPlayerIdByCode> {
    Text Name;
    Text AccountCode;
    FIELDS(Name, AccountCode)
};
struct ResponseAccountGetPlayerIdByCode : Response<PacketType::AccountGetPlayerIdByCode> {
    uint32_t PlayerId = 0;
    Text Name;
    Text IdKey;
    int32_t TotalExp = 0;
    FIELDS(PlayerId, Name, IdKey, TotalExp)
};

struct RequestAccountDelete : Request<PacketType::AccountDelete> {
    FIELDS()
};
struct ResponseAccountDelete : Response<PacketType::AccountDelete> {
    FIELDS()
};

}  // namespace vyr
