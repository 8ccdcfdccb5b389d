/*
 * Paints the places and the effects of light that the clips have in common. The hall, the arena
 * and the doorway go through Sets under a key, while bursts, sparks and confetti are painted
 * straight to the brush. The effects keep nothing between frames: each position follows from the
 * seconds and the index of the piece, so a clip can be painted at any moment without those before
 * it.
 */
#include "lobby/gacha/film/FilmScene.h"

#include <cmath>

#include "ui/figure/GraphicLevelManager.h"

namespace vyr {

// The crowd moves four times a second: each of its pictures is a set of its own.
static const char* CrowdAt(float seconds) { return int(seconds * 4) % 2 ? "crowd_2_tint" : "crowd_1_tint"; }

// What a slow device does without.
static bool HasTrifles() { return GraphicLevelManager::Level() != GraphicLevel::Poor; }

void FilmScene::Hall(const FilmSpot& spot) const {
    std::string crowd = CrowdAt(At.Now);
    // The key names the crowd but not the grade, though the colours of the grade are painted in.
    // The sets therefore have to be cleared when the grade changes, as GachaFilm::Draw does for a
    // new source.
    Sets.Show(Film, "hall " + crowd, spot, [&](const FilmBrush& set) {
        set.Show("hall_tint", {}, Grade.Hall);
        set.Show(crowd, {.At = {0, 201}}, Grade.Crowd);
        if (Grade.Level > 1 && crowd == "crowd_2_tint" && HasTrifles())
            set.Show("crowd_2_sticks_tint", {.At = {0, 201}}, Grade.Light);
        set.Show("court", {.At = {0, -330}});
        set.Show("net", {.At = {0, -153}});
    });
}

void FilmScene::Arena(float sway) const {
    std::string crowd = CrowdAt(At.Now);
    // The sway is in the spot and not in the key, so leaning doesn't ask for another set.
    Sets.Show(Film, "arena " + crowd, {.At = {sway, 0}}, [&](const FilmBrush& set) {
        set.Show("arena_tint", {}, Grade.Hall);
        if (Grade.Level > 1) set.SoftRays({0, 90}, 1600, 0, Grade.Main.WithAlpha(0.7f));
        set.Show(crowd, {.At = {0, 240}, .Size = 1.4f}, Grade.Crowd);
        if (Grade.Level > 1 && crowd == "crowd_2_tint" && HasTrifles())
            set.Show("crowd_2_sticks_tint", {.At = {0, 240}, .Size = 1.4f}, Grade.Light);
        set.Show("arena_court", {.At = {0, -356}});
    });
}

void FilmScene::Door(const FilmBrush& film) const {
    Sets.Show(film, "door", {}, [](const FilmBrush& set) {
        set.Show("corridor");
        set.Show("poster_1", {.At = {675, 168}});
        set.Show("poster_2", {.At = {831, 177}});
        set.Show("poster_3", {.At = {1024, 177}});
        set.Show("door_frame", {.At = {0, 64}});
    });
}

void FilmScene::Burst(glm::vec2 middle, float size, float seconds) const {
    FilmTime since{seconds};
    float breath = 1 + 0.015f * std::sin(seconds * 7);
    // The stars are painted from large to small, so each leaves a rim of the one before it. They
    // start 0.03 seconds apart and take 0.15 each.
    Film.Star(middle, 810 * size * breath * since.Back(0, 0.15f), 18, Grade.Main, 0);
    Film.Star(middle, 690 * size * breath * since.Back(0.03f, 0.18f), 17, Grade.Light, 1);
    Film.Star(middle, 560 * size * since.Back(0.06f, 0.21f), 16,
              IsFeatured ? Color::Hex(0xFFE9A8) : FilmWhite, 2);
}

void FilmScene::Sparks(int count, glm::vec2 half, float seconds) const {
    for (int i = 0; i < count; i++) {
        // The whole part counts the lives of a spark, about 1.1 seconds each, and the fraction is
        // its age. The size is zero at both ends of a life, so nobody sees it jump to its next
        // place.
        float round = seconds * 0.9f + FilmChance(i, 2), part = round - std::floor(round);
        // Gives each spark a new number in each life: of 16, number 3 in round 2 has 3 + 32 = 35.
        int place = i + count * int(round);
        glm::vec2 at{(FilmChance(place, 0) * 2 - 1) * half.x, (FilmChance(place, 1) * 2 - 1) * half.y};
        float size = (24 + 42 * FilmChance(i, 3)) * std::sin(part * 3.14159f);
        Film.Spark(at, size, i % 3 == 1 ? Grade.Light : FilmWhite);
    }
}

void FilmScene::Confetti(int count, float seconds) const {
    if (!HasTrifles()) return;
    constexpr float Height = 1300;
    const Color colors[] = {Grade.Main, Grade.Light, FilmGold, FilmWhite};
    for (int i = 0; i < count; i++) {
        float fallen = seconds * (260 + 90 * FilmChance(i, 2)) + Height * FilmChance(i, 1);
        // A flake that has left at the bottom comes in again at the top: after falling 1500 the
        // remainder is 200, so y is 650 - 200 = 450.
        float y = Height / 2 - std::fmod(fallen, Height);
        float x = (FilmChance(i) - 0.5f) * 2300 + 40 * std::sin(seconds * 2 + float(i));
        float turn = seconds * (2 + 3 * FilmChance(i, 3)) + float(i);
        // The width of the flake swings through zero and changes its sign, which looks as if it
        // turned over while falling.
        glm::vec2 along{std::cos(turn) * 18, std::sin(turn) * 18},
            across = glm::vec2(-along.y, along.x) * (0.55f * std::cos(turn * 1.7f));
        glm::vec2 at{x, y},
            corners[] = {at - along - across, at + along - across, at + along + across, at - along + across};
        Film.Shape(corners, colors[i % 4]);
    }
}

}  // namespace vyr
