// How the web service answers a message. The game itself adds -1: no usable answer at all.
#pragma once
#include "core/common/Enum.h"

namespace vyr {

// Gives the number of each answer a name, from 0 for success to 5001. The values are written out
// since they come from the service, so a new member needs the number that is sent, not the next
// free one. They fall into groups with wide gaps, such as 901 to 922 for clans and 3001 to 3008
// for friends, so a value is no index into a list of members. The -1 that the game adds is no
// member here and needs a test of its own.
ENUM(WebPacketResult, int32_t, Success = 0, NetworkError = 1, GametypeError = 2, StoreTypeError = 3,
     VersionError = 4, TryAgain = 5, NoticeNotFound = 6, DbError = 101, DuplicateName = 102,
     RequestError = 103, EncryptError = 104, AdidError = 105, AccountSocialExist = 106, FatalError = 111,
     ContentLock = 112, ClanAlreadyJoined = 901, ClanMemberFull = 902, ClanNotMember = 903, ClanRemoved = 904,
     ClanNotFound = 905, ClanNotPublic = 906, ClanNotPrivate = 907, ClanRequestFull = 908,
     ClanAlreadyRequest = 909, ClanNotEnoughPlayerLevel = 910, ClanNoPermission = 911,
     ClanAlreadyInvite = 912, ClanInviteFull = 913, ClanMemberTypeChangeNoPermission = 914,
     ClanMismatch = 915, ClanMemberTypeFull = 916, ClanAlreadyMemberType = 917,
     ClanTargetNotEnoughLevel = 918, ClanRequestTextOverMaxLength = 919, ClanJoinRequestExpired = 920,
     ClanTargetDenyInvite = 921, ClanTargetDeleted = 922, PvpSeasonError = 2201, OnAirGameIsNotPlaying = 2901,
     OnAirGameIsEnded = 2902, OnAirGameIsNotStartedYet = 2903, OnAirGameNotFound = 2904,
     OnAirSeasonNotSame = 2905, OnAirGameNoRecord = 2906, FriendIsNotMine = 3001, FriendFullMine = 3002,
     FriendFullTarget = 3003, FriendAlready = 3004, FriendTokenWrong = 3005, FriendTokenExpired = 3006,
     FriendNotFound = 3007, FriendTokenIsMine = 3008, RealPvpNotRankUnderLeague = 3601,
     CustomerAskEmpty = 4001, CustomerAskTooLong = 4002, ChatServerError = 5001)

}  // namespace vyr
