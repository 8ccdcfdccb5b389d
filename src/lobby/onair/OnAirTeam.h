// One of the two schools of a match: its emblem, its name, and how it stands.
#pragma once
#include <optional>

#include "engine/Component.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace vyr {
using namespace engine;

class OnAirTeam : public Component {
  public:
    void SetSchool(int32_t schoolClassId);
    void SetScore(int32_t points, int32_t sets);
    void ClearScore();                       // nobody knows it
    void ShowResult(std::optional<bool> isWon);  // none: it is not over

    static void ShowEmblem(int32_t schoolClassId, Picture& emblem);
    static void ShowSchool(int32_t schoolClassId, Picture& emblem, Label& name);

    Child<Picture> NAMED(schoolTexture);
    Child<Label> NAMED(schoolNameLabel);
    Child<Label> NAMED(scoreLabel);
    Children<Sprite> NAMED(setSprites, 2);
    Child<Object> NAMED(winObj, StartsOff);
    Child<Object> NAMED(loseObj, StartsOff);
};

}  // namespace vyr
