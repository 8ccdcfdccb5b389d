/*
 * Builds a flat, soft-edged band of triangles from the object's place and the view each time it is
 * drawn. Draw first settles the middle and size of the band, then lays four circles of corners
 * around it and joins neighbouring circles for the painter.
 */
#include "match/court/BallRim.h"

#include <array>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>

#include "engine/draw/Painter.h"
#include "engine/world/Facing.h"

COMPONENT(vyr::BallRim)

namespace vyr {

// It lies before the ball, whose edge is rough, and as much smaller as it is nearer.
void BallRim::Draw(Painter& painter, const View& view) {
    constexpr int corners = 36;
    constexpr float inner = 0.93f, outer = 1.15f, soft = 0.035f;  // parts of the ball's radius
    constexpr std::pair<float, float> circles[] = {
        {inner, 0}, {inner + soft, 1}, {outer - soft, 1}, {outer, 0}};  // with how solid they are
    constexpr uint32_t count = std::size(circles);
    if (Alpha <= 0) return;
    glm::vec3 middle = GetObject()->Position(), ahead = ToEye(view, middle);
    float radius = Radius * GetObject()->WorldScale().x, distance = DistanceTo(view, middle);
    if (distance < 2 * radius) return;
    // Moved nearer by the ball's radius, the band would look larger, so it shrinks by the same
    // share: a radius of 0.23 seen from 2.3 away gives a factor of 0.9.
    if (view.Eye.w != 0) radius *= 1 - radius / distance;
    middle += ahead * Radius * GetObject()->WorldScale().x;
    if (Nearer > 0) {
        float part = PartToEye(view, middle, Nearer);
        middle = glm::mix(middle, glm::vec3(view.Eye), part);
        radius *= 1 - part;
    }
    glm::vec3 right = SideOf(view, middle, {0, 1, 0}) * radius, up = glm::cross(ahead, right);

    std::array<Vertex, (corners + 1) * count> places;
    std::array<uint32_t, corners * (count - 1) * 6> triangles;
    size_t next = 0;
    for (uint32_t i = 0; i <= corners; i++) {
        float angle = glm::two_pi<float>() * static_cast<float>(i) / corners;
        glm::vec3 out = right * std::cos(angle) + up * std::sin(angle);
        for (uint32_t circle = 0; circle < count; circle++) {
            auto [size, alpha] = circles[circle];
            uint32_t at = i * count + circle;
            places[at] = {middle + out * size, {}, Color::Hex(0x161A2E, alpha * Alpha)};
            // Spoke 36 repeats the place of spoke 0 and closes the ring. The first spoke and the
            // inmost circle have no earlier neighbour, which leaves 36 * 3 squares of six indices,
            // just what the array holds.
            if (i == 0 || circle == 0) continue;
            for (uint32_t corner : {at - count - 1, at - count, at, at - count - 1, at, at - 1})
                triangles[next++] = corner;
        }
    }
    painter.Triangles(OrderAt(middle, view), {.HidesOthers = false}, places, triangles);
}

}  // namespace vyr
