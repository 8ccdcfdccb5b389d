// A text that is being typed: what the keys do to it.
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class TextEdit {
  public:
    enum class Outcome { None, Changed, Submitted, Cancelled };

    int Limit = 0;             // characters; 0: any number
    bool IsMultiLine = false;  // Enter makes a new line, and with Control it submits
    bool IsSecret = false;     // a password: neither shown nor copied

    const std::string& Text() const { return _text; }
    void SetText(std::string_view text);     // cut to the limit; the caret goes to the end
    size_t Caret() const { return _caret; }  // bytes before it
    size_t Before(size_t at) const;          // where the letter before that byte begins

    struct Line {
        size_t From, To;  // bytes of the text
    };
    using FindLines = std::function<std::vector<Line>()>;    // of the text, as they are shown
    Outcome ReadKeys(const FindLines& findLines = nullptr);  // of this frame; without lines it has one

  private:
    void Insert(std::string_view text);
    void ReadClipboardKeys();
    void ReadCaretKeys(const FindLines& findLines);
    void MoveToLine(const std::vector<Line>& lines, int way);
    size_t After(size_t at) const;

    std::string _text;
    size_t _caret = 0;
};

}  // namespace engine
