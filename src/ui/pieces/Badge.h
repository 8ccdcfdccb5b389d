// A mark over the upper right corner of a button: a count, a dot, "new" or other words.
//
//   Badge::On(*mailButton->GetObject()).ShowCount(mails);      // made there at its first use
//   Child<Badge> NAMED(mailBadge);                             // or declared and placed by a layout file
#pragma once
#include <string>

#include "engine/Component.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class Badge : public Component {
  public:
    static Badge& On(Object& holder);

    void ShowCount(int count);  // 0: nothing
    void ShowDot(bool isShown = true);
    void ShowNew(bool isShown = true);
    void ShowText(const std::string& text);
    void Hide() { Off(); }

    Child<Label> NAMED(textLabel);

  private:
    void Show(const char* style, std::string text);
    void Place();

    Beside<Sprite> NAMED(_ground);
    bool _isAtCorner = false;
};

}  // namespace vyr
