#include "lobby/myroom/RoomBackground.h"

#include "data/enums/CameraLayer.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Texture.h"
#include "engine/world/Camera.h"
#include "lobby/myroom/RoomCamera.h"
#include "lobby/myroom/RoomPicture.h"
#include "lobby/myroom/RoomPictures.h"

COMPONENT(vyr::RoomBackground)

namespace vyr {

void RoomBackground::Init() {
    auto init = [](Camera& camera, RoomPicture& sprite, float depth, CameraLayer layer) {
        camera.IsOrthographic = true;
        camera.Size = 1;
        camera.Depth = depth;
        camera.Layers = LayerBit(layer);
        sprite.IsZoomed = false;
        sprite.GetObject()->SetLayer(int(layer));
        sprite.GetObject()->SetLocalPosition({0, 0, 10});
    };
    init(*backCamera, *backSprite, RoomCamera::Depth - 1, CameraLayer::BattleMap);
    init(*frontCamera, *frontSprite, RoomCamera::Depth + 1, CameraLayer::BattleNet);
    backCamera->Background = Color::Hex(0x9FD4FF);
}

void RoomBackground::Show(int32_t imgId) {
    if (std::exchange(_imgId, imgId) == imgId) return;
    backSprite->SetPicture(RoomPictures::GetBackground(imgId, false));
    frontSprite->SetPicture(RoomPictures::GetBackground(imgId, true));
}

// They fill the screen, whatever its shape.
void RoomBackground::Fit(RoomPicture& picture, const Camera& camera) {
    if (!picture.Picture()) return;
    float shape = float(picture.Picture()->Width()) / float(picture.Picture()->Height());
    float high = 2 * camera.Size, wide = high * float(Screen::Width()) / float(std::max(Screen::Height(), 1));
    picture.Size = wide > high * shape ? glm::vec2(wide, wide / shape) : glm::vec2(high * shape, high);
}

void RoomBackground::OnLateStep() {
    Fit(*backSprite, *backCamera);
    Fit(*frontSprite, *frontCamera);
}

}  // namespace vyr
