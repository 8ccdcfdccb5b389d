#include "client/rules/TextChecks.h"

#include "client/ClientHost.h"
#include "core/common/Files.h"
#include "core/common/Numbers.h"
#include "core/common/Utf8.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"

namespace vyr {

namespace {

constexpr size_t MinNameLength = 2;
constexpr size_t MaxNameLength = 12;

struct Range {
    char32_t First, Last;
};

// ---- letters ----

constexpr Range latin[] = {{'0', '9'}, {'a', 'z'}, {'A', 'Z'}};
constexpr Range hangul[] = {{0xAC00, 0xD7A3}};
constexpr Range japanese[] = {{0x3041, 0x3094}, {0x30A1, 0x30F4}, {0x30FC, 0x30FC},
                              {0x3005, 0x3006}, {0x3024, 0x3024}, {0x4E00, 0x9FA5}};
constexpr Range whiteSpace[] = {{0x09, 0x0D},     {0x20, 0x20},     {0x85, 0x85},     {0xA0, 0xA0},
                                {0x1680, 0x1680}, {0x2000, 0x200A}, {0x2028, 0x2029}, {0x202F, 0x202F},
                                {0x205F, 0x205F}, {0x3000, 0x3000}};
constexpr Range jamo[] = {{0x3131, 0x3163}};
constexpr Range middleDot[] = {{0x30FB, 0x30FB}};
constexpr std::string_view symbols = "~!#$%^&*()=+|\\/,.-_:;?<>'\"@`";

// Signs of Japanese messages beside the letters: arrows, boxes, stars, units and the like.
constexpr Range japaneseSigns[] = {
    {0xA7, 0xA8},     {0xB0, 0xB1},     {0xB4, 0xB4},     {0xB6, 0xB6},     {0xD7, 0xD7},
    {0xF7, 0xF7},     {0x2010, 0x2010}, {0x2015, 0x2015}, {0x2018, 0x2019}, {0x201C, 0x201D},
    {0x2020, 0x2021}, {0x2025, 0x2026}, {0x2030, 0x2030}, {0x2032, 0x2033}, {0x203B, 0x203B},
    {0x2103, 0x2103}, {0x2116, 0x2116}, {0x2121, 0x2121}, {0x212B, 0x212B}, {0x2160, 0x2170},
    {0x2190, 0x2193}, {0x21D2, 0x21D2}, {0x21D4, 0x21D4}, {0x2200, 0x2200}, {0x2202, 0x2203},
    {0x2207, 0x2208}, {0x220B, 0x220B}, {0x2211, 0x2211}, {0x221A, 0x221A}, {0x221D, 0x2220},
    {0x2225, 0x2225}, {0x2227, 0x222E}, {0x2234, 0x2235}, {0x223D, 0x223D}, {0x2252, 0x2252},
    {0x2260, 0x2261}, {0x2266, 0x2267}, {0x226A, 0x226B}, {0x2282, 0x2283}, {0x2286, 0x2287},
    {0x22A5, 0x22A5}, {0x22BF, 0x22BF}, {0x2312, 0x2312}, {0x2460, 0x2473}, {0x2500, 0x2503},
    {0x250C, 0x250C}, {0x2510, 0x2510}, {0x2513, 0x2514}, {0x2517, 0x2518}, {0x251B, 0x251D},
    {0x2520, 0x2520}, {0x2523, 0x2525}, {0x2528, 0x2528}, {0x252B, 0x252C}, {0x252F, 0x2530},
    {0x2533, 0x2534}, {0x2537, 0x2538}, {0x253B, 0x253C}, {0x253F, 0x253F}, {0x2542, 0x2542},
    {0x254B, 0x254B}, {0x25A0, 0x25A1}, {0x25B2, 0x25B3}, {0x25BC, 0x25BD}, {0x25C6, 0x25C7},
    {0x25CB, 0x25CB}, {0x25CE, 0x25CF}, {0x25EF, 0x25EF}, {0x2605, 0x2606}, {0x2640, 0x2640},
    {0x2642, 0x2642}, {0x266A, 0x266A}, {0x266D, 0x266D}, {0x266F, 0x266F}, {0x3000, 0x301F},
    {0x3041, 0x3096}, {0x309B, 0x30FE}, {0x3231, 0x3232}, {0x3239, 0x3239}, {0x32A4, 0x32A8},
    {0x3303, 0x3303}, {0x330D, 0x330D}, {0x3314, 0x3314}, {0x3318, 0x3318}, {0x3322, 0x3323},
    {0x3326, 0x3327}, {0x332B, 0x332B}, {0x3336, 0x3336}, {0x333B, 0x333B}, {0x3349, 0x334A},
    {0x334D, 0x334D}, {0x3351, 0x3351}, {0x3357, 0x3357}, {0x337B, 0x337E}, {0x338E, 0x338F},
    {0x339C, 0x339E}, {0x33A1, 0x33A1}, {0x33C4, 0x33C4}, {0x33CD, 0x33CD}, {0xF929, 0xF929},
    {0xF9DC, 0xF9DC}, {0xFA0E, 0xFA2D}, {0xFF01, 0xFF5E}, {0xFFE0, 0xFFE5}};

bool IsIn(char32_t letter, std::span<const Range> ranges) {
    return std::ranges::any_of(
        ranges, [=](const Range& range) { return range.First <= letter && letter <= range.Last; });
}
bool IsSymbol(char32_t letter) {
    return letter < 0x80 && symbols.find(static_cast<char>(letter)) != std::string_view::npos;
}

bool IsNameLetter(char32_t letter) {
    if (IsIn(letter, latin)) return true;
    switch (LanguageManager::Code()) {
        case LanguageCode::Eng: return false;
        case LanguageCode::Jpn: return IsIn(letter, japanese);
        default: return IsIn(letter, hangul);
    }
}

bool IsChatLetter(char32_t letter) {
    if (IsNameLetter(letter) || IsSymbol(letter) || IsIn(letter, whiteSpace) || IsIn(letter, middleDot))
        return true;
    switch (LanguageManager::Code()) {
        case LanguageCode::Eng: return false;
        case LanguageCode::Jpn: return IsIn(letter, japaneseSigns);
        default: return IsIn(letter, jamo);
    }
}

std::u32string LettersOf(std::string_view text) {
    std::u32string letters;
    while (!text.empty()) letters.push_back(TakeCharacter(text));
    return letters;
}

bool AreAll(const std::string& text, bool (*isAllowed)(char32_t)) {
    return !text.empty() && std::ranges::all_of(LettersOf(text), isAllowed);
}

// ---- forbidden words ----

// The first entry of the list, one a line, that stands somewhere in the text.
std::string FindEntry(const std::string& text, const char* list) {
    std::optional<std::string> entries =
        ReadTextFile(InfoManager::Environment().StreamingAssetsPath + "/Client/Text/" + list);
    std::string lower = ToLower(text);
    std::string_view rest = entries ? *entries : std::string_view();
    while (!rest.empty()) {
        size_t end = rest.find_first_of("\n\b");
        std::string_view entry = Trim(rest.substr(0, end));
        if (!entry.empty() && lower.find(ToLower(entry)) != std::string::npos) return std::string(entry);
        rest = end == std::string_view::npos ? std::string_view() : rest.substr(end + 1);
    }
    return "";
}

bool Refuse(const std::string& text) {
    ClientHost::Get().ShowToast(text);
    return false;
}

bool CheckName(const std::string& text, LanguageKey wrongLength, LanguageKey wrongLetter,
               bool allowCharacterName) {
    size_t length = ToUtf16(text).size();
    if (length < MinNameLength || length > MaxNameLength)
        return Refuse(LanguageManager::GetText(wrongLength, MinNameLength, MaxNameLength));
    if (!TextChecks::IsMatchName(text)) return Refuse(LanguageManager::GetText(wrongLetter));
    return TextChecks::CheckProhibits(text, true, allowCharacterName);
}

bool CheckMessage(const std::string& text, LanguageKey wrongLetter) {
    if (!TextChecks::IsMatchChatText(text)) return Refuse(LanguageManager::GetText(wrongLetter));
    return TextChecks::CheckProhibits(text, false, true);
}

}  // namespace

bool TextChecks::IsMatchName(const std::string& name) { return AreAll(name, IsNameLetter); }
bool TextChecks::IsMatchChatText(const std::string& text) { return AreAll(text, IsChatLetter); }

bool TextChecks::CheckProhibits(const std::string& text, bool, bool allowCharacterName) {
    std::string entry = FindEntry(text, "prohibits.txt");
    if (entry.empty() && !allowCharacterName) entry = FindEntry(text, "prohibits_character.txt");
    return entry.empty() || Refuse(LanguageManager::GetText(LanguageKey::ProhibitText, entry));
}

bool TextChecks::CheckNickNames(const std::string& text) {
    return CheckName(text, LanguageKey::NewAccountLengthError, LanguageKey::NewAccountWrongError, false);
}
bool TextChecks::CheckClanName(const std::string& text) {
    return CheckName(text, LanguageKey::NewClanNameLengthError, LanguageKey::NewClanNameMatchError, true);
}
bool TextChecks::CheckClanDescription(const std::string& text) {
    return CheckMessage(text, LanguageKey::NewClanDescriptionMatchError);
}
bool TextChecks::CheckChatText(const std::string& text) {
    return CheckMessage(text, LanguageKey::ChatLanguageWrongError);
}

// ---- searching ----

// A Korean initial stands for all syllables that begin with it; every other letter for itself.
static std::vector<Range> PatternOf(const std::u32string& target) {
    constexpr std::u32string_view initials = U"ㄱㄲㄴㄷㄸㄹㅁㅂㅃㅅㅆㅇㅈㅉㅊㅋㅌㅍㅎ";
    constexpr char32_t firstSyllable = 0xAC00, syllablesOfOne = 588;
    std::vector<Range> pattern;
    for (char32_t letter : target) {
        size_t initial = initials.find(letter);
        if (initial != std::u32string_view::npos) {
            char32_t first = firstSyllable + syllablesOfOne * static_cast<char32_t>(initial);
            pattern.push_back({first, first + syllablesOfOne - 1});
        } else if (letter < initials.front() || letter > initials.back()) {
            pattern.push_back({letter, letter});
        }
    }
    return pattern;
}

// Without blanks and the dot between Japanese names; hiragana are read as katakana.
static std::u32string SearchedLetters(const std::string& text) {
    constexpr Range hiragana = {U'ぁ', U'ゖ'};
    constexpr char32_t toKatakana = U'ァ' - U'ぁ';
    std::u32string letters = LettersOf(text);
    std::erase_if(letters,
                  [](char32_t letter) { return letter == U' ' || letter == 0x3000 || letter == U'・'; });
    for (char32_t& letter : letters)
        if (IsIn(letter, {&hiragana, 1})) letter += toKatakana;
    return letters;
}

bool TextChecks::ContainsTarget(const std::string& name, const std::string& target) {
    std::u32string letters = SearchedLetters(name);
    std::vector<Range> pattern = PatternOf(SearchedLetters(target));
    auto fits = [](char32_t letter, const Range& range) {
        return range.First <= letter && letter <= range.Last;
    };
    return pattern.empty() ||
           std::search(letters.begin(), letters.end(), pattern.begin(), pattern.end(), fits) != letters.end();
}

bool TextChecks::IsBlank(const std::string& text) {
    return std::ranges::all_of(LettersOf(text), [](char32_t letter) { return IsIn(letter, whiteSpace); });
}

// Control signs, ends of lines, and those that turn the direction of writing.
constexpr Range unseen[] = {{0x00, 0x1F},     {0x7F, 0x9F},     {0xAD, 0xAD},
                            {0x200B, 0x200C}, {0x200E, 0x200F}, {0x2028, 0x202E},
                            {0x2060, 0x206F}, {0xFEFF, 0xFEFF}, {0xFFF9, 0xFFFB}};

static std::string ToPlain(const std::string& text, size_t most) {
    constexpr char32_t joiner = 0x200D;  // takes no room, and no code has one
    std::string plain;
    for (char32_t letter : LettersOf(text)) {
        if (most == 0) break;
        if (IsIn(letter, unseen)) continue;
        most--;
        AppendCharacter(plain, letter);
        if (letter == '[') AppendCharacter(plain, joiner);
    }
    return plain;
}

std::string TextChecks::GetPlainText(const std::string& text) { return ToPlain(text, text.size()); }
std::string TextChecks::GetPlainName(const std::string& name) { return ToPlain(name, MaxNameLength); }

std::string TextChecks::GetCode(const std::string& text) {
    constexpr char32_t firstWide = 0xFF01, lastWide = 0xFF5E, firstPlain = '!';
    std::string code;
    for (char32_t letter : LettersOf(text)) {
        if (letter >= firstWide && letter <= lastWide) letter -= firstWide - firstPlain;
        if (letter >= 'a' && letter <= 'z') letter -= 'a' - 'A';
        if ((letter >= 'A' && letter <= 'Z') || (letter >= '0' && letter <= '9')) code += char(letter);
    }
    return code;
}

std::string TextChecks::GetSingleLineText(const std::string& text) {
    std::string line = text;
    std::erase_if(line, [](char letter) { return letter == '\n' || letter == '\r' || letter == '\t'; });
    return line;
}

}  // namespace vyr
