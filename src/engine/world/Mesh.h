// Triangles with their corners' colours and texture places.
#pragma once
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <span>
#include <vector>

#include "engine/draw/Color.h"

namespace engine {

struct Mesh {
    std::vector<glm::vec3> Places;
    std::vector<uint32_t> Triangles;  // places by threes
    // Each empty or as long as Places.
    std::vector<glm::vec2> Uvs;  // (0, 0) lower left
    std::vector<Color> Colors;
    std::vector<glm::vec3> Normals;  // with them the lower sides are darker

    void Clear() { *this = {}; }

    struct Entry {
        const Mesh* Part;
        glm::mat4 Place;
    };
    // One mesh out of several, each moved by its matrix, in their order.
    static Mesh Combine(std::span<const Entry> entries);

    static Mesh Quad(float width, float height);  // facing back, towards a viewer at -z
    static Mesh Box(glm::vec3 size);
    static Mesh Ball(float radius, int slices = 12);
};

}  // namespace engine
