#include "lobby/home/room/MyHomeShapes.h"

#include "match/court/BattleGround.h"

namespace vyr {

namespace {

using glm::vec3;

constexpr float WallHeight = 2.6f, FloorDepth = 0.5f, LineWidth = 0.07f;
constexpr Color Floor[] = {Color::Hex(0x8DBBEE), Color::Hex(0x82B2E8)};
constexpr Color Edge = Color::Hex(0x4E7FC0), LeftWall = Color::Hex(0xC3D7F3),
                RightWall = Color::Hex(0xDDE9FB), Ground = Color::Hex(0xD9975F),
                FrontRow = Color::Hex(0xC27A45), White{1, 1, 1};

Color Shade(Color color, float light) { return {color.r * light, color.g * light, color.b * light, color.a}; }

void AddQuad(Mesh& mesh, std::initializer_list<vec3> corners, Color color) {
    uint32_t first = static_cast<uint32_t>(mesh.Places.size());
    for (vec3 corner : corners) {
        mesh.Places.push_back(corner);
        mesh.Colors.push_back(color);
    }
    for (uint32_t corner : {0, 1, 2, 0, 2, 3}) mesh.Triangles.push_back(first + corner);
}

// Flat on the floor; what is higher covers what is lower.
void AddArea(Mesh& mesh, const QzRect& area, float height, Color color) {
    AddQuad(mesh,
            {{area.xMin(), height, area.yMin()},
             {area.xMin(), height, area.yMax()},
             {area.xMax(), height, area.yMax()},
             {area.xMax(), height, area.yMin()}},
            color);
}

void AddBox(Mesh& mesh, vec3 a, vec3 b, Color color) {
    Color side = Shade(color, 0.78f), front = Shade(color, 0.88f);
    AddQuad(mesh, {{a.x, b.y, a.z}, {a.x, b.y, b.z}, {b.x, b.y, b.z}, {b.x, b.y, a.z}}, color);
    for (float x : {a.x, b.x})
        AddQuad(mesh, {{x, a.y, a.z}, {x, b.y, a.z}, {x, b.y, b.z}, {x, a.y, b.z}}, side);
    for (float z : {a.z, b.z})
        AddQuad(mesh, {{a.x, a.y, z}, {a.x, b.y, z}, {b.x, b.y, z}, {b.x, a.y, z}}, front);
}

// ---- the room ----

void AddCourt(Mesh& mesh) {
    const BattleGroundData& data = BattleGround::LobbyData;
    const QzRect& court = data.GroundRect;
    float rowEnd = data.PositionRects[1][3].xMax();  // where the front row ends
    AddArea(mesh, court, 0.01f, Ground);
    AddArea(mesh, {-rowEnd, court.y, 2 * rowEnd, court.height}, 0.015f, FrontRow);
    for (float x : {court.xMin(), -rowEnd, 0.0f, rowEnd, court.xMax()})
        AddArea(mesh, {x - LineWidth / 2, court.y, LineWidth, court.height}, 0.02f, White);
    for (float y : {court.yMin(), court.yMax()})
        AddArea(mesh, {court.x - LineWidth / 2, y - LineWidth / 2, court.width + LineWidth, LineWidth}, 0.02f,
                White);
}

// Something flat in a white frame. `at` is its lower left corner, `along` the way to the right.
void AddPicture(Mesh& mesh, vec3 at, vec3 along, vec3 inwards, Color color) {
    constexpr float Height = 1.2f, Frame = 0.07f;
    vec3 up(0, 1, 0);
    auto add = [&](float margin, float distance, Color tint) {
        vec3 low = at + inwards * distance - (along * margin / glm::length(along)) - up * margin;
        vec3 way = along * (1 + 2 * margin / glm::length(along)), rise = up * (Height + 2 * margin);
        AddQuad(mesh, {low, low + rise, low + rise + way, low + way}, tint);
    };
    add(Frame, 0.02f, White);
    add(0, 0.04f, color);
}

}  // namespace

std::shared_ptr<Mesh> MyHomeShapes::MakeRoom(int32_t width, int32_t length) {
    auto mesh = std::make_shared<Mesh>();
    float left = float(-width), right = float(width + 1), front = float(-length), back = float(length + 1);
    for (int32_t y = -length; y <= length; y++)
        AddArea(*mesh, {left, float(y), right - left, 1}, 0, Floor[y & 1]);
    AddQuad(*mesh,
            {{left, -FloorDepth, front}, {left, 0, front}, {right, 0, front}, {right, -FloorDepth, front}},
            Edge);
    AddQuad(*mesh,
            {{right, -FloorDepth, front}, {right, 0, front}, {right, 0, back}, {right, -FloorDepth, back}},
            Shade(Edge, 0.85f));
    AddQuad(*mesh, {{left, 0, front}, {left, WallHeight, front}, {left, WallHeight, back}, {left, 0, back}},
            LeftWall);
    AddQuad(*mesh, {{left, 0, back}, {left, WallHeight, back}, {right, WallHeight, back}, {right, 0, back}},
            RightWall);
    constexpr Color Pictures[] = {Color::Hex(0x6FC39A), Color::Hex(0xF6C657), Color::Hex(0x8FD0FF)};
    for (int i = 0; i < 2; i++)
        AddPicture(*mesh, {left, 0.9f, front + 1.5f + 5.5f * float(i)}, {0, 0, 3}, {1, 0, 0}, Pictures[i]);
    for (int i = 0; i < 3; i++)
        AddPicture(*mesh, {left + 2.5f + 5 * float(i), 0.9f, back}, {3, 0, 0}, {0, 0, -1}, Pictures[2]);
    AddCourt(*mesh);
    return mesh;
}

std::shared_ptr<Mesh> MyHomeShapes::MakeSky() {
    constexpr uint32_t Bands[] = {0x4F86D6, 0x467BCB, 0x3D70BE, 0x3564B0, 0x2D58A0, 0x264D90};
    constexpr float Half = 4;  // of its width
    auto mesh = std::make_shared<Mesh>();
    for (int i = 0; i < 6; i++) {
        float top = 1 - float(i) / 3, bottom = top - 1.0f / 3;
        AddQuad(*mesh, {{-Half, bottom, 0}, {-Half, top, 0}, {Half, top, 0}, {Half, bottom, 0}},
                Color::Hex(Bands[i]));
    }
    return mesh;
}

// ---- furniture ----

std::shared_ptr<Mesh> MyHomeShapes::MakeFurniture(std::string_view name, int32_t width, int32_t length) {
    auto mesh = std::make_shared<Mesh>();
    float w = float(width), l = float(length);
    constexpr Color Wood = Color::Hex(0xC98A55), Steel = Color::Hex(0x5F84C8), Dark = Color::Hex(0x1F3159);
    if (name == "bench") {
        AddBox(*mesh, {0.2f, 0, 0.3f}, {0.4f, 0.4f, l - 0.2f}, Dark);
        AddBox(*mesh, {w - 0.4f, 0, 0.3f}, {w - 0.2f, 0.4f, l - 0.2f}, Dark);
        AddBox(*mesh, {0.1f, 0.4f, 0.2f}, {w - 0.1f, 0.5f, l - 0.1f}, Wood);
    } else if (name == "locker") {
        AddBox(*mesh, {0.05f, 0, 0.25f}, {w - 0.05f, 1.8f, l - 0.05f}, Steel);
        AddBox(*mesh, {w - 0.25f, 0.8f, 0.2f}, {w - 0.18f, 1.05f, 0.25f}, White);
    } else if (name == "television") {
        AddBox(*mesh, {0.1f, 0, 0.3f}, {w - 0.1f, 0.5f, l - 0.1f}, Wood);
        AddBox(*mesh, {0.2f, 0.6f, 0.5f}, {w - 0.2f, 1.6f, 0.62f}, Dark);
        AddBox(*mesh, {0.28f, 0.68f, 0.46f}, {w - 0.28f, 1.52f, 0.5f}, Color::Hex(0x7FE0FF));
    } else if (name == "ball_cart") {
        AddBox(*mesh, {0.1f, 0.2f, 0.1f}, {w - 0.1f, 0.7f, l - 0.1f}, Steel);
        for (vec3 ball : {vec3(0.2f, 0.7f, 0.2f), vec3(0.5f, 0.7f, 0.25f), vec3(0.3f, 0.7f, 0.55f)})
            AddBox(*mesh, ball, ball + vec3(0.26f), Color::Hex(0xF7D774));
    } else if (name == "whiteboard") {
        AddBox(*mesh, {0.1f, 0.5f, 0.4f}, {w - 0.1f, 1.7f, 0.5f}, White);
        for (float x : {0.15f, w - 0.25f}) AddBox(*mesh, {x, 0, 0.35f}, {x + 0.1f, 0.5f, 0.55f}, Dark);
    } else if (name == "plant") {
        AddBox(*mesh, {0.3f, 0, 0.3f}, {0.7f, 0.4f, 0.7f}, Wood);
        AddBox(*mesh, {0.15f, 0.4f, 0.15f}, {0.85f, 1.1f, 0.85f}, Color::Hex(0x3DBD84));
        AddBox(*mesh, {0.3f, 1.1f, 0.3f}, {0.7f, 1.5f, 0.7f}, Color::Hex(0x57D89C));
    } else {
        AddBox(*mesh, {0.1f, 0, 0.1f}, {w - 0.1f, 0.8f, l - 0.1f}, Color::FromName(std::string(name)));
    }
    return mesh;
}

}  // namespace vyr
