/*
 * Checks that data of the game server is fetched once and then remembered, both when it comes as
 * one answer and when it comes as a series of pages. The fixture registers its fetches so that
 * each answer taken, each page and each finished fetch adds a string to one list, and a test
 * compares order as well as number. A test begins a fetch, has the test server answer it, and
 * steps the client until the list is long enough. The last test does the same for web requests,
 * where an explicit end of the action stands in for the server's answer.
 */
#include "net/OnceRequestManager.h"

#include <gmock/gmock.h>

#include "NetFixture.h"
#include "net/OnceWebRequestManager.h"
#include "net/packets/ServerPackets.h"

using namespace vyr;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

// Three fetches under names of real ones; the last one comes in pages, of which a date ends the series.
class OnceRequestManagerTest : public NetFixture {
  protected:
    OnceRequestManagerTest() {
        Connect();
        auto take = [this](const ResponseServerTimeGet&) { events.push_back("taken"); };
        // Both types share one handler, so "taken" does not tell which of them was answered; the
        // name that Fetch adds does.
        for (PacketType type : {PacketType::TournamentGetInfo, PacketType::StoreGetLimits}) {
            once.Add(type, MakeEmpty<RequestServerTimeGet>, take);
        }
        once.AddPaged(PacketType::PackageGetMine, MakeEmpty<RequestServerTimeGet>,
                      [this](const PacketPtr& packet) {
                          auto page = std::dynamic_pointer_cast<ResponseServerQuit>(packet);
                          // Other leaves the series open: such a packet is neither noted nor taken
                          // for an end.
                          if (!page) return OnceRequestManager::Page::Other;
                          events.push_back("page");
                          // A date left at its default means that more pages follow.
                          // SendPage(true) sets one, which turns the page into the last.
                          return page->QuitDate != DateTime() ? OnceRequestManager::Page::Last
                                                              : OnceRequestManager::Page::More;
                      });
    }

    void Fetch(PacketType type) {
        once.RequestCheck(type, [this, type] { events.push_back(EnumName(type)); });
    }
    // Takes one request off the server's side and repeats its id, which ties the answer to it.
    // Several answers therefore serve the requests in the order they arrived.
    void Answer() {
        peer.Send({ResultCode::Success, NextRequest().PacketId, std::make_shared<ResponseServerTimeGet>()});
    }
    // Pages carry the id 0 instead of the request's, so it is their kind that the handler above
    // goes by.
    void SendPage(bool isLast) {
        auto page = std::make_shared<ResponseServerQuit>();
        if (isLast) page->QuitDate = DateTime(2024, 1, 1);
        peer.Send({ResultCode::Success, 0, page});
    }
    // Counts from the start of the test and not from the last call, hence the growing numbers: 2,
    // 5 and 7 in the first test.
    void StepUntilEvents(size_t count) {
        StepUntil([&] { return events.size() >= count; });
    }

    OnceRequestManager once{net, host};
    std::vector<std::string> events;
};

}  // namespace

TEST_F(OnceRequestManagerTest, FetchesOnceForEachPlayer) {
    Fetch(PacketType::TournamentGetInfo);
    EXPECT_TRUE(host.IsLoading);
    Answer();
    StepUntilEvents(2);
    EXPECT_FALSE(host.IsLoading);
    // Ends within the call: no step lies between, and the name comes without another "taken".
    Fetch(PacketType::TournamentGetInfo);
    EXPECT_THAT(events, ElementsAre("taken", "TournamentGetInfo", "TournamentGetInfo"));
    EXPECT_FALSE(host.IsLoading);

    // Once forgotten, the type goes to the server again and adds two events, 3 + 2 = 5.
    once.Clear(PacketType::TournamentGetInfo);
    Fetch(PacketType::TournamentGetInfo);
    Answer();
    StepUntilEvents(5);

    // What was fetched for one player does not count for another, even without a Clear, so the
    // list grows from 5 to 7.
    host.Player = 8;
    Fetch(PacketType::TournamentGetInfo);
    Answer();
    StepUntilEvents(7);
}

TEST_F(OnceRequestManagerTest, TakesPagesUntilTheLastOne) {
    Fetch(PacketType::PackageGetMine);
    // The request has to be there before pages are sent, but its id is not needed for them.
    NextRequest();
    peer.Send({ResultCode::Success, 0, std::make_shared<ResponseHeartbeat>()});  // of another kind
    SendPage(false);
    StepUntilEvents(1);
    EXPECT_TRUE(host.IsLoading);
    SendPage(true);
    StepUntilEvents(3);
    EXPECT_THAT(events, ElementsAre("page", "page", "PackageGetMine"));
    EXPECT_FALSE(host.IsLoading);

    host.Calls.clear();
    SendPage(true);  // one more of the kind belongs to somebody else
    // Packets are handled in order, so when the host hears of this heartbeat, the stray page
    // before it has been dealt with, and the count of events can be trusted to be final.
    peer.Send({ResultCode::Success, 0, std::make_shared<ResponseHeartbeat>()});
    StepUntil([&] { return !host.Calls.empty(); });
    EXPECT_EQ(events.size(), 3u);
}

