#include "lobby/home/room/HomeMates.h"

#include <algorithm>
#include <glm/common.hpp>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/enums/CameraLayer.h"
#include "data/records/DeckInstance.h"
#include "data/records/UnitInstance.h"
#include "engine/Clock.h"
#include "engine/world/Renderer.h"
#include "lobby/home/HomeCourt.h"
#include "lobby/home/room/HomeHall.h"
#include "ui/figure/TeamColors.h"
#include "ui/figure/UnitAnimator.h"

COMPONENT(vyr::HomeMates)

namespace vyr {

namespace {

struct MateSpot {
    glm::vec3 Feet;
    float Turn;
    const char* Clip;  // none: the usual one
};
// The first two pass to each other.
constexpr MateSpot spots[] = {{{-3.2f, 0, -8.3f}, 90, ""},
                              {{1.7f, 0, -8.1f}, -90, ""},
                              {{6.4f, 0, -7.2f}, 180, "home_Stretch"},
                              {{-0.4f, 0, 5.8f}, 180, "room_Sit"},
                              {{1.2f, 0, 5.7f}, 180, "room_Sit"},
                              {{2.9f, 0, 5.65f}, 180, "room_Sit"}};
// Above their heads, as the screen shows them.
constexpr glm::vec2 catches[] = {{-352, -92}, {-174, -186}};
constexpr float passSeconds = 1.1f, passHeight = 110, moveBefore = 0.25f;

// Those on the training squad's bench, then all others who don't play in it.
std::vector<const UnitInstance*> FindMates() {
    constexpr int32_t onCourt = 6;
    std::vector<const UnitInstance*> mates;
    const auto* deck = MyPlayer()->DeckList.Find(DeckType::AutoTraining);
    auto placeOf = [&](uint64_t id) {
        for (int32_t i = 0; deck && i < (*deck)->UnitIds.Count(); i++)
            if ((*deck)->UnitIds[i] == id) return i;
        return int32_t(std::size(spots)) + onCourt;
    };
    for (const auto& [id, unit] : MyPlayer()->UnitList) {
        if (unit->IsBorned() && placeOf(id) >= onCourt) mates.push_back(unit.get());
    }
    std::ranges::stable_sort(mates, {}, [&](const UnitInstance* unit) { return placeOf(unit->Id()); });
    return mates;
}

}  // namespace

void HomeMates::Init(Object& room) {
    GetObject()->ResetPlace();
    HomeHall::Hang(*_ball, "home_ball", catches[0], HomeHall::BeforePeople);
    std::vector<const UnitInstance*> mates = FindMates();
    for (size_t i = 0; i < std::min(mates.size(), std::size(spots)); i++) {
        const MateSpot& spot = spots[i];
        UnitAnimator* mate = UnitAnimator::MakeNewUnit(mates[i]->ClassId(), TeamColors::MySchool(), false,
                                                       false, mates[i]->GetModelId());
        mate->GetObject()->SetParentAtOrigin(&room);
        mate->GetObject()->SetLocalPosition(spot.Feet);
        mate->GetObject()->SetLocalAngles({0, spot.Turn, 0});
        mate->GetObject()->SetLocalScale(glm::vec3(HomeFigureSize));
        mate->SetLayer(CameraLayer::BattleUnit);
        if (*spot.Clip) mate->SetCustomAni(UnitAniType::Wait, spot.Clip);
        mate->PlayAni(UnitAniType::Wait);
        if (i < std::size(catches)) _passers.push_back(mate);
    }
    _ball->SetActive(_passers.size() == std::size(catches));
}

void HomeMates::OnStep() {
    if (!_ball->IsActive()) return;
    float before = std::exchange(_time, _time + Clock::Delta());
    if (before < passSeconds - moveBefore && _time >= passSeconds - moveBefore)
        _passers[size_t(_catcher)]->PlayAni(UnitAniType::TossHit);
    float part = std::min(_time / passSeconds, 1.0f);
    glm::vec2 place = glm::mix(catches[1 - _catcher], catches[_catcher], part);
    place.y += 4 * passHeight * part * (1 - part);
    HomeHall::Place(*_ball, place, HomeHall::BeforePeople);
    if (_time < passSeconds) return;
    _time = 0;
    _catcher = 1 - _catcher;
}

}  // namespace vyr
