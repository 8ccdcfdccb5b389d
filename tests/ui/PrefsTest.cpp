/*
 * Checks that stored settings survive damaged files, failed writes and a change of account.
 * PrefFile keeps its values in a file beside a password file and a spare copy of it, and the file
 * before the last write serves as a fallback. The tests harm or block these files, then open a
 * second PrefFile on the same path to see what really reached the disk. The last test goes through
 * PlayerPrefs, which adds types, lists and values per account on top.
 */
#include <gtest/gtest.h>
#include <sys/stat.h>

#include <filesystem>

#include "app/PlayerPrefs.h"
#include "app/PrefFile.h"
#include "core/common/Files.h"
#include "engine/Engine.h"

namespace vyr {
namespace {

namespace fs = std::filesystem;

// The process id in the folder name keeps runs at the same time apart. The folder is also cleared
// at the start, in case a run with the same id was killed and left one behind.
class PrefsTest : public testing::Test {
  protected:
    PrefsTest() : folder(fs::temp_directory_path() / ("prefs-" + std::to_string(getpid()))) {
        fs::remove_all(folder);
    }
    ~PrefsTest() override { fs::remove_all(folder); }

    // Overwrites everything from this byte on and keeps the length. A file no longer than that
    // stays as it was.
    void Damage(const std::string& file, size_t from) const {
        std::string text = ReadTextFile(folder / file).value();
        for (size_t i = from; i < text.size(); i++) text[i] = '#';
        WriteFile(folder / file, BytesOf(text));
    }

