/*
 * Lets the player type into a field and draws the text with its caret. TextEdit holds the text and
 * the caret, and a shared service remembers which field is selected, so keys reach one field at a
 * time. OnStep feeds the keys in and passes on the outcome as events. Draw and FindLines both use
 * LayOut, which keeps the lines that the caret moves through in step with the font size and breaks
 * on the screen.
 */
#include "engine/widgets/TextInput.h"

#include <algorithm>

#include "core/common/Utf8.h"
#include "engine/Clock.h"
#include "engine/draw/TextLayout.h"
#include "engine/input/DeviceKeyboard.h"
#include "engine/input/Input.h"
#include "engine/input/InputMethod.h"
#include "engine/input/TouchBox.h"
#include "engine/look/LookArtist.h"
#include "engine/look/Palette.h"
#include "engine/widgets/Brush.h"

COMPONENT(engine::TextInput)

namespace engine {

namespace {
// One for the whole engine. Selecting a field replaces the former one, which is not told and runs
// no event.
struct Selection : Service {
    Ref<TextInput> Current;
};
}  // namespace

void TextInput::OnWake() {
    _touches->Clicked.Add([this](TouchBox&) { Select(); });
}

void TextInput::OnDisable() {
    // A field that is switched off must not stay the current one, or IsAnySelected would go on
    // saying yes.
    Deselect();
    Widget::OnDisable();
}

bool TextInput::IsSelected() const { return Engine::Get<Selection>().Current == this; }
bool TextInput::IsAnySelected() { return Engine::Get<Selection>().Current != nullptr; }
void TextInput::Select() { Engine::Get<Selection>().Current = this; }
void TextInput::Deselect() {
    if (IsSelected()) Engine::Get<Selection>().Current = nullptr;
}

void TextInput::SetValue(std::string_view value) {
    // The same text runs no event, so a handler of Changed may set the value it was just given
    // without starting a loop.
    if (value == Value()) return;
    _edit.SetText(value);
    Changed.Run();
}

// The keys first: a touch on "Send" has finished the last letter.
void TextInput::OnStep() {
    // While the device's keyboard is up, keys are not read here and a touch elsewhere does not end
    // the selection.
    if (!IsSelected() || DeviceKeyboard::IsVisible()) return;
    ReadKeys();
    if (IsSelected() && IsTouchedElsewhere()) Deselect();
}

bool TextInput::IsTouchedElsewhere() const {
    return std::ranges::any_of(Input::Touches(), [this](const Touch& touch) {
        return touch.Phase == TouchPhase::Began && Input::BoxAt(touch.Position) != _touches;
    });
}

void TextInput::ReadKeys() {
    // The lines are handed over as a function, so the text is laid out only if the edit asks for
    // them.
    switch (_edit.ReadKeys([this] { return FindLines(); })) {
        case TextEdit::Outcome::Changed: Changed.Run(); break;
        case TextEdit::Outcome::Submitted:
            // Comes before the event, so that a handler may select the field again to go on
            // typing.
            Deselect();
            Submitted.Run();
            break;
        case TextEdit::Outcome::Cancelled: Deselect(); break;
        case TextEdit::Outcome::None: break;
    }
}

std::string TextInput::ShownOf(std::string_view text) const {
    // One star for each character and not for each byte: an "é" of two bytes is one star. Offsets
    // into the value therefore don't fit the shown text.
    return _edit.IsSecret ? std::string(CountCharacters(text), '*') : std::string(text);
}

// --- its letters

static constexpr float Margin = 15;  // above and below the lines of a letter

// One line gets smaller letters when it is too long; in a high field it breaks.
bool TextInput::HasLines() const { return Height() >= 3 * float(_fontSize); }

Rect TextInput::Room() const {
    Rect area = Area();
    // Leaves 24 free on the left and 12 on the right.
    return {area.x + 24, area.y, area.width - 36, area.height};
}

TextLayout TextInput::LayOut(std::string_view shown) const {
    float width = Room().width;
    TextStyle style{.FontSize = _fontSize,
                    .UseMarkup = false,
                    .Overflow = HasLines() ? TextOverflow::ResizeHeight : TextOverflow::ResizeFreely,
                    .Width = width};
    TextLayout lines = LayOutText(shown, style);
    if (HasLines() || lines.Width <= width) return lines;
    // A single line of 250 in a room of 200 goes from font size 20 to 16. Rounding down keeps it
    // on the narrow side, and below 4 it does not shrink.
    style.FontSize = std::max(4, int(float(_fontSize) * width / lines.Width));
    return LayOutText(shown, style);
}

// Lays out the value alone, without letters that are still being composed, as the edit counts in
// bytes of its own text.
std::vector<TextEdit::Line> TextInput::FindLines() const {
    std::vector<TextEdit::Line> lines;
    for (const TextLayout::Line& line : LayOut(Value()).Lines) {
        // Where a word breaks, its next letter stands on the next line already.
        if (!lines.empty() && lines.back().To == line.TextFrom) lines.back().To = _edit.Before(line.TextFrom);
        lines.push_back({line.TextFrom, line.TextTo});
    }
    return lines;
}

namespace {

struct Spot {
    size_t Line;
    float X;
};

// Finds the last line that begins at or before the byte, then the place of the letter there.
// Behind the last letter it is the line's width. Needs at least one line, even for an empty text.
Spot SpotOf(const TextLayout& lines, std::string_view text, size_t byte) {
    size_t at = 0;
    while (at + 1 < lines.Lines.size() && lines.Lines[at + 1].TextFrom <= byte) at++;
    const TextLayout::Line& line = lines.Lines[at];
    size_t letters = CountCharacters(text.substr(line.TextFrom, byte - line.TextFrom));
    return {at, letters < line.Count ? lines.Letters[line.First + letters].X : line.Width};
}

// Returns how many lines above are not shown.
size_t ScrollTo(TextLayout& lines, size_t line, float height) {
    size_t most = 1 + size_t(std::max(0.0f, height - float(lines.FontSize)) / lines.LineHeight);
    size_t above = line < most ? 0 : line + 1 - most;
    auto first = lines.Lines.begin() + ptrdiff_t(above);
    // The end goes first, since erasing at the front would make the iterator first invalid.
    if (lines.Lines.size() > above + most) lines.Lines.erase(first + ptrdiff_t(most), lines.Lines.end());
    lines.Lines.erase(lines.Lines.begin(), first);
    return above;
}

}  // namespace

void TextInput::Draw(const Brush& brush) const {
    bool isSelected = IsSelected(), isHint = Value().empty() && !isSelected;
    DrawLook(brush, Area(), "kit/field");
    std::string shown = isHint ? _defaultText : ShownOf(Value());
    std::string composed = isSelected ? ShownOf(InputMethod::Composed()) : "";
    // The caret is a byte of the value. Passing the text before it through ShownOf gives the place
    // in the shown text, which differs when stars stand for letters. The composed letters are
    // inserted there, and the caret is drawn behind them.
    size_t from = ShownOf(Value().substr(0, _edit.Caret())).size(), caret = from + composed.size();
    shown.insert(from, composed);

    TextLayout lines = LayOut(shown);
    // Both spots are taken before ScrollTo removes lines, so their numbers count from the first
    // line of the text. That is why above is subtracted for the foot of the caret.
    Spot start = SpotOf(lines, shown, from), end = SpotOf(lines, shown, caret);
    Rect room = Room();
    float letter = float(lines.FontSize);
    bool isCentered = Height() < 4 * float(_fontSize);
    // An empty text counts as one letter high, so the caret of an empty low field is centred as
    // well.
    float top = room.Top() - (isCentered ? (room.height - std::max(lines.Height, letter)) / 2 : Margin);
    size_t above = HasLines() ? ScrollTo(lines, end.Line, room.height - 2 * Margin) : 0;
    Color ink = (isHint ? Color::Hex(0x6A80AC) : palette::Dark) * brush.Tint;
    brush.To.Text(brush.DrawOrder, brush.On, {room.x, top}, lines, {.Tint = ink});
    if (!isSelected) return;

    constexpr float width = 3;
    float foot = top - float(end.Line - above) * lines.LineHeight - 1.15f * letter;
    Rect mark{room.x + end.X, foot, width, 1.2f * letter};
    glm::vec2 corner = brush.On.ToPixel({mark.x, mark.Top()}),
              other = brush.On.ToPixel({mark.Right(), mark.y});
    // The input method gets the caret's box in pixels at each Draw of the selected field, also in
    // the moments when the blinking caret is not drawn.
    Engine::Get<InputMethod>().SetCaret({corner.x, corner.y, other.x - corner.x, other.y - corner.y});
    if (std::fmod(Clock::RealTime(), 1) < 0.6) brush.To.Box(brush.DrawOrder, brush.On, mark, ink);
    // Underlines what is being composed, but just within one line: after a break the two X values
    // belong to different lines.
    if (start.Line == end.Line && !composed.empty())
        brush.To.Box(brush.DrawOrder, brush.On, {room.x + start.X, foot - width, end.X - start.X, width},
                     ink);
}

void TextInput::OnCopy(const Component& original) {
    Widget::OnCopy(original);
    const TextInput& from = static_cast<const TextInput&>(original);
    // Takes the text along with its limit and modes. The selection and the listeners of both
    // events stay with the original.
    _edit = from._edit;
    _defaultText = from._defaultText;
    _fontSize = from._fontSize;
}

}  // namespace engine
