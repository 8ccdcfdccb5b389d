/*
 * Checks how the player's state handles its mailbox, friends and blocked players. The mail tests
 * work on the player alone and read which mails it hides, while the others queue an answer of the
 * web server before a request that needs one, step until its notes arrive and then compare the
 * lists. A request made again soon after, or with nobody unknown to ask about, calls back at once
 * without the server.
 */
#include "client/AskFixture.h"
#include "client/records/ClientFriendInstance.h"
#include "data/records/MailInstance.h"
#include "net/web/ChatMessages.h"
#include "net/web/FriendMessages.h"

using namespace vyr;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

class MailboxTest : public PlayerFixture {
  protected:
    // Lasts so many days.
    std::shared_ptr<MailInstance> Mail(uint64_t id, int32_t days) const {
        return Make<MailInstance>([&](auto& mail) { mail.Id = id, mail.ExpireDate = Now.AddDays(days); });
    }
    std::vector<uint64_t> Hidden() const {
        std::vector<uint64_t> hidden;
        for (const auto& [id, mail] : player->MailList) {
            if (player->IsHiddenMail(*mail)) hidden.push_back(id);
        }
        return hidden;
    }
};

class FriendsTest : public AskFixture {
  protected:
    static std::shared_ptr<FriendInstance> Friend(uint32_t playerId) {
        return Make<FriendInstance>([=](auto& one) { one.Seq = playerId + 100, one.PlayerId = playerId; });
    }
};

}  // namespace

TEST_F(MailboxTest, HoldsBackWhatLastsLongestWhileThereAreTooMany) {
    player->AddMail(Mail(1000, 10000));  // never ends
    player->AddMail(Mail(1001, 20));
    // That makes 102 mails, two more than are shown. 1001 lasts longest apart from the endless
    // 1000, which is passed over, and mail 1 is the first of those that tie at 5 days.
    for (uint64_t id = 1; id <= 100; id++) player->AddMail(Mail(id, 5));
    EXPECT_THAT(Hidden(), ElementsAre(1001u, 1u));

    // A mail that goes while it is held back makes no room.
    player->RemoveMail(1);
    player->RefreshHiddenMail();
    EXPECT_THAT(Hidden(), ElementsAre(1001u));
    player->RemoveMail(2);
    player->RefreshHiddenMail();
    EXPECT_THAT(Hidden(), IsEmpty());
}

TEST_F(MailboxTest, HoldsBackWhatHadNoRoomBeforeAllElse) {
    // Mail 1 ends first and would be the last to be hidden by its date, but its TypeValue1 puts it
    // ahead of the hundred others.
    auto rest = Mail(1, 1);
    rest->TypeValue1 = static_cast<int32_t>(LogActionType::MailReward);
    player->AddMail(rest);
    for (uint64_t id = 2; id <= 101; id++) player->AddMail(Mail(id, 5));
    EXPECT_THAT(Hidden(), ElementsAre(1u));
}

TEST_F(FriendsTest, FetchesTheListOnceForAllWhoWait) {
    player->AddFriend(FriendType::Normal, Friend(9));
    player->AddFriend(FriendType::Facebook, Friend(8));
    web.Will(WebResponseFriendGetList{{Friend(3), nullptr, Friend(8)}});
    player->RequestFriendGetList(Note<bool>("first"));
    player->RequestFriendGetList(Note<bool>("second"));
    StepUntilEvents(2);
    player->RequestFriendGetList(Note<bool>("soon after"));
    EXPECT_THAT(events, ElementsAre("first 1", "second 1", "soon after 1"));
    EXPECT_EQ(web.Received().size(), 1u);
    // The answer replaces the list: 9 goes, the null is skipped, and 8 keeps its place before the
    // new 3, though its type turns from Facebook to Normal.
    ASSERT_EQ(player->FriendList.size(), 2u);
    EXPECT_EQ(player->FriendList[0]->Friend->PlayerId, 8u);  // in its place
    EXPECT_EQ(player->FriendList[0]->Type, FriendType::Normal);

    auto state = Make<OnlineStateInstance>([](auto& one) { one.PlayerId = 3, one.ServerId = 5; });
    web.Will(WebResponseFriendGetState{{state}});
    player->RequestFriendGetState(Note<bool>("states"));
    StepUntilEvents(4);
    EXPECT_EQ(player->FriendList[1]->OnlineState.ServerId, 5);
}

TEST_F(FriendsTest, WaitsAWhileAfterAFailureToo) {
    RefuseWeb(901);
    player->RequestFriendGetRequest(Note<bool>("failed"));
    StepUntilEvents(1);
    EXPECT_EQ(PlayerFixture::host.Calls.size(), 1u);  // a toast
    // Four minutes are inside the wait, so the second call asks nothing, yet it is told true
    // although the first one failed.
    InfoManager::SetNow(Now.AddMinutes(4));
    player->RequestFriendGetRequest(Note<bool>("too soon"));
    EXPECT_THAT(events, ElementsAre("failed 0", "too soon 1"));
}

TEST_F(FriendsTest, AsksOnlyForBlockedPlayersItDoesNotKnow) {
    player->ChatBlockUserList = {Make<PlayerSimpleInstance>([](auto& one) { one.Id = 4; })};
    // 4 is known, two names hold no number, and the last number is beyond 32 bits, so there is
    // nobody to ask about.
    player->ChatBlockUserIdList = {"cp_4", "cp", "cp_x", "cp_99999999999"};
    player->RefreshUserBlockList(Note<bool>("known"));
    EXPECT_THAT(events, ElementsAre("known 1"));

    player->ChatBlockUserIdList.push_back("cp_5");
    web.Will(WebResponseChatGetUserInfo{{Make<PlayerSimpleInstance>([](auto& one) { one.Id = 5; })}});
    player->RefreshUserBlockList(Note<bool>("new"));
    StepUntilEvents(2);
    EXPECT_EQ(player->ChatBlockUserList.size(), 2u);
}
