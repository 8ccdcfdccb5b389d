/*
 * Paints the spectators' stands into textures and shows these as flat quads behind the court. Each
 * half and mood has its own texture, which PictureOf paints on first need and keeps in _pictures:
 * rows from the back to the front, then boards, light and darkness. After Fill, OnStep makes the
 * absent ones ahead of time; Cheer sets a timer that OnStep runs down, and MoodOf turns it into
 * the mood that Draw shows. A texture once made is not painted again until the next Fill, so new
 * schools have to come through there.
 */
#include "match/court/CourtStands.h"

#include <map>
#include <random>

#include "engine/Clock.h"
#include "engine/Engine.h"
#include "engine/draw/Drawings.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Texture.h"

COMPONENT(vyr::CourtStands)

namespace vyr {

namespace {

constexpr float halfWidth = 24, height = 7.2f;  // metres that one picture shows
constexpr float eyeHeight = 6.5f, eyeDistance = 16.8f;
constexpr int rows = 7;

// The index is taken unsigned, so an id below 1 still lands in the table: 9 gives the first tint
// again, 0 the last.
Color TintOf(int32_t schoolId) {
    static constexpr uint32_t tints[] = {0x5A9AEE, 0x52B284, 0xF59547, 0x8E9CB0,
                                         0x34BACC, 0xA678E2, 0x565A6A, 0xE8E4CE};
    return Color::Hex(tints[static_cast<uint32_t>(schoolId - 1) % std::size(tints)]);
}

// Puts pictures of things in the hall where the camera sees them before the wall of the boards.
class Sketch {
  public:
    Sketch(std::shared_ptr<Texture> picture, int side) : _painter(picture) {
        float pixels = static_cast<float>(picture->Width()) / halfWidth,
              bottom = static_cast<float>(picture->Height());
        _painter.Begin({.Area = {0, 0, halfWidth * pixels, bottom}});
        // Sketch coordinates are metres with y upwards and x = 0 at the middle of the court. That
        // is the right edge of the picture for side 0 and the left edge for side 1, so the other
        // half falls outside.
        _plane = {{side == 0 ? halfWidth * pixels : 0, bottom}, {pixels, 0}, {0, -pixels}};
    }

    void Add(const std::string& name, glm::vec3 place, glm::vec2 pivot, Color tint = {}, bool isFlipped = false) {
        // A name is looked up once; a drawing that is not found leaves a null entry, so it is
        // neither searched for again nor drawn.
        auto [known, isNew] = _known.try_emplace(name);
        auto drawing = isNew ? Engine::Get<Drawings>().Find("match/" + name) : nullptr;
        if (drawing) known->second = std::make_shared<Texture>(std::move(drawing));
        if (!known->second) return;
        constexpr float pixelsPerMetre = 100;
        // Projects a place onto the plane of the boards as seen from an eye 6.5 high and 16.8
        // before the middle of the court. At z = 9 the factor is 25.8 / 25.8 = 1; the people of
        // the last row sit at z = 15.2 and shrink to 25.8 / 32, about 0.81.
        float nearness = (CourtStands::Distance + eyeDistance) / (place.z + eyeDistance);
        glm::vec2 size = glm::vec2(known->second->Width(), known->second->Height()) * (nearness / pixelsPerMetre);
        glm::vec2 at(place.x * nearness, eyeHeight + (place.y - eyeHeight) * nearness);
        at -= size * pivot;
        _painter.Image({}, _plane, {at.x, at.y, size.x, size.y}, *known->second,
                       isFlipped ? Rect{1, 0, -1, 1} : Rect{0, 0, 1, 1}, tint);
    }
    void Shade(float from, float to, Color lower, Color upper) {
        _painter.Box({}, _plane, {-halfWidth, from, 2 * halfWidth, to - from}, lower, upper);
    }
    void Finish() { _painter.End(); }

