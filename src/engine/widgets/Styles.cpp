/*
 * Turns a phrase such as "tab chosen" into a ground, a size and the look of letters. Reader goes
 * over the words twice: first to find the kind, whose table row gives the starting values, then to
 * let the other words change them. One unknown word makes the whole phrase fail. Dress puts the
 * part that concerns letters on a label, while ground and size are left to the caller.
 */
#include "engine/widgets/Styles.h"

#include "engine/look/Palette.h"
#include "engine/media/Words.h"
#include "engine/widgets/Label.h"

namespace engine {

namespace {

using namespace palette;

// The starting values of a style. An empty Ground marks a kind of letters alone, and Apply then
// refuses tints and states for it.
struct Kind {
    std::string_view Word, Ground;
    glm::vec2 Size;
    int FontSize;
    bool IsBold;
    Color Ink = White;
};

// Word is what a phrase says and Ground what the picture is called, and they can differ, as for
// "new" and "popup head". An entry of two words can't be found by a single word, so FindKind asks
// for it by its full text.
constexpr Kind Kinds[] = {
    {"button", "button", {216, 84}, 30, true},
    {"tool", "tool", {72, 72}, 39, false},
    {"close", "close", {66, 66}, 39, false},
    {"tab", "tab", {180, 72}, 27, true, Soft},
    {"pill", "pill", {156, 60}, 25, true, Soft},
    {"row", "row", {0, 96}, 30, true},
    {"card", "card", {207, 339}, 24, true},
    {"panel", "panel", {0, 0}, 27, false},
    {"popup", "popup", {960, 600}, 27, false},
    {"popup head", "popuphead", {0, 96}, 42, true},
    {"header", "header", {0, 108}, 42, true},
    {"menu", "menu", {0, 120}, 24, true},
    {"glass", "glass", {0, 0}, 24, true},
    {"paper", "paper", {0, 0}, 27, false, Dark},
    {"well", "well", {0, 0}, 24, false, Faint},
    {"tag", "tag", {120, 45}, 24, true},
    {"new", "badge:coral", {78, 36}, 21, true},
    {"count", "count", {39, 39}, 23, true},
    {"toast", "toast", {0, 84}, 30, true},
    {"tooltip", "tooltip", {0, 0}, 24, false},
    {"field", "field", {0, 69}, 27, false, Dark},
    {"tile", "tile", {156, 156}, 27, true},
    {"slot", "slot", {144, 144}, 24, true, Soft},
    {"check", "check", {60, 60}, 24, true},
    {"currency", "currency", {228, 60}, 27, true},
    {"stripe", "stripe", {9, 48}, 24, true},
    {"line", "line", {0, 6}, 24, true},
    {"hall", "hall", {0, 0}, 27, true},
    {"gym", "gym", {0, 0}, 27, true},
    {"dim", "dim", {0, 0}, 27, true},
    {"speech", "speech", {0, 0}, 27, true, Dark},
    {"pager", "pager", {66, 108}, 39, true},
    {"scroll", "scroll", {12, 0}, 24, true},
    {"text", "", {0, 0}, 27, false},
    {"title", "", {0, 0}, 42, true},
    {"subtitle", "", {0, 0}, 21, true, Soft},
    {"name", "", {0, 0}, 30, true},
    {"note", "", {0, 0}, 24, false, Soft},
    {"number", "", {0, 0}, 33, true},
    {"mark", "", {0, 0}, 21, true},
    {"score", "", {0, 0}, 60, true},
};

// Words for the tints of grounds.
struct TintWord {
    std::string_view Word;
    LookTint Value;
};
// Two words may share a tint. The ground's suffix is made from the tint and not from the word, so
// "main" and "sun" lead to the same picture.
constexpr TintWord Tints[] = {
    {"sun", LookTint::Sun},      {"main", LookTint::Sun},  {"steel", LookTint::Steel},
    {"second", LookTint::Steel}, {"sky", LookTint::Sky},   {"mint", LookTint::Mint},
    {"coral", LookTint::Coral},  {"plum", LookTint::Plum}, {"grey", LookTint::Grey}};

struct Ink {
    std::string_view Word;
    Color Value;
};
constexpr Ink Inks[] = {{"white", White},
                        {"soft", Soft},
                        {"faint", Faint},
                        {"dark", Dark},
                        {"highlight", Highlight},
                        {"gain", Gain},
                        {"lack", Lack},
                        {"attack", Color::Hex(0xFF84B8)},
                        {"defence", Color::Hex(0x7DB6FF)}};

// Works for any table whose entries have a Word. The result points into the table, or is null when
// the word is not there.
template <class T, size_t N>
const T* Find(const T (&entries)[N], std::string_view word) {
    for (const T& entry : entries) {
        if (entry.Word == word) return &entry;
    }
    return nullptr;
}

// Needs a name that begins with a capital from A to Z: adding 32 turns 'S' (83) into 's' (115),
// but would garble another character.
std::string Lower(std::string name) {
    name[0] = char(name[0] + 32);
    return name;
}

// The state of a ground, as pictures know it.
std::string_view StateOf(std::string_view word) {
    if (word == "chosen" || word == "on" || word == "tabbed") return "on";
    return word == "off" ? "off" : std::string_view();
}

// Good for one phrase: _kind, _tint and _style keep what they were given, so FindStyle makes a new
// one each time.
class Reader {
  public:
    std::optional<Style> Read(std::string_view name) {
        if (!FindKind(name)) return std::nullopt;
        _style = {std::string(_kind->Ground), _kind->Size, _kind->FontSize, _kind->IsBold, _kind->Ink};
        // Words take effect from left to right, and for the ink the last one counts: "row chosen
        // gain" has the ink of gain, "row gain chosen" the dark one of a chosen row.
        for (Words words(name); !words.AtEnd();) {
            std::string_view word = words.Next();
            if (!IsOfKind(word) && !Apply(word)) return std::nullopt;
        }
        // Waits until all words are read, as the tint may stand anywhere. A button without a tint
        // word gets the outline of steel.
        if (_kind->Word == "button") _style.Outline = ColorsOf(_tint).Outline;
        if (!_style.Ground.empty()) _style.Ground = "kit/" + _style.Ground;
        return _style;
    }

