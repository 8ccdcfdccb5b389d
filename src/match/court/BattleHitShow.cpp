/*
 * Draws short effects from a few remembered places and the seconds since each began. Calls from
 * the match set a place and put its clock back to zero; OnLateStep moves the clocks on and samples
 * the ball's path; Draw shows whatever is still within its time. Nothing is stored for single
 * puffs, paper bits or dots: each frame computes them anew from their number and the clock. The
 * bow before a serve has no time limit and lasts until EndAim, and AwaitServe must come before
 * AimAt.
 */
#include "match/court/BattleHitShow.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <map>

#include "data/enums/CameraLayer.h"
#include "engine/Clock.h"
#include "engine/Engine.h"
#include "engine/draw/Drawings.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Texture.h"
#include "engine/world/Facing.h"

COMPONENT(vyr::BattleHitShow)

namespace vyr {

namespace {

constexpr float starSeconds = 0.22f, trailFadeSeconds = 0.2f, dustSeconds = 0.55f, paperSeconds = 2;
constexpr glm::vec3 up(0, 1, 0);

// Goes with the engine.
struct HitPictures : Service {
    // A name without a drawing stays here as an empty entry, so it is looked up once and not again
    // in each frame.
    std::map<std::string, std::shared_ptr<const Texture>> Found;

    const Texture* Get(const std::string& name) {
        auto [entry, isNew] = Found.try_emplace(name);
        auto drawing = isNew ? Engine::Get<Drawings>().Find("match/" + name) : nullptr;
        if (drawing) entry->second = std::make_shared<Texture>(std::move(drawing));
        return entry->second.get();
    }
};

// The fraction of number * by: scattered, yet the same in each frame, so a piece keeps its place
// without being stored. Spread(2, 0.618) is 0.236.
float Spread(int number, float by) { return std::fmod(static_cast<float>(number) * by, 1.0f); }

}  // namespace

struct BattleHitShow::Brush {
    Painter& To;
    const View& Seen;

    // right and above reach from the centre to the edges, so they are half the width and half the
    // height.
    void Quad(const char* name, glm::vec3 place, glm::vec3 right, glm::vec3 above, Color tint, int queue) const {
        const Texture* picture = Engine::Get<HitPictures>().Get(name);
        if (!picture || tint.a <= 0) return;
        Vertex corners[4] = {{place - right - above, {0, 0}, tint},
                             {place + right - above, {1, 0}, tint},
                             {place + right + above, {1, 1}, tint},
                             {place - right + above, {0, 1}, tint}};
        // From Front on the depth test is off, so these pictures show through players and net;
        // those in Among can be hidden by them.
        To.Quad({.Queue = queue, .Distance = DistanceTo(Seen, place)},
                {.Picture = picture, .TestsDepth = queue < Front, .HidesOthers = false}, corners);
    }
    // Facing the viewer, as large as its picture says.
    void Stand(const char* name, glm::vec3 place, float size, Color tint, int queue) const {
        const Texture* picture = Engine::Get<HitPictures>().Get(name);
        if (!picture) return;
        // Half a pixel's size, since Quad wants half extents: a picture 100 pixels wide reaches
        // 0.5 to each side and is 1 metre wide at size 1.
        constexpr float halfMetre = 0.005f;  // of a pixel
        glm::vec3 right = -SideOf(Seen, place, up), above = glm::cross(right, ToEye(Seen, place));
        // The cross product may point down, depending on where the viewer is; turning it round
        // keeps the picture upright.
        if (above.y < 0) above = -above;
        Quad(name, place, right * (static_cast<float>(picture->Width()) * halfMetre * size),
             above * (static_cast<float>(picture->Height()) * halfMetre * size), tint, queue);
    }

