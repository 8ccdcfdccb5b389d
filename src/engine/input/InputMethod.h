// Korean, Japanese and Chinese letters are composed from several keys, and only typed when they are finished.
// Until then a text field shows them where they will stand.
//
// Input methods tell too late of what was finished by something else: by a touch on "Send", by Enter or by a
// full stop. So the letters are typed here first, and dropped when they come again.
#pragma once
#include <string>
#include <string_view>

#include "engine/Engine.h"
#include "engine/draw/Color.h"

namespace engine {

class InputMethod : public Service {
  public:
    static const std::string& Composed() { return Engine::Get<InputMethod>()._composed; }  // not typed yet

    // What the device tells.
    void Compose(std::string_view letters) { _composed = letters; }
    void Take(std::string_view text);  // typed, with or without having been composed
    void Finish();                     // something else begins: what is composed is typed

    // What the device asks, after each frame's news. True: it forgets what it composes.
    bool TakeReset();
    void SetCaret(Rect pixels) { _caret = pixels; }  // of the picture, from its upper left
    Rect Caret() const { return _caret; }            // its list of words belongs beside it

  private:
    std::string _composed;
    std::string _early;  // typed before its time, and awaited
    double _earlyUntil = 0;
    bool _isReset = false;
    Rect _caret;
};

}  // namespace engine
