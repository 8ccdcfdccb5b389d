/*
 * Helps flat shapes to face the viewer: how far and in which direction the eye is, which way is
 * across a band, and letters that stand at a place in the world. The functions share one rule:
 * when the w of the view's Eye is 0, the eye is endlessly far and x, y and z are the direction to
 * it. Otherwise they are its position.
 */
#include "engine/world/Facing.h"

#include <glm/geometric.hpp>

#include "engine/draw/Painter.h"
#include "engine/draw/TextLayout.h"
#include "engine/draw/View.h"

namespace engine {

float DistanceTo(const View& view, glm::vec3 place) {
    glm::vec3 eye(view.Eye);
    // For an eye endlessly far this is no true distance and may be negative. It still grows away
    // from the eye, so places can be compared by it.
    return view.Eye.w == 0 ? -glm::dot(place, eye) : glm::distance(place, eye);
}

glm::vec3 ToEye(const View& view, glm::vec3 place) {
    // With w at 0 the place drops out and the direction is the same everywhere. With w at 1 it is
    // eye minus place.
    glm::vec3 way = glm::vec3(view.Eye) - place * view.Eye.w;
    float length = glm::length(way);
    return length > 1e-6f ? way / length : glm::vec3(0, 0, -1);
}

float PartToEye(const View& view, glm::vec3 place, float metres) {
    constexpr float most = 0.9f;
    // One metre is 0.25 of the way at a distance of 4. The limit keeps things that are nearer than
    // that from reaching the eye or passing it.
    return view.Eye.w == 0 ? 0 : std::min(metres / DistanceTo(view, place), most);
}

glm::vec3 SideOf(const View& view, glm::vec3 place, glm::vec3 along) {
    glm::vec3 towards = ToEye(view, place), side = glm::cross(along, towards);
    float length = glm::length(side);
    // The cross product vanishes when the band points at the eye, and dividing by its length would
    // then give no direction.
    if (length > 1e-6f) return side / length;
    // The band runs straight at the viewer. From above, what lies ahead is up in the picture.
    side = glm::cross(std::abs(towards.y) < 0.9f ? glm::vec3(0, 1, 0) : glm::vec3(0, 0, 1), towards);
    return glm::normalize(side);
}

void DrawLetters(Painter& painter, const View& view, const Order& order, std::string_view text,
                 glm::vec3 place, float height, Color color, bool hasRim, float narrow) {
    glm::vec3 pixel = view.ToPixel(place);
    // Looking straight down, a step along y would not show in the picture, so the height is
    // measured along z.
    bool isFromAbove = view.Eye.w == 0 && std::abs(view.Eye.y) > 0.999f;
    glm::vec3 up = isFromAbove ? glm::vec3(0, 0, height) : glm::vec3(0, height, 0);
    // The size in pixels comes from projecting the place and a point `height` above it.
    float size = std::abs(view.ToPixel(place + up).y - pixel.y);
    if (pixel.z < 0 || text.empty() || size < 5) return;
    TextStyle style{.FontSize = int(size + 0.5f),
                    .IsBold = true,
                    .UseMarkup = false,
                    .Overflow = TextOverflow::ResizeFreely};
    TextPaint paint{.Tint = color, .Effect = hasRim ? TextPaint::Outline : TextPaint::None, .Alignment = 0};
    // Whole pixels keep the letters sharp.
    painter.Text(order, {{std::round(pixel.x), std::round(pixel.y)}, {narrow, 0}}, {0, size / 2}, LayOutText(text, style),
                 paint);
}

}  // namespace engine
