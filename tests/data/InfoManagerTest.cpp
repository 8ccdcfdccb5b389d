/*
 * Loads encrypted tables from a temporary patch folder and others from the client source, and
 * checks what happens on damage, absence and reloading. A failed load leaves the table in use
 * untouched; a good one replaces it as a whole, and pointers to replaced rows stay valid until
 * those are dropped. InfoManager and LanguageManager keep static state, so what one test leaves
 * behind can reach the next.
 */
#include "data/load/InfoManager.h"

#include <gmock/gmock.h>

#include <filesystem>

#include "core/common/Files.h"
#include "core/common/QzEncDec.h"
#include "data/load/LoadSteps.h"
#include "data/load/OverrideInfoManager.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/GlobalInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SfxSoundInfo.h"
#include "data/tables/UnitInfo.h"
#include "tables/LoadTables.h"

namespace vyr {
namespace {

// A folder of patched documents, each encrypted.
struct PatchedTables : testing::Test {
    // The process id keeps parallel runs apart, and the empty last part ends the path with a
    // separator so that names can be appended.
    std::string folder =
        std::filesystem::temp_directory_path() / ("vyr-patch-" + std::to_string(getpid())) / "";
    const LoadStep* expTable = nullptr;

    void SetUp() override {
        InfoManager::Clear();
        InfoEnvironment environment;
        environment.PatchPath = folder;
        environment.AssetPassword = "secret";
        InfoManager::SetEnvironment(environment);
        InfoManager::SetSource(UseResourceType::Patch);
        for (const LoadStep& step : LoadSteps()) {
            // The address is kept beyond the loop, so it relies on LoadSteps handing out a list
            // that lives on.
            if (step.Name == "ExpTableInfos") expTable = &step;
        }
    }
    void TearDown() override {
        InfoManager::Clear();
        std::filesystem::remove_all(folder);
    }

