// Whether all documents can be read, and whether somebody reads all that they hold.
#include <filesystem>
#include <set>

#include "core/common/Numbers.h"
#include "core/common/XReads.h"
#include "core/common/XmlDataExtension.h"
#include "data/load/LoadRows.h"
#include "data/load/LoadSteps.h"
#include "data/tables/AnimationCurveInfo.h"
#include "data/tables/BuildInfo.h"
#include "data/tables/GlobalInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/NationInfo.h"
#include "data/tables/QuestInfo.h"
#include "data/tables/QzStringParser.h"
#include "data/tables/ServerInfo.h"
#include "data/tables/SoundVolumeInfo.h"
#include "data/tables/StageClearStarInfo.h"
#include "data/tables/TestInfo.h"
#include "story/player/DialoguePictures.h"
#include "story/script/DialogueInfo.h"
#include "story/script/DialogueTextInfo.h"
#include "tools/InfoChecker.h"

namespace vyr {

using Report = InfoChecker::Report;

// Answers for the tables alone. Faults in texts, stories, settings and bots are printed as well
// but leave the answer as it is, since it is the tables that the other checks stand on.
bool InfoChecker::LoadCheck() {
    Report report;
    bool isWhole = TableCheck(report);
    TextCheck(report);
    StoryCheck(report);
    SettingsCheck(report);
    ReadCheck(
        InfoManager::Environment().StreamingAssetsPath + "/Server/Xml/serverdata_pvpbot.xml",
        [] { ReadBots(InfoManager::GetServerXmlCategory("pvpbot")); }, report);
    report.Print("LoadCheck");
    return isWhole;
}

// ---- Any document ----

namespace {

// Gives a list of its own, so that callers can remove rows from the document while they go through
// them.
std::vector<XElement> RowsOf(const XElement& category) {
    std::vector<XElement> rows;
    for (XElement row : category.Elements()) rows.push_back(row);
    return rows;
}

std::string KeyOf(const XElement& row) {  // empty for what has none
    // The first of the three names that the row has decides. The element's name goes in front, so
    // that "Unit 5" and "Coach 5" in one document aren't taken for doubles.
    for (const char* name : {"Key", "ClassId", "Id"}) {
        if (const char* key = row.Attribute(name)) return std::string(row.Name()) + " " + key;
    }
    return "";
}

// Of two rows with one key, one is never seen.
void LeaveOutDoubled(const XElement& category, const std::string& name, Report& report) {
    // The first row with a key stays and later ones are removed from the document in memory. This
    // has to come before Watch, which would otherwise tell a doubled row a second time as unread.
    // Rows without a key are left alone.
    HashSet<std::string> keys(Present);
    for (XElement row : RowsOf(category)) {
        std::string key = KeyOf(row);
        if (key.empty() || keys.Add(key)) continue;
        report.Add("[{0}] {1} stands twice", name, key);
        row.Remove();
    }
}

// Tells what `read` leaves unread of a document. Answers whether it came to its end.
bool Watch(std::string_view name, const XElement& root, const std::function<void()>& read, Report& report) {
    // Has to exist before read() runs, as it is asked afterwards what was read.
    XReads reads;
    bool isRead = true;
    try {
        read();
    } catch (const Error& error) {
        isRead = false;
        report.Add("[{0}] {1}", name, error.what());
    }
    // Bad values met before an error are still worth telling. Unread parts are not: after a read
    // that broke off, everything behind that point would count as unread.
    for (const std::string& fault : reads.BadValues()) report.Add("[{0}] {1}", name, fault);
    if (!isRead) return false;
    for (const std::string& fault : reads.FindUnread(root)) report.Add("[{0}] {1}", name, fault);
    return true;
}

}  // namespace

// For a single document that is checked by itself: makes a report, fills it through the overload
// below and prints it.
void InfoChecker::ReadCheck(const std::string& file, const std::function<void()>& read) {
    Report report;
    ReadCheck(file, read, report);
    report.Print("ReadCheck");
}

// Errors of `read` are caught in Watch. The catch here is for the document itself, when it is
// missing or can't be parsed, so one bad file ends neither the report nor the checks that follow.
void InfoChecker::ReadCheck(const std::string& file, const std::function<void()>& read, Report& report) {
    const std::string name = std::filesystem::path(file).filename();
    try {
        XDocument document = XDocument::Load(file);
        LeaveOutDoubled(document.Root(), name, report);
        Watch(name, document.Root(), read, report);
    } catch (const Error& error) {
        report.Add("[{0}] {1}", name, error.what());
    }
}

// ---- Tables ----

namespace {

// Runs the whole step, as there is no lighter way to learn whether a table is readable. Answers
// with the message of the first error, or with nothing when it went through.
std::optional<std::string> FindError(const LoadStep& step, const XElement& category) {
    try {
        step.Run(step, category);
        return std::nullopt;
    } catch (const Error& error) {
        return error.what();
    }
}

// The first row with which a table can't be read any more; none when it isn't the fault of one.
XElement FindBadRow(const LoadStep& step, const XElement& category) {
    // Each try parses this text anew and cuts rows from that copy, so the search leaves the real
    // document whole.
    const std::string text = category.ToString();
    auto isReadable = [&](size_t count) {  // with so many of its rows
        XDocument part = XDocument::Parse(text);
        std::vector<XElement> rows = RowsOf(part.Root());
        for (size_t i = count; i < rows.size(); i++) rows[i].Remove();
        return !FindError(step, part.Root());
    };
    std::vector<XElement> rows = RowsOf(category);
    // A document that fails with no rows at all has its fault elsewhere, and with fewer than two
    // rows there is nothing to search. The caller then gives up on the table.
    if (rows.size() < 2 || !isReadable(0)) return {};
    size_t good = 0, bad = rows.size();
    // Halves the range while `good` rows can be read and `bad` rows can't. The caller has just
    // seen the whole table fail, which makes the start true. With 8 rows and the sixth bad: 4 can
    // be read, 6 can't, 5 can, so good ends at 5 and rows[5] is the sixth.
    while (bad - good > 1) {
        size_t middle = (good + bad) / 2;
        (isReadable(middle) ? good : bad) = middle;
    }
    return rows[good];
}

// Cuts at the first line break or after 60 bytes, whichever comes first. Text without a break
// gives npos, which is larger than 60.
std::string BeginningOf(const XElement& row) {
    constexpr size_t longest = 60;
    std::string text = row.ToString();
    return text.substr(0, std::min(longest, text.find('\n')));
}

// Bad rows are told and left out, so that one of them hides nothing else.
void LoadWithoutBadRows(const LoadStep& step, const XElement& category, Report& report) {
    // After 20 removed rows the next error is thrown on to Watch, which tells it and counts the
    // table as not read. That keeps a table with a fault in every row from filling the report, and
    // from a new search for each.
    constexpr int most = 20;
    std::string told;
    // The loop ends with a run that went well on all the rows that are left, so the partial tables
    // tried by FindBadRow aren't the last to be loaded.
    for (int bads = 0; std::optional<std::string> error = FindError(step, category); bads++) {
        XElement bad = category && bads < most ? FindBadRow(step, category) : XElement();
        if (!bad) throw DataError(*error);
        // An error that already begins with the element's name says where it is. Others get the
        // beginning of the row behind them.
        bool isNamed = error->starts_with(bad.Name());
        // The same error in a row of neighbours is told once, but each of these rows is still
        // removed.
        if (*error != told)
            report.Add("[{0}] {1}{2}", step.Name, *error, isNamed ? "" : ": " + BeginningOf(bad));
        told = *error;
        bad.Remove();
    }
}

}  // namespace

bool InfoChecker::TableCheck(Report& report) {
    bool isWhole = true;
    // Must come before the first GetCategory, as it settles where the tables are fetched from.
    InfoManager::SetSource(InfoManager::GlobalInfo().UseResourceType);
    for (const LoadStep& step : LoadSteps()) {
        try {
            XCategory category = InfoManager::GetCategory(step);
            // Watch stands on the left of no short cut: &= runs it for each table, also after one
            // has failed. A table that could be read once its bad rows were out counts as whole,
            // though its rows are in the report.
            isWhole &= Watch(
                step.Name, category, [&] { LoadWithoutBadRows(step, category, report); }, report);
        } catch (const Error& error) {  // no document
            isWhole = false;
            report.Add("[{0}] {1}", step.Name, error.what());
        }
    }
    if (!isWhole) report.Add("The other checks need all tables: mend these first.");
    return isWhole;
}

// ---- Texts ----

namespace {

// The numbers of the values that are filled in: {0}, {1:n0}, {0:one|many}.
std::string PlacesIn(std::string_view text) {
    // A set sorts them and drops repeats, so languages may place the values in another order or
    // use one twice: "{1} of {0}, {1:n0}" gives "01".
    std::set<char> places;
    for (size_t i = 1; i < text.size(); i++) {
        if (text[i - 1] == '{' && text[i] >= '0' && text[i] <= '9') places.insert(text[i]);
    }
    return {places.begin(), places.end()};
}

// "Power +$Lv1*10$" for some level.
bool IsComputed(std::string text) {
    // Replaces "Lv" and the one character after it with a level: "$Lv1*10$" becomes "$1.0*10$". An
    // "Lv" at the very end of the text has no character to replace, and there the loop stops.
    for (size_t at; (at = text.find("Lv")) != std::string::npos && at + 2 < text.size();)
        text.replace(at, 3, "1.0");
    std::string computed = LanguageManager::LevelStringParser().FindExpressionAndCalculateText(text);
    // A formula that was computed loses its dollar signs, so one that is left shows that some part
    // wasn't.
    return computed.find('$') == std::string::npos;
}

std::string NameOf(const XElement& text) {
    // These names tell more about a text than its number, so they are tried before the keys that
    // KeyOf knows.
    for (const char* name : {"TextType", "ChatId"}) {
        if (const char* key = text.Attribute(name)) return std::string(text.Name()) + " " + key;
    }
    return KeyOf(text);
}

// What stands in one language must stand in all, with the same values in it.
void CompareLanguages(const XElement& category, const std::string& name, Report& report) {
    auto textIn = [](const XElement& e, LanguageCode code) { return GetString(e, EnumName(code).c_str()); };
    for (XElement text : category.Elements()) {
        // Texts can stand at any depth, so the children are compared before the row itself.
        CompareLanguages(text, name, report);
        auto has = [&](LanguageCode code) { return !textIn(text, code).empty(); };
        // A row without text in any language is a mere container, not a text with missing
        // languages.
        if (std::ranges::none_of(EnumMembers<LanguageCode>(), has)) continue;
        // Korean is the measure for the others. When it is missing itself, the list of values is
        // empty, and a language with values in it is told as different too.
        const std::string places = PlacesIn(textIn(text, LanguageCode::Kor));
        for (LanguageCode code : EnumMembers<LanguageCode>()) {
            std::string own = textIn(text, code);
            if (own.empty())
                report.Add("[{0}] {1} has no {2}", name, NameOf(text), code);
            else if (PlacesIn(own) != places)
                report.Add("[{0}] {1} has other values in {2}", name, NameOf(text), code);
            // Stands apart from the two cases above, as a formula can be broken in a text whose
            // values agree, and in the Korean one as well.
            if (own.find('$') != std::string::npos && !IsComputed(own))
                report.Add("[{0}] {1} has a formula in {2} that can't be computed", name, NameOf(text), code);
        }
    }
}

void ReadTexts(const XElement& category) {
    // The keys of these elements are names of enum members, so each goes through XReads::Member
    // with the table of its enum.
    const std::pair<const char*, const EnumTable&> keys[] = {
        {"QuestText", EnumTableOf<QuestInfo::QuestType>()},
        {"QuestTextTypeValue", EnumTableOf<QuestInfo::QuestType>()},
        {"QuestSimpleInfoText", EnumTableOf<QuestInfo::QuestType>()},
        {"StageClearStarText", EnumTableOf<StageClearStarInfo::ClearStarType>()}};
    for (const auto& [name, table] : keys) {
        for (XElement text : category.Elements(name))
            XReads::Member(text, "Key", GetString(text, "Key"), table);
    }
    // Goes through the languages one by one, since a text is kept in an attribute per language and
    // those of a skipped language would be left unread.
    for (LanguageCode code : EnumMembers<LanguageCode>())
        LanguageManager::UpdateLanguageXmlInit(code, category);
}

}  // namespace

void InfoChecker::TextCheck(Report& report) {
    // Makes a reader that goes through the languages. Init has to come before each read(), which
    // takes no language itself. The pointer is captured by value, because the reader runs after
    // inEach has returned.
    auto inEach = [](void (*read)()) {
        return [read] {
            for (LanguageCode code : EnumMembers<LanguageCode>()) {
                LanguageManager::Init(code);
                read();
            }
        };
    };
    ReadCheck(InfoManager::GetClientXmlFullPath("languagemailtext"), inEach(LanguageManager::ReadMailTexts),
              report);
    // The text that comes back is dropped: it is asked for to have the document read.
    ReadCheck(InfoManager::GetClientXmlFullPath("languagetuto"),
              inEach([] { LanguageManager::GetTutoText(0); }), report);
    // Comparing needs the rows themselves, so both documents are fetched once more. One that isn't
    // there is passed over.
    for (const std::string name : {"languagemailtext", "languagetuto"}) {
        if (XCategory category = InfoManager::GetClientXmlCategory(name))
            CompareLanguages(category, "clientdata_" + name + ".xml", report);
    }

    // The last texts stay: other checks ask for names.
    for (const std::string& file : {InfoManager::Environment().BuiltInPath + "/Xml/data_language.xml",
                                    InfoManager::GetClientXmlFullPath("language")}) {
        const std::string name = std::filesystem::path(file).filename();
        try {
            // One document goes through all three steps, with doubled rows out before the
            // languages are compared. ReadCheck doesn't fit here, as its `read` isn't handed the
            // document that it has loaded.
            XCategory category(XDocument::Load(file));
            LeaveOutDoubled(category, name, report);
            CompareLanguages(category, name, report);
            Watch(
                name, category, [&] { ReadTexts(category); }, report);
        } catch (const Error& error) {
            report.Add("[{0}] {1}", name, error.what());
        }
    }
}

// ---- Stories ----

namespace {

// What a script says, by the numbers of its texts.
HashSet<int32_t> TextsOf(const DialogueInfo& script) {
    // To gives null for data of another kind, so each entry is tried for the kinds that carry
    // text. A question brings its own text and those of its answers. The set may hold 0, which
    // ReadScript passes over.
    HashSet<int32_t> ids(Present);
    for (const auto& [index, scene] : script.SceneDatas) {
        for (const auto& data : scene.DataList) {
            if (const auto* chat = data->To<DialogueInfo::ChatData>()) ids.Add(chat->LabelData.TextId);
            if (const auto* text = data->To<DialogueInfo::TextData>()) ids.Add(text->TextId);
            if (const auto* question = data->To<DialogueInfo::SelectSceneData>()) {
                ids.Add(question->TextId);
                for (const auto& answer : question->ContentList) ids.Add(answer.TextId);
            }
        }
    }
    return ids;
}

void ReadScript(const XElement& category) {
    std::unique_ptr<DialogueInfo> script = DialogueInfo::Load(category);
    for (LanguageCode code : EnumMembers<LanguageCode>()) {
        // A script with the TextFileId 12 needs "dialoguetext_12_kor" for Korean, and one such
        // file for each other language.
        std::string file =
            "dialoguetext_" + std::to_string(script->TextFileId) + "_" + ToLower(EnumName(code));
        auto texts = DialogueTextInfo::LoadFile(InfoManager::GetDialogueXml(file), script->TextGroupId);
        // An error leaves the script at its first fault. It is told under the script's file, so
        // the message names the file of texts that lacks something.
        if (!texts) throw DataError(file + " has no group " + std::to_string(script->TextGroupId));
        for (int32_t id : TextsOf(*script)) {
            // An id of 0 stands for no text.
            if (id != 0 && !texts->Texts.Contains(id))
                throw DataError(file + " has no text " + std::to_string(id));
        }
    }
}

void ReadWords(const XElement& category) {
    // The object is made for one group and dropped: setting it is what reads the group.
    for (XElement group : category.Elements("DialogueText")) DialogueTextInfo().Set(group);
}

}  // namespace

void InfoChecker::StoryCheck(Report& report) {
    std::error_code missing;
    const std::string folder = InfoManager::Environment().StreamingAssetsPath + "/Client/Dialogue/Xml";
    // A folder that can't be opened gives no files and no exception, so the stories then add no
    // lines.
    for (const auto& file : std::filesystem::directory_iterator(folder, missing)) {
        const std::string name = file.path().stem();
        ReadCheck(
            file.path(),
            [&] {
                // The name of the file tells its kind: the places of faces, the texts in one
                // language, or else a script. A new kind of document in this folder would be read
                // as a script until it has a case here.
                if (name == "dialogueunit") return void(DialoguePictures::ReadFacePlaces());
                XCategory category = InfoManager::GetDialogueXml(name);
                name.starts_with("dialoguetext_") ? ReadWords(category) : ReadScript(category);
            },
            report);
    }
}

// ---- Settings that came with the program ----

void InfoChecker::SettingsCheck(Report& report) {
    // The path is for ReadCheck, which loads the document to see what stays unread; the name is
    // for InfoManager, which hands the rows to `read`. Both have to mean the same file.
    auto check = [&](const std::string& name, void (*read)(const XElement& category)) {
        ReadCheck(
            InfoManager::Environment().BuiltInPath + "/Xml/data_" + name + ".xml",
            [&] { read(InfoManager::GetResourceXmlCategory(name)); }, report);
    };
    check("animationcurve", [](const XElement& e) { LoadRows<AnimationCurveInfo>("", "AnimationCurve", e); });
    // Here and below an object is made and dropped at once, as its constructor does the reading.
    check("build", [](const XElement& e) { BuildInfo{e.Element("Build")}; });
    check("global", [](const XElement& e) { GlobalInfo{e.Element("Global")}; });
    check("nation", [](const XElement& e) { NationInfo{e}; });
    // One ServerInfo covers one type of server, so they are all made before the document can count
    // as read.
    check("server_kor", [](const XElement& e) {
        for (ServerInfo::ServerType type : EnumMembers<ServerInfo::ServerType>()) ServerInfo{e, type};
    });
    check("soundvolume", [](const XElement& e) { SoundVolumeInfo{e}; });
    check("test", [](const XElement& e) { TestInfo{e}; });
}

}  // namespace vyr
