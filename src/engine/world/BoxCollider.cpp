/*
 * Finds what a ray meets first among the boxes that exist. A collider enters a shared list when it
 * is made and leaves it when it is destroyed, so a cast walks that list instead of searching the
 * objects. Running boxes on the wanted layers each tell their distance, then the touch boxes
 * compete for the same nearest hit.
 */
#include "engine/world/BoxCollider.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/input/TouchBox.h"

COMPONENT(engine::BoxCollider)

namespace engine {

std::vector<BoxCollider*> BoxCollider::_all;

BoxCollider::BoxCollider() { _all.push_back(this); }
BoxCollider::~BoxCollider() { std::erase(_all, this); }

void BoxCollider::OnCopy(const Component& original) {
    const BoxCollider& other = static_cast<const BoxCollider&>(original);
    Center = other.Center, Size = other.Size;
}

BoxCollider::Box BoxCollider::Bounds() const {
    const glm::mat4& world = GetObject()->WorldMatrix();
    glm::vec3 middle = world * glm::vec4(Center, 1), half(0.0f);
    // Adds up how far the object's three axes reach along the world's: a cube of size 2 turned by
    // 45 degrees about one axis reaches 0.71 + 0.71 = 1.41 to the sides.
    for (int i = 0; i < 3; ++i) half += glm::abs(glm::vec3(world[i])) * std::abs(Size[i]) * 0.5f;
    return {middle - half, middle + half};
}

float BoxCollider::Hit(const Ray& ray) const {
    // The object's axes, each with its length, cut the box out of the world in three pairs of planes.
    const glm::mat4& world = GetObject()->WorldMatrix();
    glm::vec3 apart = glm::vec3(world * glm::vec4(Center, 1)) - ray.Origin;
    // Since this begins at 0, a ray that starts inside the box hits it at 0, and a box behind the
    // origin is missed.
    float from = 0, to = std::numeric_limits<float>::max();
    for (int i = 0; i < 3; ++i) {
        // The normal of a pair of faces is taken from the two other axes, not from the axis
        // itself, because the scale of a parent can skew the box.
        glm::vec3 axis =
            glm::normalize(glm::cross(glm::vec3(world[(i + 1) % 3]), glm::vec3(world[(i + 2) % 3])));
        float half = std::abs(glm::dot(axis, glm::vec3(world[i])) * Size[i]) * 0.5f;
        float middle = glm::dot(axis, apart), speed = glm::dot(axis, ray.Direction);
        // A ray along the planes never crosses them: it misses if it starts outside them,
        // otherwise they set no limit.
        if (std::abs(speed) < 1e-7f) {
            if (std::abs(middle) > half) return -1;
            continue;
        }
        float a = (middle - half) / speed, b = (middle + half) / speed;
        from = std::max(from, std::min(a, b)), to = std::min(to, std::max(a, b));
        if (!(from <= to + 1e-4f)) return -1;
    }
    return from;
}

RayHit RayHit::Cast(const Ray& ray, float length, uint32_t layers) {
    RayHit nearest{.Distance = length};
    auto isSeen = [&](const Component& box) { return layers >> box.GetObject()->Layer() & 1; };
    auto take = [&](const Component& box, float distance) {
        if (distance < 0 || distance > length || (nearest && distance >= nearest.Distance)) return;
        nearest = {box.GetObject(), distance, ray.Origin + ray.Direction * distance};
    };
    for (const BoxCollider* box : BoxCollider::_all) {
        if (box->IsRunning() && isSeen(*box)) take(*box, box->Hit(ray));
    }
    for (const TouchBox* box : TouchBox::Running()) {
        if (!isSeen(*box) || !box->IsHit(ray)) continue;
        glm::vec3 place = box->GetObject()->ToWorld(glm::vec3(*TouchBox::Cross(ray, *box->GetObject()), 0));
        take(*box, glm::dot(place - ray.Origin, ray.Direction));
    }
    return nearest;
}

}  // namespace engine
