/*
 * Draws the scenery with two orthographic cameras, one just below the room camera's depth and one
 * just above it, so that one picture lies behind the room and the other covers it. Init sets up
 * cameras and layers, Show swaps the pictures, and OnLateStep sizes and places everything anew in
 * each step. The back picture is fitted before the clouds move, because their size and place are
 * fractions of its size.
 */
#include "lobby/myroom/RoomBackground.h"

#include <cmath>

#include "data/enums/CameraLayer.h"
#include "engine/Clock.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Texture.h"
#include "engine/world/Camera.h"
#include "lobby/myroom/RoomCamera.h"
#include "lobby/myroom/RoomPicture.h"
#include "lobby/myroom/RoomPictures.h"
#include "ui/figure/GraphicLevelManager.h"

COMPONENT(vyr::RoomBackground)

namespace vyr {

namespace {

// In parts of the picture, from its upper left corner
struct CloudPlace {
    float X, Y, Width, Alpha;
};
// MoveClouds reads this by the cloud's index, so it needs at least as many entries as there are
// clouds.
constexpr CloudPlace CloudPlaces[] = {{0.096f, 0.121f, 0.08f, 0.9f},
                                      {0.843f, 0.083f, 0.094f, 0.9f},
                                      {0.274f, 0.059f, 0.049f, 0.8f},
                                      {0.663f, 0.049f, 0.045f, 0.7f}};

}  // namespace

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
    for (RoomPicture& cloud : clouds) {
        init(*backCamera, cloud, RoomCamera::Depth - 1, CameraLayer::BattleMap);
        cloud.Depth = 1;
    }
    backCamera->Background = Color::Hex(0x9FD4FF);
}

void RoomBackground::Show(int32_t imgId) {
    // Stores the new id and stops if it is the one already held, so repeated calls don't fetch the
    // pictures again.
    if (std::exchange(_imgId, imgId) == imgId) return;
    backSprite->SetPicture(RoomPictures::GetBackground(imgId, false));
    frontSprite->SetPicture(RoomPictures::GetBackground(imgId, true));
    for (RoomPicture& cloud : clouds) cloud.SetPicture(RoomPictures::GetCloud(imgId));
}

// They fill the screen, whatever its shape.
void RoomBackground::Fit(RoomPicture& picture, const Camera& camera) {
    if (!picture.Picture()) return;
    float shape = float(picture.Picture()->Width()) / float(picture.Picture()->Height());
    float high = 2 * camera.Size, wide = high * float(Screen::Width()) / float(std::max(Screen::Height(), 1));
    // The picture covers the screen and keeps its shape, so one side may stick out. With a 2:1
    // picture on a 4:3 screen, high is 2 and wide about 2.67; that is less than 4, so the size
    // becomes 4 by 2 and the sides are cut off.
    picture.Size = wide > high * shape ? glm::vec2(wide, wide / shape) : glm::vec2(high * shape, high);
}

// Slowly to the right, and in again on the left.
void RoomBackground::MoveClouds() {
    constexpr float WidthsPerSecond = 6 / 1280.0f, Margin = 0.06f;
    if (!clouds[0].Picture()) return;
    // At the poorest level the clouds stand still, but they are still laid out below to suit the
    // screen.
    if (GraphicLevelManager::Level() != GraphicLevel::Poor)
        _cloudWay = std::fmod(_cloudWay + Clock::Delta() * WidthsPerSecond, 1 + 2 * Margin);
    for (int i = 0; i < clouds.Count(); i++) {
        const CloudPlace& place = CloudPlaces[i];
        const Texture& picture = *clouds[i].Picture();
        float width = place.Width * backSprite->Size.x;
        clouds[i].Size = {width, width * float(picture.Height()) / float(picture.Width())};
        clouds[i].Tint.a = place.Alpha;
        // The way wraps after 1.12 widths, so x runs from -0.06 to 1.06 and the jump back happens
        // outside the picture. A cloud at 0.843 with a way of 0.3 gives 1.203, wraps to 0.083 and
        // lands at 0.023.
        float x = std::fmod(place.X + Margin + _cloudWay, 1 + 2 * Margin) - Margin;
        glm::vec3 there((x - 0.5f) * backSprite->Size.x, (0.5f - place.Y) * backSprite->Size.y, 10);
        clouds[i].GetObject()->SetLocalPosition(there);
    }
}

void RoomBackground::OnLateStep() {
    Fit(*backSprite, *backCamera);
    MoveClouds();
    Fit(*frontSprite, *frontCamera);
}

}  // namespace vyr
