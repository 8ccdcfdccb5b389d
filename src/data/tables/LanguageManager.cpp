/*
 * Holds the texts of one language in a single Language object and answers lookups from it. Init
 * starts a fresh object and fills it from the program's own document; UpdateExternalLanguage then
 * lays the patched document over it and reads the mails, while the tutorial waits for its first
 * use. Lookups return references, either to a stored text or to a stored message in its place. For
 * that reason texts that are replaced are handed to InfoManager instead of being destroyed.
 */
#include "data/tables/LanguageManager.h"

#include <set>
#include <unordered_map>

#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "core/common/XReads.h"
#include "core/common/XmlDataExtension.h"
#include "data/enums/GameEnums.h"
#include "data/enums/LanguageKey.h"
#include "data/enums/MailType.h"
#include "data/enums/ResultCode.h"
#include "data/enums/WebPacketResult.h"
#include "data/load/InfoManager.h"
#include "data/tables/QzStringParser.h"

namespace vyr {

namespace {

template <class K>
using Texts = std::unordered_map<K, std::string>;  // never walked; its texts stay where they are

// One text may serve several reasons: TextTypes holds the names of log actions, or "Default" for
// the text that serves when none fits.
struct MailText {
    std::vector<std::string> TextTypes;
    std::string Text;
};

using MailTexts = std::unordered_map<MailType, std::vector<MailText>>;

// All that depends on the language sits in here, so that a change of language can exchange it as a
// whole. Types and CustomTypes are indexed by the value of their enum and are empty until a
// document has been read.
struct Language {
    LanguageCode Code = LanguageCode::Kor;
    bool IsInitialized = false;
    Texts<int32_t> Keys, GameServerErrors, WebServerErrors;
    std::vector<Texts<int32_t>> Types;            // one for each LanguageType, once there are any
    std::vector<Texts<std::string>> CustomTypes;  // likewise
    MailTexts Mails;
    std::optional<Texts<int32_t>> Tutorial;  // read when it is first asked for
    std::set<std::string> Fallbacks;         // the messages in place of missing texts
    QzStringParser LevelStringParser{"\\$", "\\$"};
};
auto language = std::make_shared<Language>();

// The old object is kept whole, with its fallback messages, so references given out before the
// change stay good. The new one has no texts, mails or tutorial yet.
void StartLanguage(LanguageCode code) {
    InfoManager::KeepUntilRestart(std::exchange(language, std::make_shared<Language>()));
    language->Code = code;
}

// Elements of a set don't move when others are added, so the reference stays good. Equal messages
// share one entry, and asking again for the same missing text takes no more memory.
const std::string& Fallback(std::string text) { return *language->Fallbacks.insert(std::move(text)).first; }

template <class K>
const std::string* Find(const Texts<K>& texts, const K& key) {
    auto found = texts.find(key);
    return found == texts.end() ? nullptr : &found->second;
}

template <class E>
const std::string& TextOrName(const Texts<int32_t>& texts, E key) {
    const std::string* text = Find(texts, static_cast<int32_t>(key));
    return text ? *text : Fallback(EnumName(key));
}

// For rows, where a second text under the same key is a mistake in the document: the first one
// stays and the error names the element and the key.
template <class K>
void AddOnce(Texts<K>& texts, const K& key, std::string text, const XElement& e) {
    if (!texts.try_emplace(key, std::move(text)).second)
        throw KeyError(FormatText("a second text of {0} has the key {1}", e.Name(), key));
}

// In any letter case, but only by its name: a number is none, nor are several names.
template <class E>
std::optional<E> FindMember(const std::string& name) {
    // The name of the member found is compared with the input, which turns down a "3" even where
    // the parser takes it for a value.
    std::optional<E> member = TryParseEnum<E>(name);
    return member && ToLower(EnumName(*member)) == ToLower(name) ? member : std::nullopt;
}

// A later text overwrites an earlier one, which lets a patched document change single texts. An
// unknown key is only logged, so a document with keys that this program doesn't have still loads.
template <class E>
void AddMemberText(const XElement& e, const char* column, const char* error, Texts<int32_t>& texts) {
    std::string key = GetString(e, "Key");
    std::optional<E> member = FindMember<E>(key);
    if (member)
        texts[static_cast<int32_t>(*member)] = GetString(e, column);
    else
        Log::Once(LogLevel::Warning, error + key);
}

// The values serve as indices into vectors that are as long as the number of names, so the members
// of such an enum have to count from 0 without gaps.
template <class E>
std::unordered_map<std::string_view, size_t> PlacesByName() {
    std::unordered_map<std::string_view, size_t> places;
    for (const EnumTable::Member& member : EnumTableOf<E>().Members())
        places[member.Name] = static_cast<size_t>(member.Value);
    return places;
}

// The old ones stay until the restart, for those who still show them.
template <class T>
void ReplaceTexts(T& texts, T next) {
    // Moving a container hands over its elements where they are, so references to the old texts
    // remain good in the kept object.
    InfoManager::KeepUntilRestart(std::make_shared<T>(std::exchange(texts, std::move(next))));
}

// Texts under fixed keys are added to those that are there; the texts of rows and the sentences are all
// replaced by those of this document.
void AddLanguage(const XElement& category) {
    // The column is the name of the language code, so for LanguageCode::Kor the attribute "Kor" is
    // read.
    std::string columnName = EnumName(language->Code);
    const char* column = columnName.c_str();
    auto types = PlacesByName<LanguageType>();
    auto customTypes = PlacesByName<CustomLanguageType>();
    // The new row texts are gathered apart and put in place only at the end. If a double key
    // throws on the way, the old rows remain, though fixed texts read before it are already
    // changed.
    std::vector<Texts<int32_t>> typeTexts(types.size());
    std::vector<Texts<std::string>> customTexts(customTypes.size());

    for (const XElement& e : category.Elements()) {
        std::string_view name = e.Name();
        if (name == "Text") {
            AddMemberText<LanguageKey>(e, column, "LanguageKey Error : ", language->Keys);
        } else if (name == "GameServerError") {
            AddMemberText<ResultCode>(e, column, "GameServerError Key Error : ", language->GameServerErrors);
        } else if (name == "WebServerError") {
            AddMemberText<WebPacketResult>(e, column,
                                           "WebServerError Key Error : ", language->WebServerErrors);
        } else if (auto type = types.find(name); type != types.end()) {
            // An element is named after the member of LanguageType that it belongs to, so a
            // UnitName element goes to the texts of LanguageType::UnitName. Elements whose name
            // fits nothing here are passed over.
            AddOnce(typeTexts[type->second], GetInt(e, "ClassId"), GetString(e, column), e);
        } else if (auto custom = customTypes.find(name); custom != customTypes.end()) {
            AddOnce(customTexts[custom->second], GetString(e, "Key"), GetString(e, column), e);
        }
    }
    ReplaceTexts(language->Types, std::move(typeTexts));
    ReplaceTexts(language->CustomTypes, std::move(customTexts));
}

// Gives one part more than there are commas: "A,B" gives "A" and "B", "A," gives "A" and an empty
// part, and an empty text gives one empty part. Spaces are not trimmed.
std::vector<std::string> SplitAtCommas(std::string_view text) {
    std::vector<std::string> parts;
    for (size_t comma; (comma = text.find(',')) != std::string_view::npos; text.remove_prefix(comma + 1)) {
        parts.emplace_back(text.substr(0, comma));
    }
    parts.emplace_back(text);
    return parts;
}

// Answers whether there is such a document. An error names its file, so that it can be fetched again.
bool ReadPatched(const std::string& name, void (*read)(const XElement& category)) {
    XCategory category = InfoManager::GetClientXmlCategory(name);
    if (!category) return false;
    // Only errors from the reading function need the file name; those from opening the document
    // have it already.
    try {
        read(category);
    } catch (const Error& error) {
        std::string file = InfoManager::GetClientXmlFullPath(name);
        throw TableError(file, file + ": " + error.what());
    }
    return true;
}

// Expects the mails to be empty, as ReadMailTexts leaves them, because a type that is already
// there counts as a second list and throws.
void AddMailTexts(const XElement& category) {
    MailTexts& mails = language->Mails;
    std::string column = EnumName(language->Code);
    for (const XElement& e : category.Elements("MailType")) {
        auto [texts, isNew] = mails.try_emplace(GetEnum<MailType>(e, "Type"));
        if (!isNew) throw KeyError("a second list of mail texts has the same type");
        for (const XElement& text : e.Elements("MailText")) {
            std::string reasons = GetString(text, "TextType");
            // "Default" is let through only when it stands alone; any other value, a list too, is
            // looked up among the log actions.
            if (reasons != "Default") XReads::Member(text, "TextType", reasons, EnumTableOf<LogActionType>());
            texts->second.push_back({SplitAtCommas(reasons), GetString(text, column.c_str())});
        }
    }
}

// The optional has to be filled before this is called, as GetTutoText does.
void AddTutorial(const XElement& category) {
    std::string column = EnumName(language->Code);
    for (const XElement& e : category.Elements("Tuto")) {
        AddOnce(*language->Tutorial, GetInt(e, "ChatId"), GetString(e, column.c_str()), e);
    }
}

std::string ReplaceAll(std::string text, std::string_view what, std::string_view with) {
    // The search goes on behind the inserted text, so a replacement that contains the sought text
    // isn't replaced again. The sought text must not be empty, or the loop would never end.
    for (size_t at = 0; (at = text.find(what, at)) != std::string::npos; at += with.size())
        text.replace(at, what.size(), with);
    return text;
}

// The text, or the message that stands in for it.
const std::string& TypeTextOrError(LanguageType type, int32_t classId) {
    // Before a document has been read there are no places at all, so every type ends in the first
    // message. A negative value becomes a huge index and ends there, too.
    size_t place = static_cast<size_t>(type);
    if (place >= language->Types.size()) return Fallback(FormatText("LanguageType Error {0}", type));
    const std::string* text = Find(language->Types[place], classId);
    return text ? *text : Fallback(FormatText("LanguageType ClassId Error {0} ({1})", type, classId));
}

}  // namespace

LanguageCode LanguageManager::Code() { return language->Code; }
bool LanguageManager::IsInitialized() { return language->IsInitialized; }

QzStringParser& LanguageManager::LevelStringParser() { return language->LevelStringParser; }

// The flag is set last: if reading the document throws, the new language stays uninitialized and
// GetTypeText answers with names of types.
void LanguageManager::Init(LanguageCode code) {
    StartLanguage(code);
    AddLanguage(InfoManager::GetResourceXmlCategory("language"));
    language->IsInitialized = true;
}

// Without a patched document nothing changes, and the mails aren't read either. The callback comes
// last, when all the new texts are in place.
void LanguageManager::UpdateExternalLanguage() {
    if (!ReadPatched("language", AddLanguage)) return;
    ReadMailTexts();
    if (InfoManager::Environment().SetClientStrInit) InfoManager::Environment().SetClientStrInit();
}

void LanguageManager::ReadMailTexts() {
    // Emptied first, so that the types of the former reading don't count as double. If there is no
    // document, no mail has a text afterwards.
    ReplaceTexts(language->Mails, MailTexts());
    ReadPatched("languagemailtext", AddMailTexts);
}

void LanguageManager::UpdateLanguageXmlInit(LanguageCode code, const XElement& category) {
    // The given category holds no mails, so they are carried over to the new object. They are
    // copied, not moved, because references may still point into the old one.
    MailTexts mails = language->Mails;
    StartLanguage(code);
    language->Mails = std::move(mails);
    language->IsInitialized = true;
    AddLanguage(category);
}

// Unlike StartLanguage this keeps nothing, so references to texts given out before end here.
void LanguageManager::Clear() { language = std::make_shared<Language>(); }

// Types has places as soon as a document has been read. Until then the answer is empty; afterwards
// a missing text shows the name of its key.
const std::string& LanguageManager::GetText(LanguageKey key) {
    return language->Types.empty() ? Fallback("") : TextOrName(language->Keys, key);
}

std::string LanguageManager::GetText(LanguageKey key, std::span<const FormatArgument> arguments) {
    return FormatText(GetText(key), arguments);
}

std::optional<LanguageKey> LanguageManager::FindKey(const std::string& keyText) {
    return FindMember<LanguageKey>(keyText);
}

std::string LanguageManager::TryParseGetText(const std::string& keyText) {
    std::optional<LanguageKey> key = FindKey(keyText);
    return key ? GetText(*key) : keyText;
}

const std::string& LanguageManager::GetPacketError(ResultCode code) {
    return TextOrName(language->GameServerErrors, code);
}
const std::string& LanguageManager::GetWebError(WebPacketResult code) {
    constexpr int32_t noAnswer = -1;
    // No answer has no error text of its own, so the player is told to check the network.
    if (static_cast<int32_t>(code) == noAnswer) return GetText(LanguageKey::CheckNetwork);
    return TextOrName(language->WebServerErrors, code);
}

// Before initialization the name of the type stands in, whatever the class id is.
const std::string& LanguageManager::GetTypeText(LanguageType type, int32_t classId) {
    return language->IsInitialized ? TypeTextOrError(type, classId) : Fallback(EnumName(type));
}

// Leaves out the messages of GetTypeText, for callers that show nothing when a text is missing.
// Before initialization the name of the type still shows.
const std::string& LanguageManager::GetTypeTextEmpty(LanguageType type, int32_t classId) {
    if (!language->IsInitialized) return Fallback(EnumName(type));
    size_t place = static_cast<size_t>(type);
    const std::string* text =
        place < language->Types.size() ? Find(language->Types[place], classId) : nullptr;
    return text ? *text : Fallback("");
}

std::string LanguageManager::GetTypeTextList(LanguageType type, int32_t classId,
                                             std::span<const FormatArgument> arguments) {
    const std::string& text = GetTypeText(type, classId);
    // An empty text is answered with a message that names the type and the row, so that the gap
    // can be seen.
    return text.empty() ? FormatText("{0} {1} empty", type, classId) : FormatText(text, arguments);
}

int32_t LanguageManager::GetTypeTextCount(LanguageType type) {
    size_t place = static_cast<size_t>(type);
    return place < language->Types.size() ? static_cast<int32_t>(language->Types[place].size()) : 0;
}

// Works in two passes: first the level names become numbers, then the parser computes the formulas
// with these numbers in them. The original text is kept beside the changed one for the log.
std::string LanguageManager::GetTypeTextWithLevel(LanguageType type, int32_t classId,
                                                  std::span<const float> levels) {
    const std::string& text = TypeTextOrError(type, classId);
    std::string changeText = text;
    for (size_t i = 0; i < levels.size(); i++) {
        // The names count from 1 and the values from 0, so Lv1 takes levels[0] and Lv2 takes
        // levels[1].
        changeText = ReplaceAll(std::move(changeText), "Lv" + std::to_string(i + 1),
                                FormatText("{0:0.0#}", levels[i]));
    }
    try {
        return LevelStringParser().FindExpressionAndCalculateText(changeText);
    } catch (const Error& error) {
        // A formula that can't be computed is logged with both forms of the text and shows as
        // nothing, so one bad row doesn't stop the caller. The list of levels may be empty, hence
        // the check.
        std::string level = levels.empty() ? "" : ToText(levels[0]);
        Log::Error(FormatText(
            "GetTypeTextWithLevel Error {0}, classId:{1}, level:{2}, text:{3}, changeText:{4}, exception:{5}",
            type, classId, level, text, changeText, error.what()));
        return "";
    }
}

// Null stands for an unknown type as well as for a missing key; GetCustomTypeText tells them apart
// for its message.
const std::string* LanguageManager::FindCustomTypeText(CustomLanguageType type, const std::string& key) {
    size_t place = static_cast<size_t>(type);
    return place < language->CustomTypes.size() ? Find(language->CustomTypes[place], key) : nullptr;
}

const std::string& LanguageManager::GetCustomTypeText(CustomLanguageType type, const std::string& key) {
    if (const std::string* text = FindCustomTypeText(type, key)) return *text;
    if (static_cast<size_t>(type) >= language->CustomTypes.size())
        return Fallback(FormatText("CustomLanguageType Error {0}", type));
    return Fallback(FormatText("LanguageType key Error {0} ({1})", type, key));
}

std::string LanguageManager::GetCustomTypeTextQuest(CustomLanguageType type, const std::string& key,
                                                    const std::string& o1, const std::string& o2,
                                                    const std::string& o3) {
    const std::string* text = FindCustomTypeText(type, key);
    // Only a real text is formatted; the message for a missing one is returned as it is.
    return text ? FormatText(*text, o1, o2, o3) : GetCustomTypeText(type, key);
}

// Looks for the text of one log action and falls back to the default of the mail type, or to an
// empty text if the type has no mails.
const std::string& LanguageManager::GetMailText(MailType type, int32_t typeValue) {
    const std::string* defaultText = &Fallback("");
    auto mails = language->Mails.find(type);
    if (mails == language->Mails.end()) return *defaultText;
    // The document lists its reasons by name, so the number is turned into the name of its action
    // first.
    std::string action = EnumName(static_cast<LogActionType>(typeValue));
    auto has = [](const MailText& mail, std::string_view name) {
        return std::find(mail.TextTypes.begin(), mail.TextTypes.end(), name) != mail.TextTypes.end();
    };
    for (const MailText& mail : mails->second) {
        if (defaultText->empty() && has(mail, "Default")) defaultText = &mail.Text;
        // The first entry with the action decides. If its text is empty, the default found up to
        // here serves, so a "Default" entry that comes after it isn't seen.
        if (has(mail, action)) return mail.Text.empty() ? *defaultText : mail.Text;
    }
    return *defaultText;
}

// A new Language starts without the tutorial, so the first line asked for after a change of
// language reads the document again, in the new column. If there is no document, each line is
// null.
const std::string* LanguageManager::GetTutoText(int32_t chatId) {
    if (!language->Tutorial) {
        language->Tutorial.emplace();  // first, so that a damaged document is told once and not at every line
        ReadPatched("languagetuto", AddTutorial);
    }
    return Find(*language->Tutorial, chatId);
}

}  // namespace vyr
