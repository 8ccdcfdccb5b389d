/*
 * Tests how a patch of tables is fetched, checked, installed and dropped again, with an encrypted
 * zip archive that is built here and offered by the test's own server. Offer puts the list and the
 * archive on the server, GetSize lets PatchManager read the list, and Download fetches what the
 * list names, so the tests call them in this order. Afterwards the tests look at the installed
 * version, at the files in the patch folder and at UseResourceType, which tells whether
 * LoadGameTables took the patch or the program's own tables. The last test goes the player's way
 * instead, from the title through a story to the home screen.
 */
#include <zip.h>

#include "Game.h"
#include "app/GameTables.h"
#include "app/PatchArchive.h"
#include "app/PatchManager.h"
#include "core/common/Files.h"
#include "core/common/JsonFields.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/UseResourceType.h"
#include "data/load/InfoManager.h"
#include "data/tables/GlobalInfo.h"
#include "data/tables/LanguageManager.h"
#include "net/ProtocolSettings.h"
#include "program/GameProgram.h"
#include "story/player/DialogueManager.h"

namespace vyr {
namespace {

namespace fs = std::filesystem;

class PatchTest : public GameTest {
  protected:
    ~PatchTest() override {
        EndProgram();
        InfoManager::Clear();  // these tables are not for the next test
    }

    // An archive with all tables of the program, as the content server has it.
    std::string MakeArchive(const std::map<std::string, std::string>& files) const {
        fs::path path = folder / "archive.zip";
        // ZIP_CREATE opens an archive that already exists, so without this a second call in the
        // same test would add its files to those of the first.
        fs::remove(path);
        // The entries are encrypted with both parts joined, while Init in GetSize is given the
        // second part alone.
        std::string password =
            std::string(ProtocolSettings::BasicPass) + std::string(ProtocolSettings::PatchPass);
        int error = 0;
        zip_t* archive = zip_open(path.c_str(), ZIP_CREATE, &error);
        for (const auto& [name, text] : files) {
            // libzip does not copy the text and, with 0 as the last argument, does not free it
            // either. The data is read only in zip_close, so the map has to live until then.
            zip_source_t* source = zip_source_buffer(archive, text.data(), text.size(), 0);
            zip_int64_t index = zip_file_add(archive, name.c_str(), source, 0);
            zip_file_set_encryption(archive, static_cast<zip_uint64_t>(index), ZIP_EM_AES_256,
                                    password.c_str());
        }
        // The archive is written to disk here, so it can be read back only after this call.
        EXPECT_EQ(zip_close(archive), 0);
        return ReadTextFile(path).value();
    }
    // Puts the tables of all three sides into the one Xml folder of the archive. The path is
    // relative, so the test has to run where the assets folder lies.
    static std::map<std::string, std::string> AllTables() {
        std::map<std::string, std::string> files;
        for (const char* side : {"Common", "Server", "Client"}) {
            for (const auto& entry : fs::directory_iterator(fs::path("assets") / side / "Xml"))
                files["Xml/" + entry.path().filename().string()] = ReadTextFile(entry.path()).value();
        }
        return files;
    }
    // Size and hash are given apart from the archive, so that a test can make the list tell
    // something else than what the server delivers.
    void Offer(const std::string& archive, int64_t size, const std::string& hash) {
        server->Offer("/patch/list", R"({"Version":"2","Files":[{"Name":"tables.zip","Size":)" +
                                         std::to_string(size) + R"(,"Hash":")" + hash + R"("}]})");
        server->Offer("/patch/tables.zip", archive);
    }

