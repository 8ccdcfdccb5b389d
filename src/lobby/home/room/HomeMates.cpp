/*
 * Fills the court's edge with squad members who are not in the training deck. Init hands them out
 * in the order of the unit list: the first three stand as animated figures, the next three sit as
 * still pictures, and the rest are left out. The first two standing are kept in _passers. OnStep
 * then flies the ball between them, with _time as the time in flight and _catcher as the one it
 * flies to.
 */
#include "lobby/home/room/HomeMates.h"

#include <algorithm>
#include <glm/common.hpp>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/enums/CameraLayer.h"
#include "data/records/DeckInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/UnitInfo.h"
#include "engine/Clock.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Texture.h"
#include "engine/world/FigurePicture.h"
#include "engine/world/Renderer.h"
#include "lobby/home/HomeCourt.h"
#include "lobby/home/room/HomeHall.h"
#include "lobby/home/room/MyHomeCamera.h"
#include "ui/figure/FigureLooks.h"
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
constexpr MateSpot spots[] = {
    {{-3.2f, 0, -8.3f}, 90, ""}, {{1.7f, 0, -8.1f}, -90, ""}, {{6.4f, 0, -7.2f}, 180, "home_Stretch"}};
// As the screen shows them: above the heads of the two, and before the bench.
constexpr glm::vec2 catches[] = {{-352, -92}, {-174, -186}}, seats[] = {{303, 12}, {363, -20}, {428, -54}};
// The catcher starts to move 0.25 seconds before the ball arrives, which is 0.85 seconds into a
// flight of 1.1.
constexpr float passSeconds = 1.1f, passHeight = 110, moveBefore = 0.25f;

// All who don't train: those on the squad's bench come onto the court in turn.
std::vector<const UnitInstance*> FindMates() {
    std::vector<const UnitInstance*> mates;
    // Without a training deck nobody counts as training, and all units that pass IsBorned are
    // mates.
    const auto* deck = MyPlayer()->DeckList.Find(DeckType::AutoTraining);
    for (const auto& [id, unit] : MyPlayer()->UnitList) {
        bool isTraining = deck && std::ranges::count((*deck)->UnitIds, id);
        // Plain pointers into the player's units, so they should be used at once and not kept, as
        // Init does.
        if (unit->IsBorned() && !isTraining) mates.push_back(unit.get());
    }
    return mates;
}

}  // namespace

void HomeMates::Init(Object& room) {
    GetObject()->ResetPlace();
    HomeHall::Hang(*_ball, "home_ball", catches[0], HomeHall::BeforePeople);
    int place = 0;
    for (const UnitInstance* mate : FindMates()) {
        // Wraps to a huge number for places 0 to 2, but those take the first branch. Place 3 gives
        // seat 0, and place 6 gives seat 3, which doesn't exist, so that mate is skipped.
        size_t seat = size_t(place) - std::size(spots);
        if (place < int(std::size(spots)))
            Stand(room, *mate, place);
        else if (seat < std::size(seats))
            Sit(*mate, seats[seat]);
        place++;
    }
    // The ball flies only with both passers there. OnStep relies on this when it picks from
    // _passers.
    _ball->SetActive(_passers.size() == std::size(catches));
}

void HomeMates::Stand(Object& room, const UnitInstance& mate, int place) {
    const MateSpot& spot = spots[place];
    UnitAnimator* figure =
        UnitAnimator::MakeNewUnit(mate.ClassId(), TeamColors::MySchool(), false, false, mate.GetModelId());
    figure->GetObject()->SetParentAtOrigin(&room);
    // Place, angles and size are measured in the room, so they are set after the parent.
    figure->GetObject()->SetLocalPosition(spot.Feet);
    figure->GetObject()->SetLocalAngles({0, spot.Turn, 0});
    figure->GetObject()->SetLocalScale(glm::vec3(HomeFigureSize));
    figure->SetLayer(CameraLayer::BattleUnit);
    // An empty clip keeps the usual waiting animation. The change must come before PlayAni starts
    // it.
    if (*spot.Clip) figure->SetCustomAni(UnitAniType::Wait, spot.Clip);
    figure->PlayAni(UnitAniType::Wait);
    // Places 0 and 1 are added in order, so a passer's index matches its point in catches.
    if (place < int(std::size(catches))) _passers.push_back(figure);
}

// They keep still: a picture costs far less than a figure.
void HomeMates::Sit(const UnitInstance& mate, glm::vec2 feet) {
    constexpr glm::vec2 metres{1.2f, 1.5f}, linesPerMetre{86, 78};
    constexpr float belowFeet = 0.1f;
    // At a screen height of 1080 this gives 103 by 129 pixels. The figure is drawn at twice that
    // and halved, which smooths its edges. Both sides use the same scale, so the drawing itself is
    // not squashed.
    glm::ivec2 pixels(metres * linesPerMetre.x * (float(Screen::Height()) / 1080));
    auto fine = std::make_shared<Texture>(pixels.x * 2, pixels.y * 2);
    const UnitInfo& unit = *mate.Info;
    StillFigure figure{
        FigureLooks::OfUnit(unit, FigureLooks::FindModel(unit, mate.GetModelId()), TeamColors::MySchool()),
        PoseAt("room_Sit", 0, 40)};
    figure.Look.HasShadow = false;
    // The view is 1.5 metres high around 0.65, so it reaches from 0.1 below the feet to 1.4 above
    // them.
    DrawStill(fine, {&figure, 1}, {0, metres.y / 2 - belowFeet}, metres.y);
    auto* picture = Object::Create("seat", GetObject())->AddComponent<PictureRenderer>();
    picture->Picture = Halved(*fine);
    // Here the height does shrink: the picture covers about 103 by 117 lines of the default view.
    picture->Size = metres * linesPerMetre * MyHomeCamera::UnitsPerLine();
    // The feet are 0.1 of 1.5 metres above the lower edge, and the pivot there puts them right on
    // the given point.
    picture->Pivot = {0.5f, belowFeet / metres.y};
    picture->GetObject()->SetLayer(int(CameraLayer::BattleMap));
    HomeHall::Place(*picture, feet, HomeHall::BehindPeople - 0.5f);
}

void HomeMates::OnStep() {
    if (!_ball->IsActive()) return;
    float before = std::exchange(_time, _time + Clock::Delta());
    // True just in the frame that crosses 0.85 seconds, say from 0.84 to 0.86, so the move starts
    // once per flight.
    if (before < passSeconds - moveBefore && _time >= passSeconds - moveBefore)
        _passers[size_t(_catcher)]->PlayAni(UnitAniType::TossHit);
    float part = std::min(_time / passSeconds, 1.0f);
    glm::vec2 place = glm::mix(catches[1 - _catcher], catches[_catcher], part);
    // An arc that adds nothing at either end and the full 110 lines halfway.
    place.y += 4 * passHeight * part * (1 - part);
    HomeHall::Place(*_ball, place, HomeHall::BeforePeople);
    if (_time < passSeconds) return;
    // The next flight starts from zero with the roles swapped. Time beyond 1.1 seconds is dropped.
    _time = 0;
    _catcher = 1 - _catcher;
}

}  // namespace vyr
