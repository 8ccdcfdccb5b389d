// Packages on the local server: on sale for a time, offered to one player, free ones, and those that go on
// giving.
#include "TesterFixture.h"
#include "data/tables/StackItemInfo.h"
#include "data/tables/StoreInfo.h"
#include "net/packets/BundlePackagePackets.h"
#include "net/packets/MailPackets.h"
#include "net/packets/PackagePackets.h"
#include "net/packets/PlayerPackets.h"
#include "net/packets/ServerPackets.h"
#include "net/packets/StepPackagePackets.h"
#include "net/packets/StorePackets.h"
#include "server/Schedules.h"

namespace vyr {
namespace {

// Plays one logged-in tester against the local server: requests go over the wire, while results
// are read straight from the server's account in `me`. Setting `now` forward is how a test lets
// time pass.
class PackagesTest : public TesterFixture {
  protected:
    // Takes the price from the store's own row, so that an order is not refused for a wrong price
    // and the expected code speaks of the package alone.
    void Buy(int32_t storeClassId, ResultCode expected = ResultCode::Success) {
        RequestStoreBuy order;
        order.GoodClassId = storeClassId;
        order.BuyCount = 1;
        order.BuyPrice = InfoManager::StoreInfos().At(storeClassId)->PriceCount;
        AskGame<ResponseStoreBuy>(order, expected);
    }
    int32_t Rubies() const { return me->Player->Property->GetProperty(PropertyType::RubyFree); }