    // Returns what the list leaves to be fetched: 0 when there is nothing to do and a negative
    // number when the list cannot be read. The callback writes to a local variable, so the method
    // waits for the answer before it returns.
    int64_t GetSize() {
        std::optional<int64_t> size;
        PatchManager::GetInstance()->Init(std::string(ProtocolSettings::PatchPass));
        PatchManager::GetInstance()->GetPatchFileSize([&](int64_t bytes) { size = bytes; });
        Until([&] { return size.has_value(); });
        return size.value_or(-2);
    }
    DownloadState Download() {
        PatchManager::GetInstance()->StartDownload();
        // Waits for the end of the download and not for success, so a failure comes back as a
        // result too.
        Until([] { return PatchManager::GetInstance()->State() != DownloadState::Downloading; });
        return PatchManager::GetInstance()->State();
    }
};

TEST_F(PatchTest, NewTablesAreFetchedOnceAndUsed) {
    EXPECT_EQ(GetSize(), 0);
    std::map<std::string, std::string> files = AllTables();
    // This one is no table. It shows that other files are unpacked as well and, further down, that
    // they go when the patch is dropped.
    files["Textures/new.png"] = "a picture";
    std::string archive = MakeArchive(files);
    Offer(archive, static_cast<int64_t>(archive.size()), HashOfPatch(archive));
    EXPECT_EQ(GetSize(), static_cast<int64_t>(archive.size()));
    EXPECT_EQ(Download(), DownloadState::Success);
    EXPECT_EQ(PatchManager::InstalledVersion(), "2");
    EXPECT_EQ(GetSize(), 0);
    LoadGameTables();
    EXPECT_EQ(InfoManager::GlobalInfo().UseResourceType, UseResourceType::Patch);

    // One of them is damaged: the program's own serve, and the patch is due again.
    fs::path patch = GameManager::PatchPath();
    // Installed tables lie there without an extension. The call throws if the file is missing, so
    // it also shows that the table was installed.
    fs::resize_file(patch / "Xml" / "data_unit", 100);
    EXPECT_TRUE(fs::exists(patch / "Textures" / "new.png"));
    // This folder does not come from the archive, so it has to stay when the damaged patch is
    // removed.
    fs::create_directories(patch / "Replay" / "1");
    InfoManager::Clear();
    StartProgram();
    Offer(archive, static_cast<int64_t>(archive.size()), HashOfPatch(archive));
    LoadGameTables();
    EXPECT_EQ(InfoManager::GlobalInfo().UseResourceType, UseResourceType::Client);
    EXPECT_FALSE(fs::exists(patch / "Textures"));
    EXPECT_TRUE(fs::exists(patch / "Replay" / "1"));
    EXPECT_GT(GetSize(), 0);
}

TEST_F(PatchTest, DamagedTextsAreFetchedAnewLikeTables) {
    std::string archive = MakeArchive(AllTables());
    Offer(archive, static_cast<int64_t>(archive.size()), HashOfPatch(archive));
    for (const char* file :
         {"clientdata_language", "clientdata_languagemailtext", "clientdata_languagetuto"}) {
        SCOPED_TRACE(file);
        // Each round installs the patch again. That works from the second round on because the
        // damaged text made the round before drop the installed version.
        ASSERT_GT(GetSize(), 0);
        ASSERT_EQ(Download(), DownloadState::Success);
        fs::resize_file(fs::path(GameManager::PatchPath()) / "Xml" / file, 50);
        LanguageManager::Init(LanguageManager::Code());  // as after a restart
        LoadGameTables();
        EXPECT_EQ(InfoManager::GlobalInfo().UseResourceType, UseResourceType::Client);
        EXPECT_EQ(PatchManager::InstalledVersion(), "");
        EXPECT_NE(LanguageManager::GetTypeTextEmpty(LanguageType::UnitName, 101), "");
        EXPECT_NE(LanguageManager::GetTutoText(1), nullptr);
    }
}

TEST_F(PatchTest, WhatIsNotWhatTheListTellsIsNotInstalled) {
    std::string archive = MakeArchive({{"Xml/data_unit.xml", "<Category/>"}});
    // Size and hash will be right for this one, so only the name of its entry, which leads out of
    // the folder, can be the reason to refuse it.
    std::string outside = MakeArchive({{"../outside.xml", "<Category/>"}});
    auto size = static_cast<int64_t>(archive.size());
    struct Case {
        const char* what;
        std::function<void()> offer;
    };
    // Each case is wrong in one way: other bytes of the right length, too few bytes, an entry that
    // leads outside, a file the server does not have, and a text whose size and hash are right but
    // which is no zip.
    const Case cases[] = {
        {"damaged", [&] { Offer(std::string(archive.size(), 'x'), size, HashOfPatch(archive)); }},
        {"cut", [&] { Offer(archive.substr(0, 50), size, HashOfPatch(archive)); }},
        {"leads elsewhere",
         [&] { Offer(outside, static_cast<int64_t>(outside.size()), HashOfPatch(outside)); }},
        {"missing",
         [&] {
             server->Offer("/patch/list",
                           R"({"Version":"2","Files":[{"Name":"nowhere.zip","Size":9,"Hash":""}]})");
         }},
        {"no archive", [&] { Offer("text", 4, HashOfPatch("text")); }},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.what);
        one.offer();
        // The size comes from the list alone, so it is still positive here; the fault shows only
        // in the download.
        EXPECT_GT(GetSize(), 0);
        EXPECT_EQ(Download(), DownloadState::Failed);
        EXPECT_EQ(PatchManager::InstalledVersion(), "");
        EXPECT_FALSE(fs::exists(fs::path(GameManager::PatchPath()).parent_path().parent_path() / "outside"));
    }
    server->Offer("/patch/list", "no list");
    EXPECT_LT(GetSize(), 0);
}

TEST_F(PatchTest, AStoryShortensTheFirstDownload) {
    std::string archive = MakeArchive(AllTables());
    Offer(archive, static_cast<int64_t>(archive.size()), HashOfPatch(archive));
    SignInTester(*server);
    GoToTitle();
    Tap("StartManager/startButton");
    Until([] { return CanTap("FrontUiManager/messages/PopupMessage/okButton"); });
    Tap("FrontUiManager/messages/PopupMessage/okButton");
    Until([] { return PatchManager::GetInstance()->State() == DownloadState::Success; });
    // Gives the label a few frames to follow the state of the download.
    Frames(5);
    ASSERT_NE(DialogueManager::GetInstance(), nullptr);
    EXPECT_EQ(TextOf("DialogueManager/download/container/downloadLabel"),
              LanguageManager::GetText(LanguageKey::DownloadFinishText));
    DialogueManager::GetInstance()->Finish();
    WaitForHome();
}

}  // namespace
}  // namespace vyr