  private:
    Painter _painter;
    Plane _plane;
    std::map<std::string, std::shared_ptr<const Texture>> _known;
};

// The number is part of the drawing's name, from fan_1 for Sits to fan_8 for FoldsArms, so the
// order may not change.
enum Pose { Sits = 1, HoldsScarf, RaisesArms, Claps, Waves, Calls, HoldsHead, FoldsArms };

void AddRow(Sketch& sketch, int row, int32_t schoolId, std::span<const Pose> poses, int jumping,
            std::minstd_rand& chance) {
    constexpr float seat = 0.98f, jump = 0.22f;
    float rise = 0.74f * static_cast<float>(row), back = 0.95f * static_cast<float>(row);
    float shift = row % 2 == 0 ? 0.49f : 0;
    for (int i = -4; i < 4; i++)
        sketch.Add(i % 2 == 0 ? "stand_row_1" : "stand_row_2",
                   {9.8f * (static_cast<float>(i) + 0.5f) + shift, 0.21f + rise, 9.2f + back}, {0.5f, 0});
    Color shirt = TintOf(schoolId);
    for (int i = -32; i < 32; i++) {
        // One draw for each seat, empty or not, and the traits below are cut from it. So the
        // sequence does not depend on the mood, and a person keeps seat, shirt and kind while the
        // pose changes.
        uint32_t person = static_cast<uint32_t>(chance());
        if (person % 20 == 0) continue;  // an empty seat
        Pose pose = poses[person / 32 % poses.size()];
        std::string name = "fan_" + std::to_string(pose), kind = std::to_string(1 + person / 512 % 3);
        // Glad passes 1 and GladToo 2, which turns the parity round: those who are up in one
        // picture are down in the other.
        bool isUp = jumping > 0 && (person / 4096 + static_cast<uint32_t>(jumping)) % 2 == 0,
             isFlipped = person / 8192 % 2 == 0;
        glm::vec3 place(seat * (static_cast<float>(i) + 0.5f) + 0.49f - shift,
                        1.27f + rise + (isUp ? jump : 0), 9.5f + back);
        constexpr glm::vec2 pivot(0.5f, 0.2f);
        Color tints[] = {shirt, Lerp(shirt, {}, 0.35f), Lerp(shirt, {}, 0.75f)};
        sketch.Add(name + "_" + kind + "_tint", place, pivot, tints[person / 1024 % 3], isFlipped);
        if (pose == HoldsScarf || pose == Claps || pose == Waves)
            sketch.Add(name + "_scarf_tint", place, pivot, Lerp(shirt, {}, 0.25f), isFlipped);
        sketch.Add(name + "_" + kind, place, pivot, {}, isFlipped);
    }
    // This veil covers what is painted so far, and rows come from the back: the last row ends
    // under seven of them and keeps about 0.32 (0.85 to the seventh) of its colour, the first row
    // under one.
    sketch.Shade(0, height, Color::Hex(0x2A4C8E, 0.15f), Color::Hex(0x2A4C8E, 0.15f));
}

void AddBoards(Sketch& sketch, int side, int32_t schoolId) {
    const std::string school = "board_" + std::to_string((schoolId - 1) % 8 + 1);
    // From the middle outwards
    const std::string boards[] = {"board_play_fair", school, "", "board_plain", school, "", "board_play_fair", school};
    for (size_t i = 0; i < std::size(boards); i++) {
        float x = 3 * static_cast<float>(i) + 1.5f;
        glm::vec3 place(side == 0 ? -x : x, 0, CourtStands::Distance);
        sketch.Add(boards[i].empty() ? "board_plain" : boards[i], place, {0.5f, 0});
        if (boards[i].empty())
            sketch.Add("board_arrows_tint", place, {0.5f, 0}, Lerp(TintOf(schoolId), Color::Hex(0xFFD45C), 0.5f),
                       side == 1);
    }
}

}  // namespace

void CourtStands::Fill(std::array<int32_t, 2> schoolIds) {
    _schoolIds = schoolIds;
    _picturesBefore = std::exchange(_pictures, {});
    _isFilled = true;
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
        for (int mood = 0; mood < MoodCount; mood++) {
            if (_pictures[static_cast<size_t>(side)][static_cast<size_t>(mood)]) continue;
            PictureOf(side, static_cast<Mood>(mood));
            return;
        }
    }
}

CourtStands::Mood CourtStands::MoodOf(int side) const {
    constexpr float hop = 0.22f;
    if (_cheerTime <= 0) return Calm;
    if (side != _cheering) return Sad;
    // The time left is cut into hops of 0.22: just under 3 gives 13, which is odd, so GladToo
    // comes first; below 2.86 it is 12 and Glad.
    return static_cast<int>(_cheerTime / hop) % 2 == 0 ? Glad : GladToo;
}

