// Lets the player choose by what a list of players is sorted.
//
//   orderPicker->Init([this](CharacterOrderType type) { Sort(type); });
//   orderPicker->Show(_orderType);
#pragma once
#include <functional>

#include "data/enums/ListOrderTypes.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Panel;
class Sprite;
class TouchBox;
class Widget;
}  // namespace engine

namespace vyr {
using namespace engine;

class CommonOrderTypeBtn : public Component {
  public:
    Beside<TouchBox> NAMED(collider);
    Beside<Sprite> NAMED(bgSprite);
    Child<Label> NAMED(nameLabel);
};

class CommonSelectCharacterOrderType : public Component {
  public:
    void Init(std::function<void(CharacterOrderType)> choice);
    void Show(CharacterOrderType current);
    void Hide() { Off(); }

    Beside<Panel> NAMED(panel);
    Click NAMED(blind, &CommonSelectCharacterOrderType::Hide);  // a tap beside it closes it
    Child<Sprite> NAMED(bgSprite);
    Children<CommonOrderTypeBtn> NAMED(typeBtns, 8);

    void OnWake() override;

  private:
    std::function<void(CharacterOrderType)> _choice;
};

}  // namespace vyr
