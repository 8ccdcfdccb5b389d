/*
 * Hangs the hall's pictures where the home camera will see them. Init picks the floor name and
 * banner by the player's school, and Hang sets the picture, its layer and its place, the last
 * through Place.
 */
#include "lobby/home/room/HomeHall.h"

#include "data/enums/CameraLayer.h"
#include "engine/Tween.h"
#include "engine/world/Renderer.h"
#include "lobby/home/room/MyHomeCamera.h"
#include "ui/ResourceManager.h"
#include "ui/figure/TeamColors.h"

COMPONENT(vyr::HomeHall)

namespace vyr {

void HomeHall::Hang(PictureRenderer& picture, const std::string& name, glm::vec2 middle, float distance) {
    // One line of the picture covers one of the 1080 lines of the camera's default view, about 92
    // to a unit.
    picture.SetPicture(ResourceManager::GetResourceTexture("main/" + name), 1 / MyHomeCamera::UnitsPerLine());
    picture.GetObject()->SetLayer(int(CameraLayer::BattleMap));
    Place(picture, middle, distance);
}

void HomeHall::Place(PictureRenderer& picture, glm::vec2 middle, float distance) {
    picture.GetObject()->SetLocalPosition(MyHomeCamera::PlaceOf(middle) + glm::vec3(0, 0, distance));
}

void HomeHall::Init() {
    std::string school = std::to_string(TeamColors::MySchool());
    GetObject()->ResetPlace();
    Hang(*_ground, "home_hall", {0, 0}, BehindAll);
    Hang(*_floorName, "home_floor_name_" + school, {-32, -285}, BehindPeople);
    Hang(*_banner, "home_banner_" + school, {357, 218}, BehindPeople);
    Hang(*_cat, "home_cat_1", {-76, -374}, BehindPeople);
    // With the pivot at the bottom, the stretch to 1.04 grows upwards and the cat stays on the
    // floor.
    _cat->Pivot = {0.5f, 0};
    TweenScale(_cat->GetObject(), {1, 1.04f, 1}, 1.5f).ThereAndBack(Tween::Forever);  // it breathes
}

}  // namespace vyr
