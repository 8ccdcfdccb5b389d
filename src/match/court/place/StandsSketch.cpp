/*
 * Turns places in metres into pixels of one half's picture. Add does the perspective, and the
 * other Add methods end in it; Shade lays colour straight over what is there. The constructor
 * opens the painter and Finish closes it, so drawing belongs between them. People come from a
 * random sequence seeded by the side alone, so the same calls give the same people in another
 * mood.
 */
#include "match/court/place/StandsSketch.h"

#include <span>

#include "engine/Engine.h"
#include "engine/draw/Drawings.h"
#include "engine/draw/Texture.h"

namespace vyr {

namespace {

constexpr float eyeHeight = 6.5f, eyeDistance = 16.8f;

// The numbers are part of the picture names, as in "fan_1_", so the order must stay.
enum Pose { Sits = 1, HoldsScarf, RaisesArms, Claps, Waves, Calls, HoldsHead, FoldsArms };

// A pose listed more often is likelier: half of a calm crowd sits.
std::span<const Pose> PosesOf(CrowdMood mood) {
    static constexpr Pose calm[] = {Sits, Sits, Sits, Claps, FoldsArms, HoldsScarf},
                          glad[] = {HoldsScarf, RaisesArms, RaisesArms, Waves, Calls, Claps},
                          sad[] = {HoldsHead, FoldsArms, Sits, HoldsHead, FoldsArms};
    if (mood == CrowdMood::Calm) return calm;
    if (mood == CrowdMood::Sad) return sad;
    return glad;
}

}  // namespace

StandsSketch::StandsSketch(std::shared_ptr<Texture> picture, const Half& half)
    : _half(half), _painter(picture), _chance(static_cast<uint32_t>(half.Side) + 7) {
    float pixels = static_cast<float>(picture->Width()) / HalfWidth, bottom = static_cast<float>(picture->Height());
    _painter.Begin({.Area = {0, 0, HalfWidth * pixels, bottom}});
    // The origin is the middle of the court at the picture's lower edge, with y upwards. With 100
    // pixels to a metre the left half has it at pixel 2400, so x -6 falls on pixel 1800.
    _plane = {{IsRight() ? 0 : HalfWidth * pixels, bottom}, {pixels, 0}, {0, -pixels}};
}

Color StandsSketch::School() const {
    static constexpr uint32_t tints[] = {0x5A9AEE, 0x52B284, 0xF59547, 0x8E9CB0,
                                         0x34BACC, 0xA678E2, 0x565A6A, 0xE8E4CE};
    return Color::Hex(tints[static_cast<uint32_t>(_half.SchoolId - 1) % std::size(tints)]);
}

void StandsSketch::Add(const std::string& name, glm::vec3 place, const SketchLook& look) {
    // A drawing that is not found stays as an empty entry, so it is looked up once and skipped
    // from then on.
    auto [known, isNew] = _known.try_emplace(name);
    auto drawing = isNew ? Engine::Get<Drawings>().Find("match/" + name) : nullptr;
    if (drawing) known->second = std::make_shared<Texture>(std::move(drawing));
    if (!known->second) return;
    constexpr float pixelsPerMetre = 100;
    float nearness = (Distance + eyeDistance) / (place.z + eyeDistance);
    glm::vec2 size = glm::vec2(known->second->Width(), known->second->Height()) *
                     (nearness * look.Size / pixelsPerMetre);
    // Heights shrink towards the eye's height, not towards the ground: at z 12 the scale is 25.8 /
    // 28.8, so 4.05 m shows at about 4.3 m. At z 9 nothing changes.
    glm::vec2 at(place.x * nearness, eyeHeight + (place.y - eyeHeight) * nearness);
    at -= size * look.Pivot;
    // What lies wholly on the other half is dropped; what crosses the middle is painted on both.
    if (IsRight() ? at.x + size.x < 0 : at.x > 0) return;
    _painter.Image({}, _plane, {at.x, at.y, size.x, size.y}, *known->second,
                   look.IsFlipped ? Rect{1, 0, -1, 1} : Rect{0, 0, 1, 1}, look.Tint);
}

glm::vec3 StandsSketch::Aside(float x, float y) const { return {IsRight() ? x : -x, y, Distance}; }

void StandsSketch::AddAside(const std::string& name, float x, float y, SketchLook look) {
    look.IsFlipped = IsRight();
    Add(name, Aside(x, y), look);
}

void StandsSketch::AddSchoolBoard(float x, float y, float size) {
    Add("board_" + std::to_string((_half.SchoolId - 1) % 8 + 1), Aside(x, y), {.Size = size});
}

bool StandsSketch::AddFan(glm::vec3 place, const SketchCrowd& crowd) {
    constexpr float jump = 0.22f;
    // Taken before anything can return, so an empty seat uses up one number too and those after it
    // stay the same people.
    uint32_t person = static_cast<uint32_t>(_chance());
    if (crowd.HasEmptySeats && person % 20 == 0) return false;
    std::span<const Pose> poses = PosesOf(_half.Mood);
    // Different divisors draw several traits from one number. In a calm crowd with two shirts 5001
    // gives: not empty, 156 % 6 = 0 so it sits, head 1, shirt 2, the paler tint 1, odd, and
    // flipped.
    Pose pose = poses[person / 32 % poses.size()];
    std::string name = "fan_" + std::to_string(pose) + "_", head = std::to_string(1 + person / 512 % 3),
                shirt = std::to_string(1 + person / 512 % static_cast<uint32_t>(crowd.Shirts));
    bool isOdd = person / 4096 % 2 == 1;
    // Odd people are up in Glad and even ones in GladToo, so changing between the two pictures
    // makes them hop in turn.
    if (IsGlad() && isOdd == (_half.Mood == CrowdMood::Glad)) place.y += jump;
    Color school = School(), tints[] = {school, Lerp(school, {}, crowd.Pale), Lerp(school, {}, crowd.Paler)};
    SketchLook look{.Pivot = {0.5f, 0.2f}, .Tint = tints[person / 1024 % 3], .IsFlipped = person / 8192 % 2 == 0};
    Add(name + shirt + "_tint", place, look);
    look.Tint = Lerp(school, {}, 0.25f);
    if (pose == HoldsScarf || pose == Claps || pose == Waves) Add(name + "scarf_tint", place, look);
    if (crowd.Legs) Add(crowd.Legs, place - glm::vec3(0, crowd.LegsBelow, 0));
    look.Tint = {};
    Add(name + head, place, look);
    return true;
}

void StandsSketch::Shade(float from, float to, Color lower, Color upper) {
    _painter.Box({}, _plane, {-HalfWidth, from, 2 * HalfWidth, to - from}, lower, upper);
}

}  // namespace vyr
