/*
 * Builds the room's simple meshes from flat quads: a sky in stripes and a box for a piece of
 * furniture. Light is baked into the colours of the corners.
 */
#include "lobby/home/room/MyHomeShapes.h"

namespace vyr {

namespace {

using glm::vec3;

Color Shade(Color color, float light) { return {color.r * light, color.g * light, color.b * light, color.a}; }

// Takes four corners in order around the edge, as the two triangles share the line from the first
// to the third. The second quad of a mesh starts at 4 and gives 4 5 6 and 4 6 7.
void AddQuad(Mesh& mesh, std::initializer_list<vec3> corners, Color color) {
    uint32_t first = static_cast<uint32_t>(mesh.Places.size());
    for (vec3 corner : corners) {
        mesh.Places.push_back(corner);
        mesh.Colors.push_back(color);
    }
    for (uint32_t corner : {0, 1, 2, 0, 2, 3}) mesh.Triangles.push_back(first + corner);
}

// The top keeps the full colour and the sides are darker, so that the edges can be told apart.
// There is no underside.
void AddBox(Mesh& mesh, vec3 a, vec3 b, Color color) {
    Color side = Shade(color, 0.78f), front = Shade(color, 0.88f);
    AddQuad(mesh, {{a.x, b.y, a.z}, {a.x, b.y, b.z}, {b.x, b.y, b.z}, {b.x, b.y, a.z}}, color);
    for (float x : {a.x, b.x})
        AddQuad(mesh, {{x, a.y, a.z}, {x, b.y, a.z}, {x, b.y, b.z}, {x, a.y, b.z}}, side);
    for (float z : {a.z, b.z})
        AddQuad(mesh, {{a.x, a.y, z}, {a.x, b.y, z}, {b.x, b.y, z}, {b.x, a.y, z}}, front);
}

}  // namespace

std::shared_ptr<Mesh> MyHomeShapes::MakeSky() {
    constexpr uint32_t Bands[] = {0x4F86D6, 0x467BCB, 0x3D70BE, 0x3564B0, 0x2D58A0, 0x264D90};
    constexpr float Half = 4;  // of its width
    auto mesh = std::make_shared<Mesh>();
    for (int i = 0; i < 6; i++) {
        // The first band runs from 1 down to 2/3, the last from -2/3 to -1.
        float top = 1 - float(i) / 3, bottom = top - 1.0f / 3;
        AddQuad(*mesh, {{-Half, bottom, 0}, {-Half, top, 0}, {Half, top, 0}, {Half, bottom, 0}},
                Color::Hex(Bands[i]));
    }
    return mesh;
}

// ---- furniture ----

std::shared_ptr<Mesh> MyHomeShapes::MakeFurniture(std::string_view name, int32_t width, int32_t length) {
    auto mesh = std::make_shared<Mesh>();
    if (name.empty()) return mesh;
    AddBox(*mesh, {0.1f, 0, 0.1f}, {float(width) - 0.1f, 0.8f, float(length) - 0.1f},
           Color::FromName(std::string(name)));
    return mesh;
}

}  // namespace vyr
