/*
 * Paints one frame of four moving figures below a starry sky into a texture. DrawMovie hashes the
 * name to choose colours, clips and shirt numbers, so a name keeps its look from frame to frame
 * while the seconds move the picture. ViewOf gives the view for both Painter and DrawFigure, and
 * DrawSky goes first, as the background.
 */
#include "engine/media/MoviePicture.h"

#include "engine/draw/Painter.h"
#include "engine/draw/Texture.h"
#include "engine/media/Media.h"
#include "engine/world/FigureShape.h"
#include "engine/world/Material.h"

namespace engine {

namespace {

constexpr float Ground = 0.2f;      // part of the height below the players' feet
constexpr float PictureHeight = 3;  // of the part of the world that is seen

// From ahead, without perspective: figures look along z.
View ViewOf(const Texture& picture) {
    float width = float(picture.Width()), height = float(picture.Height());
    View view;
    view.Area = {0, 0, width, height};
    view.Eye = {0, 0, 1, 0};
    glm::mat4& clip = view.ToClip;
    // Negative, since x runs to the left when seen from the positive z side. The width follows the
    // picture's shape: 640 by 360 shows 3 * 640 / 360 = 5.33 units.
    clip[0][0] = -2 / (PictureHeight * width / height);
    clip[1][1] = 2 / PictureHeight;
    clip[2][2] = -0.05f;
    // Feet at y 0 land at 2 * 0.2 - 1 = -0.6 on a scale from -1 to 1, a fifth of the height from
    // the bottom.
    clip[3] = {0, 2 * Ground - 1, 0.5f, 1};
    return view;
}

// The night above the hall: even stripes down to a warm horizon, and stars that twinkle.
void DrawSky(Painter& painter, const Texture& picture, Color horizon, float seconds) {
    constexpr int Stripes = 5, Stars = 28;
    float width = float(picture.Width()), height = float(picture.Height());
    Plane plane{{0, height}};
    Color night = Color::Hex(0x14204A);
    for (int i = 0; i < Stripes; i++) {
        Rect stripe{0, height * float(i) / Stripes, width, height / Stripes + 1};
        painter.Box({.Queue = 1000}, plane, stripe, Lerp(horizon, night, float(i) / (Stripes - 1)));
    }
    // Each call starts from the same number, so the stars keep their places between frames and
    // only their glow changes.
    uint32_t chance = 99;
    auto next = [&chance] { return float((chance = chance * 1664525 + 1013904223) >> 16) / 65536; };
    for (int i = 0; i < Stars; i++) {
        float x = next() * width, y = height * (0.45f + 0.55f * next()), size = height / 360 * (1 + next());
        float glow = 0.65f + 0.35f * std::sin(seconds * 2 + float(i));
        painter.Ring({.Queue = 1001}, plane, {x, y}, size, size, Color::Grey(1, glow));
    }
}

}  // namespace

void DrawMovie(const std::shared_ptr<Texture>& picture, const std::string& name, float seconds) {
    static const char* const clips[] = {"c_EmoteGreat", "c_SpikeHit", "c_Block", "c_Receive"};
    size_t number = std::hash<std::string>()(name);
    Color horizon = Color::FromHue(float(number % 360) / 360, 0.45f, 0.66f);
    View view = ViewOf(*picture);
    Painter painter(picture);
    painter.Begin(view);
    DrawSky(painter, *picture, horizon, seconds);
    for (int i = 0; i < 4; i++) {
        std::shared_ptr<const Clip> clip =
            Clip::Load(Engine::Get<Media>().GetLengths(), clips[(number + size_t(i)) % std::size(clips)]);
        // The least length of 0.1 keeps fmod from dividing by 0 when a clip has no length.
        float time = std::fmod(seconds + float(i) * 0.37f, std::max(clip->Seconds(), 0.1f));
        Joints joints = Solve(clip->At(time));
        for (Joint& joint : joints) joint.Place.x += (1.5f - float(i)) * 0.95f;
        FigureLook look = FigureLook::Somebody(int(number % 97) + i * 5);
        look.Shirt = Color::Hex(0x225599);
        // From 1 to 14, and different within a picture: when number / 7 leaves 10, the four wear
        // 11, 14, 3 and 6.
        look.Number = std::to_string(1 + (number / 7 + size_t(i) * 3) % 14);
        DrawFigure(painter, view, {}, {joints}, look, Material());
    }
    painter.End();
}

}  // namespace engine
