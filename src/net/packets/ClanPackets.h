// Clans: founding, members, buffs, help, donations and quests.
#pragma once
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

struct RequestClanCreate : Request<PacketType::ClanCreate> {
    Text ClanName;
    uint8_t State = 0;
    int32_t ClanMark = 0;
    uint8_t NeedLevel = 0;
    Text ClanDesc;
    FIELDS(ClanName, State, ClanMark, NeedLevel, ClanDesc)
};

struct RequestClanBuffGetMine : Request<PacketType::ClanBuffGetMine> {
    uint32_t MyClanId = 0;
    uint8_t ClanBuffType = 0;
    FIELDS(MyClanId, ClanBuffType)
};

struct RequestClanBuffLevelUpStart : Request<PacketType::ClanBuffLevelUpStart> {
    uint32_t MyClanId = 0;
    uint8_t ClanBuffType = 0;
    int32_t BuffClassId = 0;
    uint8_t NextLevel = 0;
    FIELDS(MyClanId, ClanBuffType, BuffClassId, NextLevel)
};

struct RequestClanBuffLevelUpFinish : Request<PacketType::ClanBuffLevelUpFinish> {
    uint32_t MyClanId = 0;
    uint8_t ClanBuffType = 0;
    int32_t UseRuby = 0;
    int32_t BuffClassId = 0;
    FIELDS(MyClanId, ClanBuffType, UseRuby, BuffClassId)
};

struct RequestClanBuffBuyOneDay : Request<PacketType::ClanBuffBuyOneDay> {
    uint32_t MyClanId = 0;
    uint8_t ClanBuffType = 0;
    uint8_t SlotId = 0;
    int32_t BuffClassId = 0;
    FIELDS(MyClanId, ClanBuffType, SlotId, BuffClassId)
};

struct ResponseClanChangeExp : Response<PacketType::ClanChangeExp> {
    int32_t BuffTotalExp = 0;
    int32_t WeekExp = 0;
    uint32_t ClanId = 0;
    int32_t ClanTotalExp = 0;
    int32_t ClanWeekExp = 0;
    FIELDS(BuffTotalExp, WeekExp, ClanId, ClanTotalExp, ClanWeekExp)
};

struct RequestClanLevelUp : Request<PacketType::ClanLevelUp> {
    uint32_t ClanId = 0;
    uint8_t NextClanLevel = 0;
    FIELDS(ClanId, NextClanLevel)
};

struct RequestClanBuffManageLevelUp : Request<PacketType::ClanBuffManageLevelUp> {
    uint32_t ClanId = 0;
    uint8_t NextBuffManageLevel = 0;
    FIELDS(ClanId, NextBuffManageLevel)
};

struct RequestClanMemberBuffManageLevelUp : Request<PacketType::ClanMemberBuffManageLevelUp> {
    uint32_t ClanId = 0;
    uint8_t NextBuffManageLevel = 0;
    FIELDS(ClanId, NextBuffManageLevel)
};

struct RequestClanGetMine : Request<PacketType::ClanGetMine> { FIELDS() };

struct RequestClanJoin : Request<PacketType::ClanJoin> {
    uint32_t ClanId = 0;
    FIELDS(ClanId)
};

struct RequestClanLeft : Request<PacketType::ClanLeft> {
    uint32_t ClanId = 0;
    FIELDS(ClanId)
};
struct ResponseClanLeft : Response<PacketType::ClanLeft> { FIELDS() };

struct RequestClanKick : Request<PacketType::ClanKick> {
    uint32_t ClanId = 0;
    uint32_t TargetPlayerId = 0;
    FIELDS(ClanId, TargetPlayerId)
};
struct ResponseClanKick : Response<PacketType::ClanKick> { FIELDS() };

struct RequestClanAcceptInviteRequest : Request<PacketType::ClanAcceptInviteRequest> {
    uint32_t InviteSeq = 0;
    FIELDS(InviteSeq)
};

struct RequestClanDenyInviteRequest : Request<PacketType::ClanDenyInviteRequest> {
    uint32_t InviteSeq = 0;
    FIELDS(InviteSeq)
};
struct ResponseClanDenyInviteRequest : Response<PacketType::ClanDenyInviteRequest> { FIELDS() };

struct RequestClanRequestHelp : Request<PacketType::ClanRequestHelp> {
    uint32_t MyClanId = 0;
    uint8_t ClanBuffType = 0;
    int32_t BuffClassId = 0;
    uint8_t BuffLevel = 0;
    FIELDS(MyClanId, ClanBuffType, BuffClassId, BuffLevel)
};

struct RequestClanHelpBuff : Request<PacketType::ClanHelpBuff> {
    uint32_t ClanId = 0;
    uint32_t TargetPlayerId = 0;
    int32_t BuffClassId = 0;
    FIELDS(ClanId, TargetPlayerId, BuffClassId)
};

struct RequestClanTakeWeekReward : Request<PacketType::ClanTakeWeekReward> {
    uint32_t ClanId = 0;
    uint8_t ClanWeekLevel = 0;
    uint8_t NextWeekRewardStep = 0;
    FIELDS(ClanId, ClanWeekLevel, NextWeekRewardStep)
};

struct RequestClanPlayDonation : Request<PacketType::ClanPlayDonation> {
    uint32_t ClanId = 0;
    int32_t DonationClassId = 0;
    int32_t DonationCount = 0;
    bool IsFree = false;
    FIELDS(ClanId, DonationClassId, DonationCount, IsFree)
};
struct ResponseClanPlayDonation : Response<PacketType::ClanPlayDonation> {
    int32_t DonationCount = 0;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(DonationCount, Rewards)
};

}  // namespace vyr
