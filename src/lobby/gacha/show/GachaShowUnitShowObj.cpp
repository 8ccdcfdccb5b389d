/*
 * Holds the pose and colours of one figure in the line-up and draws him from them. The Play and
 * colour methods draw nothing: they store a clip, a grade or a flag together with the time of the
 * call. DrawIn then works out the clip position, the flash and the tag from the clock on every
 * draw, and changes no state itself. Init has to come first, since ShowColors and PlayLineUpAni
 * rely on the type and position it copies.
 */
#include "lobby/gacha/show/GachaShowUnitShowObj.h"

#include "data/tables/UnitInfo.h"
#include "engine/Clock.h"
#include "engine/Random.h"
#include "lobby/gacha/film/FilmScene.h"

COMPONENT(vyr::GachaShowUnitShowObj)

namespace vyr {

void GachaShowUnitShowObj::Init(const GachaCharacter& who) {
    _look = who.Look();
    _type = who.Type();
    // Coaches keep an empty position, which makes PlayLineUpAni fall back to a random move.
    if (!who.IsCoach()) _position = who.Unit().Position;
}

void GachaShowUnitShowObj::SetOutLineColor(UnitType type) {
    _rim = type;
    _changedAt = Clock::Time();
}

void GachaShowUnitShowObj::ShowColors(bool isNew) {
    _isShadow = false;
    _isNew = isNew;
    _look.Face = int(Mood::Glad);
    // Besides giving the rim his own grade, this restarts the clock that times both the flash and
    // the new tag.
    SetOutLineColor(_type);
    PlayRandomAni();
}

void GachaShowUnitShowObj::PlayAni(const char* clip, float seconds, float speed) {
    _clip = clip;
    _clipStart = seconds;
    _clipSpeed = speed;
    _playedAt = Clock::Time();
}

void GachaShowUnitShowObj::PlayRandomAni() {
    constexpr const char* moves[] = {"c_EmoteNice", "c_EmoteFighting", "c_EmoteLaugh"};
    PlayAni(moves[Random::Below(std::size(moves))]);
}

void GachaShowUnitShowObj::PlayLineUpAni() {
    _isInLine = true;
    _position ? PlayPositionAni(*_position) : PlayRandomAni();
}

void GachaShowUnitShowObj::PlayPositionAni(Position position) {
    constexpr float Length = 6, Speed = 0.1f;
    switch (position) {
        // Starts 0.032 * 6 = 0.192 seconds into the clip; at speed 0.1, ten seconds on the clock
        // then move it on by only one.
        case Position::WS: return PlayAni("gacha_ws", 0.032f * Length, Speed);
        case Position::MB: return PlayAni("gacha_mb", 0.375f, Speed);
        case Position::S: return PlayAni("gacha_s", 0.034f * Length, Speed);
        case Position::Li: return PlayAni("gacha_li", 0.25f, Speed);
        default: return PlayAni("c_Idle_3", 0, Speed);
    }
}

void GachaShowUnitShowObj::DrawIn(const FilmBrush& film, glm::vec2 foot, float height) const {
    const FilmGrade& grade = FilmGrade::Of(_rim);
    FilmTime changed{float(Clock::Time() - _changedAt)};
    film.Disc(foot, {height * 0.26f, height * 0.05f}, grade.Light.WithAlpha(0.75f));
    film.Disc(foot, {height * 0.2f, height * 0.037f}, grade.Main);
    float seconds = _clipStart + float(Clock::Time() - _playedAt) * _clipSpeed;
    film.Person(_look, {.Clip = _clip,
                        .Seconds = seconds,
                        .Foot = foot,
                        .Height = height,
                        .IsShadow = _isShadow,
                        .Rim = grade.Main,
                        .StandsOnFoot = _isInLine});
    // Light that rises past him
    if (float part = changed.Part(0, 0.7f); part > 0 && part < 1) {
        glm::vec2 middle = foot + glm::vec2(0, height * 0.5f);
        film.Star(middle, height * 0.8f * changed.Out(0, 0.25f), 14,
                  grade.Pale.WithAlpha(0.85f * (1 - part)));
        for (int i = 0; i < 6; i++) {
            // Spreads the six sprites evenly around the foot, from -2.5 to 2.5 steps, so at most
            // 0.325 of the height to either side.
            float x = foot.x + (float(i) - 2.5f) * height * 0.13f;
            film.Show("rise_tint",
                      {.At = {x, foot.y + height * (0.2f + 0.8f * part + 0.1f * FilmChance(i))},
                       .Size = height / 900,
                       .Alpha = 1 - part},
                      grade.Light);
        }
    }
    // The tag waits half a second after the last colour change.
    if (!_isNew || !changed.IsFrom(0.5f)) return;
    constexpr float Highest = 440, HalfTag = 84;  // below the buttons at the upper edge
    // Caps each axis on its own: with the foot at y = 0 and a height of 500, the tag would sit at
    // 540 and is held at 440.
    glm::vec2 place = glm::min(foot + glm::vec2(height * 0.16f, height * 1.08f),
                               glm::vec2(film.HalfWidth() - HalfTag, Highest));
    FilmBrush tag = film.In({.At = place, .Size = changed.Back(0.5f, 0.7f)});
    tag.Show("new_tag");
    tag.Letters("NEW", {0, 7}, 28, FilmWhite, Color::Hex(0x8C1F31));
}

}  // namespace vyr
