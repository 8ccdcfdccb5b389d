#include "match/court/CourtFloor.h"

#include "engine/world/Material.h"
#include "engine/world/Mesh.h"
#include "match/court/BattleGround.h"
#include "match/court/CourtStands.h"

COMPONENT(vyr::CourtFloor)

namespace vyr {

namespace {

constexpr float lineWidth = 0.06f;
constexpr float hallWidth = 32, hallFront = 16;  // from the middle of the court
constexpr Color hall = Color::Hex(0x4069A9), wall = Color::Hex(0x21376F), ground = Color::Hex(0xD9975F),
                frontRow = Color::Hex(0xC27A43), line{1, 1, 1};

// Flat, seen from above. Of two at one place the later one is seen.
void AddArea(Mesh& mesh, const QzRect& area, Color color) {
    float height = 0.001f * static_cast<float>(mesh.Places.size() / 4);
    uint32_t first = static_cast<uint32_t>(mesh.Places.size());
    for (Vec2 corner :
         {area.min(), Vec2(area.xMin(), area.yMax()), area.max(), Vec2(area.xMax(), area.yMin())}) {
        mesh.Places.push_back({corner.x, height, corner.y});
        mesh.Colors.push_back(color);
    }
    for (uint32_t corner : {0, 1, 2, 0, 2, 3}) mesh.Triangles.push_back(first + corner);
}

}  // namespace

// Everything stands before it: it is drawn first, and nothing asks how far away it is.
void CourtFloor::DrawAsGround(Material& material) {
    material.Queue = 1000;
    material.SetFloat("_Depth", 0);
}

void CourtFloor::OnWake() {
    const QzRect& court = BattleGround::GroundRect();
    auto mesh = std::make_shared<engine::Mesh>();
    AddArea(*mesh, {-hallWidth, -hallFront, 2 * hallWidth, hallFront + CourtStands::Distance}, hall);
    AddArea(*mesh, court, ground);
    float rowEnd = BattleGround::GetPositionRect(2, 4, false).xMax();  // where the front row ends
    AddArea(*mesh, {-rowEnd, court.y, 2 * rowEnd, court.height}, frontRow);
    for (float x : {court.xMin(), -rowEnd, 0.0f, rowEnd, court.xMax()}) {
        AddArea(*mesh, {x - lineWidth / 2, court.y, lineWidth, court.height}, line);
    }
    for (float y : {court.yMin(), court.yMax()}) {
        AddArea(*mesh, {court.x - lineWidth / 2, y - lineWidth / 2, court.width + lineWidth, lineWidth},
                line);
    }
    // The wall in front of the stands.
    uint32_t first = static_cast<uint32_t>(mesh->Places.size());
    for (glm::vec2 corner : {glm::vec2(-1, 0), {-1, 1}, {1, 1}, {1, 0}}) {
        mesh->Places.push_back({corner.x * hallWidth, corner.y, CourtStands::Distance});
        mesh->Colors.push_back(wall);
    }
    for (uint32_t corner : {0, 1, 2, 0, 2, 3}) mesh->Triangles.push_back(first + corner);
    Mesh = std::move(mesh);
    DrawAsGround(OwnMaterial());
}

}  // namespace vyr