    static constexpr int Among = 2460, Front = 3010;  // things of the court, and over them
};

// ---- What happens ----

void BattleHitShow::Strike(glm::vec3 place, Object& ball) {
    _hand = place;
    _ball = &ball;
    // The trail begins with one point, because OnLateStep reads its last one whenever there is a
    // ball.
    _trail = {place};
    _sinceStrike = 0;
    // It stays at 0 while a ball is followed, which keeps the trail at full strength; it starts to
    // count once EndTrail lets go of the ball.
    _sinceEnd = 0;
}

void BattleHitShow::EndTrail() { _ball = nullptr; }

void BattleHitShow::Land(glm::vec3 place, Color dust) {
    _dust = dust;
    // Slightly above the floor, so that the flat ring does not flicker against it.
    _landing = {place.x, 0.02f, place.z};
    _sinceLanding = 0;
    EndTrail();
}

void BattleHitShow::RainPaper(glm::vec3 place) {
    _paper = place;
    _sincePaper = 0;
}

void BattleHitShow::AimAt(Object& person) {
    // Without a ball to start from there is no bow. A new person also restarts the run of the
    // dots.
    if (!_served) return;
    _aimed = &person;
    _sinceAim = 0;
}

void BattleHitShow::OnLateStep() {
    float passed = Clock::Delta();
    // Star and bow run on real time and keep their pace in slow motion; dust, paper and the fading
    // of the trail follow the match's time.
    _sinceStrike += Clock::RealDelta();
    _sinceAim += Clock::RealDelta();
    _sinceLanding += passed;
    _sincePaper += passed;
    constexpr float slowest = 0.3f;  // metres a second: then it lies still
    if (_ball && passed > 0) {
        glm::vec3 before = std::exchange(_ballBefore, _ball->Position());
        // The limit grows with the step, so the frame rate does not matter: in 0.02 seconds a ball
        // must move 0.006 metres. The check waits until the star is gone, so a ball that is slow
        // right after the touch keeps its trail.
        if (_sinceStrike > starSeconds && glm::distance(before, _ballBefore) < slowest * passed) EndTrail();
    }
    if (!_ball) {
        _sinceEnd += passed;
    } else if (glm::distance(_ball->Position(), _trail.back()) > 0.15f) {
        _trail.push_back(_ball->Position());
    }
}

uint32_t BattleHitShow::Layers() const { return LayerBit(CameraLayer::Effect); }

// ---- How it looks ----

void BattleHitShow::Draw(Painter& painter, const View& view) {
    Brush brush{painter, view};
    // All these clocks start at 10, beyond every limit here, so nothing shows before its first
    // event.
    if (_sinceEnd < trailFadeSeconds) DrawTrail(brush);
    if (_sinceStrike < starSeconds) DrawStar(brush);
    if (_sinceLanding < dustSeconds) DrawLanding(brush);
    if (_sincePaper < paperSeconds) DrawPaper(brush);
    if (_served && _aimed) DrawAim(brush);
}

// A band that widens towards the ball.
void BattleHitShow::DrawTrail(const Brush& brush) const {
    constexpr float halfWidth = 0.34f;
    constexpr size_t longest = 24;  // what lies further back is gone
    std::vector<glm::vec3> points(_trail.end() - static_cast<ptrdiff_t>(std::min(_trail.size(), longest)),
                                  _trail.end());
    // The ball's present place closes the gap to the last stored point, which may be up to 0.15
    // metres behind.
    if (_ball) points.push_back(_ball->Position());
    // One point gives no direction, and part would divide by zero.
    if (points.size() < 2) return;
    float alpha = 1 - _sinceEnd / trailFadeSeconds;
    for (auto [name, tint] : {std::pair{"trail_tint", Color::Hex(0xFFD45C)}, {"trail_core", Color()}}) {
        const Texture* picture = Engine::Get<HitPictures>().Get(name);
        if (!picture) return;
        std::vector<Vertex> corners;
        std::vector<uint32_t> triangles;
        for (size_t i = 0; i < points.size(); i++) {
            float part = static_cast<float>(i) / static_cast<float>(points.size() - 1);
            // The direction runs from the point before to the point after, which smooths bends; at
            // both ends the point itself stands in for the missing neighbour.
            glm::vec3 along = points[std::min(i + 1, points.size() - 1)] - points[i > 0 ? i - 1 : 0];
            glm::vec3 side = SideOf(brush.Seen, points[i], along) * (halfWidth * (0.35f + 0.65f * part));
            // Along the band it rises from a tenth at the tail to full strength at part 0.5625, a
            // little past the middle.
            Color color = tint.WithAlpha(alpha * std::min(1.0f, part * 1.6f + 0.1f));
            corners.push_back({points[i] - side, {part, 0}, color});
            corners.push_back({points[i] + side, {part, 1}, color});
            if (i == 0) continue;
            // Each point adds two corners, so this one's are at and at + 1, and the previous one's
            // at - 2 and at - 1. For i = 1 the two triangles are 0, 1, 2 and 1, 3, 2.
            uint32_t at = static_cast<uint32_t>(i) * 2;
            for (uint32_t corner : {at - 2, at - 1, at, at - 1, at + 1, at}) triangles.push_back(corner);
        }
        brush.To.Triangles({.Queue = Brush::Among, .Distance = DistanceTo(brush.Seen, points.back())},
                           {.Picture = picture, .HidesOthers = false}, corners, triangles);
    }
}

void BattleHitShow::DrawStar(const Brush& brush) const {
    float part = _sinceStrike / starSeconds, size = 1.15f - 0.5f * part * part;
    brush.Stand("lamp_glow", _hand, size * 1.6f, Color::Grey(1, 0.8f * (1 - part)), Brush::Front);
    // The star stays solid for two thirds of its time and then fades, while the glow fades from
    // the start.
    brush.Stand("hit_star", _hand, size, Color::Grey(1, std::min(1.0f, 3 - 3 * part)), Brush::Front);
}

// A ring of puffs runs out over the floor.
void BattleHitShow::DrawLanding(const Brush& brush) const {
    constexpr int puffs = 11;
    constexpr float runSeconds = 0.35f, reach = 1.2f;
    // Fast at first, then slowing: halfway through the run, out is already 0.75.
    float run = std::min(_sinceLanding / runSeconds, 1.0f), out = 1 - (1 - run) * (1 - run);
    // Fading takes the last 0.2 seconds, so it begins at 0.35, just when the ring has stopped
    // growing.
    float alpha = std::min(1.0f, (dustSeconds - _sinceLanding) / 0.2f);
    glm::vec3 right(1, 0, 0), back(0, 0, 1);
    float ring = 0.66f + 1.34f * out;
    brush.Quad("dust_ring", _landing, right * ring, back * ring, _dust.WithAlpha(alpha * 0.9f), Brush::Among);
    if (_sinceLanding < 0.16f) {
        brush.Stand("hit_lines", _landing + up * 0.3f, 1, {}, Brush::Among);
        brush.Stand("hit_star", _landing + up * 0.2f, 1.2f, {}, Brush::Among);
    }
    static constexpr const char* steps[] = {"dust_1", "dust_2", "dust_3", "dust_4"};
    // Each of the four pictures lasts a quarter of 0.55 seconds; the limit keeps the index within
    // the array.
    int step = std::min(static_cast<int>(_sinceLanding / dustSeconds * 4), 3);
    for (int i = 0; i < puffs; i++) {
        float angle = 6.2831853f * static_cast<float>(i) / puffs, far = reach * out * (0.85f + 0.3f * Spread(i, 0.618f));
        glm::vec3 place = _landing + glm::vec3(std::sin(angle), 0, std::cos(angle)) * far + up * 0.28f;
        brush.Stand(steps[step], place, 0.75f + 0.25f * out, _dust.WithAlpha(alpha), Brush::Among);
    }
}

void BattleHitShow::DrawPaper(const Brush& brush) const {
    constexpr int bits = 60;
    constexpr Color colors[] = {Color::Hex(0x6FB0FF), Color::Hex(0xFFFFFF), Color::Hex(0xFFD45C),
                                Color::Hex(0x2E86E6)};
    static constexpr const char* forms[] = {"paper_1_tint", "paper_2_tint", "paper_3_tint"};
    for (int i = 0; i < bits; i++) {
        // Bits start up to 0.3 seconds apart; a negative time means that this one is not in the
        // air yet.
        float time = _sincePaper - 0.3f * Spread(i, 0.57f);
        if (time < 0) continue;
        // Each falls at its own speed of 1.9 to 2.9 metres a second. Bit 0, thrown over a place at
        // height 0, is still 0.6 metres up after 2 seconds and vanishes with the rest.
        glm::vec3 place = _paper + glm::vec3(Spread(i, 0.618f) * 7 - 3.5f + 0.2f * std::sin(time * 5 + static_cast<float>(i)),
                                             4.4f - time * (1.9f + Spread(i, 0.41f)), Spread(i, 0.755f) * 5 - 2.5f);
        if (place.y < 0.05f) continue;
        // Scaling the height by a cosine, through zero and below, makes the flat bit seem to
        // tumble.
        float turn = std::cos(time * 7 + static_cast<float>(i));
        glm::vec3 right = -SideOf(brush.Seen, place, up);
        brush.Quad(forms[i % 3], place, right * 0.1f, up * (0.075f * turn), colors[i % 4], Brush::Among);
    }
}

// Dots run in a bow from the ball to somebody's chest; a mark floats over him.
void BattleHitShow::DrawAim(const Brush& brush) const {
    constexpr int dots = 18;
    constexpr float runSeconds = 0.25f, bow = 2.2f, chest = 1.2f, overFeet = 2.75f, fade = 5;
    glm::vec3 from = _served->Position(), feet = _aimed->Position(), to = feet + up * chest;
    // Within 0.25 seconds each dot moves exactly to the place of the next one, so the jump back to
    // 0 is not seen and the row seems to flow.
    float run = std::fmod(_sinceAim / runSeconds, 1.0f);
    for (int i = 0; i < dots; i++) {
        float part = (static_cast<float>(i) + run) / dots;
        // The parabola is 0 at both ends and adds the full 2.2 metres at part 0.5.
        glm::vec3 place = glm::mix(from, to, part) + up * (4 * bow * part * (1 - part));
        // Dots fade in over the first fifth of the way and out over the last tenth, so none pops
        // up or disappears abruptly.
        float alpha = std::min({1.0f, part * fade, (1 - part) * 2 * fade});
        brush.Stand("way_dot", place, 1, Color::Grey(1, alpha), Brush::Front);
    }
    brush.Stand("way_mark", feet + up * (overFeet + 0.06f * std::sin(_sinceAim * 6)), 1, {}, Brush::Front);
}

}  // namespace vyr
