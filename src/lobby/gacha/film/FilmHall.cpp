// In the hall: the lamps go on, the ball rises to the roof, and somebody hits it.
#include <cmath>

#include "lobby/gacha/film/FilmScene.h"

namespace vyr {

namespace {

const char* const Balls[] = {"ball_1", "ball_2", "ball_3"};
// The next picture comes every 0.06 seconds, so a full turn takes 0.18. At second 0.15 the
// quotient is 2.5, which gives index 2 and "ball_3". The time must not be negative, or the index
// would be too.
const char* BallAt(float seconds) { return Balls[int(seconds / 0.06f) % 3]; }

// A row of lamps, dark up to this moment.
void DrawLamps(const FilmScene& scene, const std::string& row, glm::vec2 lamps, glm::vec2 beams, float from) {
    // The dark lamps are painted in any case, and the lit ones fade in over them within 0.1
    // seconds, together with their beams.
    scene.Film.Show("lamps_" + row, {.At = lamps});
    float lit = scene.At.Part(from, from + 0.1f);
    if (lit <= 0) return;
    scene.Film.Show("lamps_" + row + "_on", {.At = lamps, .Alpha = lit});
    scene.Film.Show("beams_" + row + "_tint", {.At = beams, .Alpha = lit}, scene.Grade.Light);
}

// The roof from below: rings and fields around the place to which the ball flies.
void DrawRoof(const FilmScene& scene, glm::vec2 middle, float turn) {
    const FilmBrush& film = scene.Film;
    // The ground is mixed further towards night than the rays on it, which is why the rays stand
    // out.
    film.Fill(Lerp(scene.Grade.Hall, FilmNight, 0.45f));
    film.Rays(middle, 1500, turn, Lerp(scene.Grade.Hall, FilmNight, 0.2f), 18);
    for (float radius : {180.0f, 430.0f, 760.0f, 1130.0f})
        film.Ring(middle, {radius, radius * 0.82f}, 6, scene.Grade.Light.WithAlpha(0.35f));
    for (int i = 0; i < 8; i++) {
        // Eight lamps stand an eighth of a circle apart, 0.785 radians. Dividing the turn by 45
        // makes it a part of that step, so a turn of 9 is 0.2 steps and moves the lamps by 9
        // degrees. The different factors for x and y below flatten the circle like the rings.
        float angle = (float(i) + turn / 45) * 0.7853982f;
        glm::vec2 lamp = middle + glm::vec2(std::sin(angle) * 620, std::cos(angle) * 490);
        film.Disc(lamp, {66, 52}, scene.Grade.Pale.WithAlpha(0.25f));
        film.Disc(lamp, {30, 24}, FilmWhite);
    }
}

// A coach gets another clip than a player and is set on the foot point. The pose comes without a
// time, so the callers fill in Seconds themselves.
FilmPose Shadow(const FilmScene& scene, glm::vec2 foot, float height) {
    return {.Clip = scene.IsCoach ? "c_EmoteNice" : "draw_smash",
            .Foot = foot,
            .Height = height,
            .IsShadow = true,
            .Rim = scene.Grade.Main,
            .StandsOnFoot = scene.IsCoach};
}

// Everything is timed around the hit at 0.4 seconds: the figure has risen and grown by then, the
// ball has arrived, and the flash is at its height. Moving one of these times means moving the
// others.
void DrawHitByNet(const FilmScene& scene) {
    const FilmBrush& film = scene.Film;
    FilmTime at = scene.At;
    film.Fill(scene.Grade.Main);
    film.Rays({0, 60}, 1500, at.Now * 6, scene.Grade.Deep.WithAlpha(0.4f), 18);
    film.Glow({0, 60}, {900, 700}, scene.Grade.Pale.WithAlpha(0.6f));
    if (at.IsFrom(0.2f)) scene.Burst({0, 60}, 0.8f, at.Now - 0.2f);
    FilmPose pose = Shadow(scene, {0, -620 + 260 * at.Out(0, 0.4f)}, 420 + 280 * at.Out(0, 0.4f));
    // The clip stands still until 0.2 seconds, then plays its first 0.1 seconds within 0.2, and
    // holds that pose afterwards.
    pose.Seconds = std::max(0.1f * at.Part(0.2f, 0.4f), 0.0f);
    film.Person(scene.Star, pose);
    // Two movements are added up. The first brings the ball to (150, 420) by the hit, the second
    // carries it on by (900, -300) to (1050, 120) by 0.8 seconds, while it grows from 0.21 to
    // 0.51.
    float flown = at.Out(0, 0.4f), gone = at.In(0.4f, 0.8f);
    film.Show(BallAt(at.Now),
              {.At = glm::mix(glm::vec2(-560, 700), {150, 420}, flown) + glm::vec2(900, -300) * gone,
               .Size = 0.21f + 0.3f * gone});
    film.Show("net_near", {.At = {0, -432}});
    // The difference of two ramps makes a pulse: it rises from 0.38 to 0.4, stays at 0.9 until
    // 0.42 and is gone at 0.6.
    film.Fill(FilmWhite.WithAlpha(0.9f * (at.Part(0.38f, 0.4f) - at.Part(0.42f, 0.6f))));
}

// The best ones hit it into the camera.
void DrawHitIntoCamera(const FilmScene& scene) {
    FilmTime at = scene.At;
    // The same kind of pulse limits the shaking to the time from 0.85 to 1.1 seconds, around the
    // moment at which the ball reaches its full size.
    float shake = 12 * std::sin(at.Now * 90) * (at.Part(0.85f, 0.9f) - at.Part(0.95f, 1.1f));
    FilmBrush film = scene.Film.In({.At = {shake, -shake}});
    // Burst and Sparks paint with the brush of their scene, so they need one around the shaken
    // brush to move with the rest. IsFeatured has to be passed on, as Burst chooses the colour of
    // its core by it.
    FilmScene inner{film,          scene.Sets,      at, scene.Length, scene.Grade, scene.Star,
                    scene.IsCoach, scene.IsFeatured};
    glm::vec2 hand{399, 288};
    film.Fill(scene.Grade.Deep);
    film.Rays({366, 219}, 2200, at.Now * 6, scene.Grade.Main, 20);
    if (at.IsFrom(0.2f)) inner.Burst({366, 219}, 1, at.Now - 0.2f);
    FilmPose pose = Shadow(scene, {560, -250}, 560 + 40 * at.Out(0, 0.4f));
    pose.Seconds = 0.16f * at.Part(0.35f, 0.55f);
    film.Person(scene.Star, pose);

    if (float grown = at.In(0.5f, 0.9f); grown > 0) {
        glm::vec2 ball = glm::mix(hand, glm::vec2(-282, -78), grown);
        // The side is the flight path turned by a right angle and shortened, so the trail is a
        // triangle with its tip at the hand and its base at the ball. At the end the path is
        // (-681, -366) and the side about (154, -286). Before the ball has left, the triangle
        // would have no area, hence the condition above.
        glm::vec2 way = ball - hand, side = glm::vec2(-way.y, way.x) * (0.42f * grown);
        glm::vec2 outer[] = {hand, ball + side, ball - side},
                  inside[] = {hand, ball + side * 0.6f, ball - side * 0.6f};
        film.Shape(outer, scene.Grade.Light);
        film.Shape(inside, FilmWhite);
        film.Star(ball, 555 * grown, 22, scene.Grade.Main, 0);
        film.Star(ball, 470 * grown, 20, FilmGold, 1);
        film.Star(ball, 420 * grown, 20, FilmWhite, 2);
        film.Show(BallAt(at.Now), {.At = ball, .Size = grown});
    }
    film.Show("hit_star", {.At = hand, .Size = at.Back(0.45f, 0.55f)});
    // The block comes too late.
    float raised = -1000 + 440 * at.Back(0.5f, 0.7f);
    film.Show("block_hand", {.At = {-843, raised}, .Turn = -30, .Pivot = {0.5f, 0}});
    film.Show("block_hand", {.At = {555, raised}, .Turn = -14, .Pivot = {0.5f, 0}});
    film.Show("block_hand", {.At = {753, raised}, .Turn = 10, .Pivot = {0.5f, 0}});
    inner.Sparks(12, {900, 480}, at.Now);
    film.Fill(FilmWhite.WithAlpha(at.Part(scene.Length - 0.1f, scene.Length)));
}

}  // namespace

void DrawLampsGoOn(const FilmScene& scene) {
    FilmTime at = scene.At;
    int level = scene.Grade.Level;
    float end = scene.Length;
    FilmBrush film = scene.Film.In({.Size = 1 + 0.03f * float(level) * at.Out(0, end)});
    FilmScene inner{film, scene.Sets, at, end, scene.Grade, scene.Star};
    inner.Hall({});
    film.Show("banner_large_tint", {.At = {0, 90}}, scene.Grade.Light);
    for (float x : {-255.0f, 255.0f}) {
        if (level > 1) film.Show("banner_small_tint", {.At = {x, 92}}, scene.Grade.Light);
    }
    film.Show("ball_1", {.At = {0, 106}, .Size = 0.19f});
    // The darkness covers only what is painted before it. The lamps, the disc and the ball in
    // front come later and so stay bright while the hall is still dark.
    film.Fill(FilmNight.WithAlpha(0.6f - 0.6f * at.Part(0.3f, end * 0.6f)));
    // The far row first
    DrawLamps(inner, "far", {0, 268}, {0, 62}, 0.3f);
    if (level > 1) DrawLamps(inner, "middle", {0, 339}, {0, 36}, 0.7f);
    if (level > 2) DrawLamps(inner, "near", {0, 450}, {0, -27}, 1.1f);
    film.Show("disc_tint", {.At = {0, -440}, .Size = 0.5f}, scene.Grade.Light);
    // Half a sine wave lifts the ball by 60 and brings it back exactly at the end. In a clip of 2
    // seconds it leaves at 1.65 and is highest at 1.825.
    float hop = at.IsFrom(end - 0.35f) ? 60 * std::sin(at.Part(end - 0.35f, end) * 3.14159f) : 0;
    film.Show("ball_1", {.At = {0, -390 + hop}, .Size = 0.21f});
    if (level > 2) inner.Sparks(18, {900, 480}, at.Now);
}

void DrawBallRises(const FilmScene& scene) {
    const FilmBrush& film = scene.Film;
    FilmTime at = scene.At;
    int level = scene.Grade.Level;
    glm::vec2 middle{60, 60};
    DrawRoof(scene, middle, -5 + 7 * at.Now);
    if (level > 1) film.SoftRays(middle, 1500, at.Now * 8, scene.Grade.Light.WithAlpha(0.5f), 18);
    float risen = at.Out(0, 1);
    // The ball is the origin of this brush, so the tail, the stars and the ball move and grow as
    // one without positions of their own. They arrive at the middle of the roof after one second.
    FilmBrush flight =
        film.In({.At = glm::mix(glm::vec2(-560, -800), middle, risen), .Size = 0.5f + 0.5f * risen});
    // The point within the tail pictures that lies on the ball, as parts of their width and
    // height. The spiral has its own, so a new picture needs its own measure.
    glm::vec2 tail{0.857f, 0.678f};
    flight.Show("tail_outer_tint", {.Pivot = tail}, scene.Grade.Main);
    flight.Show("tail_inner_tint", {.Pivot = tail}, scene.Grade.Light);
    flight.Show("tail_core", {.Pivot = tail});
    if (level > 2) flight.Show("tail_spiral_tint", {.Pivot = {0.76f, 0.65f}}, FilmGold);
    if (level > 1) {
        flight.Star({}, 345, 22, scene.Grade.Light, 0);
        flight.Star({}, 290, 20, scene.Grade.Pale, 2);
    }
    flight.Show(BallAt(at.Now), {.Size = 0.52f});

    FigureLook fan = FigureLook::Somebody(5);
    fan.Shirt = Color::Hex(0x225599), fan.Number = "11";
    film.Person(fan, {.Clip = "c_EmoteGreat",
                      .Seconds = std::fmod(at.Now + 0.4f, 1.6f),
                      .Foot = {-640, -690},
                      .Height = 700,
                      .Turn = 180,
                      .Shade = Color::Hex(0x8088C0),
                      .Rim = scene.Grade.Light});
    // Sticks and hands use the same sway and place, or the sticks would slide out of the hands.
    if (level > 1) film.Show("raised_sticks_tint", {.At = {0, -360 - 20 * at.Sway(0.4f)}}, scene.Grade.Light);
    film.Show("raised_hands_tint", {.At = {0, -360 - 20 * at.Sway(0.4f)}},
              Lerp(scene.Grade.Hall, FilmNight, 0.5f));
    if (level > 2) scene.Sparks(14, {900, 480}, at.Now);
}

void DrawBallIsHit(const FilmScene& scene) {
    scene.Grade.Level == 3 ? DrawHitIntoCamera(scene) : DrawHitByNet(scene);
}

}  // namespace vyr
