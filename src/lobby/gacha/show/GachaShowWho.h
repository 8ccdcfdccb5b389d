// Who has come: the school in one corner of the screen, grade and name in the other.
#pragma once
#include <string>

#include "engine/Component.h"

namespace engine {
class Label;
class Panel;
class Picture;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class GachaCharacter;

class GachaShowWho : public Component {
  public:
    // The line that the player says, if any, stands below the name.
    void Set(const GachaCharacter& who, bool isNew, const std::string& line = {});

    Beside<Panel> NAMED(panel);  // over figures
    Child<Object> NAMED(schoolObj);
    Child<Picture> NAMED(schoolTexture, Inside(schoolObj));
    Child<Label> NAMED(schoolNameLabel, Inside(schoolObj));
    Child<Object> NAMED(nameObj);
    Child<Sprite> NAMED(typeSprite, Inside(nameObj));
    Child<Sprite> NAMED(newSprite, Inside(nameObj));
    Child<Label> NAMED(nameLabel, Inside(nameObj));
    Child<Label> NAMED(unitGachaTextLabel, Inside(nameObj));
};

}  // namespace vyr
