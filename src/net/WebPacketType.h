// What a message to the web service is about. These numbers have nothing to do with those of PacketType.
#pragma once
#include "core/common/Enum.h"

namespace vyr {

// Gives the web messages their numbers; request structs such as WebRequestAccountCreate carry
// theirs as DataType. Every value is written out, so a new name can go anywhere in the list
// without moving the others. The numbers run in blocks by subject: clans have 901 to 916, ranks
// 2001 to 2003, friends 3001 to 3010, the chat 5001 to 5005. No name has 0, so a zeroed
// WebPacketType stands for none of them.
ENUM(WebPacketType, int32_t, ServerGetAddress = 1, ServerUpdateNoteGet = 2, AccountCreate = 101,
     AccountCustomerQuestion = 102, MailGetLogs = 201, ClanGetInfo = 901, ClanGetMemberList = 902,
     ClanSearch = 903, ClanGetRecommendList = 904, ClanJoinRequest = 905, ClanGetJoinRequestList = 906,
     ClanAcceptJoinRequest = 907, ClanDenyJoinRequest = 908, ClanInviteRequest = 909,
     ClanGetInviteRequestList = 910, ClanMemoGetList = 911, ClanMemoWrite = 912, ClanMemberChangeType = 913,
     ClanChangeInfo = 914, ClanGetMemberHelpList = 915, ClanDonationGetDayLog = 916, RankGetPlayer = 2001,
     RankGetList = 2002, RankGetTargetPlayer = 2003, ProfileGetPlayer = 2101, PvpGetTargets = 2201,
     OnAirGetPlayData = 2901, OnAirGetSeasonUnitRecords = 2902, OnAirGetSeasonSchoolRecords = 2903,
     OnAirGetSeasonMatchRecords = 2904, OnAirGetDayResult = 2905, OnAirGetDayMatchUnits = 2906,
     FriendGetState = 3001, FriendGetList = 3002, FriendGetRequest = 3003, FriendRequest = 3004,
     FriendAccept = 3005, FriendRemove = 3006, FriendSearch = 3007, FriendGetToken = 3008,
     FriendAcceptToken = 3009, FriendGetSocialList = 3010, MyRoomGetFriendInfo = 3101, MyRoomGetLike = 3102,
     MyRoomGetHelp = 3103, CustomerAsk = 4001, ChatGetAppId = 5001, ChatGetToken = 5002,
     ChatGetChannelId = 5003, ChatGetUserInfo = 5004, ChatGetFriendRoomChannelId = 5005, LogGachaGet = 6001)

}  // namespace vyr
