// What a clip of the draw show is about, and the places that several of them share.
#pragma once
#include "engine/world/FigureShape.h"
#include "lobby/gacha/film/FilmBrush.h"
#include "lobby/gacha/film/FilmGrade.h"

namespace vyr {

constexpr Color FilmWhite{1, 1, 1}, FilmGold = Color::Hex(0xFFD45C), FilmNight = Color::Hex(0x0C1833);

struct FilmScene {
    const FilmBrush& Film;
    FilmSets& Sets;
    FilmTime At;
    float Length;  // of the clip
    const FilmGrade& Grade;
    const FigureLook& Star;  // who has come
    bool IsCoach = false;
    bool IsFeatured = false;  // by the draw: gold lies in the light

    // Everything behind the clips, as seen from so near.
    void Hall(const FilmSpot& spot) const;
    void Arena(float sway) const;  // whose crowd leans by that
    void Door(const FilmBrush& film) const;
    // A burst of light, in the time since it began.
    void Burst(glm::vec2 middle, float size, float seconds) const;
    void Sparks(int count, glm::vec2 half, float seconds) const;
    void Confetti(int count, float seconds) const;
};

constexpr float BoardBursts = 0.37f;  // after this part of its clip

// The clips, by their numbers.
void DrawDoorWaits(const FilmScene& scene);    // 1
void DrawDoorOpens(const FilmScene& scene);    // 2
void DrawLampsGoOn(const FilmScene& scene);    // 3
void DrawBallRises(const FilmScene& scene);    // 4
void DrawBallIsHit(const FilmScene& scene);    // 5
void DrawPlayOnBoard(const FilmScene& scene);  // 6
void DrawArrival(const FilmScene& scene);      // 7

}  // namespace vyr
