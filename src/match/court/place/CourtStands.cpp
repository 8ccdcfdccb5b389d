#include "match/court/place/CourtStands.h"

#include <glm/geometric.hpp>

#include "engine/Clock.h"
#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Texture.h"
#include "match/court/place/CourtPlace.h"
#include "match/court/place/StandsSketch.h"

COMPONENT(vyr::CourtStands)

namespace vyr {

constexpr float halfWidth = StandsSketch::HalfWidth;

CourtStands::CourtStands() : _place(&CourtPlace::Of(CourtPlace::Hall)) {}

void CourtStands::SetPlace(const CourtPlace& place) {
    _place = &place;
    _picturesBefore = std::exchange(_pictures, {});
}

void CourtStands::Fill(std::array<int32_t, 2> schoolIds) {
    _schoolIds = schoolIds;
    _picturesBefore = std::exchange(_pictures, {});
    _isFilled = true;
    _isReverse = false;
}

void CourtStands::SetReverse(bool isReverse) {
    if (isReverse == _isReverse) return;
    Fill({_schoolIds[1], _schoolIds[0]});
    _isReverse = isReverse;
}

void CourtStands::Cheer(int side) {
    _cheering = side;
    _cheerTime = 3;
}

// Pictures are made while the match is loaded, one a frame: a cheer must not have to wait for its own.
void CourtStands::OnStep() {
    _cheerTime = std::max(0.0f, _cheerTime - Clock::Delta());
    if (!_isFilled || Engine::GetInstance()->Options().IsHeadless) return;
    for (int side : {0, 1}) {
        for (size_t mood = 0; mood < size_t(CrowdMood::Count); mood++) {
            if (_pictures[static_cast<size_t>(side)][mood]) continue;
            PictureOf(side, static_cast<CrowdMood>(mood));
            return;
        }
    }
}

CrowdMood CourtStands::MoodOf(int side) const {
    constexpr float hop = 0.22f;
    if (_cheerTime <= 0) return CrowdMood::Calm;
    if (side != _cheering) return CrowdMood::Sad;
    return static_cast<int>(_cheerTime / hop) % 2 == 0 ? CrowdMood::Glad : CrowdMood::GladToo;
}

const Texture* CourtStands::PictureOf(int side, CrowdMood mood) {
    constexpr float pixelsPerMetre = 50.0f / 720;  // of a line of the screen
    std::shared_ptr<const Texture>& picture = _pictures[static_cast<size_t>(side)][static_cast<size_t>(mood)];
    if (picture) return picture.get();
    float pixels = pixelsPerMetre * static_cast<float>(Screen::Height());
    auto made = std::make_shared<Texture>(static_cast<int>(halfWidth * pixels),
                                          static_cast<int>(StandsSketch::Height * pixels), _place->Background.Above);
    StandsSketch sketch(made, {side, _schoolIds[static_cast<size_t>(side)], mood});
    _place->PaintStands(sketch);
    sketch.Finish();
    picture = std::move(made);
    return picture.get();
}

// A stretch of the pictures, from x to x of them, on a wall that stands in the world.
struct CourtStands::Wall {
    float From, To;
    glm::vec3 Middle, Along;  // where their middle is, and the way to the right
    int Queue = 1001;
};

void CourtStands::DrawWall(Painter& painter, const Wall& wall) {
    for (int side : {0, 1}) {
        float start = side == 0 ? -halfWidth : 0, from = std::max(wall.From, start),
              to = std::min(wall.To, start + halfWidth);
        if (from >= to) continue;
        const Texture* picture = painter.Target() ? PictureOf(side, MoodOf(side)) : nullptr;
        float left = (from - start) / halfWidth, right = (to - start) / halfWidth;
        glm::vec3 first = wall.Middle + wall.Along * from, last = wall.Middle + wall.Along * to,
                  up(0, StandsSketch::Height, 0);
        Vertex corners[4] = {{first, {left, 0}, {}}, {first + up, {left, 1}, {}}, {last + up, {right, 1}, {}}, {last, {right, 0}, {}}};
        painter.Quad({.Queue = wall.Queue}, {.Picture = picture, .TestsDepth = false, .HidesOthers = false}, corners);
    }
}

void CourtStands::Draw(Painter& painter, const View& view) {
    constexpr float endOfCourt = 14, wall = StandsSketch::Distance;
    if (std::abs(view.Eye.x) > endOfCourt) return DrawFromEnd(painter, view);
    DrawWall(painter, {-halfWidth, halfWidth, {0, 0, wall}, {1, 0, 0}, 1000});
    // Wide screens see beyond its ends. Where letters stand there, it begins anew, else it is mirrored.
    constexpr float beyond = 6;
    bool hasLetters = _place->Id == CourtPlace::Hall || _place->Id == CourtPlace::Arena;
    for (float side : {-1.0f, 1.0f}) {
        float near = hasLetters ? 0 : halfWidth - beyond;
        glm::vec3 middle(side * halfWidth * (hasLetters ? 1 : 2), 0, wall);
        DrawWall(painter, {side < 0 ? -near - beyond : near, side < 0 ? -near : near + beyond, middle, {hasLetters ? 1 : -1, 0, 0}, 1000});
    }
}

// From behind a team one looks into a corner: the long side, and what is behind the other team. In the gym the stage is
// there, and what stands beside it fills the long side.
void CourtStands::DrawFromEnd(Painter& painter, const View& view) {
    constexpr float wall = StandsSketch::Distance, end = 14, besideStage = 4.25f, front = -23;
    if (_place->Id == CourtPlace::Beach) return DrawShore(painter, view);
    bool isFromLeft = view.Eye.x < 0;
    float ahead = isFromLeft ? 1 : -1;
    if (_place->Id == CourtPlace::Gym) {
        constexpr float moved = halfWidth - end, seam = besideStage - moved;
        Wall far{besideStage, halfWidth, {-moved, 0, wall}, {1, 0, 0}},
            near{-besideStage - end - seam, -besideStage, {seam + besideStage, 0, wall}, {1, 0, 0}};
        for (Wall part : {far, near}) {
            if (!isFromLeft) part = {-part.To, -part.From, part.Middle * glm::vec3(-1, 1, 1), part.Along};
            DrawWall(painter, part);
        }
    } else {
        DrawWall(painter, {-end, end, {0, 0, wall}, {1, 0, 0}});
    }
    DrawWall(painter, {isFromLeft ? -wall : -halfWidth, isFromLeft ? halfWidth : wall, {end * ahead, 0, 0}, {0, 0, -ahead}});
    if (!isFromLeft)  // from there one also sees the side of the usual camera
        DrawWall(painter, {-halfWidth, -besideStage, {-end - besideStage, 0, front}, {-1, 0, 0}});
}

// There are no corners: one picture faces the viewer, with sand up to it.
void CourtStands::DrawShore(Painter& painter, const View& view) {
    constexpr float beyondNet = 14, sandWidth = 40, sandDepth = 30;
    glm::vec3 eye(view.Eye.x, 0, view.Eye.z),
        ahead = glm::normalize(glm::vec3(view.ToClip[0][3], 0, view.ToClip[2][3])), right(ahead.z, 0, -ahead.x),
        middle = eye + ahead * (beyondNet - glm::dot(eye, ahead));
    Vertex sand[4] = {{middle - right * sandWidth, {}, _place->FloorFar},
                      {middle + right * sandWidth, {}, _place->FloorFar},
                      {middle + right * sandWidth - ahead * sandDepth, {}, _place->FloorFar},
                      {middle - right * sandWidth - ahead * sandDepth, {}, _place->FloorFar}};
    painter.Quad({.Queue = 999}, {.TestsDepth = false, .HidesOthers = false}, sand);
    DrawWall(painter, {-halfWidth, halfWidth, middle, right});
}

}  // namespace vyr
