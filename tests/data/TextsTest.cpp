/*
 * Checks how LanguageManager takes texts from XML rows, finds them by key, class id or name, fills
 * in values, and answers when a text is missing. Most tests hand a few rows to the fixture's Read,
 * while one goes through the built-in and the patched document. The texts live in static state, so
 * the fixture clears them around each test. The last two tests read whole language files and
 * compare their keys with the names of the enums, so that neither side can change alone.
 */
#include <gtest/gtest.h>

#include <set>

#include "core/common/Log.h"
#include "core/common/XmlDataExtension.h"
#include "data/enums/GameEnums.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/MailType.h"
#include "data/enums/ResultCode.h"
#include "data/enums/WebPacketResult.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/QuestInfo.h"
#include "data/tables/StageClearStarInfo.h"
#include "tables/LoadTables.h"

namespace vyr {
namespace {

// The members are built before the constructor body and destroyed after the destructor body, so
// both calls of Clear run while the tables and the document still exist.
struct LanguageManagerTest : testing::Test {
    LanguageManagerTest() { LanguageManager::Clear(); }
    ~LanguageManagerTest() { LanguageManager::Clear(); }

    // The rows get a common root because a document can have only one. The document is kept in a
    // member and so lives until the test ends. A second call replaces it, but does not clear the
    // texts first.
    void Read(const std::string& rows, LanguageCode code = LanguageCode::Eng) {
        _document = XDocument::Parse("<Category>" + rows + "</Category>");
        LanguageManager::UpdateLanguageXmlInit(code, _document.Root());
    }

