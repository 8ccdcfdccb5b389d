// A player as he is when he has grown up: his figure, school, strength, signature skill and voice.
#pragma once
#include "engine/Component.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace vyr {
using namespace engine;

class LobbyPackageGachaUnitDataObj;

class GrownUnit : public Component {
  public:
    void Set(int32_t unitClassId);

  private:
    Child<LobbyPackageGachaUnitDataObj> NAMED(unitObj);
    Child<Object> NAMED(schoolObj);
    Child<Picture> NAMED(schoolTexture, Inside(schoolObj));
    Child<Label> NAMED(schoolLabel, Inside(schoolObj));
    Child<Object> NAMED(voiceActorObj);
    Child<Label> NAMED(voiceActorLabel, Inside(voiceActorObj));
};

}  // namespace vyr
