// Every answer of the web service, filled with something, as JSON and back.
#include <gtest/gtest.h>

#include "Filler.h"
#include "core/common/JsonFields.h"
#include "data/records/Records.h"
#include "net/web/AccountMessages.h"
#include "net/web/ChatMessages.h"
#include "net/web/ClanMessages.h"
#include "net/web/EntranceMessages.h"
#include "net/web/FriendMessages.h"
#include "net/web/MyRoomMessages.h"
#include "net/web/OnAirMessages.h"
#include "net/web/RankMessages.h"
#include "tables/LoadTables.h"

using namespace vyr;

namespace {

// The two JSON texts are compared, so the messages need no comparison of their own. A field that
// is written but not read back keeps its default in the copy, and the texts differ. The check on
// the size makes sure that something was filled in: an empty object would make the trip too.
template <class T>
void ExpectRoundTrip() {
    T message, copy;
    Filler filler;
    message.VisitFields(filler);
    std::string json = ToJson(message);
    EXPECT_GT(json.size(), 10u);
    ReadJson(json, copy);
    EXPECT_EQ(ToJson(copy), json);
}

template <class... T>
struct Messages {
    // The fold calls the check once for each type in the list, so a new answer is tested as soon
    // as it is added to All.
    static void ExpectRoundTrips() { (ExpectRoundTrip<T>(), ...); }
};

using All = Messages<
    WebResponseServerGetAddress, WebResponseAccountCreate, WebResponseMailGetLogs, WebResponseLogGachaGet,
    WebResponseChatGetAppId, WebResponseChatGetToken, WebResponseChatGetChannelId, WebResponseChatGetUserInfo,
    WebResponseChatGetFriendRoomChannelId, WebResponseClanGetInfo, WebResponseClanGetMemberList,
    WebResponseClanSearch, WebResponseClanGetRecommendList, WebResponseClanGetJoinRequestList,
    WebResponseClanGetInviteRequestList, WebResponseClanMemoGetList, WebResponseClanMemoWrite,
    WebResponseClanChangeInfo, WebResponseClanGetMemberHelpList, WebResponseClanDonationGetDayLog,
    WebResponseFriendGetState, WebResponseFriendGetList, WebResponseFriendGetRequest, WebResponseFriendAccept,
    WebResponseFriendSearch, WebResponseFriendGetToken, WebResponseFriendAcceptToken,
    WebResponseFriendGetSocialList, WebResponseMyRoomGetLike, WebResponseMyRoomGetHelp,
    WebResponseOnAirGetPlayData, WebResponseOnAirGetSeasonUnitRecords, WebResponseOnAirGetSeasonSchoolRecords,
    WebResponseOnAirGetSeasonMatchRecords, WebResponseOnAirGetDayResult, WebResponseOnAirGetDayMatchUnits,
    WebResponseRankGetPlayer, WebResponseRankGetList, WebResponseRankGetTargetPlayer,
    WebResponseProfileGetPlayer, WebResponsePvpGetTargets, EntranceServer::WebResponseServerOpenCheck,
    EntranceServer::WebResponseGetNotice>;

}  // namespace

TEST(WebMessages, EveryAnswerMakesTheRoundTrip) {
    LoadTables tables({"constant", "exptable"});
    // The records are set up after the tables are loaded and before a message with records in it
    // is filled.
    InitRecords();
    All::ExpectRoundTrips();
}

TEST(WebMessages, RoomsLeaveOutWhomTheTablesLack) {
    // The coach table has a single row, 5. Of the coaches 4, 5 and 6 put into the room, just that
    // one may be left after reading, and the two others must not make the reading fail.
    LoadTables tables({"constant", "exptable"}, {{"coach", "<Coach ClassId='5'/>"}});
    WebResponseMyRoomGetFriendInfo room, read;
    for (int32_t classId : {4, 5, 6}) {
        auto coach = std::make_shared<CoachInstance>();
        coach->SetNewCoach(classId, true);
        room.MyRoomCoachs.push_back(coach);
    }
    ReadJson(ToJson(room), read);
    ASSERT_EQ(read.MyRoomCoachs.size(), 1u);
    EXPECT_EQ(read.MyRoomCoachs[0]->ClassId(), 5);
}

TEST(WebMessages, RoomUnitsComePacked) {
    WebResponseMyRoomGetFriendInfo room;
    // An empty buffer means no list at all, which differs from a list with nobody in it.
    EXPECT_TRUE(room.GetMyRoomUnitList().IsNull());
    // The buffer starts with the count in four bytes, lowest first. A count of 0 gives a list that
    // is there but empty.
    room.Buffer = {0, 0, 0, 0};
    EXPECT_FALSE(room.GetMyRoomUnitList().IsNull());
    // Promises two units and has one byte left for them. That must end in no units, not in an
    // error.
    room.Buffer = {2, 0, 0, 0, 1};  // cut off
    EXPECT_TRUE(room.GetMyRoomUnitList().IsNullOrEmpty());
}
