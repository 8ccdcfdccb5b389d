// Draws one picture from what several cameras see.
//
//   painter.Begin(view);                                   // for each camera, the lowest depth first
//   painter.Triangles(order, paint, vertices, indices);    // in any sequence: the painter sorts
//   painter.End();
//
// Parts are drawn by queue, then panel, then depth, then from far to near, then as they came.
#pragma once
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/draw/Color.h"
#include "engine/draw/View.h"

namespace engine {

class Texture;

struct Order {
    static constexpr int AfterPanels = 1 << 20;  // what belongs to no panel lies over the widgets of its queue

    int Queue = 2000;         // solid things 2000, see-through ones 3000 and above, where the widgets are too
    int Panel = AfterPanels;
    int Depth = 0;
    float Distance = 0;       // from the camera
};

// A corner of a triangle in the world. Texture places go from (0, 0) at the lower left to (1, 1).
struct Vertex {
    glm::vec3 Place;
    glm::vec2 Uv{0.0f};
    Color Tint;
};

// How triangles are filled.
struct Paint {
    const Texture* Picture = nullptr;  // must live until End
    Color Tint;
    glm::vec2 UvScale{1.0f}, UvOffset{0.0f};
    bool Glows = false;        // adds its colours to those below
    bool TestsDepth = true;    // is hidden by solid things before it
    bool HidesOthers = true;   // is solid itself
};

class Painter {
  public:
    explicit Painter(std::shared_ptr<Texture> target);
    ~Painter();
    Painter(const Painter&) = delete;

    const std::shared_ptr<Texture>& Target() const { return _target; }

    void Begin(const View& view);
    void End();

    // In the world. Indices by threes; without them the vertices by threes.
    void Triangles(const Order& order, const Paint& paint, std::span<const Vertex> vertices,
                   std::span<const uint32_t> indices = {});
    void Quad(const Order& order, const Paint& paint, const Vertex (&corners)[4]);  // around its edge
    void Line(const Order& order, const Paint& paint, glm::vec3 from, glm::vec3 to, float pixels);

  private:
    std::shared_ptr<Texture> _target;
};

}  // namespace engine
