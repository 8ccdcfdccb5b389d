// The server moves a new player through the tutorial by what he does.
#include "ServerFixture.h"
#include "data/records/StageInstances.h"
#include "net/packets/EquipmentPackets.h"
#include "net/packets/MailPackets.h"
#include "net/packets/PlayerPackets.h"
#include "net/packets/StagePackets.h"
#include "net/packets/UnitPackets.h"

namespace vyr {
namespace {

class TutorialRules : public ServerFixture {
  protected:
    TutorialRules() {
        // Set before the account is made, so that Rookie begins at step 0 and not past the
        // tutorial.
        server->Accounts().HasTutorial = true;
        login = MakeAccount("Rookie");
        guest = LogIn(login);
    }
    // Looks the account up anew on each call, so a test sees what the server has now.
    PlayerAccount& Me() { return *server->Accounts().Get(login.Id, now); }
    // Waits until the server tells the client a step by itself; no request asks for it.
    int Told() { return guest->WaitFor<ResponsePlayerSetTutorial>()->Tutorial; }

    Login login;
    std::unique_ptr<ServerGuest> guest;
};

TEST_F(TutorialRules, LeadOnByWhatThePlayerDoes) {
    EXPECT_EQ(Me().Player->Tutorial, 0);
    EXPECT_EQ(Me().StageClears.Count(), 0);
    Me().Player->Tutorial = 10;  // the practice match is won

    ASSERT_EQ(Me().Mails.size(), 1U);
    RequestMailGetReward letter;
    letter.MailId = Me().Mails.begin()->first;
    // The letter's reward is a new player: the step goes from 10 to 20 and the squad grows by one.
    size_t players = Me().Units.size();
    guest->Send(letter);
    EXPECT_EQ(Told(), 20);
    EXPECT_EQ(Me().Units.size(), players + 1);

    // The request below names a unit but no piece of gear, so there must be something in store for
    // it to put on.
    Grant(Me(), now).Give({GoodType::Equipment, 10, 1, 1});
    RequestEquipmentEquip gear;
    gear.UnitId = Me().Units.begin()->first;
    guest->Send(gear);
    EXPECT_EQ(Told(), 25);

    Me().Player->SetTotalExp(1000);
    // Emptied first, so the five potions given next are the only items; drinking one of them leads
    // from 25 to 30.
    Me().StackItems.Clear();
    Grant(Me(), now).Give({GoodType::StackItem, 102, 0, 5});
    RequestUnitUseExpPotion drink;
    drink.TargetType = RewardInstanceType::Unit;
    drink.TargetId = Me().Units.begin()->first;
    drink.UseItemClassId = 102;
    drink.UseItemCount = 1;
    guest->Send(drink);
    EXPECT_EQ(Told(), 30);
}

TEST_F(TutorialRules, IsSkippedOnce) {
    size_t mails = Me().Mails.size();
    guest->Send(RequestPlayerSkipTutorial());
    auto stages = guest->WaitFor<ResponsePlayerLoadInstanceList>();
    EXPECT_TRUE(stages->Has<StageClearInstance>());
    EXPECT_EQ(Told(), 100);
    // Skipping leaves the first stage cleared, as if it had been played.
    EXPECT_TRUE(Me().StageClears.Contains(110101));
    EXPECT_EQ(Me().Mails.size(), mails + 3);  // the gifts come with its end
    EXPECT_EQ(guest->Ask(RequestPlayerSkipTutorial()).Code, ResultCode::PlayerTutorialAlreadyEnd);
}

// The gifts came at once there, and no gear with the practice match.
TEST_F(TutorialRules, GiveNothingTwiceToWhoBeganInAnEarlierVersion) {
    Me().GiveFirstMails(now);
    // One of the first letters is already gone, as with a player who has read it. The skip below
    // must neither bring it back nor add others.
    Me().PutAway(Me().LastMailId, now);
    Me().Player->Tutorial = 20;
    // Two logins ask for the gear; a count of 1 shows that the second gives nothing.
    for (int login = 0; login < 2; login++) Me().GiveTutorialGear(now);
    EXPECT_EQ(Me().Equipments.At(std::pair(10, 1))->Count, 1);
    size_t mails = Me().Mails.size();
    guest->Send(RequestPlayerSkipTutorial());
    EXPECT_EQ(Told(), 100);
    EXPECT_EQ(Me().Mails.size(), mails);
}

}  // namespace
}  // namespace vyr
