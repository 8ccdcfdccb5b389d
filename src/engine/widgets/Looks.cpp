/*
 * Turns the name of a sprite into a look. Read fills the list of rules and the table of colours
 * from a text file. Of is the way in: it answers from the looks it has kept, or lets Find take the
 * first rule that fits, whose look Apply then suits to the name. A look is kept once made, so
 * rules read later don't change it.
 */
#include "engine/widgets/Looks.h"

#include <algorithm>
#include <fstream>

#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "core/common/Utf8.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Drawings.h"
#include "engine/draw/Texture.h"
#include "engine/look/Cast.h"
#include "engine/media/Words.h"

namespace engine {

static constexpr std::string_view DirectName = "kit/";

static char Lower(char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; }
static bool IsCapital(char c) { return c >= 'A' && c <= 'Z'; }

static std::string Lower(std::string_view text) {
    std::string lower(text);
    std::transform(lower.begin(), lower.end(), lower.begin(), [](char c) { return Lower(c); });
    return lower;
}

// * stands for anything, ? for one character; what the first star stood for is put into `star`.
static bool Fits(std::string_view pattern, std::string_view name, std::string_view* star) {
    // Compares one character and calls itself for the rest. Only the name is lowered here, so a
    // pattern must come in small letters, as ReadRule makes them.
    if (pattern.empty()) return name.empty();
    if (pattern[0] != '*') {
        return !name.empty() && (pattern[0] == '?' || pattern[0] == Lower(name[0])) &&
               Fits(pattern.substr(1), name.substr(1), star);
    }
    // The shortest stretch that lets the rest fit wins: "icon_*_*" on "Icon_gold_big" gives
    // "gold", in the letters of the name. `star` is written only when the rest of the name fits
    // too, so a rule that fails leaves it alone.
    for (size_t length = 0; length <= name.size(); length++) {
        if (!Fits(pattern.substr(1), name.substr(length), nullptr)) continue;
        if (star) *star = name.substr(0, length);
        return true;
    }
    return false;
}

// --- the rules

template <class E>
static std::optional<E> MemberOf(std::string_view word) {
    // The word is compared as it stands, so styles, tints and states must be written small in a
    // rule.
    for (E member : EnumMembers<E>()) {
        if (Lower(EnumName(member)) == word) return member;
    }
    return std::nullopt;
}

Looks::Rule Looks::ReadRule(std::string_view line) {
    Words words(line);
    Rule rule{Lower(words.Next())};
    std::string_view style = words.Next(), glyph = words.Rest();
    // Without a colon `end` is the whole length and the loop is skipped. "button:sun:on" has
    // colons at 6 and 10, so the loop reads "sun", then "on".
    size_t end = std::min(style.find(':'), style.size());
    std::optional<LookStyle> found = MemberOf<LookStyle>(style.substr(0, end));
    if (!found) throw FormatError("no style is called \"" + std::string(style) + "\"");
    rule.What.Style = *found;
    while (end < style.size()) {
        size_t next = std::min(style.find(':', end + 1), style.size());
        std::string_view word = style.substr(end + 1, next - end - 1);
        end = next;
        if (auto tint = MemberOf<LookTint>(word)) {
            rule.What.Tint = *tint;
        } else if (auto state = MemberOf<LookState>(word)) {
            rule.What.State = *state;
            // Keeps Apply from reading a state out of the name; "plain" written in a rule does
            // that too.
            rule.HasState = true;
        } else if (word == "big") {
            rule.What.IsBig = true;
        } else if (auto color = Color::TryFromHex(word)) {
            rule.What.Own = color;
        } else {
            throw FormatError("no tint or state is called \"" + std::string(word) + "\"");
        }
    }
    if (glyph.empty() || glyph == "-") return rule;
    if (glyph == "*" || glyph == "initials") {
        rule.Shows = glyph == "*" ? Rule::Star : Rule::Initials;
    } else if (glyph[0] == '@') {
        rule.Shows = Rule::Text;
        rule.What.IsTextKey = true;
        rule.What.Text = glyph.substr(1);
    } else if (glyph[0] == '"') {
        rule.Shows = Rule::Text;
        rule.What.Text = glyph.substr(1, glyph.size() - 2);
    } else if (constexpr std::string_view people = "people/"; glyph.starts_with(people)) {
        rule.Shows = Rule::People;
        rule.What.People = glyph.substr(people.size());
        if (!HasGroup(rule.What.People))
            throw FormatError("no people are called \"" + rule.What.People + "\"");
    } else if (size_t slash = glyph.find('/'); slash != std::string_view::npos) {
        rule.Shows = Rule::Sign;
        // Only the hexadecimal number after the slash counts: "arrow-up/F05E" gives 0xF05E, and
        // the name before it is not used.
        rule.What.Sign = char32_t(std::stoul(std::string(glyph.substr(slash + 1)), nullptr, 16));
    } else {
        rule.Shows = Rule::Emoji;
        // The turn of the hue is read first, because TakeCharacter shortens `glyph` and `plus`
        // would no longer point to the same place.
        size_t plus = glyph.find('+');
        if (plus != std::string_view::npos)
            rule.What.Emoji.HueTurn = ParseInteger<int>(glyph.substr(plus + 1));
        rule.What.Emoji.Code = TakeCharacter(glyph);
    }
    return rule;
}

void Looks::Read(const std::string& path) {
    std::ifstream file(path);
    if (!file)
        return Log::Once(LogLevel::Warning, path + " is missing: sprites show two letters of their names");
    std::string line;
    // Rules are appended in the order of the file, which is their rank in Find. A bad line costs
    // only itself.
    for (int number = 1; std::getline(file, line); number++) {
        std::string_view text = Trim(line);
        if (text.empty() || text[0] == '#') continue;
        try {
            if (text.starts_with("color ")) {
                Words words(text.substr(6));
                std::string name = Lower(words.Next());
                _colors[name] = Color::FromHex(words.Next());
            } else {
                _rules.push_back(ReadRule(text));
            }
        } catch (const std::exception& error) {
            Log::Error(path + ":" + std::to_string(number) + ": " + error.what());
        }
    }
}

// --- the names

// Words end at a _, a digit or a capital letter: "ButtonCase04_Off" has the word "off".
static bool HasWord(std::string_view name, std::initializer_list<std::string_view> words) {
    // Whole words are compared, so "Icon" doesn't hold "on". Each digit and capital begins a new
    // word: "Case04" gives "case", "0" and "4", and "OFF" falls into three single letters that
    // match no state.
    for (size_t at = 0; at < name.size();) {
        size_t end = at + 1;
        while (end < name.size() && name[end] != '_' && !IsDigit(name[end]) && !IsCapital(name[end])) end++;
        if (std::ranges::count(words, Lower(name.substr(at, end - at))) > 0) return true;
        at = end < name.size() && name[end] == '_' ? end + 1 : end;
    }
    return false;
}

static LookState StateIn(std::string_view name) {
    if (HasWord(name, {"off", "gray", "grey", "cant", "empty", "stand"})) return LookState::Off;
    bool isOn = HasWord(name, {"on", "select", "selected", "active", "chosen", "open", "able"});
    return isOn ? LookState::On : LookState::Plain;
}

static std::string InitialsOf(std::string_view name) {
    std::string initials;
    // Takes the first two characters that aren't gaps, not the first of each word: "gold_coin"
    // gives "GO". Counting characters, not bytes, keeps longer UTF-8 letters whole.
    while (!name.empty() && CountCharacters(initials) < 2) {
        std::string_view rest = name;
        char32_t letter = TakeCharacter(rest);
        std::string_view bytes = name.substr(0, name.size() - rest.size());
        name = rest;
        if (letter == '_' || letter == ' ') continue;
        if (letter >= 'a' && letter <= 'z') {
            initials += char(letter - 32);
        } else {
            initials += bytes;
        }
    }
    return initials;
}

SpriteLook Looks::Apply(const Rule& rule, const std::string& name, std::string_view star) const {
    SpriteLook look = rule.What;
    if (!rule.HasState) look.State = StateIn(name);
    // "button_lock" is the grey one with a lock on it.
    if (rule.Shows == Rule::Nothing && HasWord(name, {"lock", "locked"})) {
        look.State = LookState::Off;
        look.Sign = 0xF33E;
    }
    if (rule.Shows == Rule::Star) look.Text = star;
    // What is shown ends before the state or language; others only take their colour from it.
    constexpr LookStyle shown[] = {LookStyle::Pill, LookStyle::Digit, LookStyle::Place, LookStyle::Emblem};
    if (std::ranges::count(shown, look.Style) > 0) look.Text = look.Text.substr(0, look.Text.find('_'));
    look.IsGuess = rule.Shows == Rule::Initials;
    if (look.IsGuess) look.Text = InitialsOf(name);
    return look;
}

SpriteLook Looks::Find(const std::string& name) const {
    if (name.starts_with(DirectName)) {
        try {
            // ReadRule expects a pattern first, so one is put before the text. The empty name
            // keeps Apply from finding a state or lock in it. When reading fails, the name goes on
            // to the rules below.
            return Apply(ReadRule("kit " + name.substr(DirectName.size())), "", "");
        } catch (const std::exception& error) {
            Log::Error("sprite \"" + name + "\": " + error.what());
        }
    }
    std::string_view star;
    for (const Rule& rule : _rules) {
        if (Fits(rule.Pattern, name, &star)) return Apply(rule, name, star);
    }
    SpriteLook look;  // the last resort: two letters, never the whole name
    look.Text = InitialsOf(name);
    look.State = StateIn(name);
    look.IsGuess = true;
    return look;
}

const SpriteLook& Looks::Of(const std::string& name) {
    // One search both finds the name and makes room for a new one. References into an
    // unordered_map outlive its growth, so callers may keep what they get.
    auto [entry, isNew] = _found.try_emplace(name);
    SpriteLook& look = entry->second;
    if (!isNew) return look;
    // Rules see the name without its folder: "icons/Gold" becomes "Gold", and without a slash npos
    // + 1 is 0. A "kit/" name stays whole, as its sign can have a slash of its own.
    look = Find(name.starts_with(DirectName) ? name : name.substr(name.rfind('/') + 1));
    if (std::shared_ptr<Drawing> drawing = Engine::Get<Drawings>().Find(name)) {
        look.Drawing = std::make_shared<Texture>(std::move(drawing));
        look.IsGuess = false;
    }
    return look;
}

Color Looks::ColorOf(std::string_view word) const {
    // A number in it counts, or its first part: "frame_3", "Legend_eng".
    size_t digit = word.find_first_of("0123456789");
    std::string key =
        Lower(digit != std::string_view::npos ? word.substr(digit, 1) : word.substr(0, word.find('_')));
    auto found = _colors.find(key);
    return found != _colors.end() ? found->second : Color::Grey(0.6f);
}

}  // namespace engine
