// Neighbours about clans: they answer letters, and fill the clans of players.
#include "TesterFixture.h"
#include "net/packets/ClanPackets.h"
#include "net/web/ClanMessages.h"
#include "server/clan/Clans.h"
#include "server/clan/Neighbours.h"

using namespace vyr;

namespace {

class ClanLifeTest : public TesterFixture {
  protected:
    std::shared_ptr<ClanInstance> Mine() { return AskGame<ResponseClanGetMine>(RequestClanGetMine()).Clan; }
    void Leave() {
        RequestClanLeft leave;
        leave.ClanId = me->Clan->ClanId;
        AskGame<ResponseClanLeft>(leave);
    }
    ClanRecord& Found(ClanInstance::ClanState state) {
        Leave();
        RequestClanCreate create;
        create.ClanName = "Mine";
        create.State = state;
        AskGame<ResponseClanCreate>(create);
        return Clans(server->Accounts(), now).Of(*me);
    }
    uint32_t FreeNeighbour() const {
        for (uint32_t id : Neighbours::Ids(server->Accounts())) {
            if (server->Accounts().Get(id, now)->Clan->ClanId == 0) return id;
        }
        return 0;
    }
};

TEST_F(ClanLifeTest, AnOpenClanFillsWithinDaysEarnsAndTalks) {
    ClanRecord& clan = Found(ClanInstance::ClanState::Public);
    Mine();
    EXPECT_EQ(clan.Members.size(), 1U);  // not on the first day
    size_t before = 1;
    for (int day = 0; day < 12; day++) {
        now = now.AddDays(1);
        size_t members = Mine()->MemberCount;
        if (day == 0) EXPECT_GT(members, before);
        before = members;
    }
    EXPECT_GE(before, 9U);
    EXPECT_LE(before, 11U);
    EXPECT_GT(clan.Info->TotalExp, 1000);
    EXPECT_GT(clan.Info->ClanGold, 1000);
    EXPECT_TRUE(std::ranges::any_of(clan.Memos, [](const ClanMemo& memo) { return !memo.Text.empty(); }));
}

TEST_F(ClanLifeTest, AClosedClanIsAskedAndASecretOneIsNot) {
    ClanRecord& clan = Found(ClanInstance::ClanState::Private);
    now = now.AddDays(1);
    Mine();
    EXPECT_EQ(clan.Members.size(), 1U);
    ASSERT_FALSE(clan.Applications.empty());
    EXPECT_FALSE(clan.Applications[0].Text.IsNullOrEmpty());
    clan.Applications.clear();
    clan.Info->State = ClanInstance::ClanState::Secret;
    now = now.AddDays(1);
    Mine();
    EXPECT_TRUE(clan.Applications.empty());
}

TEST_F(ClanLifeTest, WhoeverIsInvitedComesByTheNextDay) {
    ClanRecord& clan = Found(ClanInstance::ClanState::Secret);
    uint32_t invited = FreeNeighbour();
    Ask<WebResponseClanInviteRequest>(WebRequestClanInviteRequest{clan.Info->ClanId, invited});
    Mine();
    EXPECT_FALSE(clan.Members.Contains(invited));
    now = now.AddDays(1);
    Mine();
    EXPECT_TRUE(clan.Members.Contains(invited));

    EXPECT_EQ(me->Clan->ClanId, clan.Info->ClanId);
}

TEST_F(ClanLifeTest, WhoeverAsksANeighboursClanIsTakenIn) {
    Leave();
    auto hilltop = Ask<WebResponseClanSearch>(WebRequestClanSearch{"Hilltop"}).ClanList.front();
    Ask<WebResponseClanJoinRequest>(WebRequestClanJoinRequest{hilltop->ClanId, "Hello"});
    EXPECT_FALSE(Mine());
    now = now.AddDays(1);
    ASSERT_TRUE(Mine());
    EXPECT_EQ(Mine()->Name, "Hilltop");
}

TEST_F(ClanLifeTest, SearchOptionsNarrowTheList) {
    auto names = [&](const WebRequestClanSearch& message) {
        std::string names;
        for (const auto& clan : Ask<WebResponseClanSearch>(message).ClanList) names += clan->Name.Get() + " ";
        return names;
    };
    using enum ClanInstance::ClanState;
    EXPECT_EQ(names({"ll", 0, None}), "Hilltop ");
    EXPECT_EQ(names({"Owls", 0, None}), "Night Owls ");
    EXPECT_EQ(names({"r", 0, Public}), "Riverside First Serve ");
    EXPECT_EQ(names({"r", 50, None}), "");  // none of them asks for so much
}

}  // namespace
