// One square of the grid that shows while something is placed: on the floor, or on a wall.
#pragma once
#include <memory>

#include "engine/Component.h"

namespace engine {
class Texture;
}

namespace vyr {
using namespace engine;

class RoomPicture;

class LobbyMyRoomCellBase : public Component {
  public:
    CLASS_ENUM(CoverType, int32_t, Empty, Exist, Overlap)

    int32_t X = 0, Y = 0;
    int16_t Height = 1;  // steps up the wall

    void Init(std::shared_ptr<const Texture> cellSprite, std::shared_ptr<const Texture> cellCoverSprite);
    void Show(CoverType type);
    void Hide();
    void SetPosition(int32_t x, int32_t y) { X = x, Y = y; }
    void SetHeight(int16_t height) { Height = height; }
    void SetFlip(bool isFlip);

  private:
    Child<RoomPicture> NAMED(cellSpriteRenderer);
    Child<RoomPicture> NAMED(cellCoverSpriteRenderer);
};

class LobbyMyRoomCellFloor : public LobbyMyRoomCellBase {};
class LobbyMyRoomCellWall : public LobbyMyRoomCellBase {};

}  // namespace vyr
