// Clans: founding, members, buffs, help, donations and quests.
#pragma once
#include "data/enums/GameEnums.h"
#include "data/records/ClanInstances.h"
#include "data/records/QuestInstance.h"
#include "data/tables/ClanBuffInfo.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

struct RequestClanCreate : Request<PacketType::ClanCreate> {
    Text ClanName;
    // The enum is nested in ClanInstance and paired with uint8_t, so its values have to fit 0 to
    // 255.
    As<uint8_t, ClanInstance::ClanState> State{};
    int32_t ClanMark = 0;
    // One byte, so no level above 255 can be demanded.
    uint8_t NeedLevel = 0;
    Text ClanDesc;
    FIELDS(ClanName, State, ClanMark, NeedLevel, ClanDesc)
};
// Clan and membership come as separate records, so a receiver that keeps both has to store each of
// them.
struct ResponseClanCreate : Response<PacketType::ClanCreate> {
    std::shared_ptr<ClanInstance> Clan;
    std::shared_ptr<vyr::Rewards> Rewards;
    std::shared_ptr<ClanMemberInstance> ClanMember;
    FIELDS(Clan, Rewards, ClanMember)
};

struct RequestClanBuffGetMine : Request<PacketType::ClanBuffGetMine> {
    uint32_t MyClanId = 0;
    // The enum is nested in ClanBuffInfo and written with its full path, so the member can share
    // its name.
    As<uint8_t, vyr::ClanBuffInfo::ClanBuffType> ClanBuffType{};
    FIELDS(MyClanId, ClanBuffType)
};
// Help comes as two records of different types, one for the member and one for the clan, beside
// the lists of buffs and slots.
struct ResponseClanBuffGetMine : Response<PacketType::ClanBuffGetMine> {
    std::shared_ptr<ClanMemberHelpInstance> MyHelp;
    std::shared_ptr<ClanHelpInstance> ClanHelp;
    List<std::shared_ptr<ClanBuffInstance>> BuffList;
    List<std::shared_ptr<ClanBuffSlotInstance>> BuffSlots;
    FIELDS(MyHelp, ClanHelp, BuffList, BuffSlots)
};

struct RequestClanBuffLevelUpStart : Request<PacketType::ClanBuffLevelUpStart> {
    uint32_t MyClanId = 0;
    As<uint8_t, vyr::ClanBuffInfo::ClanBuffType> ClanBuffType{};
    int32_t BuffClassId = 0;
    // Holds the level aimed at, not the step: raising a buff from 3 sends 4.
    uint8_t NextLevel = 0;
    FIELDS(MyClanId, ClanBuffType, BuffClassId, NextLevel)
};
// Brings the clan along with the buff, which the finish response doesn't, so this is the point to
// refresh the clan held by the receiver.
struct ResponseClanBuffLevelUpStart : Response<PacketType::ClanBuffLevelUpStart> {
    std::shared_ptr<ClanBuffInstance> ClanBuff;
    std::shared_ptr<vyr::Rewards> Rewards;
    std::shared_ptr<ClanInstance> Clan;
    FIELDS(ClanBuff, Rewards, Clan)
};

// Buff type and class id are sent again, because no other field ties this request to the one that
// started the level-up.
struct RequestClanBuffLevelUpFinish : Request<PacketType::ClanBuffLevelUpFinish> {
    uint32_t MyClanId = 0;
    As<uint8_t, vyr::ClanBuffInfo::ClanBuffType> ClanBuffType{};
    // An amount rather than a flag, despite the name; 0 is the default.
    int32_t UseRuby = 0;
    int32_t BuffClassId = 0;
    FIELDS(MyClanId, ClanBuffType, UseRuby, BuffClassId)
};
struct ResponseClanBuffLevelUpFinish : Response<PacketType::ClanBuffLevelUpFinish> {
    std::shared_ptr<ClanBuffInstance> ClanBuff;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(ClanBuff, Rewards)
};

