/*
 * Paints a lasting background with the brush and effects of the film, without playing a clip. Set
 * fixes the look and restarts the time from which Draw works out each movement.
 */
#include "lobby/gacha/film/GachaBackdrop.h"

#include "engine/Clock.h"
#include "engine/widgets/Brush.h"
#include "lobby/gacha/film/FilmScene.h"

COMPONENT(vyr::GachaBackdrop)

namespace vyr {

// Takes away the floor of the former look, so SetFloor has to be called after this.
void GachaBackdrop::Set(const FilmGrade& grade, glm::vec2 middle, float burst, bool isBright) {
    _grade = grade;
    _middle = middle;
    _burst = burst;
    _isBright = isBright;
    _floor.reset();
    _start = Clock::Time();
}

void GachaBackdrop::Draw(const Brush& brush) const {
    FilmBrush film(brush.To, brush.DrawOrder, GetObject()->WorldMatrix(), brush.Tint.a);
    float seconds = float(Clock::Time() - _start);
    Color ground = Lerp(_grade.Main, _grade.Deep, _isBright ? 0.15f : 0.9f);
    film.Fill(ground);
    film.Rays(_middle, 2400, seconds * 6, Lerp(ground, _grade.Light, _isBright ? 0.45f : 0.12f), 18);
    film.Show("crowd_1_tint", {.At = {0, -390}, .Alpha = 0.25f}, _grade.Deep);
    // The scene needs sets and a look, but the effects used here read neither, so empty ones do.
    FilmSets none;
    FigureLook nobody;
    FilmScene scene{film, none, {seconds}, 0, _grade, nobody};
    if (_floor) film.Disc({_middle.x, *_floor}, {360, 62}, _grade.Pale.WithAlpha(0.8f));
    // Without a burst there are no confetti or sparks either.
    if (_burst <= 0) return;
    if (_grade.Level == 1)
        film.Glow(_middle, glm::vec2(620, 560) * _burst, _grade.Pale.WithAlpha(0.8f));
    else
        scene.Burst(_middle, _burst, seconds);
    if (_grade.Level == 3) scene.Confetti(40, seconds);
    scene.Sparks(4 + 5 * _grade.Level, {900, 480}, seconds);
}

}  // namespace vyr