    // The default password has to equal the AssetPassword set above, or the file cannot be loaded.
    void Write(const std::string& name, const std::string& text, const char* password = "secret") {
        WriteFile(folder + name, QzEncDec::Encrypt(std::string_view(text), password));
    }
    // Runs the one load step and turns its outcome into text: the message of the TableError, or
    // none. Other exceptions escape and fail the test.
    std::string ErrorOfLoad() {
        try {
            InfoManager::Run(*expTable);
        } catch (const TableError& error) {
            EXPECT_EQ(error.File, folder + "Xml/data_exptable");
            return error.what();
        }
        return "none";
    }
};

std::string Curve(int classId, const std::string& exp) {
    return "<ExpTable ClassId='" + std::to_string(classId) + "'><TotalExp>" + exp + "</TotalExp></ExpTable>";
}

TEST_F(PatchedTables, AreReplacedWholeOrNotAtAll) {
    EXPECT_THROW(InfoManager::ExpTableInfos(), NullError);
    Write("Xml/data_exptable",
          "<Category>" + Curve(7, "100") + "<Other ClassId='7'/>" + Curve(3, "200") + "</Category>");
    // The Other row is skipped although its ClassId repeats 7, and the keys keep document order.
    EXPECT_EQ(ErrorOfLoad(), "none");
    EXPECT_EQ(InfoManager::ExpTableInfos().Keys(), (std::vector<int32_t>{7, 3}));
    const ExpTableInfo* old = InfoManager::ExpTableInfos().At(7);

    struct {
        std::string Text;
        const char* Error;
    } damaged[] = {
        {"<Category>" + Curve(1, "1") + Curve(2, "2") + Curve(1, "3") + "</Category>",
         "ExpTable 1: there are two of them"},
        {"<Category>" + Curve(1, "1") + "<ExpTable ClassId='5'/></Category>",
         "ExpTable 5: a curve without steps"},
        {"<Category><ExpTable ClassId='x'/></Category>", "attribute ClassId of ExpTable"},
        {"<Category><ExpTable></Category>", "data_exptable:1"},
        {"<Rows/>", "its root is no Category"},
    };
    for (const auto& [text, error] : damaged) {
        // Some texts hold valid rows before the damaged one, and even those rows must not get in.
        Write("Xml/data_exptable", text);
        EXPECT_THAT(ErrorOfLoad(), testing::HasSubstr(error));
    }
    Write("Xml/data_exptable", "<Category/>", "another");
    EXPECT_NE(ErrorOfLoad(), "none");
    std::filesystem::remove_all(folder);
    EXPECT_THAT(ErrorOfLoad(), testing::HasSubstr("is missing"));
    // Comparing pointers shows that the failures left the very same row in place, not an equal
    // copy.
    EXPECT_EQ(InfoManager::ExpTableInfos().At(7), old);

    // An empty Category is valid, unlike a missing file, and empties the table.
    Write("Xml/data_exptable", "<Category/>");
    EXPECT_EQ(ErrorOfLoad(), "none");
    EXPECT_TRUE(InfoManager::ExpTableInfos().empty());
    EXPECT_EQ(old->MaxExp, 100);  // until the game restarts
    // While this handle lives, DropReplaced must spare both rows: old, which was replaced before
    // the handle was taken, and next, which was loaded and replaced afterwards.
    std::shared_ptr<const void> match = InfoManager::Hold();
    InfoManager::DropReplaced();
    Write("Xml/data_exptable", "<Category>" + Curve(7, "200") + "</Category>");
    EXPECT_EQ(ErrorOfLoad(), "none");
    const ExpTableInfo* next = InfoManager::ExpTableInfos().At(7);
    Write("Xml/data_exptable", "<Category/>");
    EXPECT_EQ(ErrorOfLoad(), "none");
    InfoManager::DropReplaced();
    EXPECT_EQ(old->MaxExp, 100);  // while a match goes on
    EXPECT_EQ(next->MaxExp, 200);
}

TEST_F(PatchedTables, TellTheFirstBadRowOfMany) {
    std::string rows;
    // Rows 1400 and 2900 have no steps; the error has to name the earlier one.
    for (int i = 1; i <= 3000; i++)
        rows += i == 2900 || i == 1400 ? "<ExpTable ClassId='" + std::to_string(i) + "'/>" : Curve(i, "1");
    Write("Xml/data_exptable", "<Category>" + rows + "</Category>");
    EXPECT_THAT(ErrorOfLoad(), testing::HasSubstr("ExpTable 1400: "));
}

TEST_F(PatchedTables, MayLackSomeDocuments) {
    // These documents may be absent, which gives an empty result instead of a TableError.
    EXPECT_FALSE(InfoManager::GetClientXmlCategory("language"));
    EXPECT_FALSE(InfoManager::GetDialogueXml("dialogue_1"));
    Write("Dialogue/Xml/dialogue_1", "<Category><Dialogue/></Category>");
    EXPECT_TRUE(InfoManager::GetDialogueXml("dialogue_1").Element("Dialogue"));
    EXPECT_EQ(InfoManager::GetClientXmlFullPath("unitmodel"), folder + "Xml/clientdata_unitmodel");
    // A name must not lead out of the dialogue folder.
    EXPECT_THROW(InfoManager::GetDialogueXml("../Xml/data_unit"), ArgumentError);
}

TEST_F(PatchedTables, NameTheFileOfDamagedTexts) {
    auto fileOfError = [](auto read) -> std::string {
        try {
            read();
        } catch (const TableError& error) {
            return error.File;
        }
        return "none";
    };
    Write("Xml/clientdata_language", "<Category><UnitName ClassId='1'/><UnitName ClassId='1'/></Category>");
    EXPECT_EQ(fileOfError([] { LanguageManager::UpdateExternalLanguage(); }),
              folder + "Xml/clientdata_language");

    Write("Xml/clientdata_languagetuto",
          "<Category><Tuto ChatId='1' Kor='Serve!'/><Tuto ChatId='1'/></Category>");
    // The first request reads the document and reports the repeated ChatId; the next one returns
    // what was read before the error.
    EXPECT_EQ(fileOfError([] { LanguageManager::GetTutoText(1); }), folder + "Xml/clientdata_languagetuto");
    EXPECT_EQ(*LanguageManager::GetTutoText(1), "Serve!");  // the tutorial goes on with what was read
    // TearDown clears InfoManager only, so the texts read here have to be dropped by hand.
    LanguageManager::Clear();
}

TEST(InfoManager, LoadsOnlyWhatIsNeededBeforeThePatch) {
    LoadTables tables({});
    InfoManager::GlobalInfo().SetUseResourceType(UseResourceType::Client);
    InfoManager::Init(InfoManager::InitType::None);
    EXPECT_FALSE(InfoManager::IsLoaded<SfxSoundInfo>());
    InfoManager::Init(InfoManager::InitType::OnlyClient);
    EXPECT_TRUE(InfoManager::IsLoaded<SfxSoundInfo>());
    EXPECT_FALSE(InfoManager::IsLoaded<ExpTableInfo>());
}

TEST(InfoManager, LoadsEveryTable) {
    LoadTables tables({});
    bool isTold = false;
    InfoEnvironment environment = InfoManager::Environment();
    // The callback notes whether a table was loaded at the moment it ran, which shows that it
    // comes after that table and not just that it is called.
    environment.InitClientConsts = [&] { isTold = InfoManager::IsLoaded<WaterMelGameInfo>(); };
    InfoManager::SetEnvironment(environment);
    InfoManager::GlobalInfo().SetUseResourceType(UseResourceType::Client);
    InfoManager::Init(InfoManager::InitType::Normal);
    EXPECT_TRUE(isTold);
// The list of load steps is included with its macros turned into expectations, so its entries are
// checked without being named here.
#define ROWS(source, property, name) EXPECT_TRUE(InfoManager::IsLoaded<name>());
#define DOCUMENT(source, name) ROWS(source, name, name)
#define MADE(name) ROWS(None, name, name)
#include "data/load/LoadSteps.inc"
}

TEST(InfoManager, ForgetsWhatAServerChangedWhenItLoadsAgain) {
    LoadTables tables({});
    InfoManager::GlobalInfo().SetUseResourceType(UseResourceType::Client);
    InfoManager::Init(InfoManager::InitType::Normal);
    int32_t group = InfoManager::UnitInfos().At(101)->GroupId;
    // Taken before the unit is hidden: after the reload the group must have regained the unit and
    // list none twice.
    size_t shown = UnitInfo::UnitGroupList().At(group).size();

    auto hide = std::make_shared<OverrideInfoUnit>();
    hide->ClassId = 101;
    OverrideInfoManager::SetOverrideInfos({hide});
    EXPECT_FALSE(InfoManager::UnitInfos().At(101)->IsShowBook());
    InfoManager::Init(InfoManager::InitType::Normal);
    EXPECT_TRUE(InfoManager::UnitInfos().At(101)->IsShowBook());
    ASSERT_TRUE(UnitInfo::UnitGroupList().Contains(group));
    EXPECT_EQ(UnitInfo::UnitGroupList().At(group).size(), shown);
}

}  // namespace
}  // namespace vyr
