// The server goes by the clock of the device, and its player may set that as he likes.
#include "ServerFixture.h"
#include "net/packets/MailPackets.h"
#include "net/packets/MyRoomPackets.h"
#include "net/packets/PlayerPackets.h"
#include "net/packets/ServerPackets.h"
#include "net/packets/TrainingPackets.h"
#include "server/account/TestAccount.h"
#include "server/league/Rankings.h"

namespace vyr {
namespace {

// Two tests move the fixture's clock while one account stays on the server, then look straight
// into that account. The first creates and uses an account a year ahead, sets the clock back and
// checks that waiting times still run out within hours. The second logs in at wrong dates and
// compares seasons, pass, room and mail with what was noted at the right time. Both share the
// field now, so each change of it must come before the login or request that is to feel it.
class ClockTest : public ServerFixture {};

TEST_F(ClockTest, WhoSetsItBackWaitsNoLongerThanBefore) {
    DateTime today = now;
    // Training, the snacks and the mail below get dates a year ahead. Once the clock is back,
    // waiting for these dates to pass would take the whole year.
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
    // With both kinds of stamina at zero, whatever GetStamina finds later has been recovered in
    // the 13 hours.
    me->Player->Property->SetProperty(PropertyType::StaminaFree, 0);
    me->Player->Property->SetProperty(PropertyType::StaminaPaid, 0);
    // SaveCoin is emptied along with the local value, so coins found at the end were earned after
    // the clock went back.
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

// The battery was flat, or somebody tries what comes next year.
TEST_F(ClockTest, OneLoginAtAWrongTimeCostsNothingForGood) {
    const DateTime today = now;
    AccountStore::NewAccount created = MakeTestAccount(server->Accounts(), now, true);
    std::shared_ptr<PlayerAccount> me = server->Accounts().Get(created.Id, now);
    auto visit = [&](DateTime time) {
        now = time;
        std::unique_ptr<ServerGuest> guest = LogIn({created.Id, created.IdKey});
        guest->Ask(RequestPlayerResetDaily());
        guest->Get<ResponseMyRoomGetMyRooms>(RequestMyRoomGetMyRooms());
        std::vector<std::pair<uint32_t, int32_t>> seasons;
        for (RankContentType content :
             {RankContentType::Pvp, RankContentType::DailyMatch, RankContentType::RealPvp}) {
            auto season = Rankings(*server).SeasonOf(*me, content);
            seasons.push_back({season->SeasonId, season->PvpPoint});
        }
        return seasons;
    };
    visit(today);
    me->Pass->SetNewPass(me->Pass->ClassId, now, 0);
    me->Pass->PaidStep = 0;
    MyRoomInstance& room = *me->Home->Spaces.Values().front();
    room.SetOpen(now);
    // All three seasons get points, because a season begun anew at a wrong date would show by its
    // id or by the lost 1000.
    me->PvpSeason->PvpPoint = me->DailyMatchSeason->PvpPoint = me->Season->PvpPoint = 1000;
    uint64_t mail = me->AddMail(LogActionType::MailReward, {GoodType::StackItem, 1, 0, 1}, now)->Id;
    // The expected values are read after a second visit at the same time, so the changes a login
    // makes by itself are already in them.
    const auto seasons = visit(now);
    const DateTime passStart = me->Pass->StartDate, roomEnd = room.GetExpireDate();

    visit(DateTime(2020, 1, 1));
    visit(DateTime(2019, 12, 31));
    EXPECT_EQ(visit(today.AddHours(1)), seasons);
    EXPECT_TRUE(me->Pass->IsPaidPass());
    EXPECT_EQ(me->Pass->StartDate, passStart);
    EXPECT_EQ(room.GetExpireDate(), roomEnd);
    EXPECT_EQ(room.State, MyRoomInstance::OpenState::Open);

    // A year later the mail is no longer in the list, but it must not be erased: back at the right
    // time the same id has to be there again.
    visit(today.AddYears(1));
    EXPECT_FALSE(me->Mails.Contains(mail));
    visit(today.AddHours(2));
    EXPECT_TRUE(me->Mails.Contains(mail));
}

}  // namespace
}  // namespace vyr
