/*
 * Collects the layers that exist for a place and draws them one over the other. Nothing is counted
 * on between two draws: shift, sway and flicker come straight from the clock and the layer's row
 * in the table of kinds. The order of that table is the order of drawing.
 */
#include "story/player/DialogueScenery.h"

#include <cmath>
#include <glm/vec2.hpp>

#include "engine/Clock.h"
#include "engine/draw/Texture.h"
#include "engine/widgets/Brush.h"
#include "ui/ResourceManager.h"

namespace vyr {

struct DialogueScenery::Kind {
    const char* Name;
    glm::vec2 Speed{0};  // units a second; such layers repeat themselves
    float Sway = 0;      // units to each side
    float Flicker = 0;   // how much of it comes and goes
    float Seconds = 1;   // of one sway or flicker
    float Strength = 1;
};

// Farthest first. The sky must stay the first row, because IsWhole knows it by its place, and
// layers keep pointers to these rows.
const DialogueScenery::Kind DialogueScenery::kinds[] = {
    {"_sky"},
    {"_clouds", {4, 0}},
    {"_coast", {-60, 0}},
    {"_roadside", {-700, 0}},
    {"_front"},
    {"_lamp", {}, 0, 0.5f, 3, 0.1f},
    {"_lamps", {}, 0, 0.5f, 3, 0.1f},
    {"_curtains", {}, 10, 0, 3},
    {"_light_sticks", {}, 8, 0, 0.8f},
    {"_rings", {}, 0, 1, 0.6f},
    {"_rain_far", {0, -700}},
    {"_rain_near", {0, -1100}},
    {"_dust", {0, -20}, 12, 0, 6},
    {"_petals", {0, -45}, 12, 0, 4},
    {"_confetti", {0, -60}, 12, 0, 3},
};

DialogueScenery::DialogueScenery(const std::string& place) {
    for (const Kind& kind : kinds) {
        std::shared_ptr<const Texture> picture = ResourceManager::GetDialogueTexture(place + kind.Name);
        if (picture && !picture->IsPlaceholder()) _layers.push_back({&kind, picture});
    }
}

// The table's name stands for its first row, so this asks whether a picture of the sky was found.
bool DialogueScenery::IsWhole() const { return !_layers.empty() && _layers[0].What == kinds; }

// From 0 to the end, and again.
static float Wrapped(double value, float end) {
    // Rounding down also brings negative values into the range: -60 with the end 1920 becomes
    // 1860. The end must not be 0.
    return static_cast<float>(value - std::floor(value / end) * static_cast<double>(end));
}

void DialogueScenery::Draw(const Brush& brush, Rect area, Color tint) const {
    Painter::Cut cut(brush.To, brush.On, area);
    double time = Clock::Time();
    for (const auto& [kind, picture] : _layers) {
        // The time is cut to one round while it is still a double, so the wave stays smooth
        // however long the game runs.
        float wave = std::sin(static_cast<float>(std::fmod(time / kind->Seconds, 1)) * 6.2831853f);
        Rect place = area;
        place.x += Wrapped(time * kind->Speed.x, area.width) + kind->Sway * wave;
        place.y += Wrapped(time * kind->Speed.y, area.height);
        // A lamp with flicker 0.5 and strength 0.1 goes between 0.1 and 0.05 of the tint's alpha.
        Color color = tint.WithAlpha(tint.a * kind->Strength * (1 - kind->Flicker * (0.5f + 0.5f * wave)));
        auto draw = [&](float x, float y) {
            brush.To.Image(brush.DrawOrder, brush.On, {x, y, area.width, area.height}, *picture, {0, 0, 1, 1},
                           color);
        };
        // What leaves on one side comes in on the other.
        bool isAcross = kind->Speed.x != 0, isUpright = kind->Speed.y != 0;
        // Shifted by 1860 in an area 1920 wide, the first copy leaves the left side empty, and the
        // second, at -60, fills it. No row moves along both axes; that would need a fourth copy
        // for the corner.
        draw(place.x, place.y);
        if (isAcross) draw(place.x - area.width, place.y);
        if (isUpright) draw(place.x, place.y - area.height);
        brush.To.Keep(picture);
    }
}

}  // namespace vyr
