// Clans as seen from outside, applications and invitations, the memo board, ranks and settings.
#pragma once
#include "core/common/SerializeData.h"
#include "data/enums/GameEnums.h"
#include "data/records/ClanInstances.h"
#include "net/WebPacketType.h"

namespace vyr {

// The request carries the message type and the response has none, so an answer can only be read by
// knowing which request it belongs to.
struct WebRequestClanGetInfo {
    static constexpr WebPacketType DataType = WebPacketType::ClanGetInfo;
    uint32_t ClanId = 0;
    NAMED_FIELDS(ClanId)
};
struct WebResponseClanGetInfo {
    std::shared_ptr<ClanInstance> Clan;
    NAMED_FIELDS(Clan)
};

struct WebRequestClanGetMemberList {
    static constexpr WebPacketType DataType = WebPacketType::ClanGetMemberList;
    uint32_t ClanId = 0;
    NAMED_FIELDS(ClanId)
};
struct WebResponseClanGetMemberList {
    List<std::shared_ptr<ClanMemberInstance>> MemberList;
    NAMED_FIELDS(MemberList)
};

struct WebRequestClanSearch {
    static constexpr WebPacketType DataType = WebPacketType::ClanSearch;
    Text NameLike;  // a part of the name
    uint8_t NeedLevel = 0;
    ClanInstance::ClanState State{};
    // To go on, send the id of the last clan received. The other filters have to stay the same, or
    // the next part belongs to another search.
    uint32_t LastClanId = 0;  // of the list so far; 0: from the start
    NAMED_FIELDS(NameLike, NeedLevel, State, LastClanId)
};
struct WebResponseClanSearch {
    List<std::shared_ptr<ClanInstance>> ClanList;
    NAMED_FIELDS(ClanList)
};

struct WebRequestClanGetRecommendList {
    static constexpr WebPacketType DataType = WebPacketType::ClanGetRecommendList;
    int32_t Level = 0;
    // Thirty-two bits here, eight in WebRequestClanSearch: a value over 255 would not survive a
    // move to that one.
    int32_t NeedLevel = 0;
    ClanInstance::ClanState State{};
    NAMED_FIELDS(Level, NeedLevel, State)
};
struct WebResponseClanGetRecommendList {
    Array<std::shared_ptr<ClanInstance>> ClanList;
    NAMED_FIELDS(ClanList)
};

struct WebRequestClanJoinRequest {
    static constexpr WebPacketType DataType = WebPacketType::ClanJoinRequest;
    uint32_t ClanId = 0;
    Text RequestText;
    NAMED_FIELDS(ClanId, RequestText)
};
// Brings no sequence number for the new application; that is found in ClanRequestInstance.
struct WebResponseClanJoinRequest {
    NAMED_FIELDS()
};

// Comes before accepting or denying, since its records hold the RequestSeq that both need.
struct WebRequestClanGetJoinRequestList {
    static constexpr WebPacketType DataType = WebPacketType::ClanGetJoinRequestList;
    uint32_t ClanId = 0;
    NAMED_FIELDS(ClanId)
};
struct WebResponseClanGetJoinRequestList {
    List<std::shared_ptr<ClanRequestInstance>> RequestList;
    NAMED_FIELDS(RequestList)
};

struct WebRequestClanAcceptJoinRequest {
    static constexpr WebPacketType DataType = WebPacketType::ClanAcceptJoinRequest;
    uint32_t MyClanId = 0;
    uint32_t RequestSeq = 0;  // of a ClanRequestInstance
    NAMED_FIELDS(MyClanId, RequestSeq)
};
// Empty, so a shown list of applications has to be updated by the caller or asked for again.
struct WebResponseClanAcceptJoinRequest {
    NAMED_FIELDS()
};

// Same fields as for accepting; DataType alone makes it a refusal, so a mix-up shows nowhere in
// the fields.
struct WebRequestClanDenyJoinRequest {
    static constexpr WebPacketType DataType = WebPacketType::ClanDenyJoinRequest;
    uint32_t MyClanId = 0;
    uint32_t RequestSeq = 0;
    NAMED_FIELDS(MyClanId, RequestSeq)
};
struct WebResponseClanDenyJoinRequest {
    NAMED_FIELDS()
};

struct WebRequestClanInviteRequest {
    static constexpr WebPacketType DataType = WebPacketType::ClanInviteRequest;
    uint32_t ClanId = 0;
    uint32_t PlayerId = 0;
    NAMED_FIELDS(ClanId, PlayerId)
};
struct WebResponseClanInviteRequest {
    NAMED_FIELDS()
};

// Names no clan, unlike the list of join requests: it asks for the invitations of the one who
// sends it.
struct WebRequestClanGetInviteRequestList {
    static constexpr WebPacketType DataType = WebPacketType::ClanGetInviteRequestList;
    NAMED_FIELDS()
};
struct WebResponseClanGetInviteRequestList {
    List<std::shared_ptr<ClanInviteInstance>> InviteList;
    NAMED_FIELDS(InviteList)
};

struct WebRequestClanMemoGetList {
    static constexpr WebPacketType DataType = WebPacketType::ClanMemoGetList;
    uint32_t MyClanId = 0;
    // With 40 sent, memos from 41 on come, so they are added to the list held so far and don't
    // replace it.
    uint32_t LastMemoId = 0;  // only newer ones come
    NAMED_FIELDS(MyClanId, LastMemoId)
};
struct WebResponseClanMemoGetList {
    List<std::shared_ptr<ClanMemoInstance>> MemoList;
    NAMED_FIELDS(MemoList)
};

struct WebRequestClanMemoWrite {
    static constexpr WebPacketType DataType = WebPacketType::ClanMemoWrite;
    uint32_t MyClanId = 0;
    Text MemoText;
    uint32_t LastMemoId = 0;  // only newer ones come, the written one among them
    NAMED_FIELDS(MyClanId, MemoText, LastMemoId)
};
// May hold memos of others besides the written one. Take over the whole list and move LastMemoId
// to its highest id, or the next request brings them again.
struct WebResponseClanMemoWrite {
    List<std::shared_ptr<ClanMemoInstance>> MemoList;
    NAMED_FIELDS(MemoList)
};

struct WebRequestClanMemberChangeType {
    static constexpr WebPacketType DataType = WebPacketType::ClanMemberChangeType;
    uint32_t ClanId = 0;
    // The member whose type changes, not the one who asks.
    uint32_t TargetId = 0;
    ClanMember MemberType{};
    NAMED_FIELDS(ClanId, TargetId, MemberType)
};
struct WebResponseClanMemberChangeType {
    NAMED_FIELDS()
};

// Sends all these settings together, and no field can say unchanged, so a caller who edits one has
// to fill in the others with their current values.
struct WebRequestClanChangeInfo {
    static constexpr WebPacketType DataType = WebPacketType::ClanChangeInfo;
    uint32_t ClanId = 0;
    int32_t Mark = 0;
    ClanInstance::ClanState State{};
    uint8_t NeedLevel = 0;
    Text Desc;
    NAMED_FIELDS(ClanId, Mark, State, NeedLevel, Desc)
};
struct WebResponseClanChangeInfo {
    std::shared_ptr<ClanInstance> Clan;
    NAMED_FIELDS(Clan)
};

struct WebRequestClanGetMemberHelpList {
    static constexpr WebPacketType DataType = WebPacketType::ClanGetMemberHelpList;
    uint32_t ClanId = 0;
    int32_t LastCheckVer = 0;  // the lists are absent when nothing has changed since
    NAMED_FIELDS(ClanId, LastCheckVer)
};
// An absent list means that the one held so far still counts, so it must not be read as an empty
// one and clear it.
struct WebResponseClanGetMemberHelpList {
    std::shared_ptr<ClanHelpInstance> ClanHelp;
    List<std::shared_ptr<ClanMemberHelpInstance>> MemberHelpList;
    List<std::shared_ptr<ClanMemberHelpRecordInstance>> MemberHelpRecordList;
    // Store it with the lists and send it next time: if the first request, with 0, brings 7, the
    // next one sends 7.
    int32_t LastCheckVer = 0;
    NAMED_FIELDS(ClanHelp, MemberHelpList, MemberHelpRecordList, LastCheckVer)
};

struct WebRequestClanDonationGetDayLog {
    static constexpr WebPacketType DataType = WebPacketType::ClanDonationGetDayLog;
    uint32_t ClanId = 0;
    // Keep it apart from the LastCheckVer of the help list, since each answer brings its own.
    int32_t LastCheckVer = 0;  // the list is absent when nothing has changed since
    NAMED_FIELDS(ClanId, LastCheckVer)
};
struct WebResponseClanDonationGetDayLog {
    int32_t LastCheckVer = 0;
    List<std::shared_ptr<ClanDonationInstance>> DonationList;
    NAMED_FIELDS(LastCheckVer, DonationList)
};

}  // namespace vyr