  private:
    // Of several that fit, the one of most words.
    bool FindKind(std::string_view name) {
        for (Words words(name); !words.AtEnd();) {
            std::string_view word = words.Next();
            // The first word that is a kind decides, and later only "head" can change it. Another
            // kind's word, as in "button tab", is refused afterwards by Apply, so the phrase has
            // no style.
            if (_kind && word == "head") _kind = Find(Kinds, "popup head");
            if (!_kind) _kind = Find(Kinds, word);
        }
        return _kind;
    }
    bool IsOfKind(std::string_view word) const {
        return word == _kind->Word || (_kind->Word == "popup head" && (word == "popup" || word == "head"));
    }

    bool Apply(std::string_view word) {
        // On a kind without a ground, tints and states fall through to the end and fail, so "text
        // sun" is no style while "text soft" is one.
        bool hasGround = !_style.Ground.empty();
        if (const Ink* ink = Find(Inks, word)) {
            _style.Ink = ink->Value;
        } else if (const TintWord* tint = hasGround ? Find(Tints, word) : nullptr) {
            _tint = tint->Value;
            _style.Ground += ":" + Lower(EnumName(_tint));
        } else if (std::string_view state = StateOf(word); hasGround && !state.empty()) {
            // Suffixes pile up in the order of the words: "button sun off" gives "button:sun:off",
            // before "kit/" is put in front.
            _style.Ground.append(":").append(state);
            bool isPaper = _kind->Word == "row" || _kind->Word == "paper";
            _style.Ink = state == "off" ? Faint : isPaper ? Dark : White;
            bool turnsSky = state == "on" && (_kind->Word == "tab" || _kind->Word == "pill");
            if (turnsSky) _style.Outline = ColorsOf(LookTint::Sky).Outline;
        } else if (word == "big" || word == "small") {
            Resize(word == "big");
        } else {
            return false;
        }
        return true;
    }

    // A big tab grows from 180 x 72 to 243 x 97.2 and its letters from 27 to 36, as 36.45 is
    // rounded to the nearest whole number. A size of 0 stays 0, so it is still left to the parent
    // or the contents.
    void Resize(bool isBig) {
        float factor = isBig ? 1.35f : 0.8f;
        _style.FontSize = int(float(_style.FontSize) * factor + 0.5f);
        _style.Size *= factor;
        if (isBig && _kind->Word == "button") _style.Ground += ":big";
    }

    const Kind* _kind = nullptr;
    LookTint _tint = LookTint::Steel;
    Style _style;
};

}  // namespace

std::optional<Style> FindStyle(std::string_view name) { return Reader().Read(name); }

void Dress(Label& label, const Style& style) {
    label.SetFontSize(style.FontSize);
    label.SetBold(style.IsBold);
    label.SetInk(style.Ink);
    // An outline that can't be seen is not set at all, so a label that already has an effect keeps
    // it.
    if (style.Outline.a > 0) label.SetEffect(LabelEffect::Outline, style.Outline, {3, 3});
}

}  // namespace engine