    LoadTables _noTables{};
    XDocument _document;
};

// With no rows read, a lookup by type gives the name of the type, even from GetTypeTextEmpty. Once
// the type has rows, the same function gives an empty text for an unknown id.
TEST_F(LanguageManagerTest, AnswersBeforeAnyTextIsThere) {
    EXPECT_EQ(LanguageManager::GetText(LanguageKey::Ok), "");
    EXPECT_EQ(LanguageManager::GetTypeText(LanguageType::SkillName, 3), "SkillName");
    EXPECT_EQ(LanguageManager::GetTypeTextEmpty(LanguageType::SkillName, 3), "SkillName");
    EXPECT_EQ(LanguageManager::GetCustomTypeText(CustomLanguageType::QuestText, "Any"),
              "CustomLanguageType Error QuestText");
    EXPECT_EQ(LanguageManager::GetMailText(MailType::Reward, 101), "");
}

TEST_F(LanguageManagerTest, FindsTextsAndStandsInForMissingOnes) {
    // This is a raw string, so the XML holds a backslash and an n, while the expected text below
    // holds a real line break. The key is written in lower case and still counts as CheckNetwork.
    Read(R"(<Text Key="checknetwork" Eng="No\nnet" Jpn="J"/><Text Key="BuyCount" Eng="{0:n0} of {1} {2}"/>
            <Text Key="Cancel" Jpn="J"/><Text Key="NoSuchKey" Eng="x"/>
            <GameServerError Key="Ban" Eng="Banned"/><WebServerError Key="DbError" Eng="Down"/>
            <UnitName ClassId="7" Eng="Mina"/><TimeBoxName Eng="Box of {0}"/>
            <StageClearStarText Key="SetWin" Eng="Win {0} sets, {1}"/>)");
    EXPECT_EQ(LanguageManager::GetText(LanguageKey::CheckNetwork), "No\nnet");
    // The format n0 groups the digits of 1500, and {2} stays as it is because no third value is
    // given.
    EXPECT_EQ(LanguageManager::GetText(LanguageKey::BuyCount, 1500, "all"), "1,500 of all {2}");
    EXPECT_EQ(LanguageManager::GetText(LanguageKey::Cancel), "");  // there, but not in this language
    // A key without a row gives its name, and a number without a name gives its digits.
    EXPECT_EQ(LanguageManager::GetText(LanguageKey::Ok), "Ok");
    EXPECT_EQ(LanguageManager::GetText(static_cast<LanguageKey>(99999)), "99999");
    // A row with an unknown key is only logged, and the rows after it are still read.
    EXPECT_TRUE(Log::Contains("LanguageKey Error : NoSuchKey"));
    // Names are found whatever their case. A string that is no key comes back unchanged, and its
    // {0} is not filled either.
    EXPECT_EQ(LanguageManager::TryParseGetText("CHECKNETWORK"), "No\nnet");
    EXPECT_EQ(LanguageManager::TryParseGetText("buycount", 1, 2, 3), "1 of 2 3");
    EXPECT_EQ(LanguageManager::TryParseGetText("Mina {0}", 1), "Mina {0}");
    EXPECT_EQ(LanguageManager::TryParseGetText("1"), "1");  // no name, though a key has this value
    EXPECT_EQ(LanguageManager::GetPacketError(ResultCode::Ban), "Banned");
    // DbError is a name in both enums, but only WebServerError has a row for it, so the game
    // server's code falls back to its name.
    EXPECT_EQ(LanguageManager::GetPacketError(ResultCode::DbError), "DbError");
    EXPECT_EQ(LanguageManager::GetWebError(WebPacketResult::DbError), "Down");
    // An unknown web result is answered with the CheckNetwork text.
    EXPECT_EQ(LanguageManager::GetWebError(static_cast<WebPacketResult>(-1)), "No\nnet");

    EXPECT_EQ(LanguageManager::GetTypeText(LanguageType::UnitName, 7), "Mina");
    EXPECT_EQ(LanguageManager::GetTypeText(LanguageType::UnitName, 8),
              "LanguageType ClassId Error UnitName (8)");
    EXPECT_EQ(LanguageManager::GetTypeTextEmpty(LanguageType::UnitName, 8), "");
    EXPECT_EQ(LanguageManager::GetTypeText(static_cast<LanguageType>(99), 1), "LanguageType Error 99");
    // The row has no ClassId and is found under 0.
    EXPECT_EQ(LanguageManager::GetTypeText(LanguageType::TimeBoxName, 0, "gold"), "Box of gold");
    EXPECT_EQ(LanguageManager::GetTypeTextCount(LanguageType::UnitName), 1);

    EXPECT_EQ(LanguageManager::GetCustomTypeText(CustomLanguageType::StageClearStarText, "SetWin", 2, "ok"),
              "Win 2 sets, ok");
    // For a missing key the call with values gives the key itself, while the one without values
    // gives an error text.
    EXPECT_EQ(LanguageManager::GetCustomTypeText(CustomLanguageType::StageClearStarText, "Nope", 2), "Nope");
    EXPECT_EQ(LanguageManager::GetCustomTypeText(CustomLanguageType::StageClearStarText, "Nope"),
              "LanguageType key Error StageClearStarText (Nope)");
    // The third value has no place in the text and is dropped.
    EXPECT_EQ(LanguageManager::GetCustomTypeTextQuest(CustomLanguageType::StageClearStarText, "SetWin", "a",
                                                      "b", "c"),
              "Win a sets, b");
}

TEST_F(LanguageManagerTest, PutsLevelsIntoTexts) {
    Read(R"(<SkillText ClassId="1" Eng="Power $Lv1*10$ and $Lv2+1$"/><SkillText ClassId="2" Eng="$Lv1*-2$"/>
            <SkillText ClassId="3" Eng="Lv10, Lv1"/>)");
    // Between dollar signs stands a sum in which Lv1 is the first value and Lv2 the second: 1 * 10
    // = 10 and 2.5 + 1 = 3.5.
    EXPECT_EQ(LanguageManager::GetTypeTextWithLevel(LanguageType::SkillText, 1, std::array{1.0f, 2.5f}),
              "Power 10 and 3.5");
    // A sum that cannot be worked out gives an empty text and a log entry, which shows the text
    // before and after the level was put in.
    EXPECT_EQ(LanguageManager::GetTypeTextWithLevel(LanguageType::SkillText, 2, std::array{3.0f}), "");
    EXPECT_TRUE(Log::Contains(
        "GetTypeTextWithLevel Error SkillText, classId:2, level:3, text:$Lv1*-2$, changeText:$3.0*-2$"));
    // Outside dollar signs the bare value goes in, rounded to two decimals. Lv10 is read as Lv1
    // followed by a 0, hence 0.130.
    EXPECT_EQ(LanguageManager::GetTypeTextWithLevel(LanguageType::SkillText, 3, std::array{0.125f}),
              "0.130, 0.13");
    EXPECT_EQ(LanguageManager::GetTypeTextWithLevel(LanguageType::SkillText, 4, {}),
              "LanguageType ClassId Error SkillText (4)");
}

TEST_F(LanguageManagerTest, RefusesTwoTextsForOneRow) {
    // Ids and keys must be unique within one type of text, and a second row stops the reading with
    // an error.
    EXPECT_THROW(Read(R"(<UnitName ClassId="1" Eng="a"/><UnitName ClassId="1" Eng="b"/>)"), KeyError);
    EXPECT_THROW(Read(R"(<QuestText Key="a" Eng="a"/><QuestText Key="a" Eng="b"/>)"), KeyError);
}

// The small set of documents has a built-in language file and a patched one.
TEST_F(LanguageManagerTest, AddsPatchedTextsToTheBuiltInOnes) {
    LanguageManager::Init(LanguageCode::Eng);
    // This and the name below are held as references across the update, so the later checks look
    // at these strings and not at a new lookup.
    const std::string& next = LanguageManager::GetText(LanguageKey::Next);
    EXPECT_EQ(next, "Next");
    const std::string& name = LanguageManager::GetTypeText(LanguageType::UnitName, 101);

    bool isTold = false;
    // The environment is copied, changed in one entry and set again, which keeps its other
    // entries.
    InfoEnvironment environment = InfoManager::Environment();
    environment.SetClientStrInit = [&] { isTold = true; };
    InfoManager::SetEnvironment(environment);
    LanguageManager::UpdateExternalLanguage();
    EXPECT_TRUE(isTold);
    EXPECT_EQ(next, "Next");
    EXPECT_EQ(name, "Unit 101");  // texts that somebody still shows stay good

    auto login = static_cast<int32_t>(LogActionType::Login);
    EXPECT_EQ(LanguageManager::GetMailText(MailType::Reward, login), "Reward");
    EXPECT_EQ(LanguageManager::GetMailText(MailType::Custom, login), "");
    // This has to be an ASSERT, because the next line dereferences the result.
    ASSERT_TRUE(LanguageManager::GetTutoText(1));
    EXPECT_EQ(*LanguageManager::GetTutoText(1), "Welcome");
    EXPECT_FALSE(LanguageManager::GetTutoText(2));
}

// Collects each opening brace with the character after it: "{0:n0} of {1}" gives "{0" and "{1".
// Being a set, it lets a translation reorder or repeat its values, and formats are not compared.
std::set<std::string> PlacesIn(const std::string& text) {
    std::set<std::string> places;
    for (size_t at = 0; (at = text.find('{', at)) != std::string::npos; at++)
        places.insert(text.substr(at, 2));
    return places;
}

using KeysByElement = std::map<std::string, std::set<std::string>>;

// The keys in a language file, each of which has a text in every language, with the same values in it.
KeysByElement CheckedKeysOf(const std::string& path) {
    XDocument document = XDocument::Load(path);
    KeysByElement keys;
    for (const XElement& e : document.Root().Elements()) {
        // Rows found by ClassId have no Key and are passed over.
        if (!e.Attribute("Key")) continue;
        std::string key = GetString(e, "Key");
        // The insertion fails for a key that its element already has. The same key may stand under
        // two different elements.
        EXPECT_TRUE(keys[std::string(e.Name())].insert(key).second) << key;
        // None needs no text, but is skipped only after its key was noted, because the set must
        // still equal the names of the enum.
        if (key == "None" && e.Name() == "Text") continue;
        std::string english = GetString(e, "Eng");
        EXPECT_FALSE(english.empty()) << key;
        for (const char* language : {"Kor", "Jpn"}) {
            EXPECT_FALSE(GetString(e, language).empty()) << key << " in " << language;
            EXPECT_EQ(PlacesIn(GetString(e, language)), PlacesIn(english)) << key << " in " << language;
        }
    }
    return keys;
}

std::set<std::string> NamesOf(const EnumTable& table) {
    std::set<std::string> names;
    for (const EnumTable::Member& member : table.Members()) names.emplace(member.Name);
    return names;
}

TEST(TextsOfTheProgram, AreThereForEveryKeyAndAnswer) {
    KeysByElement keys = CheckedKeysOf("assets/BuiltIn/Xml/data_language.xml");
    // Comparing whole sets finds names without a text as well as texts whose name is gone. An
    // element that is absent from the file gives an empty set and fails here, too.
    EXPECT_EQ(keys["Text"], NamesOf(EnumTableOf<LanguageKey>()));
    EXPECT_EQ(keys["GameServerError"], NamesOf(EnumTableOf<ResultCode>()));
    EXPECT_EQ(keys["WebServerError"], NamesOf(EnumTableOf<WebPacketResult>()));
}

TEST(TextsOfTheProgram, AreThereForEveryQuestAndStar) {
    KeysByElement keys = CheckedKeysOf("assets/Client/Xml/clientdata_language.xml");
    // Both elements are held against the same enum, so a new quest type needs a row in each.
    EXPECT_EQ(keys["QuestText"], NamesOf(EnumTableOf<QuestInfo::QuestType>()));
    EXPECT_EQ(keys["QuestSimpleInfoText"], NamesOf(EnumTableOf<QuestInfo::QuestType>()));
    EXPECT_EQ(keys["StageClearStarText"], NamesOf(EnumTableOf<StageClearStarInfo::ClearStarType>()));
}

}  // namespace
}  // namespace vyr
