/*
 * Builds simple shapes as lists of corners and triangles, and joins several meshes into one.
 * Combine moves each part's corners and shifts its triangle numbers past the corners already
 * there, while Append keeps the optional lists either empty or as long as Places.
 */
#include "engine/world/Mesh.h"

#include <glm/geometric.hpp>
#include <glm/matrix.hpp>

namespace engine {
namespace {

// Fills gaps on both sides of a part's values. If 4 corners without colours come first and 24 with
// colours follow, before is 4: the list grows to 4 default colours, then takes the 24. A later
// part without colours is filled up by the last resize.
template <class T>
void Append(std::vector<T>& to, size_t before, size_t added, const std::vector<T>& part, const T& otherwise) {
    if (to.empty() && part.empty()) return;
    to.resize(before, otherwise);
    to.insert(to.end(), part.begin(), part.end());
    to.resize(before + added, otherwise);
}

}  // namespace

Mesh Mesh::Combine(std::span<const Entry> entries) {
    Mesh mesh;
    for (const Entry& entry : entries) {
        const Mesh& part = *entry.Part;
        size_t before = mesh.Places.size(), added = part.Places.size();
        for (const glm::vec3& place : part.Places)
            mesh.Places.emplace_back(entry.Place * glm::vec4(place, 1));
        for (uint32_t corner : part.Triangles) mesh.Triangles.push_back(uint32_t(before) + corner);
        // Normals need the inverse transpose to stay upright on a surface stretched unevenly.
        // Twice as wide in x, a slope's normal (1, 1, 0) turns to (0.5, 1, 0) before it is
        // normalized.
        glm::mat3 turn = glm::transpose(glm::inverse(glm::mat3(entry.Place)));
        std::vector<glm::vec3> normals;
        for (const glm::vec3& normal : part.Normals) normals.push_back(glm::normalize(turn * normal));
        Append(mesh.Uvs, before, added, part.Uvs, glm::vec2(0.0f));
        Append(mesh.Colors, before, added, part.Colors, Color{});
        Append(mesh.Normals, before, added, normals, glm::vec3(0, 1, 0));
    }
    return mesh;
}

Mesh Mesh::Quad(float width, float height) {
    float x = width / 2, y = height / 2;
    return {{{-x, -y, 0}, {x, -y, 0}, {x, y, 0}, {-x, y, 0}},
            {0, 3, 2, 0, 2, 1},
            {{0, 0}, {1, 0}, {1, 1}, {0, 1}},
            {},
            {}};
}

Mesh Mesh::Box(glm::vec3 size) {
    Mesh mesh;
    for (int side = 0; side < 6; ++side) {
        int axis = side / 2;
        float sign = side % 2 ? 1.0f : -1.0f;
        // Sides share no corners, since each needs its own normal and texture places: 24 corners
        // in all. Side 3, for example, has axis 1 and sign 1, so it is the top, and its corners
        // vary in z and x.
        for (int corner = 0; corner < 4; ++corner) {
            glm::vec3 place;
            place[axis] = sign;
            place[(axis + 1) % 3] = corner == 0 || corner == 3 ? -1.0f : 1.0f;
            place[(axis + 2) % 3] = corner < 2 ? -1.0f : 1.0f;
            glm::vec3 normal(0.0f);
            normal[axis] = sign;
            mesh.Places.push_back(place * size * 0.5f);
            mesh.Normals.push_back(normal);
            mesh.Uvs.emplace_back(corner == 0 || corner == 3 ? 0 : 1, corner < 2 ? 0 : 1);
        }
        uint32_t first = uint32_t(side * 4);
        for (uint32_t corner : {0, 1, 2, 0, 2, 3}) mesh.Triangles.push_back(first + corner);
    }
    return mesh;
}

Mesh Mesh::Ball(float radius, int slices) {
    Mesh mesh;
    int rings = std::max(slices / 2, 2);
    for (int ring = 0; ring <= rings; ++ring) {
        float down = float(ring) / rings * 3.1415927f;
        for (int slice = 0; slice <= slices; ++slice) {
            float around = float(slice) / slices * 6.2831853f;
            glm::vec3 normal(std::sin(down) * std::cos(around), std::cos(down),
                             std::sin(down) * std::sin(around));
            mesh.Places.push_back(normal * radius);
            mesh.Normals.push_back(normal);
            mesh.Uvs.emplace_back(float(slice) / slices, 1 - float(ring) / rings);
            // The last slice repeats the first one's places with a u of 1, so that the texture
            // closes without running backwards. It and the last ring only end the squares before
            // them and begin none.
            if (ring == rings || slice == slices) continue;
            uint32_t at = uint32_t(ring * (slices + 1) + slice), below = at + slices + 1;
            for (uint32_t corner : {at, at + 1, below, at + 1, below + 1, below})
                mesh.Triangles.push_back(corner);
        }
    }
    return mesh;
}

}  // namespace engine
