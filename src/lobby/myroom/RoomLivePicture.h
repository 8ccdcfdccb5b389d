// What moves about a piece of furniture: the light of a lamp behind it, steam or notes before it, the belt of
// a treadmill.
#pragma once
#include <string>

#include "engine/Ref.h"
#include "lobby/myroom/RoomPicture.h"

namespace vyr {

class RoomLivePicture : public RoomPicture {
  public:
    // By the path of the piece's picture. Most have none.
    void ShowFor(const RoomPicture& piece, const std::string& path);
    void SetWorking(bool isWorking) { _isWorking = isWorking; }  // only then belts run

    void OnStep() override;

  private:
    enum class Kind { Lamp, Rising, Belt };
    struct Look {
        float Alpha = 1, Depth = 0;  // over its piece
        glm::vec2 Way{0.0f};
    };
    Look LookAt(float part) const;  // of its time
    Ref<const RoomPicture> _piece;
    Kind _kind{};
    float _time = 0;
    bool _isWorking = false;
    float _side = 1;  // -1 for a piece that is turned
};

}  // namespace vyr
