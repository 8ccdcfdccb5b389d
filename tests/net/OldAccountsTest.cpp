// Accounts that were written by other versions of the game, or with other tables than those of today.
#include "ServerFixture.h"
#include "core/common/Log.h"
#include "net/packets/PlayerPackets.h"
#include "net/packets/QuestPackets.h"
#include "net/packets/ServerPackets.h"
#include "server/account/PlatformPage.h"
#include "server/account/TestAccount.h"

namespace vyr {
namespace {

class OldAccounts : public ServerFixture {};

TEST_F(OldAccounts, GoOnWithoutWhatIsNoLongerThere) {
    // An id that none of the tables has.
    constexpr int32_t gone = 987654;
    AccountStore::NewAccount created = MakeTestAccount(server->Accounts(), now, true);
    {
        std::shared_ptr<PlayerAccount> account = server->Accounts().Get(created.Id, now);
        // Copies the first record of a map, gives the copy a class that is gone and adds it beside
        // the others. The map must not be empty, as its first entry is read unchecked. The copy is
        // needed because a change to the record itself would take away the valid one.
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
        // There is one record of each of these, so they are changed in place and nothing valid is
        // left beside them.
        account->Attendance->ClassId = account->Pass->ClassId = gone;
        auto limit = std::make_shared<StoreBuyLimitInstance>();
        limit->StoreClassId = gone;
        account->Bought->Limits.Set(gone, limit);
        // The records were changed behind the store's back, so it has to be told before the step.
        // The block then ends, and with it the hold on the account, before the server starts anew.
        server->Accounts().NoteChange();
        Step();
    }
    Start();
    // What the start itself logged is not judged, only what comes from the login on.
    Log::Clear();
    std::unique_ptr<ServerGuest> guest = LogIn({created.Id, created.IdKey});
    EXPECT_EQ(guest->Ask(RequestServerTimeGet()).Code, ResultCode::Success);
    guest->Send(RequestPlayerLoadInstanceList());
    EXPECT_NE(guest->WaitFor<ResponseAccountLoginComplete>(), nullptr);
    // The daily reset goes through the same records again, so it needs a new day.
    now = now.AddDays(1);
    EXPECT_EQ(guest->Ask(RequestPlayerResetDaily()).Code, ResultCode::Success);
    EXPECT_TRUE(guest->IsConnected());
    for (const Log::Line& line : Log::Lines()) EXPECT_LT(line.Level, LogLevel::Warning) << line.Text;
}

// The file is of a time when records had no lengths.
TEST_F(OldAccounts, AreReadAsTheyWereWritten) {
    // The server has to let go of the file first. The copy also needs the place to be free, as
    // copy_file throws when the target exists.
    server.reset();
    std::filesystem::copy_file("tests/net/files/accounts", file);
    Start();
    Log::Clear();
    LogIn({1, "EUHLfYyxO0OS2BGEOEZzu9yKVXrvEZwf"});
    EXPECT_EQ(answer->Player->Name, "Tester");
    // The first round reads the old file. For the second the server starts again and reads what it
    // has written itself, so a field that is read but not written back would show there.
    for (bool isWrittenAnew : {false, true}) {
        if (isWrittenAnew) Start();
        AccountStore& accounts = server->Accounts();
        const PlayerAccount& account = *accounts.Get(1, now);
        EXPECT_EQ(account.Contests->EndedSeasons.At(uint8_t{1})->Point, 1234);
        EXPECT_EQ(account.Contests->Streak, 3);
        EXPECT_EQ(account.Contests->Boxes.size(), 4);
        EXPECT_EQ(account.Bought->DrawnLogs.front().Results.front().Count, 7);
        EXPECT_EQ(account.OldMails.size(), 1);
        EXPECT_TRUE(account.EventStages.Contains(78));
        EXPECT_EQ(account.MiniGames->Won.size(), 1);
        EXPECT_EQ(account.Talk->Blocked.front(), 9u);
        EXPECT_EQ(account.Known->Friends.size(), 5);
        EXPECT_EQ(account.Clan->Invitations.front().Text, "Come");
        EXPECT_EQ(account.Home->Spaces.size(), 3);
        EXPECT_FALSE(account.Packages->Offers.empty());
        EXPECT_EQ(accounts.Clans().At(int64_t{account.Clan->ClanId})->Applications.size(), 2);
        EXPECT_EQ(accounts.FindLinked(LoginPlatformType::Google, "google:tester"), 1u);
    }
    for (const Log::Line& line : Log::Lines()) EXPECT_LT(line.Level, LogLevel::Warning) << line.Text;
}

// Whoever types the name of an account without a password gets nothing.
TEST_F(OldAccounts, GetTheirPasswordWhereTheyArePlayed) {
    server.reset();
    std::filesystem::copy_file("tests/net/files/accounts", file);
    Start();
    PlatformOrder order{LoginPlatformType::Google, "Tester", "guessed", 0, ""};
    // Holds the order by reference, so a call sends whatever it contains by then. Both ways go
    // through JSON, as they do for a real page.
    auto signIn = [&] {
        PlatformAnswer result;
        ReadJson(PlatformPage(server->Accounts()).Answer(ToJson(order)), result);
        return result;
    };
    // The name fits an account that has no password yet. It is refused, where a new name could
    // simply have been taken.
    EXPECT_EQ(signIn().Result, PlatformResult::OnlyOnOldDevice);
    RequestAccountGetPlayerIdBySocialLink find;
    find.Platform = LoginPlatformType::Google;
    find.SocialId = "google:tester";
    // Nor does the old social id lead to the account, even for those who can work it out from the
    // name.
    EXPECT_EQ(Visit()->Ask(find).Code, ResultCode::AccountNotFindPlayer);

    // Whoever has the key of the account may choose the password. The answer brings a new social
    // id, which is kept for the comparison below.
    order = {LoginPlatformType::Google, "tester", "chosen", 1, "EUHLfYyxO0OS2BGEOEZzu9yKVXrvEZwf"};
    find.SocialId = signIn().SocialId;
    // Case and spaces at the ends do not make another name. If they did, this would be a new
    // account and not a wrong password.
    order = {LoginPlatformType::Google, "Tester ", "guessed", 0, ""};
    EXPECT_EQ(signIn().Result, PlatformResult::WrongPassword);
    order.Password = "chosen";
    EXPECT_EQ(signIn().SocialId, find.SocialId.Get());
    EXPECT_EQ(Visit()->Get<ResponseAccountGetPlayerIdBySocialLink>(find)->PlayerId, 1u);
}

// Writes its fields without a length, as the oldest records do.
struct Unmeasured : SerializeData {
    int32_t Wins = 0;
    FIELDS(Wins)
};
struct Young : SerializeData {
    int32_t Wins = 0;
    KEPT_FIELDS(1, Wins)
};
// Young with one more field at its end. The 7 tells a field that was left alone from one that was
// read, which would be 5 here, or from one set to 0.
struct Grown : SerializeData {
    int32_t Wins = 0, Defeats = 7;
    KEPT_FIELDS(1, Wins, Defeats)
};

// Writes two records as one type and reads them as another. Two are needed because a reader that
// skips too much or too little of the first one only goes wrong at the second: Wins must be 3,
// then 4.
template <class Reader, class Writer>
Reader ReadFrom(Writer written) {
    List<Writer> list(Present);
    written.Wins = 3;
    list.push_back(written);
    written.Wins = 4;
    list.push_back(written);
    std::vector<uint8_t> bytes(100);
    int32_t index = 0;
    SerializeData::Serialize(bytes, index, list);
    // Cut to what was written, so that reading beyond the last record cannot go unnoticed among
    // zeros.
    bytes.resize(static_cast<size_t>(index));
    index = 0;
    List<Reader> read;
    SerializeData::Deserialize(bytes, index, read);
    // The reader must have used up the bytes exactly, also those of fields it does not know.
    EXPECT_EQ(index, static_cast<int32_t>(bytes.size()));
    EXPECT_EQ(read.front().Wins, 3);
    return read.back();
}

TEST(KeptFields, GrowAtTheirEnd) {
    Grown full;
    full.Defeats = 5;
    EXPECT_EQ(ReadFrom<Grown>(full).Defeats, 5);
    // The older type meets Defeats in both records and has to step over it. Taken for the next
    // record's Wins, it would give 5 and not 4.
    EXPECT_EQ(ReadFrom<Young>(full).Wins, 4);
    // Data from before the field was added, with a length and without. Defeats keeps its default
    // in both cases.
    for (const Grown& read : {ReadFrom<Grown>(Unmeasured()), ReadFrom<Grown>(Young())}) {
        EXPECT_EQ(read.Wins, 4);
        EXPECT_EQ(read.Defeats, 7);
    }
}

}  // namespace
}  // namespace vyr