    fs::path folder;
};

TEST_F(PrefsTest, WhatIsDamagedComesFromTheFileBefore) {
    struct Case {
        const char* what;
        std::function<void()> damage;
        const char *account, *latest;
    };
    // "account" was written first and is in both files, so it survives each case. "latest" falls
    // back to "old" where the newest file is unusable, and stays "new" where only the password
    // file is hurt.
    const Case cases[] = {
        {"nothing", [] {}, "key", "new"},
        {"killed between the two files", [&] { fs::remove(folder / "settings"); }, "key", "old"},
        {"an empty file", [&] { fs::resize_file(folder / "settings", 0); }, "key", "old"},
        {"a file that is cut", [&] { Damage("settings", 40); }, "key", "old"},
        {"no password", [&] { fs::remove(folder / "settings.key"); }, "key", "new"},
        {"a wrong letter in the password", [&] { Damage("settings.key", 31); }, "key", "new"},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.what);
        fs::remove_all(folder);
        {
            // Each Set writes the file, so after the third the file before it still holds "old".
            // The scope ends this object before the damage is done.
            PrefFile file(folder / "settings");
            file.Set("account", "key");
            file.Set("latest", "old");
            file.Set("latest", "new");
        }
        one.damage();
        PrefFile file(folder / "settings");
        EXPECT_EQ(file.Get("account"), one.account);
        EXPECT_EQ(file.Get("latest"), one.latest);
        // Opening must also repair: whichever case came before, the password and its spare are
        // equal again.
        EXPECT_EQ(ReadTextFile(folder / "settings.key"), ReadTextFile(folder / "settings.key.spare"));
    }
}

TEST_F(PrefsTest, WhatCannotBeWrittenDoesNotChange) {
    PrefFile file(folder / "settings");
    file.Change({{"id", "1"}, {"key", "old"}});
    // New content goes to this name first. A folder that is not empty cannot simply be replaced by
    // a file, so every write fails until it is removed.
    fs::create_directories(folder / "settings.new" / "in the way");
    EXPECT_THROW(file.Change({{"id", "2"}, {"key", "new"}}), DataError);
    // The failed change leaves neither of its two values behind, in memory or on disk, so id and
    // key still belong together.
    EXPECT_EQ(file.Get("id"), "1");
    EXPECT_EQ(PrefFile(folder / "settings").Get("key"), "old");
    fs::remove_all(folder / "settings.new");
    file.Change({{"id", "2"}, {"key", std::nullopt}});
    EXPECT_EQ(PrefFile(folder / "settings").Get("id"), "2");
    EXPECT_EQ(PrefFile(folder / "settings").Get("key"), std::nullopt);
}

TEST_F(PrefsTest, AFullDiskDoesNotStopTheGame) {
    PrefFile file(folder / "settings");
    fs::create_directories(folder / "settings.new" / "in the way");
    // Unlike Change, Note does not throw when the write fails. The value holds in memory for the
    // time being.
    file.Note({{"speed", "2"}});
    EXPECT_EQ(file.Get("speed"), "2");
    fs::remove_all(folder / "settings.new");
    // The value equals the one in memory, yet it has to be written, because the first attempt
    // never reached the disk. Skipping equal values here would lose it.
    file.Note({{"speed", "2"}});
    EXPECT_EQ(PrefFile(folder / "settings").Get("speed"), "2");
}

TEST_F(PrefsTest, OthersCannotReadThem) {
    PrefFile file(folder / "settings");
    file.Set("account", "secret");
    // The second write leaves a previous file behind as well, so the loop covers that too.
    // Searching for "secret" also finds "secret2".
    file.Set("account", "secret2");
    for (const fs::directory_entry& entry : fs::directory_iterator(folder)) {
        EXPECT_EQ(entry.status().permissions() & (fs::perms::group_all | fs::perms::others_all),
                  fs::perms::none)
            << entry.path();
        EXPECT_EQ(ReadTextFile(entry.path())->find("secret"), std::string::npos);
    }
}

TEST_F(PrefsTest, ValuesKeepTheirKindAndAccountsTheirOwn) {
    Engine engine;
    SetDataFolder(folder);
    using Key = PlayerPrefKey;
    EXPECT_TRUE(PlayerPrefs::GetLocalBool(Key::SettingShowBattleDebugText, true));
    PlayerPrefs::SetLocalValue(Key::SettingShowBattleDebugText, false);
    EXPECT_FALSE(PlayerPrefs::GetLocalBool(Key::SettingShowBattleDebugText, true));
    PlayerPrefs::SetLocalValue(Key::SettingBgm, 0.3f);
    EXPECT_EQ(PlayerPrefs::GetLocalFloat(Key::SettingBgm, 1), 0.3f);
    // Text that cannot be read as a number gives the caller's default, 11.
    PlayerPrefs::SetLocalValue(Key::LastDeckStory, "no number");
    EXPECT_EQ(PlayerPrefs::GetLocalInt(Key::LastDeckStory, 11), 11);

    // The second 5 is not added again, so the list keeps two entries in the order they came.
    for (uint32_t id : {5u, 4'000'000'000u, 5u}) PlayerPrefs::AddLocalValueToList(Key::GachaCheckList, id);
    EXPECT_EQ(PlayerPrefs::GetLocalValueListUInt32(Key::GachaCheckList), (std::vector{5u, 4'000'000'000u}));
    // 4,000,000,000 is above 2,147,483,647, the largest int32_t. The whole list then gives way to
    // the default, rather than losing one entry.
    EXPECT_EQ(PlayerPrefs::GetLocalValueListInt32(Key::GachaCheckList, {1}), std::vector{1});  // too large

    // Earlier versions kept it for the device.
    PrefFile::OfThisDevice().Set("CustomSquadBook", "plans");
    // The first account to sign in takes over the value of the device. Account 2 finds nothing,
    // and account 1 has it again on its return.
    PlayerPrefs::SetLocalValue(Key::AccountId, 1u);
    EXPECT_EQ(PlayerPrefs::GetLocalString(Key::CustomSquadBook, ""), "plans");
    PlayerPrefs::SetLocalValue(Key::FirstNewHelpCheck, "first");
    PlayerPrefs::SetLocalValue(Key::AccountId, 2u);
    EXPECT_EQ(PlayerPrefs::GetLocalString(Key::FirstNewHelpCheck, ""), "");
    EXPECT_EQ(PlayerPrefs::GetLocalString(Key::CustomSquadBook, ""), "");
    PlayerPrefs::SetLocalValue(Key::AccountId, 1u);
    EXPECT_EQ(PlayerPrefs::GetLocalString(Key::CustomSquadBook, ""), "plans");
    EXPECT_EQ(PlayerPrefs::GetLocalString(Key::FirstNewHelpCheck, ""), "first");
}

}  // namespace
}  // namespace vyr
