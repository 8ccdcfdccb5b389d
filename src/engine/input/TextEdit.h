// A text that is being typed: what the keys do to it.
#pragma once
#include <string>
#include <string_view>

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

    Outcome ReadKeys();  // of this frame

  private:
    void Insert(std::string_view text);
    size_t Before(size_t at) const;
    size_t After(size_t at) const;

    std::string _text;
    size_t _caret = 0;
};

}  // namespace engine
