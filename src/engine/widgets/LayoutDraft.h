// Shows a layout file before there is a class for it: what would be a member is a box, a button or a text
// then.
#pragma once
#include <string>

#include "engine/Component.h"

namespace engine {

class LayoutDraft : public Component {
  public:
    // The scene "draft" shows this file, for ./play --layout PopupMail.
    static void DefineScene(std::string layout);
    // Gives an element that stands for a member what its name tells.
    static void Furnish(Object& object);
};

}  // namespace engine