    // The class of a package is added to these: row 303 sells package 3, and row 402 sells step
    // package 2.
    static constexpr int32_t OfPackage = 300, OfSteps = 400;  // the rows of the store
};

TEST_F(PackagesTest, AreSoldWhileTheyRunAsOftenAsTheyMay) {
    int32_t rubies = Rubies();
    Buy(OfPackage + 1);  // once a week
    EXPECT_EQ(Rubies(), rubies + 100);
    Buy(OfPackage + 1, ResultCode::PackageCanNotBuyMore);
    EXPECT_EQ(me->Packages->Bought.At(1)->BuyCount, 1);
    // Seven days reach into the next week from whatever weekday the test starts on.
    now = now.AddDays(7);
    Buy(OfPackage + 1);

    // Goes on to a day on which package 3 is not sold; the second loop goes on to one on which it
    // is. Both sides of its schedule are met without a fixed date.
    while (!server->Schedules().GetOpen<PackageScheduleInstance>(now).empty() &&
           server->Schedules().FindOpen<PackageScheduleInstance>(3, now))
        now = now.AddDays(1);
    Buy(OfPackage + 3, ResultCode::PackageExpired);
    while (!server->Schedules().FindOpen<PackageScheduleInstance>(3, now)) now = now.AddDays(1);
    size_t mails = me->Mails.Count();
    Buy(OfPackage + 3);
    EXPECT_EQ(me->Mails.Count(), mails + 1);  // the good to choose comes by mail
    EXPECT_EQ(me->Mails.Values().back()->Type, MailType::PackageGood);
}

TEST_F(PackagesTest, TheHistoryTellsWhatBecameOfWhoWasChosenTwice) {
    // Both mails hold the same reward and are emptied one after the other, so the second draw
    // meets what the first one gave.
    for (int i = 0; i < 2; i++) {
        RequestMailGetReward order;
        order.MailId = me->AddMail(LogActionType::QuestReward, {GoodType::ChoiceGood, 1, 0, 1}, now)->Id;
        AskGame<ResponseMailGetReward>(order);
    }
    EXPECT_EQ(me->Bought->DrawnLogs[0].Results[0].Type, GoodType::PieceGoldUnit);
}

TEST_F(PackagesTest, SendByMailWhatThereIsNoRoomFor) {
    StackItemInstance& potions = *me->StackItems.At(102);
    // Leaves room for four. Of the ten bought, four fill the stack and 10 - 4 = 6 go into the
    // mail.
    potions.SetCount(potions.Info->MaxStack - 4);
    Buy(OfPackage + 1);  // with ten of them
    EXPECT_EQ(potions.Count, potions.Info->MaxStack);
    EXPECT_EQ(me->Mails.Values().back()->RewardValue, 102);
    EXPECT_EQ(me->Mails.Values().back()->Count, 6);
}

TEST_F(PackagesTest, AreOfferedToWhoeverHasComeFarEnough) {
    Buy(OfPackage + 4);
    EXPECT_TRUE(me->Packages->Offers.At(4)->IsBoughtAlready());
    // An offer that has been used counts as expired, not as bought too often.
    Buy(OfPackage + 4, ResultCode::PackageExpired);

    Login mina = MakeAccount("Mina");
    auto guest = LogIn(mina);
    std::shared_ptr<PlayerAccount> account = server->Accounts().Get(mina.Id, now);
    EXPECT_TRUE(account->Packages->Offers.empty());
    // Changes the account directly, which by itself sends nothing. The offer is made in the course
    // of the next request, so a plain question for the time is enough to bring the popup.
    account->TrainTo(5);
    guest->Send(RequestServerTimeGet());
    EXPECT_EQ(guest->WaitFor<ResponsePackagePopupOpen>()->PackagePopup->PackageClassId, 4);
    // Two days are longer than the offer lasts, so the purchase is refused although the package
    // was never bought.
    now = now.AddDays(2);
    RequestStoreBuy late;
    late.GoodClassId = OfPackage + 4;
    late.BuyCount = 1;
    EXPECT_EQ(guest->Ask(late).Code, ResultCode::PackageExpired);
}

TEST_F(PackagesTest, OfABundleAreFreeOnceADay) {
    auto schedule = server->Schedules().GetOpen<BundlePackageScheduleInstance>(now).at(0);
    RequestBundlePackageBuy order;
    order.BundleScheduleId = schedule->ScheduleId;
    order.BundlePackageIndex = 2;
    int32_t rubies = Rubies();
    AskGame<ResponseBundlePackageBuy>(order);
    EXPECT_GT(Rubies(), rubies);
    AskGame<ResponseBundlePackageBuy>(order, ResultCode::BundlePackageAlreadyBought);
    now = now.AddDays(1);
    AskGame<ResponseBundlePackageBuy>(order);
    order.BundlePackageIndex = 9;
    AskGame<ResponseBundlePackageBuy>(order, ResultCode::NotFoundGoods);
    // The index is still the unknown 9, so this answer shows that the schedule is looked for
    // before the package in it.
    order.BundleScheduleId++;
    AskGame<ResponseBundlePackageBuy>(order, ResultCode::BundlePackageNotFoundSchedule);
}

TEST_F(PackagesTest, InStepsGoOnGiving) {
    // The step names how far to take rewards, so one request can cover several steps.
    auto take = [&](int32_t classId, int32_t step, ResultCode expected = ResultCode::Success) {
        RequestStepPackageTakeReward order;
        order.StepPackageClassId = classId;
        order.NextRewardStep = static_cast<uint8_t>(step);
        AskGame<ResponseStepPackageTakeReward>(order, expected);
    };
    int32_t rubies = Rubies();
    take(1, 5, ResultCode::StepPackageCanNotReward);  // the fourth day is the last one
    take(1, 4);                                       // two of them at once
    EXPECT_EQ(Rubies(), rubies + 60);
    // A step already taken has a code of its own, apart from the one for a step not yet reached.
    take(1, 4, ResultCode::StepPackageRewardStepError);
    now = now.AddDays(1);
    AskGame<ResponsePlayerResetDaily>(RequestPlayerResetDaily());
    take(1, 5);
    Buy(OfSteps + 1, ResultCode::StepPackageAlreadyBuy);

    // Nothing can be taken from a package that has not been bought, not even its first step.
    take(2, 1, ResultCode::NotFoundStepPackage);
    rubies = Rubies();
    Buy(OfSteps + 2);
    take(2, 4);  // at level 40
    EXPECT_EQ(Rubies(), rubies + 200 + 400);
    take(2, 5, ResultCode::StepPackageCanNotReward);
    // Sets the level past the server's requests. The first request after it is still judged by the
    // old state and refused; the same one repeated straight away succeeds.
    me->TrainTo(50);
    take(2, 5, ResultCode::StepPackageCanNotReward);  // it is counted after this request
    take(2, 5);
}

}  // namespace
}  // namespace vyr
