// Accounts that were written with other tables than those of today.
#include "ServerFixture.h"
#include "core/common/Log.h"
#include "net/packets/PlayerPackets.h"
#include "net/packets/QuestPackets.h"
#include "net/packets/ServerPackets.h"
#include "server/account/TestAccount.h"

namespace vyr {
namespace {

class OldAccounts : public ServerFixture {};

TEST_F(OldAccounts, GoOnWithoutWhatIsNoLongerThere) {
    constexpr int32_t gone = 987654;
    AccountStore::NewAccount created = MakeTestAccount(server->Accounts(), now, true);
    {
        std::shared_ptr<PlayerAccount> account = server->Accounts().Get(created.Id, now);
        auto leave = [&](auto& records, auto setClass) {
            auto record =
                std::make_shared<std::decay_t<decltype(*records.begin()->second)>>(*records.begin()->second);
            setClass(*record);
            records.Set(gone, record);
        };
        leave(account->Quests, [](auto& quest) { quest.Id = static_cast<uint64_t>(quest.ClassId = gone); });
        leave(account->Packages->Steps, [](auto& steps) { steps.ClassId = gone; });
        leave(account->Packages->Offers, [](auto& offer) { offer.PackageClassId = gone; });
        leave(account->Home->Inventory, [](auto& item) { item.ObjectClassId = gone; });
        leave(account->Home->Objects, [](auto& object) {
            object.ClassId = gone;
            object.Seq = gone;
        });
        leave(account->CoolTimeRewards, [](auto& reward) { reward.CoolTimeClassId = gone; });
        account->Attendance->ClassId = account->Pass->ClassId = gone;
        auto limit = std::make_shared<StoreBuyLimitInstance>();
        limit->StoreClassId = gone;
        account->Bought->Limits.Set(gone, limit);
        server->Accounts().NoteChange();
        Step();
    }
    Start();
    Log::Clear();
    std::unique_ptr<ServerGuest> guest = LogIn({created.Id, created.IdKey});
    EXPECT_EQ(guest->Ask(RequestServerTimeGet()).Code, ResultCode::Success);
    guest->Send(RequestPlayerLoadInstanceList());
    EXPECT_NE(guest->WaitFor<ResponseAccountLoginComplete>(), nullptr);
    now = now.AddDays(1);
    EXPECT_EQ(guest->Ask(RequestPlayerResetDaily()).Code, ResultCode::Success);
    EXPECT_TRUE(guest->IsConnected());
    for (const Log::Line& line : Log::Lines()) EXPECT_LT(line.Level, LogLevel::Warning) << line.Text;
}

}  // namespace
}  // namespace vyr
