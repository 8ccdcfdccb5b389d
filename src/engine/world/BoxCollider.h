// Boxes that rays hit, such as the ray through a finger.
#pragma once
#include <glm/vec3.hpp>
#include <vector>

#include "engine/Component.h"
#include "engine/world/Camera.h"

namespace engine {

class BoxCollider : public Component {
  public:
    BoxCollider();
    ~BoxCollider() override;

    glm::vec3 Center = Authored("center", glm::vec3(0.0f));  // in the axes of its object
    glm::vec3 Size = Authored("size", glm::vec3(1.0f));

    struct Box {
        glm::vec3 Min, Max;
    };
    Box Bounds() const;  // in the world, along its axes

    // How far along the ray the box begins; below 0 when it is missed. A flat box is hit on its plane.
    float Hit(const Ray& ray) const;
    void OnCopy(const Component& original) override;

  private:
    friend struct RayHit;
    static std::vector<BoxCollider*> _all;
};

struct RayHit {
    Object* Target = nullptr;  // with the box
    float Distance = 0;
    glm::vec3 Place{0.0f};
    explicit operator bool() const { return Target; }

    // The nearest box on these layers, touch boxes too; none when nothing is hit within `length`.
    static RayHit Cast(const Ray& ray, float length, uint32_t layers = ~0u);
};

}  // namespace engine
