// What is written on the sign of a closed room, in the language of the game.
#pragma once
#include <string>

#include "engine/world/Renderer.h"

namespace vyr {
using namespace engine;

class RoomPicture;

class RoomSignText : public Renderer {
  public:
    void WriteOn(RoomPicture& sign, bool isForRent);  // and it moves with it
    void Draw(Painter& painter, const View& view) override;

  private:
    Ref<RoomPicture> _sign;
    bool _isForRent = false;
    std::string _text;
};

}  // namespace vyr
