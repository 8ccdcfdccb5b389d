// The file of accounts when its bytes are wrong, or something else lies where it should be.
#include <sys/stat.h>

#include <random>

#include "ServerFixture.h"
#include "core/common/Files.h"
#include "net/packets/ClanPackets.h"
#include "net/packets/PlayerPackets.h"
#include "server/account/TestAccount.h"
#include "server/clan/Clans.h"

namespace vyr {
namespace {

class StoredAccounts : public ServerFixture {
  protected:
    // Ends the fixture's server, so that the AccountStore which a test opens itself is the one at
    // work on the file. A test that needs a server calls Start() again.
    StoredAccounts() { server.reset(); }

    // The XOR is with 1 to 255 and not with 0, so the byte really changes. The bytes come by value
    // and the caller's good copy stays good; they must not be empty, as the place is found with a
    // modulo by their size.
    static std::vector<uint8_t> Flip(std::vector<uint8_t> bytes, std::mt19937& random) {
        bytes[random() % bytes.size()] ^= static_cast<uint8_t>(1 + random() % 255);
        return bytes;
    }
    const std::filesystem::path spare = SpareOf(file);
};

TEST_F(StoredAccounts, AreThereWhateverByteIsWrong) {
    AccountStore::NewAccount mina;
    {
        AccountStore accounts(file);
        // Mina is in the store before the explicit Save and Juno comes after it, so Mina must be
        // found even where the older copy is the one that can still be read.
        mina = MakeTestAccount(accounts, now, true, "Mina");
        ASSERT_TRUE(accounts.Save());
        accounts.Create("Juno");
    }
    std::mt19937 random(7);
    const std::vector<uint8_t> latest = ReadFile(file).value(), before = ReadFile(spare).value();
    // Every run starts from the same latest bytes, so damage doesn't add up. Ten of the 1000 runs
    // have no file at all (i = 0, 100, 200 and so on), the other 990 have one changed byte.
    for (int i = 0; i < 1000; i++) {
        bool isLost = i % 100 == 0;
        if (isLost)
            std::filesystem::remove(file);
        else
            WriteFile(file, Flip(latest, random));
        AccountStore accounts(file);
        ASSERT_TRUE(accounts.IsKeyOf(mina.Id, mina.IdKey));
        ASSERT_EQ(ReadFile(spare), before);  // the only good one
        // Saving after such a start must write the older state back byte for byte and leave the
        // spare as it was. With i = 0 and 100 the file was gone before, with 50 and 150 it was
        // damaged.
        if (i % 50 == 0) {
            ASSERT_TRUE(accounts.Save());
            ASSERT_EQ(ReadFile(file), before);
            ASSERT_EQ(ReadFile(spare), before);
            ASSERT_NE(accounts.Get(mina.Id, now), nullptr);
        }
    }
}

// A wrong number looks like a right one there, but nothing of it ends the program.
TEST_F(StoredAccounts, WithoutAChecksumStartAllTheSame) {
    const std::vector<uint8_t> good = ReadFile("tests/net/files/accounts").value();
    std::mt19937 random(7);
    for (int i = 0; i < 100; i++) {
        RemoveFiles();
        WriteFile(spare, good);
        WriteFile(file, Flip(good, random));
        AccountStore accounts(file);
        // Asks for the accounts 1, 6, 11 and 16. What comes back isn't looked at: a missing
        // account is as good as one with a wrong number in it.
        for (uint32_t id = 1; id <= 16; id += 5) accounts.Get(id, now);
    }
}

// In a file without a checksum, and without a good copy.
TEST_F(StoredAccounts, OnesThatCannotBeReadCloseNothingForOthers) {
    const std::string mark = "lost";  // stands in their records alone
    AccountStore::NewAccount mina, juno;
    {
        AccountStore accounts(file);
        mina = MakeTestAccount(accounts, now, true, "Mina");
        juno = MakeTestAccount(accounts, now, true, "Juno");
        for (uint32_t id : {mina.Id, accounts.FindPlayer("CoachHana")})  // she leads a clan
            accounts.Get(id, now)->Decks.Values().front()->Name = mark;
        accounts.RankedMatches().Set(mina.Id, juno.Id);  // is settled with the next login
    }
    std::vector<uint8_t> bytes = ReadFile(file).value();
    constexpr ptrdiff_t checksum = 8 + 32, length = 4;
    bytes.erase(bytes.begin(), bytes.begin() + checksum);
    auto at = bytes.begin();
    // Two names were set to the mark, so it is found twice; at++ steps past the first one, or the
    // second search would find it again. The four bytes before the name become 0x7F7F7F7F, a
    // length of over two thousand million, far beyond the end of the file.
    for (int i = 0; i < 2; i++) {
        at = std::search(at, bytes.end(), mark.begin(), mark.end());
        ASSERT_NE(at, bytes.end());
        std::fill(at - length, at, 0x7F);
        at++;
    }
    std::filesystem::remove(spare);
    WriteFile(file, bytes);

    Start();
    std::unique_ptr<ServerGuest> guest = LogIn({juno.Id, juno.IdKey});
    guest->Get<ResponseClanGetMine>(RequestClanGetMine());
    AccountStore& accounts = server->Accounts();
    EXPECT_GT(accounts.GetAll(now).size(), 10U);
    // One of the clans is led by an account that can't be read; refreshing it must get by without
    // her.
    for (const auto& [id, clan] : accounts.Clans()) Clans(accounts, now).Refresh(*clan);
    now = now.AddDays(1);
    guest->Get<ResponsePlayerResetDaily>(RequestPlayerResetDaily());
    EXPECT_EQ(Visit()->Ask(LoginOrder({mina.Id, mina.IdKey})).Code, ResultCode::StateError);
    guest.reset();
    server.reset();
    // After the server has ended, the file must still hold a damaged record with its wrong length
    // and its name: what can't be read is kept and not dropped.
    const std::string damage = std::string(length, 0x7F) + mark;
    bytes = ReadFile(file).value();
    EXPECT_FALSE(std::ranges::search(bytes, damage).empty());
}

TEST_F(StoredAccounts, AreTheirOwnersAloneAndNeverWrittenThroughALink) {
    std::filesystem::path other = file.string() + ".lock";  // stands for somebody's own file
    WriteFile(other, BytesOf("mine"));
    WriteFile(file, BytesOf("damaged"));
    std::filesystem::copy_file("tests/net/files/accounts", spare);
    // Both names that the store may write to already lead to the other file. It has to put files
    // of its own there, or "mine" would be overwritten.
    for (const char* ending : {".new", ".damaged"})
        std::filesystem::create_symlink(other, file.string() + ending);
    {
        AccountStore accounts(file);
        accounts.Create("Juno");
        ASSERT_TRUE(accounts.Save());
    }
    EXPECT_EQ(ReadTextFile(other), "mine");
    EXPECT_EQ(ReadTextFile(file.string() + ".damaged"), "damaged");
    struct stat state;
    ASSERT_EQ(stat(file.c_str(), &state), 0);
    // The mask cuts off the bits for the kind of file; what is left must be reading and writing
    // for the owner.
    EXPECT_EQ(state.st_mode & 0777, 0600u);
}

}  // namespace
}  // namespace vyr
