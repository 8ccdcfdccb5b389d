// What moves about a piece of furniture: the light of a lamp behind it, steam or notes before it.
#pragma once
#include <string>

#include "engine/Ref.h"
#include "lobby/myroom/RoomPicture.h"

namespace vyr {

class RoomLivePicture : public RoomPicture {
  public:
    // By the path of the piece's picture. Most have none.
    void ShowFor(const RoomPicture& piece, const std::string& path);

    void OnStep() override;

  private:
    enum class Kind { Lamp, Rising };
    Ref<const RoomPicture> _piece;
    Kind _kind{};
    float _time = 0;
};

}  // namespace vyr
