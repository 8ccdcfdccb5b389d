/*
 * Applies one frame's typed text and keys to a text and its caret. ReadKeys works in a fixed
 * order: typed text, clipboard, caret, erasing, then Escape and Enter. The caret counts bytes of
 * UTF-8, and Before and After move it by whole letters, so that it doesn't end up inside one.
 */
#include "engine/input/TextEdit.h"

#include <algorithm>

#include "core/common/Utf8.h"
#include "engine/input/Clipboard.h"
#include "engine/input/Input.h"

namespace engine {

static bool HasControl() { return Input::IsDown(Key::LeftControl) || Input::IsDown(Key::RightControl); }

static size_t LineOf(const std::vector<TextEdit::Line>& lines, size_t caret) {
    size_t line = 0;
    while (line + 1 < lines.size() && lines[line + 1].From <= caret) line++;
    return line;
}

void TextEdit::SetText(std::string_view text) {
    _text.clear();
    _caret = 0;
    Insert(text);
}

void TextEdit::Insert(std::string_view text) {
    std::string added;
    while (!text.empty()) {
        char32_t letter = TakeCharacter(text);
        if (letter >= 32 || (letter == '\n' && IsMultiLine)) AppendCharacter(added, letter);
    }
    std::string_view fitting = added;
    // With a Limit of 10 and 8 characters there, 2 of 5 typed ones fit; a text already over it
    // takes none.
    if (Limit > 0) {
        size_t count = CountCharacters(_text);
        fitting = FirstCharacters(added, count < size_t(Limit) ? size_t(Limit) - count : 0);
    }
    _text.insert(_caret, fitting);
    _caret += fitting.size();
}

// Skips back over UTF-8 continuation bytes, whose top bits are 10, so that a letter of three bytes
// is left in one step. At 0 it stays.
size_t TextEdit::Before(size_t at) const {
    while (at > 0 && (_text[--at] & 0xC0) == 0x80) continue;
    return at;
}

size_t TextEdit::After(size_t at) const {
    if (at < _text.size()) at++;
    while (at < _text.size() && (_text[at] & 0xC0) == 0x80) at++;
    return at;
}

TextEdit::Outcome TextEdit::ReadKeys(const FindLines& findLines) {
    std::string before = _text;
    Insert(Input::TypedText());
    if (HasControl()) ReadClipboardKeys();
    ReadCaretKeys(findLines);
    for (int i = Input::TimesTyped(Key::Backspace); i > 0; i--) {
        size_t from = Before(_caret);
        _text.erase(from, _caret - from);
        _caret = from;
    }
    for (int i = Input::TimesTyped(Key::Delete); i > 0; i--) _text.erase(_caret, After(_caret) - _caret);
    if (Input::WasPressed(Key::Escape)) return Outcome::Cancelled;
    if (Input::WasPressed(Key::Enter)) {
        if (!IsMultiLine || HasControl()) return Outcome::Submitted;
        Insert("\n");
    }
    // Compared as a whole, so a letter typed and erased in the same frame is None.
    return _text == before ? Outcome::None : Outcome::Changed;
}

void TextEdit::ReadClipboardKeys() {
    if (Input::TimesTyped(Key::V)) Insert(Clipboard::Get());
    // Pasting into a secret text works; copying and cutting end here.
    if (IsSecret) return;
    if (Input::TimesTyped(Key::C) || Input::TimesTyped(Key::X)) Clipboard::Set(_text);
    if (Input::TimesTyped(Key::X)) SetText("");
}

void TextEdit::ReadCaretKeys(const FindLines& findLines) {
    for (int i = Input::TimesTyped(Key::Left); i > 0; i--) _caret = Before(_caret);
    for (int i = Input::TimesTyped(Key::Right); i > 0; i--) _caret = After(_caret);
    int down = Input::TimesTyped(Key::Down) - Input::TimesTyped(Key::Up);
    bool isHome = Input::TimesTyped(Key::Home), isEnd = Input::TimesTyped(Key::End);
    if (!down && !isHome && !isEnd) return;
    std::vector<Line> lines{{0, _text.size()}};
    if (findLines) lines = findLines();
    if (down) MoveToLine(lines, down);
    // Looked up after the move, so Down and Home in one frame lead to the start of the new line.
    const Line& line = lines[LineOf(lines, _caret)];
    if (isHome) _caret = line.From;
    if (isEnd) _caret = line.To;
}

// As many letters from its start as before.
void TextEdit::MoveToLine(const std::vector<Line>& lines, int way) {
    size_t from = LineOf(lines, _caret);
    // Up on the first line or down on the last clamps to the same line and leaves the caret alone.
    size_t to = size_t(std::clamp(int(from) + way, 0, int(lines.size()) - 1));
    if (from == to) return;
    std::string_view text = _text;
    size_t letters = CountCharacters(text.substr(lines[from].From, _caret - lines[from].From));
    std::string_view line = text.substr(lines[to].From, lines[to].To - lines[to].From);
    // From 5 letters into a line to one of 3, the caret goes to its end.
    _caret = lines[to].From + FirstCharacters(line, letters).size();
}

}  // namespace engine
