/*
 * Collects what the source, assets and lists could name, then tells whether a given file name can
 * come from it. The constructor reads everything once; each reader ends in Add, which sorts its
 * finds into whole names, parts and patterns with holes. CanMake looks for the whole name first
 * and then tries the patterns, where IsPutTogether, IsPart and Fits call each other until a depth
 * limit stops them. Whole names keep their case, while parts and patterns are in small letters.
 */
#include "tools/ArtNames.h"

#include <algorithm>
#include <cctype>

#include "core/common/Files.h"
#include "core/common/Numbers.h"

namespace vyr {

using namespace engine;

namespace {

bool IsNameLetter(char letter) { return std::isalnum(static_cast<unsigned char>(letter)) || letter == '_'; }
bool IsNumber(std::string_view text) { return !text.empty() && std::ranges::all_of(text, ::isdigit); }

// "help_{0}" as "help_*".
std::string WithHoles(std::string text) {
    // Each round removes one opening brace, so the loop ends; a brace that isn't closed stops it
    // at once. "card_{0}_{1}" becomes "card_*_*".
    for (size_t open; (open = text.find('{')) != std::string::npos;) {
        size_t close = text.find('}', open);
        if (close == std::string::npos) break;
        text.replace(open, close + 1 - open, "*");
    }
    return text;
}

}  // namespace

ArtNames::ArtNames(const std::filesystem::path& root) {
    std::error_code missing;
    // The source has to come first: _inCode is a copy of _names taken right after it, before the
    // names from assets and art are added.
    for (const char* folder : {"src", "assets", "art"}) {
        for (const auto& entry : std::filesystem::recursive_directory_iterator(root / folder, missing)) {
            const std::string ending = entry.path().extension(), path = entry.path();
            // Read on demand, so that files with other endings, such as sounds, aren't loaded.
            auto text = [&] { return ReadTextFile(path).value_or(""); };
            // Sentences and rules for whatever has no picture ask for none.
            bool asksForNone = std::ranges::any_of(
                std::initializer_list<const char*>{"language", "/Notices/", "looks.txt", "sprites.txt"},
                [&](const char* part) { return path.find(part) != std::string::npos; });
            if (asksForNone) continue;
            if (ending == ".cpp" || ending == ".h")
                ReadCode(text());
            else if (ending == ".xml")
                ReadValues(text());
            else if (ending == ".txt" || ending == ".csv" || ending == ".layers")
                ReadWords(text());
        }
        if (folder == std::string_view("src")) _inCode = _names;
    }
}

// ---- Reading ----

// Texts that + joins are one pattern; what stands between them is a hole in it.
void ArtNames::ReadCode(const std::string& text) {
    // For "card_" + kind + "_back" it grows from card_ to card_* and then card_*_back, and is
    // added when no + follows.
    std::string pattern;
    char before = 0;  // the last character that was no space
    for (size_t i = 0; i < text.size(); i++) {
        char letter = text[i];
        if (text.compare(i, 2, "//") == 0) {
            i = std::min(text.find('\n', i), text.size());
        } else if (letter == '\'' && !IsNameLetter(before)) {
            // Steps over a character in single quotes, since '"' would otherwise open a text.
            // After a name letter or digit, the sign divides a number such as 1'000.
            i += text[i + 1] == '\\' ? 3 : 2;
        } else if (letter == '"') {
            size_t end = i + 1;
            while (end < text.size() && text[end] != '"') end += text[end] == '\\' ? 2 : 1;
            bool isJoined = before == '+';
            // A new text that isn't joined closes the pattern before it. One that is joined to
            // something other than a text, as in kind + "_back", begins with a hole.
            if (!isJoined || pattern.empty()) {
                Add(std::exchange(pattern, isJoined ? "*" : ""));
            }
            pattern += WithHoles(text.substr(i + 1, end - i - 1));
            size_t next = text.find_first_not_of(" \n", end + 1);
            bool goesOn = next != std::string::npos && text[next] == '+';
            goesOn ? void(pattern += '*') : Add(std::exchange(pattern, ""));
            i = end;
            before = '"';
            continue;
        } else if (text.compare(i, 5, "ENUM(") == 0) {
            ReadMembers(std::string_view(text).substr(i, text.find(')', i) - i));
        } else if (std::string_view(";,{}?:").find(letter) != std::string_view::npos) {
            // These signs end an expression. A pattern that still waits after a + is added here,
            // and a later text can't be joined to it by mistake.
            Add(std::exchange(pattern, ""));
        }
        // After += the + stays the last character, so name += "_tint" counts as joined and gives
        // *_tint.
        bool isAppending = letter == '=' && before == '+';  // +=
        if (!std::isspace(static_cast<unsigned char>(letter)) && !isAppending) before = letter;
    }
}

void ArtNames::ReadMembers(std::string_view enumeration) {
    while (!enumeration.empty()) {
        size_t comma = std::min(enumeration.find(','), enumeration.size());
        // A value after = is cut off: "Gold = 3" gives gold. The smaller position wins, so that
        // the = of a later member doesn't matter.
        _parts.insert(ToLower(Trim(enumeration.substr(0, std::min(comma, enumeration.find('='))))));
        enumeration.remove_prefix(std::min(comma + 1, enumeration.size()));
    }
}

void ArtNames::ReadValues(const std::string& text) {
    for (size_t open = text.find("=\""); open != std::string::npos; open = text.find("=\"", open)) {
        size_t close = std::min(text.find('"', open + 2), text.size());
        ReadWords(std::string_view(text).substr(open + 2, close - open - 2));
        open = close;
    }
}

void ArtNames::ReadWords(std::string_view text) {
    while (!text.empty()) {
        size_t length = std::ranges::find_if_not(text, IsNameLetter) - text.begin();
        if (length > 0) Add(std::string(text.substr(0, length)));
        text.remove_prefix(std::min(length + 1, text.size()));
    }
}

void ArtNames::Add(std::string pattern) {
    // Keeps what follows the last slash. Without a slash, rfind gives npos, and adding 1 makes it
    // 0, so nothing is erased.
    pattern.erase(0, pattern.rfind('/') + 1);
    bool isName =
        std::ranges::all_of(pattern, [](char letter) { return IsNameLetter(letter) || letter == '*'; });
    if (pattern.empty() || !isName) return;
    if (pattern.find('*') == std::string::npos) {
        _names.insert(pattern);
        _parts.insert(ToLower(pattern));
        // So _back is also the pattern *_back, and card_ is also card_*.
        if (pattern.starts_with('_')) pattern = "*" + pattern;  // named in one place, joined in another
        if (pattern.ends_with('_')) pattern += "*";
    }
    // A pattern of mere holes and underscores would fit nearly any name, so it is left out.
    bool hasLetters = std::ranges::any_of(pattern, ::isalnum);
    if (hasLetters && pattern.find('*') != std::string::npos) _patterns.insert(ToLower(pattern));
}

// ---- Asking ----

bool ArtNames::CanMake(const std::string& name) const {
    std::string plain = name;
    for (std::string_view ending : {"_tint", "_kor", "_eng", "_jpn"}) {  // the program adds them by itself
        // Each ending is compared with the full name, so at most one is cut off.
        if (name.ends_with(ending)) plain.resize(name.size() - ending.size());
    }
    return _names.contains(name) || _names.contains(plain) || IsPutTogether(ToLower(name), 0) ||
           IsPutTogether(ToLower(plain), 0);
}

bool ArtNames::IsPutTogether(std::string_view name, int depth) const {
    constexpr int deepest = 2;  // parts out of parts
    // Depths 0 to 2 are searched; each part that is itself put together costs one.
    if (depth > deepest) return false;
    size_t number = name.rfind('_') + 1;  // one of several
    // For card_12 the end is a number, and card must be a part. Without an underscore, number is 0
    // and the test is skipped.
    if (number > 1 && IsNumber(name.substr(number)) && IsPart(name.substr(0, number - 1), depth)) return true;
    return std::ranges::any_of(_patterns,
                               [&](const std::string& pattern) { return Fits(name, pattern, depth); });
}

bool ArtNames::IsPart(std::string_view name, int depth) const {
    return IsNumber(name) || _parts.contains(name) || IsPutTogether(name, depth + 1);
}

bool ArtNames::Fits(std::string_view name, std::string_view pattern, int depth) const {
    size_t hole = pattern.find('*');
    if (hole == std::string_view::npos) return name == pattern;
    if (!name.starts_with(pattern.substr(0, hole))) return false;
    if (!name.ends_with(pattern.substr(pattern.rfind('*') + 1))) return false;
    name.remove_prefix(hole);
    pattern.remove_prefix(hole + 1);
    // Tries each length for the first hole, which can't be empty. For card_gold_back and
    // card_*_back, gold_back is left against _back; at length 4 the rest fits, and gold must be a
    // part. The rest is tested first, so parts are searched just where it fits.
    for (size_t length = 1; length <= name.size(); length++) {
        if (Fits(name.substr(length), pattern, depth) && IsPart(name.substr(0, length), depth)) return true;
    }
    return false;
}

}  // namespace vyr