// Names a slot as well as a buff, and the answer accordingly returns a slot record instead of a
// ClanBuffInstance.
struct RequestClanBuffBuyOneDay : Request<PacketType::ClanBuffBuyOneDay> {
    uint32_t MyClanId = 0;
    As<uint8_t, vyr::ClanBuffInfo::ClanBuffType> ClanBuffType{};
    uint8_t SlotId = 0;
    int32_t BuffClassId = 0;
    FIELDS(MyClanId, ClanBuffType, SlotId, BuffClassId)
};
struct ResponseClanBuffBuyOneDay : Response<PacketType::ClanBuffBuyOneDay> {
    std::shared_ptr<ClanBuffSlotInstance> Slot;
    std::shared_ptr<vyr::Rewards> Rewards;
    std::shared_ptr<ClanInstance> Clan;
    FIELDS(Slot, Rewards, Clan)
};

// AddClanPackets registers no request for this type. BuffTotalExp and WeekExp are separate from
// the clan's own ClanTotalExp and ClanWeekExp, so the two pairs mustn't be mixed up.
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
// Returns the whole clan rather than the new level alone, so the receiver can replace its record.
struct ResponseClanLevelUp : Response<PacketType::ClanLevelUp> {
    std::shared_ptr<ClanInstance> Clan;
    FIELDS(Clan)
};

// Has the same fields as RequestClanMemberBuffManageLevelUp; the packet type alone tells the
// clan's level from the member's.
struct RequestClanBuffManageLevelUp : Request<PacketType::ClanBuffManageLevelUp> {
    uint32_t ClanId = 0;
    uint8_t NextBuffManageLevel = 0;
    FIELDS(ClanId, NextBuffManageLevel)
};
struct ResponseClanBuffManageLevelUp : Response<PacketType::ClanBuffManageLevelUp> {
    std::shared_ptr<ClanInstance> Clan;
    FIELDS(Clan)
};

struct RequestClanMemberBuffManageLevelUp : Request<PacketType::ClanMemberBuffManageLevelUp> {
    uint32_t ClanId = 0;
    uint8_t NextBuffManageLevel = 0;
    FIELDS(ClanId, NextBuffManageLevel)
};
// Returns the member and rewards, where the clan-wide variant returns the clan without any
// rewards.
struct ResponseClanMemberBuffManageLevelUp : Response<PacketType::ClanMemberBuffManageLevelUp> {
    std::shared_ptr<ClanMemberInstance> ClanMember;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(ClanMember, Rewards)
};

// Empty, so nothing in the packet itself says which player is asking.
struct RequestClanGetMine : Request<PacketType::ClanGetMine> {
    FIELDS()
};
// Both pointers are null until filled in, so check them before reading a clan out of the answer.
struct ResponseClanGetMine : Response<PacketType::ClanGetMine> {
    std::shared_ptr<ClanInstance> Clan;
    std::shared_ptr<ClanMemberInstance> ClanMember;
    FIELDS(Clan, ClanMember)
};

struct RequestClanJoin : Request<PacketType::ClanJoin> {
    uint32_t ClanId = 0;
    FIELDS(ClanId)
};
// Holds the same two records as ResponseClanGetMine, so both can be handled alike.
struct ResponseClanJoin : Response<PacketType::ClanJoin> {
    std::shared_ptr<ClanInstance> Clan;
    std::shared_ptr<ClanMemberInstance> ClanMember;
    FIELDS(Clan, ClanMember)
};

struct RequestClanLeft : Request<PacketType::ClanLeft> {
    uint32_t ClanId = 0;
    FIELDS(ClanId)
};
// Carries no records, so clearing the clan and member held on the receiving side is left to the
// receiver.
struct ResponseClanLeft : Response<PacketType::ClanLeft> {
    FIELDS()
};

// Both ids are uint32_t, so the compiler won't catch them being swapped.
struct RequestClanKick : Request<PacketType::ClanKick> {
    uint32_t ClanId = 0;
    uint32_t TargetPlayerId = 0;
    FIELDS(ClanId, TargetPlayerId)
};
// Doesn't repeat TargetPlayerId; whoever handles it must remember the request to know which member
// is gone.
struct ResponseClanKick : Response<PacketType::ClanKick> {
    FIELDS()
};

// The invite is named by its sequence number alone, without a clan id; the clan itself comes with
// the response.
struct RequestClanAcceptInviteRequest : Request<PacketType::ClanAcceptInviteRequest> {
    uint32_t InviteSeq = 0;
    FIELDS(InviteSeq)
};
// Unlike ResponseClanJoin, it has no ClanMember record.
struct ResponseClanAcceptInviteRequest : Response<PacketType::ClanAcceptInviteRequest> {
    std::shared_ptr<ClanInstance> Clan;
    FIELDS(Clan)
};

