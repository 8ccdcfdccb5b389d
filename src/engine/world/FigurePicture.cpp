/*
 * Makes still pictures of figures without a running scene. A pose comes from a clip that is loaded
 * once and kept, is solved into joints and turned; DrawStill then paints such figures through a
 * parallel view onto a texture. Halved averages a picture drawn at double size, which smooths its
 * edges.
 */
#include "engine/world/FigurePicture.h"

#include <glm/gtc/matrix_transform.hpp>
#include <map>

#include "engine/draw/Painter.h"
#include "engine/draw/Texture.h"
#include "engine/draw/View.h"
#include "engine/media/Media.h"
#include "engine/world/Material.h"

namespace engine {

// Clips by name, kept once loaded. The transparent std::less<> lets a string_view be looked up
// without making a string first.
struct KnownClips : Service {
    std::map<std::string, std::shared_ptr<const Clip>, std::less<>> All;
};

Joints PoseAt(std::string_view clip, float seconds, float turn) {
    auto& known = Engine::Get<KnownClips>().All;
    auto found = known.find(clip);
    if (found == known.end())
        found = known.emplace(clip, Clip::Load(Engine::Get<Media>().GetLengths(), clip)).first;
    return Turned(Solve(found->second->At(seconds)), turn);
}

Joints Turned(Joints joints, float turn) {
    // Turns about the upright axis through the origin, not through the hips. The added 180 degrees
    // make a turn of 0 face the viewer.
    glm::quat around = glm::angleAxis(glm::radians(180 + turn), glm::vec3(0, 1, 0));
    for (Joint& joint : joints) joint = {around * joint.Place, around * joint.Turn};
    return joints;
}

void DrawStill(const std::shared_ptr<Texture>& picture, std::span<const StillFigure> figures,
               glm::vec2 middle, float height) {
    View view;
    view.Area = {0, 0, float(picture->Width()), float(picture->Height())};
    // The last 0 means no perspective; FigurePaper then takes its distance as 0.
    view.Eye = {0, 0, -1, 0};
    // The width follows from the picture's shape: 200 by 400 pixels with height 2 shows 1 metre
    // across.
    float half = height / 2, side = half * view.Area.width / view.Area.height;
    view.ToClip =
        glm::orthoLH_ZO(middle.x - side, middle.x + side, middle.y - half, middle.y + half, -10.0f, 10.0f);
    Painter painter(picture);
    painter.Begin(view);
    // As among widgets: who comes later stands before the others.
    Material material;
    // DrawFigure asks only whether this property is there, not for its value, and then switches
    // depth off.
    material.SetFloat("_Depth", 0);
    for (const StillFigure& figure : figures)
        DrawFigure(painter, view, {.Queue = 3000}, {figure.Bones, figure.Size}, figure.Look, material);
    painter.End();
}

std::shared_ptr<Texture> Halved(const Texture& fine) {
    auto picture = std::make_shared<Texture>(fine.Width() / 2, fine.Height() / 2);
    // An odd last row or column of the fine picture is left out.
    for (int y = 0; y < picture->Height(); ++y) {
        const Texture::Pixel *upper = fine.Row(2 * y), *lower = fine.Row(2 * y + 1);
        Texture::Pixel* row = picture->Row(y);
        for (int x = 0; x < picture->Width(); ++x, upper += 2, lower += 2) {
            // Two of the four colours at a time, each with room for the sum
            uint32_t even = 0x20002, odd = 0x20002;
            // Each sum starts at 2 so that the division by 4 rounds: 10, 10, 11, 11 gives 44 / 4 =
            // 11. The largest sum, 1022, stays within its 16 bits, and the masks afterwards remove
            // remainders that slid into the neighbour.
            for (Texture::Pixel pixel : {upper[0], upper[1], lower[0], lower[1]})
                even += pixel & 0xFF00FF, odd += pixel >> 8 & 0xFF00FF;
            row[x] = (even >> 2 & 0xFF00FF) | (odd >> 2 & 0xFF00FF) << 8;
        }
    }
    return picture;
}

}  // namespace engine
