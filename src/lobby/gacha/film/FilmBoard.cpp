// A skill: chalk draws a play, somebody plays it, and the board bursts.
#include <cmath>

#include "lobby/gacha/film/FilmScene.h"

namespace vyr {

namespace {

// The play is timed on a clock of its own that reads 1.7 when the board bursts, however long the
// clip is. If it bursts after 3.4 s, that clock runs at half speed. The last mark is done at 1.5,
// so the finished drawing stands for a moment.
void DrawChalk(const FilmScene& scene, float bursts) {
    constexpr float Drawn = 1.7f;
    const FilmBrush& film = scene.Film;
    FilmTime at{scene.At.Now * Drawn / bursts};
    film.Show("board");
    film.Show("chalk_1_court", {.Shown = at.Part(0, 0.35f)});
    constexpr glm::vec2 crosses[] = {{-570, 195}, {-585, -180}, {-330, 0}},
                        rings[] = {{360, 180}, {390, -180}, {585, 0}};
    for (int i = 0; i < 3; i++) {
        // Each cross is followed by its ring: the third cross is drawn from 0.55 to 0.65, its ring
        // until 0.75.
        float start = 0.35f + 0.1f * float(i);
        film.Show("chalk_2_cross", {.At = crosses[i], .Shown = at.Part(start, start + 0.1f)});
        film.Show("chalk_3_ring", {.At = rings[i], .Shown = at.Part(start + 0.1f, start + 0.2f)});
    }
    film.Show("chalk_4_run", {.At = {-315, -158}, .Shown = at.Part(0.8f, 1)});
    float flown = at.Part(1.1f, 1.4f);
    film.Show("chalk_5_flight_tint", {.At = {240, -4}, .Shown = flown}, scene.Grade.Main);
    film.Show("chalk_6_core", {.At = {240, -4}, .Shown = flown});
    // The player pops up at 1 and plays the first 0.14 s of the hit, then holds that pose while
    // the ball flies. He is not set on his foot, so the height of the jump is kept.
    if (at.IsFrom(1))
        film.Person(scene.Star, {.Clip = "c_SpikeHit",
                                 .Seconds = 0.14f * at.Part(1.05f, 1.2f),
                                 .Foot = {-120, -300},
                                 .Height = 560 * at.Back(1, 1.15f),
                                 .Rim = FilmWhite,
                                 .StandsOnFoot = false});
    float hit = at.Back(1.4f, 1.5f);
    film.Show("chalk_7_hit_tint", {.At = {564, -264}, .Size = hit}, scene.Grade.Main);
    film.Show("chalk_8_hit", {.At = {564, -264}, .Size = hit});
}

void DrawShards(const FilmScene& scene, float seconds) {
    constexpr glm::vec2 Places[] = {{-517, 352}, {38, 360}, {519, 332},   {655, -16},
                                    {516, -332}, {6, -387}, {-511, -329}, {-651, 6},
                                    {-181, 144}, {220, 28}, {144, -134},  {-129, -34}};
    float flown = FilmTime{seconds}.Out(0, 0.8f);
    if (flown >= 1) return;
    for (int i = 0; i < 12; i++)
        scene.Film.Show("shard_" + std::to_string(i + 1),
                        {.At = Places[i] * (1 + 2.6f * flown), .Turn = flown * (i % 2 ? 90.0f : -70.0f)});
}

}  // namespace

// Before the burst `seconds` is negative and the chalk is drawn; from then on it is the clock for
// everything below.
void DrawPlayOnBoard(const FilmScene& scene) {
    float bursts = scene.Length * BoardBursts, seconds = scene.At.Now - bursts;
    if (seconds < 0) return DrawChalk(scene, bursts);
    const FilmBrush& film = scene.Film;
    film.Fill(scene.Grade.Hall);
    film.Rays({}, 1500, seconds * 6, Lerp(scene.Grade.Hall, FilmWhite, 0.25f), 18);
    if (scene.Grade.Level == 1)
        film.Glow({}, {560, 560}, scene.Grade.Pale.WithAlpha(0.7f));
    else
        scene.Burst({}, scene.Grade.Level == 3 ? 1.0f : 0.85f, seconds);
    FilmTime since{seconds};
    // Springs up within 0.15 s, then shrinks to nothing by 0.35 s, after which Show skips it.
    float ball = since.Back(0, 0.15f) - since.Part(0.15f, 0.35f);
    film.Show("ball_1", {.Size = 0.73f * ball});
    DrawShards(scene, seconds);
    if (scene.Grade.Level == 3) scene.Confetti(60, seconds);
    if (scene.Grade.Level > 1) scene.Sparks(8 * scene.Grade.Level, {800, 460}, seconds);
    // Strongest at the very moment of the burst, so it covers the change from board to hall.
    film.Fill(FilmWhite.WithAlpha(0.8f - 0.8f * since.Part(0, 0.2f)));
}

}  // namespace vyr
