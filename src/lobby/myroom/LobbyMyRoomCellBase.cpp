/*
 * Draws one grid square as two pictures: the square itself in a fixed tint, and a cover over it
 * whose tint tells one claim on the square from two. Init comes first, as it hands over both
 * textures and leaves the square hidden until Show.
 */
#include "lobby/myroom/LobbyMyRoomCellBase.h"

#include "engine/draw/Texture.h"
#include "lobby/myroom/RoomPicture.h"

COMPONENT(vyr::LobbyMyRoomCellBase)
COMPONENT(vyr::LobbyMyRoomCellFloor)
COMPONENT(vyr::LobbyMyRoomCellWall)

namespace vyr {

constexpr Color CellTint{206 / 255.0f, 250 / 255.0f, 92 / 255.0f},
    ExistTint{206 / 255.0f, 250 / 255.0f, 92 / 255.0f, 0.5f}, OverlapTint{1, 4 / 255.0f, 4 / 255.0f, 0.5f};
constexpr float CellDepth = -2;  // on floors and what hangs on walls, below carpets

void LobbyMyRoomCellBase::Init(std::shared_ptr<const Texture> cellSprite,
                               std::shared_ptr<const Texture> cellCoverSprite) {
    cellSpriteRenderer->SetPicture(std::move(cellSprite));
    cellCoverSpriteRenderer->SetPicture(std::move(cellCoverSprite));
    cellSpriteRenderer->Tint = CellTint;
    for (RoomPicture* picture : {cellSpriteRenderer.Get(), cellCoverSpriteRenderer.Get()}) {
        // The grid runs along x and z, with y for height, so a quarter turn about x lays the
        // picture into that plane.
        picture->GetObject()->SetLocalAngles({90, 0, 0});
        picture->Depth = CellDepth;
    }
    Hide();
}

void LobbyMyRoomCellBase::Show(CoverType type) {
    On();
    cellCoverSpriteRenderer->SetActive(type != CoverType::Empty);
    cellCoverSpriteRenderer->Tint = type == CoverType::Overlap ? OverlapTint : ExistTint;
}

void LobbyMyRoomCellBase::Hide() { Off(); }

void LobbyMyRoomCellBase::SetFlip(bool isFlip) {
    cellSpriteRenderer->IsFlipped = cellCoverSpriteRenderer->IsFlipped = isFlip;
}

}  // namespace vyr