TEST_F(OnceRequestManagerTest, TheLastPageMayBeginAnotherFetch) {
    once.RequestCheck(PacketType::PackageGetMine, [this] {
        // Runs while the last page is still being handled. The new fetch must outlive the end of
        // the old one, so the first round leaves just "page" and the name comes in the second.
        once.Clear(PacketType::PackageGetMine);
        Fetch(PacketType::PackageGetMine);
    });
    for (size_t fetch = 1; fetch <= 2; fetch++) {
        NextRequest();
        SendPage(true);
        StepUntilEvents(fetch);
    }
    EXPECT_THAT(events, ElementsAre("page", "page", "PackageGetMine"));
}

TEST_F(OnceRequestManagerTest, CallsEverybodyWhoWaits) {
    Fetch(PacketType::TournamentGetInfo);
    Fetch(PacketType::StoreGetLimits);
    // Joins the fetch that is already under way: two answers serve three callers, and "taken"
    // stands once before both names.
    Fetch(PacketType::TournamentGetInfo);
    EXPECT_THAT(events, IsEmpty());
    Answer();
    StepUntilEvents(3);
    EXPECT_THAT(events, ElementsAre("taken", "TournamentGetInfo", "TournamentGetInfo"));
    // The other fetch is still open, and loading ends with the last of them.
    EXPECT_TRUE(host.IsLoading);
    Answer();
    StepUntilEvents(5);
    EXPECT_FALSE(host.IsLoading);
}

TEST_F(OnceRequestManagerTest, MakesAFetchAgainThatALostConnectionCutOff) {
    Fetch(PacketType::PackageGetMine);
    NextRequest();
    SendPage(false);
    StepUntilEvents(1);
    peer.Close();
    StepUntil([&] { return !host.Calls.empty() && host.Calls.back().starts_with("reconnect"); });
    Connect();
    Fetch(PacketType::TournamentGetInfo);  // not before the login
    {
        // Lives for this block alone, so that the repeated fetch may go out before the login is
        // complete, while the one asked for above stays behind.
        LoginWork login;
        once.ReLoginCheck([this] { events.push_back("done"); });
    }
    NextRequest();
    SendPage(true);
    StepUntilEvents(3);
    // One more step gives the waiting fetch a chance to go out too early, which the check of the
    // server's side below would notice.
    Step();
    EXPECT_THAT(events, ElementsAre("page", "page", "done"));
    EXPECT_FALSE(peer.HasReceived());
    // Sets free both what waited to be told and what waited to be sent: the caller of the packages
    // hears of them now, though their last page came before "done".
    host.IsLoggedIn = true;
    StepUntilEvents(4);
    Answer();
    StepUntilEvents(6);
    EXPECT_THAT(events, ElementsAre("page", "page", "done", "PackageGetMine", "taken", "TournamentGetInfo"));
}

TEST_F(OnceRequestManagerTest, FetchesAllAgainAfterANewLogin) {
    // Puts the types on the list without any caller, so no names appear among the events. They are
    // fetched in an order of the manager's own, not in the one given here.
    for (PacketType type :
         {PacketType::PackageGetMine, PacketType::StoreGetLimits, PacketType::TournamentGetInfo})
        once.ForceAddRequest(type);
    once.ReLoginCheck([this] { events.push_back("done"); });
    Answer();  // the store's limits come first
    StepUntilEvents(1);
    NextRequest();
    SendPage(true);
    StepUntilEvents(2);
    Answer();
    StepUntilEvents(4);
    EXPECT_THAT(events, ElementsAre("taken", "page", "taken", "done"));

    once.ClearRequestList();
    // With nothing on the list there is nothing to wait for, and the callback runs inside the
    // call.
    once.ReLoginCheck([this] { events.push_back("at once"); });
    EXPECT_EQ(events.back(), "at once");
}

TEST_F(OnceRequestManagerTest, RestartsWhenAFetchFails) {
    Fetch(PacketType::StoreGetLimits);
    peer.Send({ResultCode::NotFoundGoods, NextRequest().PacketId, nullptr});
    StepUntil([&] { return !host.Popups.empty(); });
    EXPECT_EQ(LastPopup(), "NotFoundGoods");
    host.Popups[0].Ok();
    EXPECT_EQ(host.Calls.back(), "restart");
    EXPECT_THAT(events, IsEmpty());
    // A failure does not take the type off the list of requested ones; ClearRequestList below
    // does.
    EXPECT_TRUE(once.IsRequestPacket(PacketType::StoreGetLimits));

    once.ClearRequestList();
    Fetch(PacketType::PackageGetMine);
    // A refusal carries the request's id even where the pages do not, so a paged fetch can fail
    // too.
    peer.Send({ResultCode::NotFoundGoods, NextRequest().PacketId, nullptr});
    StepUntil([&] { return host.Popups.size() == 2; });
}

TEST(OnceWebRequestManager, RemembersWhatWasAnswered) {
    TestHost host;
    OnceWebRequestManager once(host);
    int ends = 0;
    once.WebRequestCheck(WebPacketType::FriendGetList, [&] { ends++; });
    EXPECT_EQ(ends, 0);
    once.EndAction();
    // The first call has already told the one who waited, so this one finds nobody and the count
    // stays at 1.
    once.EndAction();
    EXPECT_EQ(ends, 1);
    once.WebRequestCheck(WebPacketType::FriendGetList, [&] { ends++; });
    EXPECT_EQ(ends, 2);

    // Asks again for what is on record, so the callback has to wait for the next EndAction, unlike
    // the check before it.
    once.ReLoginCheck([&] { ends++; });
    EXPECT_EQ(ends, 2);
    once.EndAction();
    EXPECT_EQ(ends, 3);
}