// In pages, unasked.
struct ResponseClanGetQuestList : Response<PacketType::ClanGetQuestList> {
    // A receiver goes on collecting quests until a page arrives with this set to true.
    bool IsEndPage = false;
    Array<std::shared_ptr<QuestInstance>> QuestList{Present};

    // The flag stands between the count and the quests.
    void Serialize(Bytes buffer, int32_t& index) const override;
    // Replaces QuestList instead of adding to it, so joining the pages is up to the caller.
    void Deserialize(ConstBytes buffer, int32_t& index) override;
    // NAMED_FIELDS stands in place of FIELDS because both methods are written by hand; the order
    // given here is not the wire order.
    NAMED_FIELDS(IsEndPage, QuestList)
};

struct RequestClanDenyInviteRequest : Request<PacketType::ClanDenyInviteRequest> {
    uint32_t InviteSeq = 0;
    FIELDS(InviteSeq)
};
// Empty, so the InviteSeq of the request is needed to drop the right invite.
struct ResponseClanDenyInviteRequest : Response<PacketType::ClanDenyInviteRequest> {
    FIELDS()
};

struct RequestClanRequestHelp : Request<PacketType::ClanRequestHelp> {
    uint32_t MyClanId = 0;
    As<uint8_t, vyr::ClanBuffInfo::ClanBuffType> ClanBuffType{};
    int32_t BuffClassId = 0;
    uint8_t BuffLevel = 0;
    FIELDS(MyClanId, ClanBuffType, BuffClassId, BuffLevel)
};
struct ResponseClanRequestHelp : Response<PacketType::ClanRequestHelp> {
    std::shared_ptr<ClanMemberHelpInstance> Help;
    std::shared_ptr<ClanHelpInstance> ClanHelp;
    FIELDS(Help, ClanHelp)
};

// Names another player by id, unlike RequestClanRequestHelp, and sends neither buff type nor
// level.
struct RequestClanHelpBuff : Request<PacketType::ClanHelpBuff> {
    uint32_t ClanId = 0;
    uint32_t TargetPlayerId = 0;
    int32_t BuffClassId = 0;
    FIELDS(ClanId, TargetPlayerId, BuffClassId)
};
struct ResponseClanHelpBuff : Response<PacketType::ClanHelpBuff> {
    std::shared_ptr<ClanMemberInstance> MyMember;
    std::shared_ptr<ClanHelpInstance> ClanHelp;
    std::shared_ptr<ClanMemberHelpInstance> MemberHelp;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(MyMember, ClanHelp, MemberHelp, Rewards)
};

struct RequestClanTakeWeekReward : Request<PacketType::ClanTakeWeekReward> {
    uint32_t ClanId = 0;
    // Level and step are neighbouring bytes, so a mix-up of the two goes unnoticed by the
    // compiler.
    uint8_t ClanWeekLevel = 0;
    uint8_t NextWeekRewardStep = 0;
    FIELDS(ClanId, ClanWeekLevel, NextWeekRewardStep)
};
struct ResponseClanTakeWeekReward : Response<PacketType::ClanTakeWeekReward> {
    std::shared_ptr<ClanMemberInstance> ClanMember;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(ClanMember, Rewards)
};

// Holds an amount for one property as well as a whole clan record, and AddClanPackets registers no
// request for it.
struct ResponseClanChangeProperty : Response<PacketType::ClanChangeProperty> {
    As<uint8_t, vyr::ClanPropertyType> ClanPropertyType{};
    int32_t AddCount = 0;
    std::shared_ptr<ClanInstance> Clan;
    FIELDS(ClanPropertyType, AddCount, Clan)
};

struct RequestClanPlayDonation : Request<PacketType::ClanPlayDonation> {
    uint32_t ClanId = 0;
    int32_t DonationClassId = 0;
    int32_t DonationCount = 0;
    // Nothing here ties the flag to DonationCount: a count of 3 with IsFree set can be expressed.
    bool IsFree = false;
    FIELDS(ClanId, DonationClassId, DonationCount, IsFree)
};
struct ResponseClanPlayDonation : Response<PacketType::ClanPlayDonation> {
    int32_t DonationCount = 0;
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(DonationCount, Rewards)
};

}  // namespace vyr
