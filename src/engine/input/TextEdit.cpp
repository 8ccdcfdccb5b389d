#include "engine/input/TextEdit.h"

#include "core/common/Utf8.h"
#include "engine/input/Clipboard.h"
#include "engine/input/Input.h"

namespace engine {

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
    if (Limit > 0) {
        size_t count = CountCharacters(_text);
        fitting = FirstCharacters(added, count < size_t(Limit) ? size_t(Limit) - count : 0);
    }
    _text.insert(_caret, fitting);
    _caret += fitting.size();
}

size_t TextEdit::Before(size_t at) const {
    while (at > 0 && (_text[--at] & 0xC0) == 0x80) continue;
    return at;
}

size_t TextEdit::After(size_t at) const {
    if (at < _text.size()) at++;
    while (at < _text.size() && (_text[at] & 0xC0) == 0x80) at++;
    return at;
}

TextEdit::Outcome TextEdit::ReadKeys() {
    bool hasControl = Input::IsDown(Key::LeftControl) || Input::IsDown(Key::RightControl);
    std::string before = _text;
    Insert(Input::TypedText());
    if (hasControl && Input::WasTyped(Key::V)) Insert(Clipboard::Get());
    if (hasControl && !IsSecret && Input::WasTyped(Key::C)) Clipboard::Set(_text);
    if (Input::WasTyped(Key::Left)) _caret = Before(_caret);
    if (Input::WasTyped(Key::Right)) _caret = After(_caret);
    if (Input::WasTyped(Key::Home)) _caret = 0;
    if (Input::WasTyped(Key::End)) _caret = _text.size();
    if (Input::WasTyped(Key::Backspace)) {
        size_t from = Before(_caret);
        _text.erase(from, _caret - from);
        _caret = from;
    }
    if (Input::WasTyped(Key::Delete)) _text.erase(_caret, After(_caret) - _caret);
    if (Input::WasPressed(Key::Escape)) return Outcome::Cancelled;
    if (Input::WasPressed(Key::Enter)) {
        if (!IsMultiLine || hasControl) return Outcome::Submitted;
        Insert("\n");
    }
    return _text == before ? Outcome::None : Outcome::Changed;
}

}  // namespace engine
