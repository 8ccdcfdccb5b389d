/*
 * Turns one group of a story's XML into tables keyed by number or movie name, and answers lookups
 * from them. LoadFile finds the group and has a new object filled from it; SetData does the
 * reading. After that the getters only look things up, and a missing key gives a blank, zero or
 * null result instead of an error. The functions at the end work on plain strings: they put a
 * default colour around a text without disturbing the colours already marked in it.
 */
#include "story/script/DialogueTextInfo.h"

#include "core/common/Errors.h"
#include "core/common/Numbers.h"

namespace vyr {

// ---- Reading ----

DialogueTextInfo::Name::Name(const XElement& e)
    : Id(GetInt(e, "Id")), IconId(GetInt(e, "IconId")), Text(e.Value()), Color(GetColorFromHex(e, "Color")) {}

// EndFrame is built from StartFrame, so StartFrame has to stay declared before it in the struct. A
// start of 30 with a life of 60 ends at 90.
DialogueTextInfo::Subtitle::Subtitle(const XElement& e)
    : StartFrame(GetInt(e, "StartFrame")),
      EndFrame(Sum(StartFrame, GetInt(e, "LifeFrame"))),
      Text(GetValueString(e)) {}

DialogueTextInfo::SubtitleGroup::SubtitleGroup(const XElement& e)
    : FileName(GetString(e, "FileName")), Subtitles(ReadChildren<Subtitle>(e, "Subtitle")) {}

std::unique_ptr<DialogueTextInfo> DialogueTextInfo::LoadFile(const XElement& category, int32_t groupId) {
    // An empty element means there is nothing to load and gives null, while an element of another
    // name counts as damaged and throws. The first group with the wanted ClassId wins; later ones
    // with the same number are not looked at.
    if (!category) return nullptr;
    if (category.Name() != "Category") throw DataError("there is no Category in it");
    for (XElement group : category.Elements("DialogueText")) {
        if (GetInt(group, "ClassId") != groupId) continue;
        auto info = std::make_unique<DialogueTextInfo>();
        info->Set(group);
        return info;
    }
    return nullptr;
}

void DialogueTextInfo::SetData(const XElement& e) {
    XElement names = e.Element("Names"), texts = e.Element("Texts");
    if (!names || !texts) throw DataError("a DialogueText needs Names and Texts");
    Names = ReadChildren<Name>(names, "Name", &Name::Id);
    // A text's id is the key in up to three tables. Texts and AutoTimes get an entry for each
    // text, VoiceIds only when the voice is neither empty nor "0", so GetVoiceId answers "" for
    // both.
    for (XElement text : texts.Elements("Text")) {
        int32_t id = GetInt(text, "Id");
        Texts.Add(id, GetValueString(text));
        AutoTimes.Add(id, GetFloat(text, "AutoTime"));
        std::string voice = GetString(text, "VoiceId");
        if (!voice.empty() && voice != "0") VoiceIds.Add(id, voice);
    }
    // These groups sit directly under the DialogueText, not in a wrapper such as Names or Texts,
    // whose absence throws.
    SubtitleGroups = ReadChildren<SubtitleGroup>(e, "SubtitleGroup", &SubtitleGroup::FileName);
}

// ---- Looking up ----

const DialogueTextInfo::Name& DialogueTextInfo::GetName(int32_t id) const {
    // The result refers into this object, to the table or to the blank name, so it must not be
    // kept longer than the object.
    const Name* name = Names.Find(id);
    return name ? *name : _dummyName;
}

std::string DialogueTextInfo::GetText(int32_t id) const {
    const std::string* text = Texts.Find(id);
    return text ? *text : "";
}

std::string DialogueTextInfo::GetText(int32_t id, const std::string& defaultColorHex) const {
    // White in upper or lower case leaves the text as it is, without marks around it.
    return ToLower(defaultColorHex) == "ffffff" ? GetText(id)
                                                : GetDefaultColorText(GetText(id), defaultColorHex);
}

std::string DialogueTextInfo::GetVoiceId(int32_t textId) const {
    const std::string* voice = VoiceIds.Find(textId);
    return voice ? *voice : "";
}

float DialogueTextInfo::GetAutoTime(int32_t textId) const {
    const float* seconds = AutoTimes.Find(textId);
    return seconds ? *seconds : 0;
}

const std::vector<DialogueTextInfo::Subtitle>* DialogueTextInfo::GetSubtitles(
    const std::string& movieName) const {
    const SubtitleGroup* group = SubtitleGroups.Find(movieName);
    return group ? &group->Subtitles : nullptr;
}

// ---- Colours in texts ----

constexpr std::string_view endKey = "[-]";

size_t FindColorStart(const std::string& text, size_t from) {
    constexpr size_t length = 8;  // "[FFEE00]"
    for (size_t at = text.find('[', from); at != std::string::npos; at = text.find('[', at + 1)) {
        // The closing bracket must stand seven places after the opening one. The size is tested
        // first so that the index stays inside the text. A "[-]" is passed over, since its dash is
        // no hex digit.
        if (at + length > text.size() || text[at + length - 1] != ']') continue;
        std::string_view digits = std::string_view(text).substr(at + 1, length - 2);
        if (digits.find_first_not_of("0123456789abcdefABCDEF") == std::string_view::npos) return at;
    }
    return std::string::npos;
}

size_t FindColorEnd(const std::string& text, size_t from) { return text.find(endKey, from); }

std::string GetDefaultColorText(const std::string& text, const std::string& hex) {
    std::string open = "[" + hex + "]", colored = open + text + std::string(endKey);
    // Starts behind the opening mark just added, which would otherwise be taken for an inner
    // colour.
    size_t inner = FindColorStart(colored, open.size());
    while (inner != std::string::npos) {
        colored.insert(inner, endKey);
        // Looks behind the "[-]" just inserted, or that one would be found as the end of the inner
        // colour.
        size_t end = FindColorEnd(colored, inner + endKey.size());
        if (end == std::string::npos) break;
        colored.insert(end + endKey.size(), open);
        // Goes on behind the reopened default colour. Were that mark found as an inner one, the
        // loop would wrap it again and not end.
        inner = FindColorStart(colored, end + endKey.size() + open.size());
    }
    return colored;
}

}  // namespace vyr
