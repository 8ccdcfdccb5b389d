// Before the hall: the shut door with the light behind it, and how it flies open.
#include <cmath>

#include "lobby/gacha/film/FilmScene.h"

namespace vyr {

namespace {

// Each door leaf is drawn with its pivot on its hinge, so changing only its width swings it about
// that edge while the hinge stays in place.
constexpr glm::vec2 LeftHinge{-357, 45}, RightHinge{357, 45};

struct DoorFriend {
    int Who;
    const char* Number;
    const char* Clip;
    float Turn;
    glm::vec2 Foot;
    float Height;
};

// The first one is always there, the others come for better ones. All are seen from behind.
constexpr DoorFriend Friends[] = {{10, "10", "draw_listen", 235, {-213, -369}, 470},
                                  {4, "9", "draw_peep", 140, {200, -400}, 460},
                                  {5, "11", "c_EmoteGreat", 180, {-480, -490}, 580},
                                  {8, "5", "c_Idle_3", 180, {820, -520}, 590}};

// Level 1 takes just the first entry of the table and higher levels take four, so the order of the
// entries matters and the count must not exceed them.
void DrawFriends(const FilmScene& scene, float seconds) {
    int count = scene.Grade.Level == 1 ? 1 : 4;
    for (int i = 0; i < count; i++) {
        const DoorFriend& him = Friends[i];
        FigureLook look = FigureLook::Somebody(him.Who);
        look.Shirt = Color::Hex(0x225599);
        look.Number = him.Number;
        // An offset of 0.37 seconds per friend keeps them from moving in step, and the clip time
        // wraps at 2 seconds. The last one at second 1 gets 1 + 3 * 0.37 = 2.11, so 0.11.
        // StandsOnFoot goes by the index and must follow if the table is reordered.
        scene.Film.Person(look, {.Clip = him.Clip,
                                 .Seconds = std::fmod(seconds + 0.37f * float(i), 2.0f),
                                 .Foot = him.Foot,
                                 .Height = him.Height,
                                 .Turn = him.Turn,
                                 .Shade = Color::Hex(0x8088C0),
                                 .Rim = scene.Grade.Pale,
                                 .StandsOnFoot = i != 2});
    }
}

// Shadows of those inside, who jump.
void DrawWindows(const FilmScene& scene) {
    const FilmBrush& film = scene.Film;
    film.Disc({0, 45}, {420, 420}, scene.Grade.Light);
    film.Show("window_1_tint", {.At = {-178, -90 + 30 * scene.At.Sway(0.4f)}, .Pivot = {0.5f, 0}},
              scene.Grade.Main);
    film.Show("window_2_tint", {.At = {178, -90 + 30 * scene.At.Sway(0.5f)}, .Pivot = {0.5f, 0}},
              scene.Grade.Main);
}

}  // namespace

void DrawDoorWaits(const FilmScene& scene) {
    const FilmBrush& film = scene.Film;
    const FilmGrade& grade = scene.Grade;
    bool isLoud = grade.Level == 3;
    float breath = scene.At.Sway(1);
    DrawWindows(scene);
    scene.Door(film);
    if (grade.Level > 1) film.Glow({0, 45}, {560, 440}, grade.Main.WithAlpha(0.4f));

    // The crowd inside rattles at it.
    float shake = isLoud ? 5 * std::sin(scene.At.Now * 50) : 0, width = 0.98f - 0.03f * breath;
    // The shake is added to both x and y, so a leaf jerks diagonally by up to 5 units, about eight
    // times a second, and the other leaf goes the opposite way. The same breath that narrows the
    // leaves widens the gap below, which keeps the two together.
    film.Show("door_left", {.At = LeftHinge + shake, .Stretch = {width, 1}, .Pivot = {0, 0.5f}});
    film.Show("door_right", {.At = RightHinge - shake, .Stretch = {width, 1}, .Pivot = {1, 0.5f}});
    film.Show("gap_glow_tint", {.At = {0, 45}, .Alpha = 0.6f + 0.4f * breath}, grade.Light);
    film.Show("gap", {.At = {0, 45}, .Stretch = {1 + breath, 1}});
    if (isLoud)
        film.SoftRays({0, 120}, 1500, scene.At.Now * 6, grade.Light.WithAlpha(0.25f + 0.15f * breath), 14);
    film.Show("door_floor_tint", {.At = {0, -424}, .Alpha = 0.7f + 0.3f * breath}, grade.Light);
    film.Show("bag", {.At = {558, -384}});
    film.Show("ball_1", {.At = {363, -450}, .Size = 0.16f});
    DrawFriends(scene, scene.At.Now);
    if (isLoud) {
        // The rattle marks have two positions and no path between them: out by 20 for the first
        // half of each 0.2 seconds, back for the second. At second 0.25 the remainder is 0.05, so
        // they are out.
        float jump = std::fmod(scene.At.Now, 0.2f) < 0.1f ? 20.0f : 0.0f;
        film.Show("rattle_tint", {.At = {-420 - jump, 150}}, grade.Pale);
        // A width of -1 mirrors the picture for the right side.
        film.Show("rattle_tint", {.At = {420 + jump, 150}, .Stretch = {-1, 1}}, grade.Pale);
        scene.Sparks(16, {900, 480}, scene.At.Now);
    }
    if (scene.IsFeatured) scene.Confetti(24, scene.At.Now);
}

// Paints from back to front: the hall, its light, the doorway, the friends and at last a white
// that covers them. The hall grows only from 0.8 to 1 over the whole clip, while the doorway
// rushes past in the last 0.7 seconds.
void DrawDoorOpens(const FilmScene& scene) {
    const FilmBrush& film = scene.Film;
    FilmTime at = scene.At;
    float end = scene.Length, through = end - 0.7f;
    scene.Hall({.Size = 0.8f + 0.2f * at.Out(0, end)});
    film.SoftRays({0, 60}, 1500, at.Now * 6, FilmWhite.WithAlpha(0.5f), 20);
    film.Glow({0, 60}, {800, 620}, scene.Grade.Pale.WithAlpha(0.8f));
    if (scene.Grade.Level == 3) scene.Confetti(40, at.Now + 1);

    FilmBrush near = film.In({.Size = 1 + 2.4f * at.In(through, end)});
    scene.Door(near);
    // The closed leaf narrows to nothing in 0.1 seconds, then the open leaf widens from the same
    // hinge. The pictures are exchanged when the width is zero, so the change doesn't show. The
    // open leaves have their pivots on the opposite edge, because they lie on the other side of
    // the hinge.
    if (!at.IsFrom(0.1f)) {
        float width = 1 - at.Part(0, 0.1f);
        near.Show("door_left", {.At = LeftHinge, .Stretch = {width, 1}, .Pivot = {0, 0.5f}});
        near.Show("door_right", {.At = RightHinge, .Stretch = {width, 1}, .Pivot = {1, 0.5f}});
    } else {
        float width = at.Back(0.1f, 0.3f);
        near.Show("door_open_left", {.At = LeftHinge, .Stretch = {width, 1}, .Pivot = {1, 0.5f}});
        near.Show("door_open_right", {.At = RightHinge, .Stretch = {width, 1}, .Pivot = {0, 0.5f}});
    }
    // Who stood before it is dazzled, and left behind.
    float left = at.In(through + 0.1f, end);
    FilmBrush behind = film.In({.At = {0, -700 * left}, .Size = 1 + 0.5f * left});
    // DrawFriends paints with the brush of its scene, so it needs a scene around the sinking
    // brush. The scene only refers to that brush, which has to outlive it.
    FilmScene friends{behind, scene.Sets, at, end, scene.Grade, scene.Star};
    DrawFriends(friends, at.Now * 1.4f);
    film.Fill(FilmWhite.WithAlpha(at.Part(end - 0.2f, end)));
}

}  // namespace vyr
