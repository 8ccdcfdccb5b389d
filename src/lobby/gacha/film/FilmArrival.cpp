// Who came: runs into the hall, lands in it, or falls from its roof.
#include <cmath>

#include "lobby/gacha/film/FilmScene.h"

namespace vyr {

namespace {

// The landing ring, the disc and the flying chips start here, and his feet end at the same height.
constexpr glm::vec2 Middle{258, -402};  // where he lands
// Both the length of the fall and the second at which DrawArrival hands over to the landing.
constexpr float FallSeconds = 0.8f;

// The number on his back, as high as half the hall.
void DrawNumber(const FilmScene& scene, float shown) {
    // As shown goes from 0 to 1 the number slides from x -700 to -500 and gains colour.
    if (shown <= 0 || scene.Star.Number.empty()) return;
    scene.Film.Letters(scene.Star.Number, {-500 - 200 * (1 - shown), 90}, 480,
                       scene.Grade.Main.WithAlpha(0.55f * shown), scene.Grade.Pale.WithAlpha(0.8f));
}

void DrawRunIn(const FilmScene& scene) {
    const FilmBrush& film = scene.Film;
    FilmTime at = scene.At;
    scene.Arena(0);
    film.Show("spot_tint", {.At = {180, 540}, .Size = 1.1f, .Pivot = {0.5f, 1}}, scene.Grade.Pale);
    film.Show("disc_tint", {.At = {180, -420}}, scene.Grade.Pale);
    // He comes from x -1200 and slows down towards 180, where the spot and the disc are.
    float run = at.Out(0, 0.9f), x = -1200 + 1380 * run;
    for (int i = 0; i < 3; i++) {  // dust where his feet have been
        // The puffs start at 0.25, 0.4 and 0.55 s, each shortly after he has passed its place, and
        // take half a second to grow and fade.
        float start = 0.25f + 0.15f * float(i), part = at.Part(start, start + 0.5f);
        if (part > 0 && part < 1)
            film.Show("dust_2_tint",
                      {.At = {-640 + 260 * float(i), -410}, .Size = part + 0.4f, .Alpha = 1 - part});
    }
    // A little before the run ends at 0.9 s, when he is within about 4 units of his place, so the
    // change of clip does not show as a jump.
    bool isThere = at.IsFrom(0.85f);
    // The run repeats every 0.52 s, while the emote is entered 0.25 s in. The turn of -50 degrees
    // unwinds with the run, so that he faces the front on arrival.
    film.Person(scene.Star, {.Clip = isThere ? "c_EmoteNice" : "c_Run",
                             .Seconds = isThere ? at.Now - 0.6f : std::fmod(at.Now, 0.52f),
                             .Foot = {x, -414},
                             .Height = 850,
                             .Turn = isThere ? 0 : -50 * (1 - run),
                             .Rim = FilmWhite});
    scene.Sparks(4, {500, 400}, at.Now);
}

void DrawFall(const FilmScene& scene) {
    const FilmBrush& film = scene.Film;
    FilmTime at = scene.At;
    scene.Arena(0);
    film.Fill(FilmNight.WithAlpha(0.5f));
    float open = at.Out(0, 0.2f);
    film.Show("column_tint", {.At = {258, -420}, .Stretch = {open, 1}, .Pivot = {0.5f, 0.06f}},
              scene.Grade.Main);
    film.Show("column_core", {.At = {258, -420}, .Stretch = {open, 1}, .Pivot = {0.5f, 0.06f}});
    film.Show("fall_streaks_tint", {.At = {258, 300 * at.Part(0, FallSeconds)}}, scene.Grade.Pale);
    // Gathers speed: the foot drops from 700 to -420 while the figure grows from 520 to 740, as if
    // coming nearer. No seconds are given, so the clip stays at its first pose.
    float fallen = at.In(0, FallSeconds);
    film.Person(scene.Star, {.Clip = "draw_land",
                             .Foot = {258, 700 - 1120 * fallen},
                             .Height = 520 + 220 * fallen,
                             .IsShadow = true,
                             .Rim = scene.Grade.Main});
    // Painted after him, so the front row lies over the falling figure.
    film.Show("front_row_tint", {.At = {0, -398}}, scene.Grade.Main);
    scene.Sparks(14, {900, 480}, at.Now);
}

void DrawDustAndChips(const FilmScene& scene, FilmTime at) {
    const FilmBrush& film = scene.Film;
    constexpr glm::vec2 chips[] = {{-330, -100}, {-160, 60}, {760, 60}, {880, -180}, {-20, -240}, {620, 220}};
    // Level 2 throws 4 chips and level 3 all 6. The table has no more places, so a higher level
    // would need a longer one.
    int count = scene.Grade.Level * 2;
    for (int i = 0; i < count; i++) {
        // Chips fly out of the landing place from 0.35 to 0.6 s, then sink by 300 and fade. The
        // first reaches {-330, -100} at 0.6 s and is at {-330, -400} when it vanishes at 1.4 s.
        float flown = at.Out(0.35f, 0.6f), gone = at.Part(1, 1.4f);
        glm::vec2 place = glm::mix(Middle, chips[i], flown) - glm::vec2(0, 300 * at.In(0.6f, 1.4f));
        film.Show("chip_" + std::to_string(1 + i % 4),
                  {.At = place, .Size = flown, .Turn = 200 * at.Now, .Alpha = 1 - gone});
    }
    // Two clouds drift 70 units outwards, away from him: the left one from -170 to -240, the right
    // one from 690 to 760.
    float grown = at.Out(0.35f, 0.6f), alpha = 1 - at.Part(1.2f, 1.8f);
    for (float x : {-170.0f, 690.0f})
        film.Show("dust_1_tint",
                  {.At = {x + (x < 0 ? -70 : 70) * grown, -410}, .Size = 1.3f * grown, .Alpha = alpha});
}

// `at` counts from the start of the landing, whereas scene.At goes on counting from the start of
// the clip. His feet touch the floor at 0.35 s, and shake, cracks, burst, chips and dust all wait
// for that second.
void DrawLanding(const FilmScene& scene, FilmTime at) {
    // The shake dies away within a quarter of a second. It sits in the brush, so whatever is
    // painted through film or inner moves together.
    float shake = at.IsFrom(0.35f) ? 14 * std::sin(at.Now * 95) * (1 - at.Part(0.35f, 0.6f)) : 0;
    FilmBrush film = scene.Film.In({.At = {shake * 0.4f, shake}});
    const FilmGrade& grade = scene.Grade;
    // The same scene with the shaken brush. It keeps the clock of the clip, so times of the
    // landing are handed over one by one.
    FilmScene inner{film,  scene.Sets, scene.At,      scene.Length,
                    grade, scene.Star, scene.IsCoach, scene.IsFeatured};
    inner.Arena(0);
    if (at.IsFrom(0.35f)) inner.Burst({258, 90}, 0.95f, at.Now - 0.35f);
    DrawNumber(inner, at.Out(0.45f, 0.75f));
    film.Show("disc_tint", {.At = Middle, .Size = 1.5f * at.Part(0.35f, 0.5f)}, grade.Main);
    float broken = at.Out(0.35f, 0.45f);
    film.Show("cracks", {.At = {258, -420}, .Size = broken});
    if (grade.Level == 3) film.Show("cracks_light_tint", {.At = {258, -420}, .Size = broken}, grade.Light);
    float ring = at.Part(0.35f, 0.85f);
    if (ring > 0 && ring < 1)
        film.Show("ring_2_tint", {.At = Middle, .Size = 0.5f + 1.5f * ring, .Alpha = 1 - ring});
    if (grade.Level == 3) inner.Confetti(60, at.Now);

    // The foot falls from 1200, above the screen, to 1200 - 1602 = -402, the height of Middle.
    film.Person(scene.Star, {.Clip = scene.IsCoach ? "c_EmoteNice" : "draw_land",
                             .Seconds = std::max(at.Now - 0.05f, 0.0f),
                             .Foot = {258, 1200 - 1602 * at.In(0, 0.35f)},
                             .Height = scene.IsCoach ? 880.0f : 980.0f,
                             .Rim = grade.Main});
    DrawDustAndChips(inner, at);
    if (grade.Level == 3) {
        // Overshoots a little before it settles, so the phones bob up from below the edge.
        float raised = at.Back(0.6f, 0.9f);
        film.Show("phone_1", {.At = {870, -900 + 340 * raised}, .Pivot = {0.5f, 0}});
        film.Show("phone_2", {.At = {640, -980 + 340 * raised}, .Size = 0.8f, .Pivot = {0.5f, 0}});
    }
    inner.Sparks(5 * grade.Level, {900, 480}, at.Now);
    // The flash begins 0.02 s before he lands and covers the moment of impact; painted last, it
    // lies over everything.
    if (at.IsFrom(0.33f)) film.Fill(FilmWhite.WithAlpha(0.8f - 0.8f * at.Part(0.33f, 0.5f)));
}

}  // namespace

// Level 1 runs in, level 2 lands at once, and level 3 falls for 0.8 s first. The landing gets a
// clock set back by that time, so at level 3 its impact at 0.35 comes 1.15 s into the clip.
void DrawArrival(const FilmScene& scene) {
    if (scene.Grade.Level == 1) return DrawRunIn(scene);
    float fall = scene.Grade.Level == 3 ? FallSeconds : 0.0f;
    if (!scene.At.IsFrom(fall)) return DrawFall(scene);
    DrawLanding(scene, {scene.At.Now - fall});
}

}  // namespace vyr