const Texture* CourtStands::PictureOf(int side, Mood mood) {
    static constexpr Pose calm[] = {Sits, Sits, Sits, Claps, FoldsArms, HoldsScarf},
                          glad[] = {HoldsScarf, RaisesArms, RaisesArms, Waves, Calls, Claps},
                          sad[] = {HoldsHead, FoldsArms, Sits, HoldsHead, FoldsArms};
    constexpr float pixelsPerMetre = 50.0f / 720;      // of a line of the screen
    constexpr float shadeFrom = 2.9f, shadeTo = 5.8f;  // behind the interface it is darker
    std::shared_ptr<const Texture>& picture = _pictures[static_cast<size_t>(side)][mood];
    if (picture) return picture.get();
    // Taken from the screen when the picture is made: 720 lines give about 50 pixels a metre, or
    // 1200 by 360 for a half.
    float pixels = pixelsPerMetre * static_cast<float>(Screen::Height());
    auto made = std::make_shared<Texture>(static_cast<int>(halfWidth * pixels), static_cast<int>(height * pixels),
                                          Color::Hex(0x1D2F60));
    Sketch sketch(made, side);
    int32_t schoolId = _schoolIds[static_cast<size_t>(side)];
    std::minstd_rand chance(static_cast<uint32_t>(side) + 7);  // the same people in each mood
    std::span<const Pose> poses = calm;
    if (mood == Sad) poses = sad;
    if (mood == Glad || mood == GladToo) poses = glad;
    int jumping = mood == Glad ? 1 : mood == GladToo ? 2 : 0;
    for (int row = rows - 1; row >= 0; row--) AddRow(sketch, row, schoolId, poses, jumping, chance);
    sketch.Shade(0, height, Color::Hex(0x2A4C8E, 0.2f), Color::Hex(0x2A4C8E, 0.2f));
    AddBoards(sketch, side, schoolId);
    for (float x : {-9.5f, -4.5f, 1.0f, 6.5f}) sketch.Add("light_shaft", {x, 0, 5}, {0, 0});
    Color night = Color::Hex(0x0C1833);
    sketch.Shade(shadeFrom, shadeTo, night.WithAlpha(0), night.WithAlpha(0.85f));
    sketch.Shade(shadeTo, height, night.WithAlpha(0.85f), night.WithAlpha(0.85f));
    sketch.Finish();
    picture = std::move(made);
    return picture.get();
}

// From behind a team one looks into a corner of the hall: its long side, and people behind the other team.
void CourtStands::Draw(Painter& painter, const View& view) {
    constexpr float endDistance = 14;
    bool isFromEnd = std::abs(view.Eye.x) > endDistance;
    float ahead = view.Eye.x < 0 ? 1 : -1;
    // A stretch of the stands: x is 0 in their middle.
    auto draw = [&](int side, float from, float to, auto placeOf) {
        const Texture* picture = painter.Target() ? PictureOf(side, MoodOf(side)) : nullptr;
        float start = side == 0 ? -halfWidth : 0, left = (from - start) / halfWidth, right = (to - start) / halfWidth;
        Vertex corners[4] = {{placeOf(from, 0.0f), {left, 0}, {}},
                             {placeOf(from, height), {left, 1}, {}},
                             {placeOf(to, height), {right, 1}, {}},
                             {placeOf(to, 0.0f), {right, 0}, {}}};
        // From the end, 1001 lies between the floor's 1000 and the 1002 of things on the ground;
        // as depth is not tested here, the queue decides what covers what.
        painter.Quad({.Queue = isFromEnd ? 1001 : 1000},
                     {.Picture = picture, .TestsDepth = false, .HidesOthers = false}, corners);
    };
    auto alongCourt = [](float x, float y) { return glm::vec3(x, y, Distance); };
    // The second wall stands at x = 14 * ahead, and it meets the long side in the corner at z = 9.
    // For ahead = 1, -9 along the stands gives z = 9 and 24 gives z = -24; for ahead = -1, z
    // equals x, so side 1 reaches the corner instead.
    auto behindTeam = [&](float x, float y) { return glm::vec3(endDistance * ahead, y, -x * ahead); };
    float most = isFromEnd ? endDistance : halfWidth;
    draw(0, -most, 0, alongCourt);
    draw(1, 0, most, alongCourt);
    if (!isFromEnd) return;
    draw(0, ahead > 0 ? -Distance : -halfWidth, 0, behindTeam);
    draw(1, 0, ahead > 0 ? halfWidth : Distance, behindTeam);
}

}  // namespace vyr
