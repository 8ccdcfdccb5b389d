// The server goes by the clock of the device, and its player may set that as he likes.
#include "ServerFixture.h"
#include "net/packets/MailPackets.h"
#include "net/packets/MyRoomPackets.h"
#include "net/packets/ServerPackets.h"
#include "net/packets/TrainingPackets.h"
#include "server/account/TestAccount.h"

namespace vyr {
namespace {

class ClockTest : public ServerFixture {};

TEST_F(ClockTest, WhoSetsItBackWaitsNoLongerThanBefore) {
    DateTime today = now;
    now = now.AddYears(1);
    AccountStore::NewAccount created = MakeTestAccount(server->Accounts(), now, true);
    std::unique_ptr<ServerGuest> guest = LogIn({created.Id, created.IdKey});
    std::shared_ptr<PlayerAccount> me = server->Accounts().Get(created.Id, now);
    guest->Get<ResponseTrainingStart>(RequestTrainingStart());
    RequestTrainingTakeCoolTimeReward snacks;
    snacks.CoolTimeClassId = 2;
    if (!me->CoolTimeRewards.Contains(2)) guest->Get<ResponseTrainingTakeCoolTimeReward>(snacks);
    RequestMailGetReward mail;
    mail.MailId = me->AddMail(LogActionType::MailReward,
                              {GoodType::Property, static_cast<int32_t>(PropertyType::Gold), 0, 1}, now)
                      ->Id;
    guest->Leave();
    Step();

    now = today;
    guest = LogIn({created.Id, created.IdKey});
    me->Player->Property->SetProperty(PropertyType::StaminaFree, 0);
    me->Player->Property->SetProperty(PropertyType::StaminaPaid, 0);
    int32_t coins = me->Home->Property->SaveCoin = 0;
    guest->Get<ResponseMailGetReward>(mail);
    now = now.AddHours(13);
    guest->Get<ResponseTrainingTakeReward>(RequestTrainingTakeReward());
    guest->Get<ResponseTrainingTakeCoolTimeReward>(snacks);
    guest->Get<ResponseMyRoomGetMyRooms>(RequestMyRoomGetMyRooms());
    EXPECT_GT(me->Home->Property->SaveCoin, coins);
    EXPECT_GT(me->Player->GetStamina(now), 0);
    for (const auto& [id, box] : me->Contests->Boxes) {
        if (box->IsStartedOpening()) EXPECT_EQ(box->GetLeftOpenSeconds(now), 0) << int{id};
    }
}

}  // namespace
}  // namespace vyr
