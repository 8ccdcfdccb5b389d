// The account for looking at screens: it has some of everything, in every state.
#include "server/account/TestAccount.h"

#include "ServerFixture.h"
#include "core/common/Log.h"
#include "net/packets/PlayerPackets.h"

using namespace vyr;

namespace {

using TestAccountTest = ServerFixture;

TEST_F(TestAccountTest, HasSomeOfEverything) {
    // Leaves just the lines that making the account writes; one above Info, such as a warning
    // about a missing table row, fails the test.
    Log::Clear();
    AccountStore::NewAccount created = MakeTestAccount(server->Accounts(), now, true);
    const PlayerAccount& account = *server->Accounts().Get(created.Id, now);
    for (const Log::Line& line : Log::Lines()) EXPECT_EQ(line.Level, LogLevel::Info) << line.Text;

    std::set<int32_t> ranks, levels, tiers, pieces;
    size_t strangers = 0;
    for (const auto& [id, unit] : account.Units) {
        // Units that aren't born yet are counted apart, and their rank, level and tier are left
        // out of the sets below.
        strangers += !unit->IsBorned();
        if (!unit->IsBorned()) continue;
        ranks.insert(unit->Rank());
        levels.insert(unit->Level());
        tiers.insert(unit->Tier());
    }
    // The sets count different values, not units: six ranks must occur, however many units share
    // one.
    EXPECT_EQ(ranks.size(), 6U);
    EXPECT_GT(levels.size(), 8U);
    EXPECT_GT(tiers.size(), 3U);
    EXPECT_GT(strangers, 10U);

    std::set<QuestState> missions;
    for (const auto& [classId, quest] : account.Quests) missions.insert(quest->State);
    // Compared as a whole, so a quest in a fourth state would fail as well as a missing one.
    EXPECT_EQ(missions, (std::set{QuestState::Playing, QuestState::Finish, QuestState::EndReward}));
    std::set<MailType> mails;
    for (const auto& [id, mail] : account.Mails) mails.insert(mail->Type);
    EXPECT_EQ(mails.size(), 3U);
    EXPECT_FALSE(account.Equipments.empty());
    EXPECT_FALSE(account.Charms.empty());
    EXPECT_FALSE(account.SkillPieces.empty());

    // The account must also make its way to a client: LogIn sends it through the packets and
    // leaves the reply in answer.
    auto guest = LogIn({created.Id, created.IdKey});
    ASSERT_TRUE(answer);
    EXPECT_EQ(answer->Player->Level(), 40);
}

}  // namespace
