#include "match/court/CourtFloor.h"

#include "engine/Engine.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Drawings.h"
#include "engine/draw/Texture.h"
#include "engine/world/Material.h"
#include "engine/world/Mesh.h"
#include "match/court/CourtBench.h"
#include "match/court/CourtFurniture.h"
#include "match/court/CourtStands.h"

COMPONENT(vyr::CourtFloor)

namespace vyr {

namespace {

// Flat, with a part of a picture that covers `whole`.
void AddArea(Mesh& mesh, Rect area, Rect whole) {
    uint32_t first = static_cast<uint32_t>(mesh.Places.size());
    for (glm::vec2 corner :
         {glm::vec2(area.x, area.y), {area.x, area.Top()}, {area.Right(), area.Top()}, {area.Right(), area.y}}) {
        mesh.Places.push_back({corner.x, 0, corner.y});
        mesh.Uvs.push_back((corner - glm::vec2(whole.x, whole.y)) / glm::vec2(whole.width, whole.height));
    }
    for (uint32_t corner : {0, 1, 2, 0, 2, 3}) mesh.Triangles.push_back(first + corner);
}

void SetGround(MeshRenderer& renderer, const char* picture, std::shared_ptr<Mesh> mesh) {
    constexpr int flattened = 2;  // one looks along the floor: it needs less lines than columns
    renderer.Mesh = std::move(mesh);
    CourtFloor::DrawAsGround(renderer.OwnMaterial());
    std::shared_ptr<Drawing> drawing = Engine::Get<Drawings>().Find(picture);
    if (drawing)
        renderer.OwnMaterial().SetMainTexture(
            std::make_shared<Texture>(drawing, drawing->Width(), drawing->Height() / flattened));
}

}  // namespace

// Everything stands before it: it is drawn first, and nothing asks how far away it is.
void CourtFloor::DrawAsGround(Material& material) {
    material.Queue = 1000;
    material.SetFloat("_Depth", 0);
}
void CourtFloor::DrawOnGround(Material& material) {
    DrawAsGround(material);
    material.Queue = 1002;
}

void CourtFloor::SetEnd(int end) {
    furniture->SetEnd(end);
    bench->SetEnd(end);
}

void CourtFloor::OnWake() {
    constexpr Rect hall{-32, -23, 64, 32}, lines{-8.1f, -4.4f, 16.2f, 8.8f};
    // Even colours, which are drawn much faster than the picture of the same floor; that one lies behind the court,
    // where lamps shine on it.
    constexpr Color far = Color::Hex(0x35599A), near = Color::Hex(0x4474BE);
    constexpr int stripes = 24;
    auto floor = std::make_shared<engine::Mesh>();
    for (int i = 0; i < stripes; i++) {
        float part = static_cast<float>(i) / stripes, depth = (lines.Top() - hall.y) / stripes;
        AddArea(*floor, {hall.x, lines.Top() - depth * static_cast<float>(i + 1), hall.width, depth}, hall);
        floor->Colors.insert(floor->Colors.end(), 4, Lerp(far, near, std::min(1.0f, part * 1.6f)));
    }
    Mesh = std::move(floor);
    DrawAsGround(OwnMaterial());
    auto behind = std::make_shared<engine::Mesh>();
    AddArea(*behind, {hall.x, lines.Top(), hall.width, hall.Top() - lines.Top()}, hall);
    SetGround(*back, "match/surround", std::move(behind));
    auto middle = std::make_shared<engine::Mesh>();
    AddArea(*middle, lines, lines);
    SetGround(*court, "match/court", std::move(middle));
}

}  // namespace vyr
