// An episode of the story, or one of its scenes: picture, number and name.
#pragma once
#include <functional>
#include <string>

#include "engine/Component.h"

namespace engine {
class Label;
class Picture;
class TouchBox;
}  // namespace engine

namespace vyr {
using namespace engine;

class LobbyDialogCard : public Component {
  public:
    struct Values {
        std::string title, name;
        int32_t imgId = 0;
        std::function<void()> clicked;
    };
    void Set(Values values);
    void OnWake() override;

  private:
    Beside<TouchBox> NAMED(_touches);
    Child<Picture> NAMED(imgTexture);
    Child<Label> NAMED(titleLabel);
    Child<Label> NAMED(nameLabel);

    std::function<void()> _clicked;
};

}  // namespace vyr
