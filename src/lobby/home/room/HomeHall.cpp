#include "lobby/home/room/HomeHall.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/enums/CameraLayer.h"
#include "data/records/DeckInstance.h"
#include "engine/Tween.h"
#include "engine/world/Renderer.h"
#include "lobby/home/room/MyHomeCamera.h"
#include "ui/ResourceManager.h"

COMPONENT(vyr::HomeHall)

namespace vyr {

namespace {

constexpr float BehindAll = 48, BehindPeople = 47;

void Hang(PictureRenderer& picture, const std::string& name, glm::vec2 middle, float distance) {
    picture.SetPicture(ResourceManager::GetResourceTexture("main/" + name), 1 / MyHomeCamera::UnitsPerLine());
    picture.GetObject()->SetLayer(int(CameraLayer::BattleMap));
    picture.GetObject()->SetLocalPosition(MyHomeCamera::PlaceOf(middle) + glm::vec3(0, 0, distance));
}

std::string TrainingSchool() {
    constexpr int32_t Own = 1;
    const auto* deck = MyPlayer()->DeckList.Find(DeckType::AutoTraining);
    return std::to_string(deck ? (*deck)->School : Own);
}

}  // namespace

void HomeHall::Init() {
    GetObject()->ResetPlace();
    Hang(*_ground, "home_hall", {0, 0}, BehindAll);
    Hang(*_floorName, "home_floor_name_" + TrainingSchool(), {-32, -285}, BehindPeople);
    Hang(*_banner, "home_banner_" + TrainingSchool(), {357, 218}, BehindPeople);
    Hang(*_cat, "home_cat_1", {-76, -374}, BehindPeople);
    _cat->Pivot = {0.5f, 0};
    TweenScale(_cat->GetObject(), {1, 1.04f, 1}, 1.5f).ThereAndBack(Tween::Forever);  // it breathes
}

}  // namespace vyr
